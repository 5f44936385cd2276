// Donations, and what they raise: the guild's level and its technologies.
#include <algorithm>

#include "army/soldier_manager.h"
#include "config/tips.h"
#include "engine/platform/log.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_donate_win.h"
#include "items/items_manager.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"

namespace {

void PayDonation(uint8_t use_diamond, uint32_t diamonds, uint32_t res_type, uint32_t amount) {
  PlayerInfoManager& player = PlayerInfoManager::instance();
  use_diamond == 1 ? player.SubDiamonds(diamonds) : player.SubRes(res_type, amount);
}

}  // namespace

void GuildManager::ReceiveDonationReward(uint32_t dev, const std::vector<ItemUnit>& rewards) {
  const auto own = std::ranges::find(member_list, CommonData::player_online_info.AccountID,
                                     &GuildMemberUnit::nAccountID1);
  if (own != member_list.end()) own->nDev5 += dev;
  SortMembers();
  uint32_t medals = 0;
  for (const ItemUnit& item : rewards) {
    ItemsManager::instance().AddItem(item.nExcelID1, item.nNum2);
    if (item.nExcelID1 == ItemExcelID::MEDAL) medals = item.nNum2;
  }
  PelmCmn::ShowPromptWindow(
      false, medals != 0 ? PelmCmn::FormatTip(MB_TEXT::GUILD_DONATE_OK, dev, medals)
                         : PelmCmn::FormatTip(MB_TEXT::GUILD_DONATE_OK_NO_MEDAL, dev));
}

GuildTechUnit GuildManager::GetGuildTechInfo(uint32_t tech_id) const {
  const auto tech = guild_tech_map.find(tech_id);
  return tech == guild_tech_map.end() ? GuildTechUnit{} : tech->second;
}

void GuildManager::ModifyResDonateNum(uint32_t res_type) {
  const auto given = guild_donation_map.find(res_type);
  if (given != guild_donation_map.end() && given->second.nTimes2 < UINT32_MAX)
    given->second.nTimes2++;
}

void GuildManager::ModiyGuildTech(uint32_t tech_id, uint32_t level, uint32_t dev) {
  if (guild_tech_map.contains(tech_id)) guild_tech_map[tech_id] = {tech_id, level, dev};
}

void GuildManager::ReqGuildTechInfo(bool open_donate_win) {
  OpenDonateWin = open_donate_win;
  Ask(CTS_GAMECMD_GET_GUILD_TECH_T{});
}

// If the rows don't fill the reply exactly, they are ignored; the rest of the reply still counts.
void GuildManager::ReqGuildTechInfoRst(Body body) {
  const auto reply = DataConvert::Take<STC_GAMECMD_GET_GUILD_TECH_T>(body);
  if (reply.nRst1 != 0) return;
  my_guild_info.nLevel12 = reply.nGuildLevel2;
  my_guild_info.nDev7 = reply.nGuildDev3;
  const uint64_t techs = reply.nGuildTechUnitNum4, resources = reply.nResDonationNum5;
  if (body.size() == techs * PelmCmn::GetSizeofSimpleStructure<GuildTechUnit>() +
                         resources * PelmCmn::GetSizeofSimpleStructure<GuildResDonationUnit>()) {
    guild_tech_map.clear();
    guild_donation_map.clear();
    for (const auto& tech : DataConvert::TakeRows<GuildTechUnit>(body, techs))
      guild_tech_map[tech.nExcelID1] = tech;
    for (const auto& given : DataConvert::TakeRows<GuildResDonationUnit>(body, resources))
      guild_donation_map[given.nResType1] = given;
  }
  if (std::exchange(OpenDonateWin, false)) OpenWindow<GuildDonateWin>().InitialData();
}

void GuildManager::DonateGuildUpgrade(uint32_t res_type, uint8_t use_diamond) {
  Request(CTS_GAMECMD_GUILD_DONATE_T{.nResType3 = res_type, .bUseDiamond4 = use_diamond});
}

void GuildManager::DonateGuildUpgradeRst(Body body) {
  const auto reply = DataConvert::Take<STC_GAMECMD_GUILD_DONATE_T>(body);
  if (reply.nRst1 == reply.RST_DIAMOND) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != 0)
    return ShowTip(reply.nRst1, {{reply.RST_TOP_LEVEL, MB_TEXT::ALLIANCE_TOP_LEVEL}});
  const auto rewards = DataConvert::TakeRows<ItemUnit>(body, std::max(reply.nItemUnitNum9, 0));
  ModifyResDonateNum(reply.nResType2);
  PayDonation(reply.bUseDiamond3, reply.nDiamond8, reply.nResType2, reply.nResCost7);
  my_guild_info.nDev7 = reply.nDevCur5;
  my_guild_info.nLevel12 = reply.nLevelCur6;
  ReceiveDonationReward(reply.nDevAdd4, rewards);
}

void GuildManager::DonateGuildTech(uint32_t tech_id, uint32_t res_type, uint8_t use_diamond) {
  Request(CTS_GAMECMD_GUILD_DONATE_TECH_T{
      .nResType3 = res_type, .nExcelID4 = tech_id, .bUseDiamond5 = use_diamond});
}

void GuildManager::DonateGuildTechRst(Body body) {
  const auto [reply, rewards] =
      DataConvert::DecodeRows<STC_GAMECMD_GUILD_DONATE_TECH_T, ItemUnit>(body);
  if (reply.nRst1 == reply.RST_DIAMOND) return PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 == reply.RST_GUILD_LEVEL) return WarnWithTip(MB_TEXT::GUILD_TECH_LIMIT_LEVEL);
  if (reply.nRst1 != 0) return engine::Log("sub_msg" + std::to_string(reply.nRst1));
  ModifyResDonateNum(reply.nResType2);
  ModiyGuildTech(reply.nExcelID3, reply.nLevelCur7, reply.nDevCur6);
  PayDonation(reply.bUseDiamond4, reply.nDiamond9, reply.nResType2, reply.nResCost8);
  SoldierManager::instance().UploadArmyShadow();
  ReceiveDonationReward(reply.nDevAdd5, rewards);
}
