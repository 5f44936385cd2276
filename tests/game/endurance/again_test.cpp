// After a lost connection and after midnight, an open window shows what it would if opened anew.
#include <gmock/gmock.h>

#include <regex>

#include "config/labels.h"
#include "game/endurance/doors.h"
#include "guild/guild_manager.h"
#include "guild/windows/guild_comment_win.h"
#include "guild/windows/guild_donate_win.h"
#include "guild/windows/guild_info_win.h"
#include "modes/arena/arena_win.h"
#include "modes/arena/challenge_log_win.h"
#include "modes/campaign/vp_stage_win.h"
#include "modes/caves/cave_views.h"
#include "modes/dragon_tamer/dragon_info_win.h"
#include "modes/expedition/bt_stage_win.h"
#include "modes/guild_instance/guild_instance_scene.h"
#include "quests/events/arena_event_win.h"
#include "quests/events/event_win.h"
#include "quests/events/vevuru_zovivi_win.h"
#include "server/features/guild/hall.h"
#include "server/features/modes/arena.h"
#include "server/features/modes/campaign.h"
#include "server/features/modes/expedition/expedition.h"
#include "server/features/modes/guild_instance.h"
#include "server/features/trade/trade.h"
#include "server/world/bag.h"
#include "server/world/events.h"
#include "server/world/mail.h"
#include "server/world/player.h"
#include "shell/windows/window.h"
#include "social/chat/chat_manager.h"
#include "social/mail/message_win.h"
#include "store/draw_info_win.h"
#include "store/free_gem_win.h"
#include "store/limit_shop_win.h"
#include "support/playing.h"
#include "support/reading.h"
#include "trade/market_alliance_request_win.h"
#include "trade/market_win.h"

namespace {

constexpr double kDay = 24 * 60 * 60;

class OpenWindowAgain : public Playing {
 protected:
  OpenWindowAgain() {
    Pretend();
    server::Game& game = server.game();
    server::SetGuild(game, server::kPlayerId, server::kIronDawn, guild_position_member);
    game.Get<server::Player>().owned = {100'000, 100'000, 100'000, 100'000, 1000};
    game.Get<server::Bag>().items[ItemExcelID::DRAW_POINT] = 100;
    game.Get<server::Campaign>().stars.assign(2, 2);
    server::ArenaLadder(game);
    auto& arena = game.Get<server::Arena>();
    arena.ladder.insert(arena.ladder.begin() + 119, server::kPlayerId);
    arena.defence = {{0, 1, 1, 4, 360}};
    for (int i = 0; i < 28; ++i) server::SendMail(game, {.title = FormatText("Old {0}", i)});
  }

