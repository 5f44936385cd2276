// Equipment: in the bag, worn, replaced and fused.
#include "game/items/with_bag.h"
#include "items/equipment/aircraft_carrier_win.h"
#include "items/equipment/equip_panel.h"
#include "protocol/army.h"
#include "server/world/fight.h"

namespace {

class OnTheCarrier : public WithBag {
 protected:
  void Loose(uint64_t id, uint32_t kind, uint32_t level = 1, uint32_t exp = 0) {
    bag().loose[id] = {id, kind, level, exp};
    bag().last_piece = 1000;
  }
  void Worn(uint32_t kind, uint32_t level) {
    bag().worn[kind / 100] = {kind, kind / 100, kind, level, 0};
  }
  void OpenCarrier() {
    EnterGame();
    Tap("more_dock");
    Tap("equipment_dock");
  }
  static bool Shows(const std::string& name, const std::string& in) {
    return The(in).FindChild(name)->Visible();
  }
  static bool Prompts() { return engine::Root().FindChild("equip_prompt")->shown(); }
};

TEST_F(OnTheCarrier, TheBagListsPiecesAndLeadsToTheCarrier) {
  Loose(1, 101), Loose(2, 102), Loose(3, 101, 3, 70), Loose(4, 408, 5);
  EnterGame();
  Tap("bag_dock");
  Tap("equip_tab");
  EXPECT_THAT(Column(The("equip_grid"), "level_label"),
              ElementsAre("Lv.5", "Lv.1", "Lv.3", "Lv.1"));
  Tap("radar_tab");
  EXPECT_TRUE(IsOpen("empty_label"));
  Tap("plane_tab");
  Tap("item01", "equip_grid");
  EXPECT_EQ(TextOf("name_label", EquipInfoWin::kPath), "Copper spotter(Lv3)");
  EXPECT_EQ(TextOf("exp_label", EquipInfoWin::kPath), "70/350");
  Tap("synth_btn");
  EXPECT_FALSE(IsOpen(EquipInfoWin::kPath));
  Tap("equip_plane");
  Tap("operate_btn");
  Tap("close", AircraftCarrierWin::kPath);
  EXPECT_THAT(Column(The("equip_grid"), "level_label"), ElementsAre("Lv.3", "Lv.1"));
}

TEST_F(OnTheCarrier, EachSlotOffersOneThing) {
  Worn(103, 2), Loose(1, 103), Loose(2, 104);  // 104 is better than the worn 103
  Worn(205, 5), Loose(3, 202);                 // 205 is at its highest level
  Loose(4, 302), Loose(5, 305);                // slot 3 is empty
  OpenCarrier();
  const struct {
    const char *slot, *button, *candidate;
    bool enabled, prompt;
  } cases[] = {{"equip_plane", "Replace", "Steel spotter", true, true},
               {"equip_radar", "Fuse", "", false, false},
               {"equip_fire_control", "Equip", "Chrome gunsight", true, true},
               {"equip_reactor", "", "", false, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.slot);
    Tap(each.slot);
    EXPECT_EQ(Shows("prompt_icon", each.slot), each.prompt);
    EXPECT_EQ(IsOpen("another_equip_obj") ? TextOf("equip_name", "another_equip_obj") : "",
              each.candidate);
    EXPECT_EQ(IsOpen("no_equip_label"), !*each.button);
    ASSERT_EQ(IsOpen("operate_btn"), *each.button != 0);
    if (!*each.button) continue;
    EXPECT_EQ(TextOf("operate_btn"), each.button);
    EXPECT_EQ(Enabled("operate_btn"), each.enabled);
    EXPECT_EQ(The("operate_btn").Get<Sprite>()->art(), each.enabled ? "button1" : "button_disable");
  }
  EXPECT_TRUE(Shows("max_icon", "equip_radar"));
}

TEST_F(OnTheCarrier, ABetterPieceTakesTheSlotAndStrengthensTheArmy) {
  Worn(101, 2), Loose(7, 108);
  EnterGame();
  EXPECT_TRUE(Prompts());
  const auto in_a_fight = [&] { return server::PlayerSide(server.game(), {}, {}).avoid; };
  const float before = in_a_fight();
  AircraftCarrierWin::OpenWindow();
  Settle();
  EXPECT_FALSE(Prompts());
  EXPECT_EQ(TextOf("avoid_label"), "+3%");
  Tap("equip_plane");
  sent.clear();
  Tap("operate_btn");
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_EQUIP_EQUIPMENT).U64({7}).bytes);
  EXPECT_EQ(TextOf("avoid_label"), "+16%");
  EXPECT_EQ(ItemsManager::instance().GetEquip(101).nLevel3, 2u);
  EXPECT_THAT(SentNumbers(), testing::Contains(GAMECMD_UPLOAD_SHADOW));
  EXPECT_NEAR(in_a_fight() - before, .13, .001);
  Tap("close", AircraftCarrierWin::kPath);
  Tap("char_icon");
  EXPECT_EQ(TextOf("avoid_label"), "+16%");
}

