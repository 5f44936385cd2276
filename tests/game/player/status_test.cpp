#include "server/world/status.h"

#include <gmock/gmock.h>

#include "config/player_facts.h"
#include "engine/scene/desktop.h"
#include "player/status/kingdom_status_manager.h"
#include "player/status/kingdom_status_win.h"
#include "protocol/enums.h"
#include "support/playing.h"

namespace {

using ::testing::AnyOf;
using ::testing::ElementsAre;
using namespace STATUS_DETAIL_TYPE;

constexpr uint32_t kDay = 24 * 60 * 60;

class Statuses : public Playing {
 protected:
  Statuses() {
    EnterGame();  // brings the newcomer's shield and iron boost
  }
  void Give(uint32_t status, uint32_t seconds) {
    server::GiveStatus(server.game(), status, seconds);
    manager().ReqEventStatus();  // a push comes with the next reply
    Settle();
  }
  // The text of this label in each row of a list.
  std::vector<std::string> Rows(const std::string& list, const std::string& label) {
    std::vector<std::string> texts;
    for (auto& row : hands::The(list).children()) {
      if (row->alive()) texts.push_back(row->Child<Label>(label)->text());
    }
    return texts;
  }
  static KingdomStatusManager& manager() { return KingdomStatusManager::instance(); }
};

TEST_F(Statuses, RunUntilTheServerEndsThem) {
  EXPECT_NEAR(manager().GetProtectStatus(), 3 * kDay, 2);
  EXPECT_FLOAT_EQ(manager().GetStatusAddRate(BuildingSort::SteelFactory), 0.5f);
  EXPECT_EQ(manager().GetStatusAddRate(BuildingSort::MINT), 0);
  EXPECT_EQ(manager().GetStatusAddRate(IRON_STATUS), 0) << "rates are asked for by building";
  EXPECT_EQ(manager().GetCollectAccRate(), 0);

  Give(COLLECT_ACC, 10);
  Give(COLLECT_ACC, 10);
  EXPECT_FLOAT_EQ(manager().GetCollectAccRate(), 0.5f);
  EXPECT_NEAR(manager().GetStatus(COLLECT_ACC).end, now() + 20, 2);
  hands::Pass(15);
  EXPECT_FLOAT_EQ(manager().GetCollectAccRate(), 0.5f);
  hands::Pass(6);
  Settle();
  EXPECT_EQ(manager().GetCollectAccRate(), 0);
  EXPECT_EQ(manager().GetStatus(COLLECT_ACC).nEventID1, 0u);
}

TEST_F(Statuses, StayWhenAReplyIsRefusedOrCut) {
  Pretend();
  const auto reply = [](int32_t result, int32_t count) {
    return DataConvert::StructToByte(STC_GAMECMD_GET_STATUS_T{result, count});
  };
  manager().ReqStatusInfoRst(reply(-1, 0));
  EXPECT_THROW(manager().ReqStatusInfoRst(reply(0, 1 << 30)), BadMessage);
  EXPECT_EQ(manager().KingdomStatusMap.size(), 2u);
  manager().ReqStatusInfoRst(reply(0, 0));
  EXPECT_EQ(manager().KingdomStatusMap.size(), 0u);
  EXPECT_LT(manager().GetProtectStatus(), 0);
}

TEST_F(Statuses, AreListedWithWhatRunsFirst) {
  KingdomStatusWin::OpenWindow();
  hands::Frames();
  EXPECT_THAT(Rows("res_grid", "res_name"), ElementsAre("Iron", "Oil", "Silicon", "Gold"));
  EXPECT_THAT(hands::TextOf("res_add_label", "Res00"), ::testing::StartsWith("(Boost+50%  "));
  EXPECT_EQ(hands::TextOf("res_add_label", "Res01"), "");

  Give(DEF_BOOST, 90);
  hands::Tap("status_tab");
  EXPECT_THAT(Rows("status_grid", "status_name"),
              ElementsAre("Defence", "Peace shield", "Experience", "Training", "Building",
                          "Gathering", "March speed", "Attack"));
  hands::Pass(31.5);
  EXPECT_THAT(hands::TextOf("time_label", "Status00"), AnyOf("59s", "58s", "57s"));
}

TEST_F(Statuses, ABuildingThatIsBegunGoesToTheTop) {
  hands::Tap("build_dock");
  Settle();
  const std::string begun = Rows("build_grid", "building_label").at(2);
  hands::Tap("build_btn", "Build02");
  Settle();
  EXPECT_TRUE(hands::The("acc_btn", "Build00").shown());
  EXPECT_EQ(Rows("build_grid", "building_label").at(0), begun);
}

TEST_F(Statuses, LeadToTheItemsThatStartThem) {
  player_facts.item = [](uint32_t id) { return id == 1031 ? 2u : 0u; };
  KingdomStatusWin::show_atk_status_panel = true;
  KingdomStatusWin::OpenWindow();
  hands::Frames();
  EXPECT_THAT(Rows("props_grid", "title_label"),
              ElementsAre("Attack boost (1 week)", "Attack boost (1 day)"));
  EXPECT_EQ(hands::TextOf("have_label", "Res00"), "On hand 2");
  EXPECT_FALSE(engine::Find("Res00")->FindChild("buy_use_btn")->Visible());
  EXPECT_EQ(hands::TextOf("diamond_num", "Res01"), "30");

  player_facts.item = [](uint32_t id) { return id == 1030 ? 1u : 0u; };
  ++GameLogicMsg::messages;
  hands::Frames();
  EXPECT_THAT(Rows("props_grid", "title_label"),
              ElementsAre("Attack boost (1 day)", "Attack boost (1 week)"));
  player_facts.item = [](uint32_t id) { return id == 1031 ? 1u : 0u; };
  ++GameLogicMsg::messages;
  hands::Frames();
  EXPECT_THAT(Rows("props_grid", "title_label"),
              ElementsAre("Attack boost (1 day)", "Attack boost (1 week)"))
      << "so that further taps do not use the week";

  hands::Tap("back_btn");
  EXPECT_EQ(Rows("status_grid", "status_name").size(), 8u);
  EXPECT_EQ(engine::Find("props_grid"), nullptr);
}

TEST_F(Statuses, EscapeLeadsBackToWhereTheItemsWereOpened) {
  KingdomStatusWin::OpenWindow();
  hands::Frames();
  hands::Tap(hands::The("Res00").Below<Button>()->object());
  hands::Frames();
  engine::PressEscape();
  hands::Frames();
  EXPECT_TRUE(engine::Find("res_grid"));
  engine::PressEscape();
  KingdomStatusWin::show_atk_status_panel = true;
  KingdomStatusWin::OpenWindow();
  hands::Frames();
  engine::PressEscape();
  hands::Frames();
  EXPECT_FALSE(engine::Find(KingdomStatusWin::kPath));
}

}  // namespace
