// Everything the client knows about guilds: the player's own, its members and what they share, and
// the list of all others. The player is in a guild while player_online_info.AllianceID is not 0.
//
//   GuildManager::instance().OpenGuildWin();          // the player's, or the way into one
//   GuildManager::instance().ShowGuildDetailWin(id);  // any guild's card
#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/tables/guild_tables.h"
#include "player/refresh_callback.h"
#include "protocol/guild.h"
#include "protocol/guild_hall.h"
#include "protocol/units.h"
#include "shell/manager.h"
#include "shell/parts/next_reply.h"
#include "shell/parts/pager.h"

struct GuildGift {
  uint64_t nEventID1 = 0;
  int64_t end = 0;
  uint8_t bFetched3 = 0;  // 0: not opened yet
};

class GuildManager : public Manager<GuildManager> {
 public:
  static constexpr int32_t item_num_max = 10;  // guilds, members or events on a page
  static constexpr int32_t comment_paze_size = 20, max_comment_page = 10;

  void Start() override;

  // ---- the player's guild
  GuildUnit my_guild_info;  // mostly zeros until ReqMyGuildData is answered
  std::vector<GuildMemberUnit> member_list;
  const GuildRight& OwnRights() const;

  void OpenGuildWin();
  // Requests most of what GuildInfoWin shows. `list_page` is the page of the list of all guilds.
  void AskForHall(uint32_t list_page);
  void AskForAttacksAndGifts();  // is a member under attack, is there a gift to open?
  void AskForBadge();            // the same, and who is asking to join
  void ReqMyGuildData();
  void ReqMyGuildDataRst(Body body);
  void ReqMyGuildMemberData();
  void ReqMyGuildMemberDataRst(Body body);
  static int32_t SortMemberList(const GuildMemberUnit& a, const GuildMemberUnit& b);  // -1: a first

  void QuitGuild();  // this and DismissGuild ask first
  void DismissGuild();
  void SureQuitGuild();
  void SureDismissGuild();
  void QuitGuildRst(Body body);
  void DismissGuildRst(Body body);

  void BeAgreedApply(Body body);
  void BeChangedPost(Body body);
  void BeFiredFromGuild(Body body);

  // ---- guild_manager_members.cpp: what officers do
  std::vector<GuildJoinEvent> apply_list;

  void ShowApplyData(bool open_win);
  void ShowApplyDataRst(Body body);
  void AgreeJoinGuild(uint64_t account_id);
  void AgreeJoinGuildRst(Body body);
  void RefuseJoinGuild(uint64_t account_id);
  void RefuseJoinGuildRst(Body body);
  void FireFromGuild(uint64_t account_id);
  void FireFromGuildRst(Body body);
  void SetPost(uint64_t account_id, uint32_t post);
  void SetPostRst(Body body);
  void AbdicateChief(const Text<32>& name);
  void AbdicateChiefRst(Body body);
  void SaveGuildIntro(const std::string& intro);
  void SaveGuildIntroRst(Body body);

  // ---- guild_manager_directory.cpp: all guilds, and the ways into one
  std::vector<GuildSmpInfo> guild_list, search_guild_list;
  uint32_t guild_num_max = 0;
  SentPage guild_list_page;

  void ReqGuildList(uint32_t page, uint32_t page_size, bool show_loading);
  void ReqGuildListRst(Body body);
  void SearchGuild(const std::string& guild_name);
  void SearchGuildRst(Body body);
  void CreateGuild(const std::string& guild_name);
  void CreateGuildRst(Body body);
  void ShowGuildDetailWin(uint64_t guild_id);
  void ShowGuildDetailWinRst(Body body);
  void ApplyJoinGuild(uint64_t guild_id);
  void ApplyJoinGuildRst(Body body);
  void CancelApplyJoinGuild(uint64_t guild_id);
  void CancelApplyJoinGuildRst(Body body);

