// The gifts that a guild gets when a member buys diamonds.
#include <algorithm>

#include "engine/platform/trace.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_gift_win.h"
#include "items/items_manager.h"
#include "net/request.h"
#include "shell/parts/running.h"

namespace {

bool AnyUnopened(const std::vector<GuildGift>& gifts) {
  return std::ranges::count(gifts, 0, &GuildGift::bFetched3) != 0;
}

}  // namespace

void GuildManager::GetGiftStatus() { Ask(CTS_GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD_T{}); }

void GuildManager::GetGiftStatusRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD_T>(body);
  gift_claim = reply.bCanFetch2 == 1;
  RefreshBadge();
}

void GuildManager::GetGiftList(bool openwin) {
  Ask(CTS_GAMECMD_GET_RECHARGE_GUILD_AWARD_T{});
  OpenGuildGiftWin = openwin;
}

void GuildManager::GetGiftListRst(Body body) {
  const auto [reply, awards] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_RECHARGE_GUILD_AWARD_T, RechargeGuildAward>(body);
  if (reply.nRst1 != 0) return;
  gift_list.clear();
  for (const RechargeGuildAward& award : awards)
    gift_list.push_back({award.nEventID1, EndAfter(award.nLeftTime2), award.bFetched3});
  have_gift = AnyUnopened(gift_list);
  if (OpenGuildGiftWin) OpenWindow<GuildGiftWin>();
}

void GuildManager::ClaimAllianceGift(uint64_t event_id) {
  Request(CTS_GAMECMD_FETCH_RECHARGE_GUILD_AWARD_T{.nEventID3 = event_id});
}

void GuildManager::ClaimAllianceGiftRst(Body body) {
  const auto [reply, items] =
      DataConvert::DecodeRows<STC_GAMECMD_FETCH_RECHARGE_GUILD_AWARD_T, ItemUnit>(body);
  if (reply.nRst1 != 0) return;
  ItemsManager::instance().AddItemArray(items);
  for (const ItemUnit& item : items)
    engine::Trace(std::to_string(item.nExcelID1) + "--" + std::to_string(item.nNum2));
  auto* const window = engine::FindFirst<GuildGiftWin>();
  if (window && !items.empty()) window->ShowGiftResult(items[0]);
  SetAllianceGiftClaim(reply.nEventID2);
}

void GuildManager::SetAllianceGiftClaim(uint64_t event_id) {
  for (GuildGift& gift : gift_list)
    if (gift.nEventID1 == event_id) gift.bFetched3 = 1;
  gift_claim = AnyUnopened(gift_list);
  RefreshBadge();
}

void GuildManager::ReqControlAllianceGift() { Ask(CTS_GAMECMD_GET_IS_RECHARGE_GUILD_AWARD_T{}); }

void GuildManager::ReqControlAllianceGiftRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_IS_RECHARGE_GUILD_AWARD_T>(body);
  TakeGiftSwitch(reply.nRst1, reply.bIsRechageGuildAward2);
}

void GuildManager::SetAllianceGift(uint8_t send_gift) {
  Request(CTS_GAMECMD_SET_IS_RECHARGE_GUILD_AWARD_T{.bIsRechageGuildAward3 = send_gift});
}

void GuildManager::SetAllianceGiftRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_SET_IS_RECHARGE_GUILD_AWARD_T>(body);
  TakeGiftSwitch(reply.nRst1, reply.bIsRechageGuildAward2);
}

void GuildManager::TakeGiftSwitch(int32_t result, uint8_t on) {
  if (result == 0) OpenRechargeGuildGift = on == 1;
  gift_switch_answered();  // even if refused: the box has already flipped
}
