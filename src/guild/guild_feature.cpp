#include "guild/guild_feature.h"

#include "config/player_facts.h"
#include "engine/scene/register.h"
#include "guild/guild_manager.h"
#include "guild/windows/donation_intro_wins.h"
#include "guild/windows/guild_apply_win.h"
#include "guild/windows/guild_card_win.h"
#include "guild/windows/guild_comment_win.h"
#include "guild/windows/guild_create_win.h"
#include "guild/windows/guild_donate_win.h"
#include "guild/windows/guild_gift_switch.h"
#include "guild/windows/guild_gift_win.h"
#include "guild/windows/guild_info_win.h"
#include "guild/windows/guild_intro_win.h"
#include "guild/windows/guild_item.h"
#include "guild/windows/guild_member_win.h"
#include "guild/windows/guild_war_situation_win.h"
#include "net/game_logic.h"

void AddGuildFeature() {
  player_facts.guild_tech_level = [](uint32_t tech) {
    const auto* guild = engine::FindFirst<GuildManager>();  // a new manager would send requests
    return guild ? guild->GetGuildTechInfo(tech).nLevel2 : 0;
  };

  using engine::Register;
  Register<GuildManager>("GuildManager");
  Register<GuildCreateWin>("GuildCreateWin");
  Register<GuildItem>("GuildItem");
  Register<GuildList>("GuildList");
  Register<GuildCardWin>("GuildCardWin");
  Register<GuildInfoWin>("GuildInfoWin");
  Register<GuildEventItem>("GuildEventItem");
  Register<GuildTechBar>("GuildTechBar");
  Register<GuildMemberItem>("GuildMemberItem");
  Register<GuildMemberWin>("GuildMemberWin");
  Register<GuildAbdicateWin>("GuildAbdicateWin");
  Register<GuildApplyWin>("GuildApplyWin");
  Register<GuildApplyItem>("GuildApplyItem");
  Register<GuildIntroWin>("GuildIntroWin");
  Register<GuildDonateWin>("GuildDonateWin");
  Register<GuildTechItem>("GuildTechItem");
  Register<GuildDonateResItem>("GuildDonateResItem");
  Register<DonateTechIntroWin>("DonateTechIntroWin");
  Register<DonationIntroWin>("DonationIntroWin");
  Register<GuildCommentWin>("GuildCommentWin");
  Register<GuildCommentItem>("GuildCommentItem");
  Register<GuildWriteCommentWin>("GuildWriteCommentWin");
  Register<GuildWarSituationWin>("GuildWarSituationWin");
  Register<GuildWarSituationItem>("GuildWarSituationItem");
  Register<GuildGiftWin>("GuildGiftWin");
  Register<GuildGiftItem>("GuildGiftItem");
  Register<GuildGiftRuleItem>("GuildGiftRuleItem");
  Register<GuildGiftSwitch>("GuildGiftSwitch");

  OnReply<&GuildManager::ReqMyGuildDataRst>(GAMECMD_GET_GUILD_INFO);
  OnReply<&GuildManager::ReqMyGuildMemberDataRst>(GAMECMD_GET_GUILD_MEMBER);
  OnReply<&GuildManager::ShowApplyDataRst>(GAMECMD_GET_GUILD_JOIN_EVENT);
  OnReply<&GuildManager::ShowGuildDetailWinRst>(GAMECMD_GET_GUILD_CARD);
  OnReply<&GuildManager::AgreeJoinGuildRst>(GAMECMD_ACCEPT_GUILD_MEMBER);
  OnReply<&GuildManager::CreateGuildRst>(GAMECMD_CREATE_GUILD);
  OnReply<&GuildManager::DismissGuildRst>(GAMECMD_DISMISS_GUILD);
  OnReply<&GuildManager::QuitGuildRst>(GAMECMD_EXIT_GUILD);
  OnReply<&GuildManager::FireFromGuildRst>(GAMECMD_EXPEL_GUILD_MEMBER);
  OnReply<&GuildManager::ApplyJoinGuildRst>(GAMECMD_JOIN_GUILD);
  OnReply<&GuildManager::SetPostRst>(GAMECMD_SET_GUILD_POSITION);
  OnReply<&GuildManager::RefuseJoinGuildRst>(GAMECMD_REFUSE_JOIN_GUILD);
  OnReply<&GuildManager::AbdicateChiefRst>(GAMECMD_ABDICATE_GUILD);
  OnReply<&GuildManager::SaveGuildIntroRst>(GAMECMD_SET_GUILD_INTRO);
  OnReply<&GuildManager::BeFiredFromGuild>(GAMECMD_EXPELED_FROM_GUILD);
  OnReply<&GuildManager::BeChangedPost>(GAMECMD_NEW_GUILD_POSITION);
  OnReply<&GuildManager::BeAgreedApply>(GAMECMD_IN_GUILD);
  OnReply<&GuildManager::DonateGuildUpgradeRst>(GAMECMD_GUILD_DONATE);
  OnReply<&GuildManager::DonateGuildTechRst>(GAMECMD_GUILD_DONATE_TECH);
  OnReply<&GuildManager::ReqGuildEventRst>(GAMECMD_GET_GUILD_EVENT);
  OnReply<&GuildManager::CancelApplyJoinGuildRst>(GAMECMD_CANCEL_JOIN_GUILD);
  OnReply<&GuildManager::ReqGuildListRst>(GAMECMD_GET_GUILD_LIST);
  OnReply<&GuildManager::SearchGuildRst>(GAMECMD_SEARCH_GUILD);
  OnReply<&GuildManager::ReqGuildTechInfoRst>(GAMECMD_GET_GUILD_TECH);
  OnReply<&GuildManager::AddCommentRst>(GAMECMD_ADD_GUILD_COMMENT);
  OnReply<&GuildManager::DeleteCommentRst>(GAMECMD_DEL_GUILD_COMMENT);
  OnReply<&GuildManager::GetCommentRst>(GAMECMD_GET_GUILD_COMMENT);
  OnReply<&GuildManager::GetCommentMaxIDRst>(GAMECMD_GET_GUILD_COMMENT_MAX_ID);
  OnReply<&GuildManager::AllianceWarSitutationNotify>(GAMECMD_GUILD_NEW_COMBAT_NOTIFY);
  OnReply<&GuildManager::GetAllianceWarSitutationRst>(GAMECMD_GET_GUILD_COMBAT_STATUS);
  OnReply<&GuildManager::GetWarSituationStatusRst>(GAMECMD_IS_GUILD_MEMBER_IN_COMBAT);
  OnReply<&GuildManager::GetGiftListRst>(GAMECMD_GET_RECHARGE_GUILD_AWARD);
  OnReply<&GuildManager::ClaimAllianceGiftRst>(GAMECMD_FETCH_RECHARGE_GUILD_AWARD);
  OnReply<&GuildManager::GetGiftStatusRst>(GAMECMD_CAN_FETCH_RECHARGE_GUILD_AWARD);
  OnReply<&GuildManager::SetAllianceGiftRst>(GAMECMD_SET_IS_RECHARGE_GUILD_AWARD);
  OnReply<&GuildManager::ReqControlAllianceGiftRst>(GAMECMD_GET_IS_RECHARGE_GUILD_AWARD);
}
