// A player with 3000 tanks. The nearest wild dragon stands at 206,186.
#pragma once
#include "config/tables/tables.h"
#include "game/events/at_event.h"
#include "server/features/modes/dragons/dragons.h"

using testing::Contains;
using testing::EndsWith;
using testing::StartsWith;

class AmongDragons : public AtEvent {
 protected:
  static constexpr uint32_t kHuntEvent = 14, kSummonEvent = 15;
  static constexpr int64_t kAda = server::kPlayerId;
  using AtEvent::AtEvent;

  uint32_t Medals(uint32_t event) { return server::ScoreOf(game(), event, server::kPlayerId); }
  static float Share(const std::string& bar) { return hands::The(bar).Get<Slider>()->value(); }
  static void Slide(const std::string& slider, float to) {
    hands::The(slider).Get<Slider>()->Set(to);
  }
  static void Enter(const std::string& name, const std::string& text) {
    TextField& field = *hands::The(name).Get<TextField>();
    field.Write();
    field.Press(TextField::Key::kSelectAll, false);
    field.Press(TextField::Key::kBackspace, false);
    field.Insert(text);
    field.Submit();
  }
  // Waits until the army is home again.
  void MarchAndReturn() {
    Walk();
    if (!marches().MarchMap.empty()) Walk();
    Dismiss();
    hands::Pass(3);  // a new level is celebrated
  }
  uint32_t MedalsInLastBattle(uint32_t loot_type) {
    uint32_t medals = 0;
    for (const auto& [id, mail] : game().Get<server::Mailbox>().mails) {
      if (mail.unit.nFlag4 != MAIL_FLAG_COMBAT) continue;
      medals = 0;
      const CombatData battle = CombatDataConvert(mail.unit.szExtData16);
      for (const LootUnit& loot : *battle.LootArray) {
        if (loot.nType1 != loot_type) continue;
        EXPECT_EQ(medals, 0u) << "one battle's medals are one row";
        medals = loot.nNum3;
      }
    }
    return medals;
  }
};