TEST_F(OnTheCarrier, TickedPiecesAreFusedTheRichestFirst) {
  Worn(102, 1), Loose(1, 101), Loose(2, 102), Loose(3, 101, 2, 5), Loose(4, 101), Loose(5, 201);
  OpenCarrier();
  Tap("equip_plane");
  EXPECT_THAT(Column(The("synth_equip_grid"), "exp_label"),
              ElementsAre("+29", "+85", "+20", "+20"));
  Tap("operate_btn");
  EXPECT_EQ(Told(), Tip(MB_TEXT::SYNTH_EQUIP_MUST_SELECT));
  for (const char* row : {"item00", "item01", "item03"}) Tap(row, "synth_equip_grid");
  Tap(*The("item02", "synth_equip_grid").FindChild("select_checkbox"));
  Tap("item03", "synth_equip_grid");
  EXPECT_EQ(TextOf("total_synth_exp_label"), Tip(MB_TEXT::EQUIP_EXP_TOTAL, 134));
  sent.clear();
  Tap("operate_btn");
  EXPECT_EQ(sent.at(0), Wire(GAMECMD_FUSE_EQUIPMENT).U64({102}).U32({3}).U64({3, 2, 1}).bytes);
  EXPECT_EQ(TextOf("self_equip_upgrade_title"), "Lv.2->Lv.3");
  EXPECT_EQ(TextOf("self_exp_label"), "47/220");
  EXPECT_THAT(Column(The("synth_equip_grid"), "exp_label"), ElementsAre("+20"));
  Tap("back_btn");
  EXPECT_EQ(TextOf("avoid_label"), "+5%");
}

TEST_F(OnTheCarrier, PiecesNotNeededForTheTopLevelAreKept) {
  Worn(101, 4), Loose(1, 101, 5), Loose(2, 101);
  OpenCarrier();
  Tap("equip_plane");
  for (const char* row : {"item00", "item01"}) Tap(row, "synth_equip_grid");
  Tap("operate_btn");
  EXPECT_EQ(TextOf("max_level_label"), Tip(MB_TEXT::EQUIP_MAX_LEVEL, 5));
  EXPECT_EQ(ItemsManager::instance().GetEquip(2).nExcelID2, 101u);
  EXPECT_EQ(TextOf("total_synth_exp_label"), "") << "they are no longer ticked";
}

TEST_F(OnTheCarrier, APieceThatLeftTheBagMeanwhileIsAskedForAgain) {
  Loose(7, 301);
  OpenCarrier();
  EquipManager::instance().DressEquip(ItemsManager::instance().SubEquip(7));
  Settle();
  EXPECT_EQ(TextOf("name_label", "equip_fire_control"), "Copper gunsight");
  EXPECT_EQ(EquipManager::instance().MyEquipMap.size(), 1u);
  EXPECT_EQ(EquipManager::instance().GetEquipBySlot(3).nEquipID1, 7u);
}

}  // namespace