  // ---- guild_manager_donations.cpp
  std::map<uint32_t, GuildTechUnit> guild_tech_map;
  std::map<uint32_t, GuildResDonationUnit> guild_donation_map;  // by RESOURCE_TYPE
  GuildTechUnit GetGuildTechInfo(uint32_t tech_id) const;       // all zeros if the guild lacks it

  void ReqGuildTechInfo(bool open_donate_win);
  void ReqGuildTechInfoRst(Body body);
  void DonateGuildUpgrade(uint32_t res_type, uint8_t use_diamond);
  void DonateGuildUpgradeRst(Body body);
  void DonateGuildTech(uint32_t tech_id, uint32_t res_type, uint8_t use_diamond);
  void DonateGuildTechRst(Body body);

  // ---- guild_manager_board.cpp
  std::vector<GuildComment> guild_comment_list;  // one page of the board
  SentPage comment_page;
  uint32_t total_comment_num = 0, comment_max_id = 0;
  bool HasUnseenComment() const;

  void GetCommentMaxID();
  void GetCommentMaxIDRst(Body body);
  void GetComment(uint32_t page, uint32_t pagesize);
  void GetCommentRst(Body body);
  void AddComment(const std::string& comment);
  void AddCommentRst(Body body);
  void DeleteComment(uint32_t ID);
  void DeleteCommentRst(Body body);

  // ---- guild_manager_news.cpp: the log, and who is under attack
  std::vector<GuildEvent> event_list;
  uint32_t guild_event_max = 0;  // how many events of the requested kinds there are
  SentPage event_page;
  std::vector<GuildCombatStatus> war_situation_list;
  bool war_situation = false;

  void ReqGuildEvent(uint32_t type, uint32_t page, uint32_t page_size, bool show_loading);
  void ReqGuildEventRst(Body body);
  void GetWarSituationStatus();
  void GetWarSituationStatusRst(Body body);
  void AllianceWarSitutationNotify(Body body);
  void GetAllianceWarSitutation();
  void GetAllianceWarSitutationRst(Body body);

  // ---- guild_manager_gifts.cpp
  std::vector<GuildGift> gift_list;
  bool have_gift = false;   // the gift list received last had one to open
  bool gift_claim = false;  // there is a gift to open now

  void GetGiftStatus();
  void GetGiftStatusRst(Body body);
  void GetGiftList(bool openwin);
  void GetGiftListRst(Body body);
  void ClaimAllianceGift(uint64_t event_id);
  void ClaimAllianceGiftRst(Body body);

  // Whether the player's purchases give the guild a gift. GuildGiftSwitch shows and changes this.
  bool OpenRechargeGuildGift = false;
  RefreshCallback gift_switch_answered;

  void ReqControlAllianceGift();
  void ReqControlAllianceGiftRst(Body body);
  void SetAllianceGift(uint8_t send_gift);
  void SetAllianceGiftRst(Body body);

  BOOST_DESCRIBE_CLASS(GuildManager, (), (OpenGuildWin), (), ())

 private:
  static void Await(uint32_t number, bool show_loading);
  void RefreshBadge() const;  // of the guild's button on the main screen
  void LeaveGuild();

  void SortMembers();
  void DeleteFromApplyList(uint64_t account_id);
  void DeleteFromMemberList(uint64_t account_id);
  void ModifyPost(uint64_t account_id, uint32_t post);
  void RefreshDataAfterApply(bool apply, uint64_t guild_id);
  void ModifyResDonateNum(uint32_t res_type);
  void ReceiveDonationReward(uint32_t dev, const std::vector<ItemUnit>& rewards);
  void ModiyGuildTech(uint32_t tech_id, uint32_t level, uint32_t dev);
  void SetWarSituation(bool under_attack);
  void SetAllianceGiftClaim(uint64_t event_id);
  void TakeGiftSwitch(int32_t result, uint8_t on);

  // The next reply of that kind opens its window.
  ForNextReply OpenCreateGuildWin, OpenGuildInfoWin, OpenGuildApplyWin, OpenDonateWin,
      OpenGuildGiftWin;
  // The text that was sent, because the reply doesn't repeat it.
  std::string GuildIntro;
};
