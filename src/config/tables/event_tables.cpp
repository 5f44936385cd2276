#include <iterator>

#include "config/load/loader.h"
#include "config/player_facts.h"

std::vector<Loader> EventLoaders() {
  return std::vector<Loader>{
      List("event_cfg", &Tables::EventInfo_List,
           {{0, &EventInfo::ServerID},
            {1, &EventInfo::ID},
            {2, &EventInfo::ExcelID},
            {3, &EventInfo::Eventtype},
            {4, &EventInfo::TimeLimit},
            {5, &EventInfo::BgName},
            {6, &EventInfo::EventStatus},
            {7, &EventInfo::EventTitle},
            {8, &EventInfo::EventDesc},
            {9, &EventInfo::EventReward},
            {10, &EventInfo::IsOpen},
            {11, &EventInfo::IconName, kOptional}}),
      List("activity", &Tables::ServerEventInfo_List,
           {{0, &ServerEventInfo::ServerID},
            {1, &ServerEventInfo::ExcelID},
            {2, &ServerEventInfo::BeginTime},
            {3, &ServerEventInfo::EndTime},
            {6, &ServerEventInfo::EventNum},
            {7, &ServerEventInfo::FloatNum},
            {8, &ServerEventInfo::EventStr},
            {9, &ServerEventInfo::RewardStr},
            {10, &ServerEventInfo::PersonalRewardID},
            {11, &ServerEventInfo::AllianceRewardID},
            {12, &ServerEventInfo::AchieveRewardID}}),
      Map("vevuruzovivi_desc", &Tables::VevuruZoviviDesc_Map, &VevuruZoviviDesc::DescID,
          {{0, &VevuruZoviviDesc::DescID}, {1, &VevuruZoviviDesc::DescText}}),
      Map("developpoint_desc", &Tables::DevelopPoint_Map, &DevelopPointDesc::ID,
          {{0, &DevelopPointDesc::ID},
           {1, &DevelopPointDesc::Title},
           {2, &DevelopPointDesc::DescText}}),
      List("activity_award_achievement", &Tables::AchieveRewardList,
           {{0, &AchieveReward::ID}, {1, &AchieveReward::Points}, {2, &AchieveReward::RewardStr}}),
      List("activity_award_player", &Tables::UniversalPersonalRewardList,
           {{0, &UniversalPersonalReward::ID},
            {1, &UniversalPersonalReward::RankBegin},
            {2, &UniversalPersonalReward::RankEnd},
            {3, &UniversalPersonalReward::RewardStr}}),
      List("activity_award_guild", &Tables::UniversalAllianceRewardList,
           {{0, &UniversalAllianceReward::ID},
            {1, &UniversalAllianceReward::RankBegin},
            {2, &UniversalAllianceReward::RankEnd},
            {3, &UniversalAllianceReward::RewardStr}}),
  };
}

namespace {

template <class Row>
std::vector<Row> RewardSet(const std::vector<Row>& rows, uint32_t id) {
  std::vector<Row> set;
  std::copy_if(rows.begin(), rows.end(), std::back_inserter(set),
               [=](const Row& row) { return row.ID == id; });
  return set;
}

}  // namespace

namespace PelmCmn {

const DevelopPointDesc& GetDevelopPointDesc(uint32_t ID, const Tables& tables) {
  return Find(tables.DevelopPoint_Map, ID);
}

std::vector<AchieveReward> GetAchieveRewardList(uint32_t ID, const Tables& tables) {
  return RewardSet(tables.AchieveRewardList, ID);
}

std::vector<UniversalPersonalReward> GetUniversalPersonalRewardList(uint32_t ID,
                                                                    const Tables& tables) {
  return RewardSet(tables.UniversalPersonalRewardList, ID);
}

std::vector<UniversalAllianceReward> GetUniversalAllianceRewardList(uint32_t ID,
                                                                    const Tables& tables) {
  return RewardSet(tables.UniversalAllianceRewardList, ID);
}

const ServerEventInfo& GetServerEventInfo(uint32_t excel_id) {
  const int32_t server = player_facts.selected_server();
  return FindFirst(CommonMB::tables.ServerEventInfo_List, [=](const ServerEventInfo& row) {
    return row.ExcelID == excel_id && row.ServerID == server;
  });
}

bool IsEventOpenOfVevuruZovivi(uint32_t type) {
  const auto& event = GetServerEventInfo(SERVER_EVENT_TYPE::VEVURUZOVIVI);
  for (const std::string_view piece : SplitCell(event.EventStr)) {
    try {
      uint32_t scored = 0;
      ReadCell(piece, kRequired, scored);
      if (scored == type) return true;
    } catch (const TableError&) {
      // a typo in the list must not affect the other kinds
    }
  }
  return false;
}

}  // namespace PelmCmn
