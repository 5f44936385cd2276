#include "army/troop_card.h"

#include "army/soldier_manager.h"
#include "config/combat_rules.h"
#include "config/numbers.h"
#include "config/tips.h"
#include "shell/format/icons.h"

using PelmCmn::FormatTip;

void TroopCard::InitialData(const SoldierMBInfo& soldier_info) {
  const int32_t type = soldier_info.ExcelID, level = soldier_info.Level;
  soldier_icon->SetArt(PelmCmn::GetIconFromSoldierID(type, level));
  soldier_name->SetText(soldier_info.Name);
  const uint32_t owned = SoldierManager::instance().GetMySoldierInfo(type, level).nNum3;
  have_soldier_label->SetText(FormatTip(MB_TEXT::HAVE_NUMBER, owned));
  soldier_atk->SetText(FormatTip(MB_TEXT::ATK_TITLE) + ":" + std::to_string(soldier_info.ATK));
  soldier_def->SetText(FormatTip(MB_TEXT::DEF_TITLE) + ":" + std::to_string(soldier_info.DEF));
  load_label->SetText(FormatTip(MB_TEXT::TRANSPORT, soldier_info.Traffic));
  const float death_rate = PelmCmn::GetSoldierDeathRateFromMb(type, level, 0).DeathRate;
  death_rate_label->SetText(FormatTip(MB_TEXT::DEATH_RATE, RoundToEven<int32_t>(death_rate * 100)));

  // The soldier types that beat these troops, and that lose to them.
  int32_t stronger = 0, weaker = 0;
  PelmCmn::GetCounterSoldier(type, stronger, weaker);
  strong_label->SetText(
      FormatTip(MB_TEXT::STRONG_VS, PelmCmn::GetSoldierDescFromMb(weaker, 1).Title));
  weak_label->SetText(
      FormatTip(MB_TEXT::WEAK_VS, PelmCmn::GetSoldierDescFromMb(stronger, 1).Title));
  soldier_talent_label->SetText(PelmCmn::GetSoldierTalentStr(soldier_info));
  ShowAttackView(type);
}

void TroopCard::ShowAttackView(int32_t soldier_type) {
  const auto strikes = [soldier_type](const std::string& place) {
    switch (soldier_type) {
      case 1:  // tanks
        return place == "defender2";
      case 2:  // guns
        return place == "defender1" || place == "defender2" || place == "defender3";
      case 3:  // aircraft
        return place == "defender2" || place == "defender5";
      default:  // rockets
        return true;
    }
  };
  if (soldier_type < 1 || soldier_type > 4) return;
  for (const auto& place : defender_obj->children()) {
    if (auto* const picture = place->Get<Sprite>()) {
      picture->SetArt(strikes(place->name()) ? "defender2" : "defender1");
    }
  }
}
