#include "guild/windows/guild_gift_win.h"

#include "config/tables/tables.h"
#include "config/tips.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/scene/sound_manager.h"

void GuildGiftWin::Start() {
  if (!GuildManager::instance().have_gift) rule_tab->SetSilently(true);
  InitialData();
}

void GuildGiftWin::InitialData() {
  if (gift_tab->on())
    ShowGifts();
  else if (rule_tab->on())
    ShowRules();
}

void GuildGiftWin::ShowGifts() {
  const auto& gifts = GuildManager::instance().gift_list;
  gift_grid->Clear();
  no_gift_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NO_ALLIANCE_GIFT));
  no_gift_label->object().Show();
  for (size_t i = 0; i < gifts.size(); i++) {
    if (gifts[i].bFetched3 != 0) continue;
    gift_grid->Row<GuildGiftItem>(FormatText("item{0:D2}", i)).InitialData(gifts[i]);
    no_gift_label->object().Hide();
  }
}

void GuildGiftWin::ShowRules() {
  std::vector<RechargeDiamond> packs;
  for (const auto& [price, pack] : CommonMB::tables.RechargeDiamond_Map)
    if (pack.AllianceGift == 1) packs.push_back(pack);
  FillRows<GuildGiftRuleItem>(*rule_grid, packs);
  desc_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::ALLIANCE_PURCHASE_GIFT));
}

void GuildGiftWin::ShowGiftResult(const ItemUnit& claim_item_info) {
  const ItemInfo& item = PelmCmn::GetItemInfo(claim_item_info.nExcelID1);
  SoundManager::PlayDrawMusic();
  got_item->Show();
  got_item_bg->SetArt(item.IconName);
  got_item_name->SetText(item.Name + "*" + std::to_string(claim_item_info.nNum2));
  got_tween->PlayForward();
}

void GuildGiftWin::RereshGiftUI() {
  got_item->Hide();
  got_tween->Reset();
}

void GuildGiftItem::InitialData(const GuildGift& data) {
  now_data = data;
  CountDownToRefresh(
      *this, data.end,
      [this](int32_t left) { time_label->SetText(PelmCmn::GetTimeStrFromSec(left)); },
      [] { GuildManager::instance().GetGiftList(false); });
}

void GuildGiftItem::OpenGift() { GuildManager::instance().ClaimAllianceGift(now_data.nEventID1); }

void GuildGiftRuleItem::InitialData(const RechargeDiamond& info) {
  box_icon->SetArt(info.GiftPic);
  gem_num_label->SetText(std::to_string(uint64_t{info.DiamondNum} + info.GiftDiamondNum));
}
