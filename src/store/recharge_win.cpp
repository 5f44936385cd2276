#include "store/recharge_win.h"

#include <charconv>

#include "config/find.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "login/notice_windows.h"
#include "login/selected_server.h"
#include "net/request.h"
#include "player/player_record.h"
#include "protocol/store.h"
#include "store/recharge_manager.h"
#include "store/vip_info_win.h"

namespace {

constexpr uint32_t kBestPack = 1000;

std::string PriceText(float money) {
  char text[32];
  return {text, std::to_chars(text, std::end(text), money, std::chars_format::general, 7).ptr};
}

}  // namespace

void RechargePackageItem::InitialData(const RechargeDiamond& data) {
  now_diamond_package = data;
  if (data.DiamondNum != kBestPack)
    diamond_num_icon->SetArt(FormatText("recharge_{0}", data.DiamondNum));
  num_label->SetText(std::to_string(data.DiamondNum));
  discount_label->SetText(data.Bonus);
  price_label->SetText(PriceText(data.Money));
  vip_point_label->SetText(PelmCmn::FormatTip(MB_TEXT::VIP_POINTS, data.VIPPoint));
}

void RechargePackageItem::StartRecharge(const RechargeDiamond& recharge_info) {
  Send(CTS_GAMECMD_LOG_RECHARGE_TRY_T{.nDiamond3 = recharge_info.DiamondNum});
  RechargeManager::AwaitCredit();
  RechargeManager::instance().PurchaseProduct(recharge_info.DiamondNum);
}

void RechargeWinApple::ShowDiamonds() {
  diamond_label->SetText(std::to_string(CommonData::player_online_info.Diamond));
}

void RechargeWinApple::InitialData() {
  ShowDiamonds();
  money_label->SetText(CommonData::own_server ? "No money is taken here."
                                              : "This server sells no packs.");
  package_root->Clear();
  best_recharge_item->object().Hide();
  int index = 0;
  for (const auto& [price, pack] : CommonMB::tables.RechargeDiamond_Map) {
    const std::string name = FormatText("package{0}", index++);
    auto& row = pack.DiamondNum == kBestPack ? *best_recharge_item
                                             : package_root->Row<RechargePackageItem>(name);
    row.object().Show();
    row.InitialData(pack);
  }
  empty_label->Show(index == 0);
}

void RechargeWinApple::OpenVipExplainWin() { VIPInfoWin::OpenWindow(); }

void RechargeWin91::OpenVipExplainWin() {
  constexpr uint32_t kVipRulesRow = 3;
  const InstanceMBInfo& text = Find(CommonMB::tables.InstanceMBInfo_Map, kVipRulesRow);
  if (text.ExcelID != 0) ShowBulletin(text.mode, text.Rule1);
}
