#include "app/after_login.h"

#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "city/research/destroyer_manager.h"
#include "city/research/technology_manager.h"
#include "config/build_variant.h"
#include "engine/platform/clock.h"
#include "engine/platform/resources.h"
#include "guild/guild_manager.h"
#include "items/equip_manager.h"
#include "items/items_manager.h"
#include "items/workshop/workshop_manager.h"
#include "login/account/account.h"
#include "login/account/register_account_win.h"
#include "login/relogin_manager.h"
#include "login/selected_server.h"
#include "march/march_manager.h"
#include "modes/campaign/vp_manager.h"
#include "modes/expedition/bt_manager.h"
#include "net/request.h"
#include "net/tcp_msger.h"
#include "player/player_info_manager.h"
#include "player/skills/skill_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/city.h"
#include "protocol/expedition.h"
#include "protocol/store.h"
#include "quests/events/event_manager.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "quests/guide/task_manager.h"
#include "quests/quest_manager.h"
#include "shell/format/shown_time.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/again.h"
#include "social/chat/chat_manager.h"
#include "social/friends/friend_manager.h"
#include "social/mail/message_manager.h"
#include "store/limit_shop_manager.h"
#include "store/recharge_manager.h"
#include "world/bookmarks/favorite_manager.h"
#include "world/tile_cache.h"

// A player who has something to lose should be able to log in on another device.
static void AskForEmail() {
  static bool& check_register = PerLogin<bool>();  // whether the player has been asked
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const auto version = CommonData::VERSION;
  const bool store =
      version == VERSION_APPSTORE || version == GOOGLE_PLAY || version == AMAZON_STORE;
  if (!store || CommonData::own_server || check_register || player.BindMail) return;
  if (player.TotalDiamond == 0 && player.Level < 10) return;
  check_register = true;
  PelmCmn::OpenWindow(RegisterAccountWin::kPath);
}

static uint32_t ServersHour() {
  const int64_t server_now = engine::UnixNow() - BuildingManager::WorldTimeModify;
  return DataConvert::ConvertTimeByZone(server_now) / (60 * 60);
}

// The server's daily counts start again at midnight by its own clock, without notice. That clock is
// checked every second, as a Wait() until midnight would not count the time that a computer sleeps.
static Routine EachDay() {
  for (uint32_t hour = ServersHour();;) {
    co_await Wait(1);
    const uint32_t before = std::exchange(hour, ServersHour());
    if (hour == before || !TcpMsger::instance().InSession()) continue;  // a login asks for all this
    Send(CTS_GAMECMD_GET_SERVER_TIME_T{});  // summer time may have begun, or the player travelled
    if (hour / 24 == before / 24) continue;
    QuestManager::instance().ReqContinuesLoginReward(false);
    VPManager::instance().GetVPStatus();  // the campaign's windows don't ask for the new tries
    BTManager::instance().CheckPrompt();
    Send(CTS_GAMECMD_GET_BURIED_TREASURE_STATUS_T{});
    AskWindowsAgain();
  }
}

// New goods arrive when the offers end. A server may go on listing offers that have ended, so it is
// asked only once a minute, and without a veil, as the player is not waiting for anything.
static Routine FollowStore() {
  for (;;) {
    co_await Wait(60);
    if (TcpMsger::instance().InSession() && LimitShopManager::instance().OffersEnded())
      Send(CTS_GAMECMD_GET_TIMED_STORE_T{});
  }
}

static Routine AwaitPlayerRecord() {
  while (CommonData::player_online_info.AccountID == 0) co_await Wait(0);
  AfterLogin();
}

void AfterLogin() {
  // The connection may have been lost before the player's record arrived.
  if (CommonData::player_online_info.AccountID == 0)
    return SceneManager::instance().Run("AwaitPlayerRecord", AwaitPlayerRecord());
  SceneManager::instance().Run("EachDay", EachDay());
  SceneManager::instance().Run("FollowStore", FollowStore());
  PlayerInfoManager::instance().CheckResStatus();
  SceneManager::instance().LocateMe();
  TaskManager::instance().CheckNewbie();
  ChatManager::ReqRecentGuildChatData();
  ChatManager::ReqRecentWorldChatData();
  QuestManager::instance().GetGuideQuest();
  LimitShopManager::instance().GetShopData();
  RechargeManager::instance().StartBilling();
  SoldierManager::instance().UploadArmyShadow();
  BTManager::instance().CheckPrompt();
  if (TaskManager::WhetherFinishNewbieGuide()) EventManager::instance().ShowTodaysEvents();
  VevuruZoviviManager::instance().GetStatus(false);
  AskForEmail();
  engine::ReadAhead();  // not earlier, as this would hold up the city on a slow disk
}

void AfterNewLogin() {
  engine::FindFirst<ReLoginManager>()->LoggedIn();
  // LoggedIn() warns of a request whose reply was lost. If it was for a new password or e-mail
  // address, and this login has shown that the server agreed, AccountAccepted() says so instead.
  AccountAccepted();
  PlayerInfoManager::instance().GetPlayerInfo();
  BuildingManager::instance().InitialBuildingState();
  BTManager::instance().ReqBTStatus();
  BuildingManager::instance().Start();
  MarchManager::instance().Start();
  WorkshopManager::instance().Start();
  ItemsManager::instance().Start();
  SkillManager::instance().Start();
  QuestManager::instance().Start();
  MessageManager::instance().Start();
  SoldierManager::instance().Start();
  TechnologyManager::instance().Start();
  DestroyerManager::instance().Start();
  VPManager::instance().Start();
  FriendManager::instance().Start();
  AskWindowsAgain();
  ChatManager::ReqRecentGuildChatData();
  ChatManager::ReqRecentWorldChatData();
  FavoriteManager::instance().GetFavoriteData();
  TiledStorgeCacheData::instance().GPSRefreshAllUnit();
  PlayerInfoManager::instance().ReqKickClientData();
  RechargeManager::instance().StartBilling();  // a receipt may have been lost on its way
  QuestManager::instance().ReqCharQuest(true);
  QuestManager::instance().ReqBuildQuest(true);
  QuestManager::instance().GetGuideQuest();
  EquipManager::instance().ReqCharEquipInfo();
  KingdomStatusManager::instance().ReqStatusInfo();
  KingdomStatusManager::instance().ReqEventStatus();

  // The latest push or answer for these may have been lost.
  GuildManager::instance().AskForBadge();
  GuildManager::instance().ReqControlAllianceGift();
  SoldierManager::instance().UploadArmyShadow();
  VevuruZoviviManager::instance().GetStatus(false);
}
