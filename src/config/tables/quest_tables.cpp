#include "config/load/loader.h"

std::vector<Loader> QuestLoaders() {
  return std::vector<Loader>{
      Map("newbie_guide", &Tables::NewbieGuideMBInfo_Map, &NewbieGuideMBInfo::ID,
          {{0, &NewbieGuideMBInfo::ID}, {1, &NewbieGuideMBInfo::Content}}),
      Map("newbie_quest", &Tables::NewBieQuestInfo_Map, &NewBieQuestInfo::ID,
          {{0, &NewBieQuestInfo::Desc, kZeroText},
           {1, &NewBieQuestInfo::ID},
           {2, &NewBieQuestInfo::CharExp},
           {3, &NewBieQuestInfo::Iron},
           {4, &NewBieQuestInfo::Oil},
           {5, &NewBieQuestInfo::Silicon},
           {6, &NewBieQuestInfo::Gold},
           {7, &NewBieQuestInfo::Diamond},
           {8, &NewBieQuestInfo::ItemStr, kZeroText},
           {9, &NewBieQuestInfo::ArmyStr, kZeroText},
           {10, &NewBieQuestInfo::EquipStr, kZeroText},
           {11, &NewBieQuestInfo::Title, kZeroText},
           {12, &NewBieQuestInfo::Guide, kZeroText}}),
      List("char_quest", &Tables::CharQuestInfo_List,
           {{0, &CharQuestInfo::Desc, kZeroText},
            {1, &CharQuestInfo::Type},
            {2, &CharQuestInfo::Target},
            {3, &CharQuestInfo::AddTarget},
            {4, &CharQuestInfo::CharExp},
            {5, &CharQuestInfo::Iron},
            {6, &CharQuestInfo::Oil},
            {7, &CharQuestInfo::Silicon},
            {8, &CharQuestInfo::Gold},
            {9, &CharQuestInfo::Diamond},
            {10, &CharQuestInfo::ItemStr},
            {11, &CharQuestInfo::ArmyStr},
            {12, &CharQuestInfo::EquipStr},
            {13, &CharQuestInfo::IconName}}),
      List("building_quest", &Tables::BuildQuestInfo_List,
           {{0, &BuildQuestInfo::Desc, kZeroText},
            {1, &BuildQuestInfo::BuildID},
            {2, &BuildQuestInfo::Target},
            {3, &BuildQuestInfo::NeedCharLevel},
            {4, &BuildQuestInfo::CharExp},
            {5, &BuildQuestInfo::Iron},
            {6, &BuildQuestInfo::Oil},
            {7, &BuildQuestInfo::Silicon},
            {8, &BuildQuestInfo::Gold},
            {9, &BuildQuestInfo::Diamond},
            {10, &BuildQuestInfo::ItemStr},
            {11, &BuildQuestInfo::IconName}}),
      List("daily_quest", &Tables::DailyQuestInfo_List,
           {{0, &DailyQuestInfo::Desc, kZeroText},
            {1, &DailyQuestInfo::Type},
            {2, &DailyQuestInfo::Target},
            {3, &DailyQuestInfo::Star},
            {4, &DailyQuestInfo::CharExp},
            {5, &DailyQuestInfo::Iron},
            {6, &DailyQuestInfo::Oil},
            {7, &DailyQuestInfo::Silicon},
            {8, &DailyQuestInfo::Gold},
            {9, &DailyQuestInfo::Diamond},
            {10, &DailyQuestInfo::ItemStr},
            {11, &DailyQuestInfo::IconName}}),
      Map("guide_quest", &Tables::GuideQuestInfo_Map, &GuideQuestInfo::ID,
          {{0, &GuideQuestInfo::ID},
           {1, &GuideQuestInfo::QuestType},
           {2, &GuideQuestInfo::SubType},
           {3, &GuideQuestInfo::Target},
           {4, &GuideQuestInfo::AppendTarget}}),
      List("online_quest", &Tables::ContinuesLoginReward_List,
           {{0, &ContinuesLoginReward::QuestDesc, kZeroText},
            {1, &ContinuesLoginReward::QuestType},
            {2, &ContinuesLoginReward::ComplexIndex},
            {3, &ContinuesLoginReward::VipPoint},
            {4, &ContinuesLoginReward::ItemStr},
            {5, &ContinuesLoginReward::GemReward}}),
      Single("daily_quest_cfg", &Tables::DailyQuestDesc_Info,
             {{0, &DailyQuestDescInfo::DailyQuestNumPerDay},
              {1, &DailyQuestDescInfo::RereshDailyQuestCost},
              {2, &DailyQuestDescInfo::ResetDailyQuestCost},
              {4, &DailyQuestDescInfo::FinishDailyQuestCost}}),
  };
}

namespace PelmCmn {

const CharQuestInfo& GetCharQuestFromMb(int32_t Subtype, int32_t Target, int32_t AddTarget,
                                        const Tables& tables) {
  return FindFirst(tables.CharQuestInfo_List, [=](const CharQuestInfo& row) {
    return row.Type == Subtype && row.Target == Target && row.AddTarget == AddTarget;
  });
}

const BuildQuestInfo& GetBuildingQuestFromMb(int32_t BuildID, int32_t Target,
                                             const Tables& tables) {
  return FindFirst(tables.BuildQuestInfo_List, [=](const BuildQuestInfo& row) {
    return row.BuildID == BuildID && row.Target == Target;
  });
}

const DailyQuestInfo& GetDailyQuestFromMb(int32_t Subtype, int32_t Star, const Tables& tables) {
  return FindFirst(tables.DailyQuestInfo_List, [=](const DailyQuestInfo& row) {
    return row.Type == Subtype && row.Star == Star;
  });
}

const ContinuesLoginReward& GetNextDayReward(uint32_t day, const Tables& tables) {
  const auto& calendar = tables.ContinuesLoginReward_List;
  const auto& reward =
      FindFirst(calendar, [=](const ContinuesLoginReward& row) { return row.ComplexIndex == day; });
  return &reward == &ZeroRow<ContinuesLoginReward>() && !calendar.empty() ? calendar[0] : reward;
}

}  // namespace PelmCmn
