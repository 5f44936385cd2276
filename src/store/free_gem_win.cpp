#include "store/free_gem_win.h"

#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/platform/platform.h"
#include "player/player_info_manager.h"
#include "shell/windows/notices.h"
#include "store/advertising.h"
#include "store/free_gem_manager.h"

void FreeGemWin::AskAgain() { FreeGemManager::instance().ReqFreeGemData(); }

void FreeGemWin::InitialData() {
  reward_grid->Clear();
  empty_label->Show();
  int place = 0;
  for (const auto& [id, offer] : CommonMB::tables.FreeGemInfo_Map) {
    const std::string name = FormatText("item{0:D2}", place++);
    if (!FreeGemManager::instance().IsOffered(offer.ExcelID)) continue;
    reward_grid->Row<FreeGemItem>(name).InitialData(offer);
    empty_label->Hide();
  }
}

void FreeGemItem::InitialData(const FreeGemInfo& info) {
  item_id = info.ExcelID;
  logo_icon->SetArt(info.IconName);
  item_desc->SetText(info.RewardDesc);
}

void FreeGemItem::GetGem() {
  using PelmCmn::GetWarnErrTipFromMB;
  const uint64_t account = CommonData::player_online_info.AccountID;
  switch (item_id) {
    case FreeGemType::FBSHARE:
      return FBManager::ShareForFacebook();
    case FreeGemType::RATE:
      PlayerInfoManager::OpenAppUrl();
      return FreeGemManager::instance().ReqClaimFreeGem(item_id);
    case FreeGemType::ADCOLONY:
    case FreeGemType::FLURRY:
      if (AdColonyManager::ShowV4VC()) return;
      return PromptWithTip(MB_TEXT::NO_MORE_ADCOLONY);
    case FreeGemType::TAPJOY:
      OfferWall::SetUser(account);
      if (OfferWall::Show()) return;
      return WarnWithTip(MB_TEXT::TAPJOY_NO_ADS);
    case FreeGemType::TAPJOY_WEB:
      OfferWall::SetUser(account);
      engine::OpenLink(GetWarnErrTipFromMB(MB_TEXT::TAPJOY_WEB_LINK));
      return;
    case FreeGemType::FBLOGIN:
      return FBManager::LoginFacebook();
  }
}
