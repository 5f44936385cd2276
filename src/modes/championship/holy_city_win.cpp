#include "modes/championship/holy_city_win.h"

#include "config/count_text.h"
#include "config/reward_text.h"
#include "config/switches.h"
#include "config/tables/contest_tables.h"
#include "modes/championship/holy_grail_war_manager.h"
#include "net/text.h"
#include "shell/format/icons.h"
#include "shell/parts/rewards.h"
#include "shell/parts/rows.h"

static void ShowGuardsLeft(Label& label, ProgressBar& bar, uint32_t left, uint32_t full) {
  label.SetText(FormatText("{0}/{1}", PelmCmn::GetNumStr(left), PelmCmn::GetNumStr(full)));
  bar.Set(full == 0 ? 1 : static_cast<float>(left) / static_cast<float>(full));
}

void HolyCityItem::InitialData(const CupWarCityListUnit& city_data) {
  const HolyCityInfo& city = PelmCmn::GetHolyCityInfo(city_data.nLevel5);
  city_icon->SetArt(PelmCmn::GetHolyCityIcon(city.CityType));
  grail_num_label->SetText(std::to_string(city.GrailNum));
  ShowGuardsLeft(*force_label, *force_slider, city_data.nArmyForce6, city_data.nTotalArmyForce7);
  const bool with_place = PelmCmn::GetCmnDefNum(CMN_DEF::SHOW_HOLYGRAIL_POS) == 1;
  city_name->SetText(FormatText(with_place ? "{0} [{1},{2}]" : "{0}",
                                DataConvert::BytesToStr(city_data.szName2), city_data.nPosX3,
                                city_data.nPosY4));
}

void HolyCityWin::InitialData(const STC_GAMECMD_CUP_WAR_GET_CITY_T& info,
                              const std::vector<CombatArmyUnit>& army_array) {
  const HolyCityInfo& city = PelmCmn::GetHolyCityInfo(info.nLevel6);
  const std::string name = DataConvert::BytesToStr(info.szName3);
  ShowTarget(info.nPosX4, info.nPosY5, name);
  city_label->SetText(name);
  city_icon->SetArt(PelmCmn::GetHolyCityIcon(city.CityType));
  pos_label->SetText(TargetText());
  ShowGuardsLeft(*force_label, *force_slider, info.nArmyForce7, info.nTotalForce8);

  std::vector<Reward> rewards{{PelmCmn::GetHolyGrailIcon(), city.GrailNum}};
  for (const RewardEntry& entry : ReadRewards(city.RewardStr)) {
    rewards.push_back(RewardOf(entry.type, entry.id, entry.count));
  }
  ShowRewards(*reward_obj, rewards);
  reward_obj->object().Child<Label>("Num")->SetText(std::to_string(city.GrailNum));  // in full

  std::vector<uint32_t> at_first;
  for (const auto& [level, num] : ReadGroups<2>(city.ArmyLevelNumStr)) at_first.push_back(num);
  troops_obj->InitialData(army_array, at_first);
}

void HolyCityWin::AskAgain() {
  HolyGrailWarManager::instance().GetHolyCityDetailInfo(target_.x, target_.y);
}

void HolyCityWin::AttackTarget() { Attack(combat_type_cup_war); }