  void Follow(const Steps& steps) {
    for (const std::string& step : steps) EXPECT_TRUE(TakeStep(step, [this] { Settle(); })) << step;
  }
  void CloseAll() {
    for (const auto& window : PelmCmn::OpenWindows())
      if (window) window->DismissPanel();
    Settle();
  }
  // What a window says, without the seconds of its countdowns.
  static std::string Says(const char* window) {
    return std::regex_replace(hands::Words(hands::The(window)), std::regex("\\d+s"), "");
  }
  static Scroll* LongList(Object& in) {
    if (!in.shown()) return nullptr;
    auto* const list = in.Get<Scroll>();
    if (list && list->Room() > 1) return list;
    for (const auto& child : in.children())
      if (Scroll* const found = LongList(*child)) return found;
    return nullptr;
  }
  void ExpectAsIfOpenedAnew(const char* window, const Steps& steps) {
    const std::string said = Says(window);
    CloseAll();
    Follow(steps);
    EXPECT_EQ(said, Says(window));
    CloseAll();
  }
};

TEST_F(OpenWindowAgain, AfterALostConnection) {
  server::Game& game = server.game();
  const struct {
    const char* window;
    Steps steps;
    Steps unheard;                      // the replies to these are lost
    std::function<void()> meanwhile{};  // happens while the player is away
    bool only_looks = false;
  } cases[] = {
      {ArenaWin::kPath, {"battles_dock", "arena_dock"}, {"challenge_btn"}},
      {ChallengeLogWin::kPath,
       {"battles_dock", "arena_dock", "log_btn"},
       {"close", "log_btn"},
       {},
       true},
      {DrawInfoWin::kPath, {"lottery_plate"}, {"draw_btn", "item04"}},
      {LimitShopWin::kPath, {"store_plate", "item01"}, {"buy_btn"}},
      {FreeGemWin::kPath, {"more_dock", "FreeGemBtn"}, {"get_btn"}},
      {AllianceCrystalScene::kPath, {"events_plate", "Crystal caves"}, {}, [this] { Skip(302); }},
      {VPStageWin::kPath,
       {"battles_dock", "vp_btn", "Stage0"},
       {"Level3", "MaxForce", "StartBattle"}},
      {MessageWin::kPath,
       {"mail_dock", "sys_msg_tab", "next_btn"},
       {},
       [&] {
         for (int i = 0; i < 12; ++i) server::SendMail(game, {.title = FormatText("New {0}", i)});
       }},
      {GuildInfoWin::kPath,
       {"guild_dock"},
       {},
       [&] {
         server::SetGuild(game, server::kPlayerId, server::kIronDawn, guild_position_vice_chief);
       }},
      {VevuruZoviviWin::kPath,
       {"events_plate", "Builders' race", "rank_tab"},
       {"detail_tab", "rank_tab"},
       {},
       true},
      {VevuruZoviviWin::kPath,
       {"events_plate", "Builders' race"},
       {},
       [&] { server::AddScore(game, SERVER_EVENT_TYPE::VEVURUZOVIVI, server::kPlayerId, 500); }},
      {MarketWin::kPath,
       {"MarketObj", "trade_tab"},
       {},
       [&] {
         game.Get<server::Market>().offers = {{}, static_cast<uint32_t>(now())};
       }},
      {EventWin::kPath,
       {"events_plate"},
       {},
       [&] { Skip(server::EventSecondsLeft(game, 12) + 5); }},
      {DragonAllianceRecordWin::kPath,
       {"206,186", "Your guild"},
       {"close", "Your guild"},
       {},
       true},
  };
  EnterGame();
  for (const auto& [window, steps, unheard, meanwhile, only_looks] : cases) {
    SCOPED_TRACE(window);
    Follow(steps);
    const auto hear = std::exchange(engine::on_message_step, [this] { server.Step(); });
    for (const std::string& step : unheard)
      EXPECT_TRUE(TakeStep(step, [] { hands::Pass(2); })) << step;
    GoOffline();
    engine::on_message_step = hear;
    if (meanwhile) meanwhile();
    StopTheClock();  // otherwise others' scores would rise between the two looks
    LogInAgain();
    EXPECT_EQ(Told(), unheard.empty() || only_looks ? "" : Tip(MB_TEXT::NET_REQ_TIMEOUT));
    ExpectAsIfOpenedAnew(window, steps);
    StartTheClock();
  }
}

TEST_F(OpenWindowAgain, OnlyLostWishesAreReported) {
  EnterGame();
  GuildManager& guild = GuildManager::instance();
  const auto look = [&] { guild.GetWarSituationStatus(); };
  const auto search = [&] { guild.SearchGuild("Iron"); };
  const auto give = [&] { guild.DonateGuildUpgrade(RESOURCE_TYPE::IRON, /*use_diamond=*/0); };
  const auto call = [] { ChatManager::instance().SendPrivateData("Help!"); };
  const auto told = [this](const std::vector<std::function<void()>>& lost) {
    for (const auto& each : lost) each();
    LogInAgain();
    return Told();
  };
  EXPECT_EQ(told({look}), "");
  EXPECT_EQ(told({search}), "");
  EXPECT_EQ(told({give}), Tip(MB_TEXT::NET_REQ_TIMEOUT));
  EXPECT_EQ(told({give, look}), Tip(MB_TEXT::NET_REQ_TIMEOUT))
      << "the repeated look is no reply to the wish";
  EXPECT_EQ(told({call}), Tip(MB_TEXT::NET_REQ_TIMEOUT));
  EXPECT_EQ(told({look}), "") << "the wishes have been reported";
}

TEST_F(OpenWindowAgain, AnEventIsNotCalledOverBeforeItsStatusHasCome) {
  EnterGame();
  GoOffline();
  ArenaEventWin::OpenWindow();
  const auto hear = engine::on_message_step;
  engine::on_message_step = [&] {
    hear();
    EXPECT_EQ(hands::The("event_end_desc", ArenaEventWin::kPath).Get<Label>()->text(), "");
  };
  LogInAgain();
  engine::on_message_step = hear;
  Told();
  sent.clear();
  Tap("rank_tab", ArenaEventWin::kPath);
  EXPECT_THAT(SentNumbers(), testing::ElementsAre(GAMECMD_ACTIVITY_ARENA_GET_RANK_PLAYER));
}

TEST_F(OpenWindowAgain, AfterMidnight) {
  const std::pair<const char*, Steps> cases[] = {
      {ArenaWin::kPath, {"battles_dock", "arena_dock"}},
      {VPStageWin::kPath, {"battles_dock", "vp_btn", "Stage0"}},
      {BTStageWin::kPath, {"battles_dock", "treasure_dock"}},
      {GuildInstanceScene::kPath, {"guild_dock", "instance_btn"}},
      {GuildDonateWin::kPath, {"guild_dock", "donate_btn", "guild_level_btn"}},
      {MarketAllianceRequestWin::kPath, {"MarketObj", "alliance_tab", "new_request_btn"}},
  };
  server::Game& game = server.game();
  EnterGame();
  for (const auto& [window, steps] : cases) {
    SCOPED_TRACE(window);
    for (const auto tries :
         {server::ArenaTries, server::CampaignTries, server::ExpeditionTries, server::TrialTries})
      tries(game).left = 0;
    VPManager::instance().GetVPStatus();  // the campaign's map doesn't request this
    game.Get<server::Market>().day = game.Now();
    game.Get<server::Market>().answered = 1;
    GuildManager::instance().DonateGuildUpgrade(RESOURCE_TYPE::IRON, /*use_diamond=*/1);
    Settle();
    CloseAll();
    Follow(steps);
    const std::string yesterday = Says(window);
    Skip(kDay);
    hands::Pass(2);
    Settle();
    EXPECT_NE(Says(window), yesterday);
    ExpectAsIfOpenedAnew(window, steps);
  }
}

TEST_F(OpenWindowAgain, ALongListStaysWhereItWas) {
  const std::pair<const char*, Steps> cases[] = {
      {"OceanTrade/OceanTradeWin", {"more_dock", "shipping_dock"}},
      {"Rank/RankWin", {"more_dock", "ranking_dock", "Rank1MaxForce"}},
      {ArenaWin::kPath, {"battles_dock", "arena_dock", "rank_tab"}},
      {MarketWin::kPath, {"MarketObj", "trade_tab"}},
      {GuildInfoWin::kPath, {"guild_dock", "event_tab"}},
      {GuildInfoWin::kPath, {"guild_dock", "guild_list_tab"}},
      {GuildCommentWin::kPath, {"guild_dock", "comment_btn"}},
      {"HolyGrailWar/HolyGrailWarWin", {"events_plate", "Grail war", "personal_tab"}},
      {"DragonTamer/DragonTamerWin", {"events_plate", "Dragon hunt"}},
      {MessageWin::kPath, {"mail_dock", "sys_msg_tab"}},
  };
  for (int i = 0; i < 25; ++i)
    server::WriteComment(server.game(), server::kIronDawn, server::kPlayerId, "Hello");
  EnterGame();
  StopTheClock();
  for (const auto& [window, steps] : cases) {
    SCOPED_TRACE(window);
    Follow(steps);
    Scroll* const list = LongList(hands::The(window));
    ASSERT_TRUE(list);
    list->SetValue(1);
    const std::string said = Says(window);
    LogInAgain();
    EXPECT_EQ(Says(window), said);
    EXPECT_EQ(list->value(), 1);
    Follow({"next_btn"});
    EXPECT_NE(Says(window), said);
    EXPECT_EQ(list->value(), 0) << "another page begins at the top";
    CloseAll();
  }
}

}  // namespace
