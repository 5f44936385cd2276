#include <gtest/gtest.h>

#include <set>

#include "config/find.h"
#include "config/game_tables.h"
#include "config/load/cell_rules.h"
#include "protocol/enums.h"

namespace {

constexpr uint32_t kChest = 4, kRandomChest = 9, kTroopChest = 10;

std::vector<uint32_t> NumbersIn(const std::string& text) {
  std::vector<uint32_t> numbers;
  if (!text.empty()) ReadCell(text, kAllPieces, numbers);
  return numbers;
}

void ExpectItem(uint32_t id, const std::string& where) {
  EXPECT_TRUE(GameTables().ItemInfo_Map.contains(id)) << where << ": item " << id;
}

void ExpectEquipment(uint32_t id, const std::string& where) {
  EXPECT_TRUE(GameTables().EquipDescInfo_Map.contains(id)) << where << ": equipment " << id;
}

void ExpectSoldier(uint32_t type, uint32_t level, const std::string& where) {
  const auto& soldier = PelmCmn::GetSoldierInfoFromMb(static_cast<int32_t>(type),
                                                      static_cast<int32_t>(level), GameTables());
  EXPECT_NE(soldier.ExcelID, 0) << where << ": soldier " << type << " of level " << level;
}

// "8000*5*2021*1": the id and count of each item
void ExpectItems(const std::string& text, const std::string& where) {
  const auto numbers = NumbersIn(text);
  EXPECT_EQ(numbers.size() % 2, 0u) << where << ": " << text;
  for (size_t i = 0; i < numbers.size(); i += 2) ExpectItem(numbers[i], where);
}

// "1*1*50": type, level and number of soldiers
void ExpectSoldiers(const std::string& text, const std::string& where) {
  const auto numbers = NumbersIn(text);
  ASSERT_EQ(numbers.size() % 3, 0u) << where << ": " << text;
  for (size_t i = 0; i < numbers.size(); i += 3) ExpectSoldier(numbers[i], numbers[i + 1], where);
}

// "1*100*0,2*5*8000": kind, count and id
void ExpectRewards(const std::string& text, const std::string& where) {
  for (size_t at = 0; at < text.size();) {
    const size_t end = std::min(text.find(',', at), text.size());
    const auto reward = NumbersIn(text.substr(at, end - at));
    ASSERT_EQ(reward.size(), 3u) << where << ": " << text;
    EXPECT_GT(reward[1], 0u) << where;
    if (reward[0] == award_type_item) ExpectItem(reward[2], where);
    if (reward[0] == award_type_equipment) ExpectEquipment(reward[2], where);
    at = end + 1;
  }
}

}  // namespace

TEST(GameWorld, TheItemsThatTablesNameExist) {
  const Tables& game = GameTables();
  for (const auto& [id, item] : game.ShopInfo_Map) ExpectItem(id, "item_store");
  for (const auto& item : game.WorkShopItem_List) ExpectItem(item.ExcelID, "item_recipe");
  for (const auto& [id, recipe] : game.EquipMakeInfo_Map)
    ExpectItems(recipe.ItemStr, "equipment_recipe");
  for (const auto& [id, status] : game.StatusInfo_Map) {
    for (const uint32_t item : status.ItemList) ExpectItem(item, "status");
  }
  for (const auto& [id, levels] : game.SkillInfo_Map) {
    for (const auto& [level, skill] : levels) ExpectItem(skill.ItemID, "skill");
  }
  for (const auto& mech : game.MechMBInfo_List) ExpectItem(mech.CubeID, "hatch_army");
  for (const auto& [key, mech] : game.UpgradeMechInfo_Map)
    ExpectItem(mech.CubeID, "hatch_army_upgrade");
  for (const auto& [step, donation] : game.GuildDonationInfo_Map)
    ExpectItems(donation.RewardItem, "guild_donation");
  for (const auto& stage : game.GuildInstanceInfo_List)
    ExpectItems(stage.ItemStr, "elite_challenge");
  for (const auto& day : game.ContinuesLoginReward_List) ExpectItems(day.ItemStr, "online_quest");
  for (const auto& [gems, reward] : game.TotalBuyReward_Map)
    ExpectItems(reward.ItemStr, "total_recharge_award");
  ExpectItems(game.FirstBuyReward_Info.ItemStr, "first_recharge_award");
  ExpectItem(game.WorkShopCrystalItem_Info.CrystalID, "diamond_recipe");
}

TEST(GameWorld, ChestsHoldOnlyThingsThatExist) {
  const auto expect = [](uint32_t kind, uint32_t id, const std::string& where) {
    kind == 1 ? ExpectItem(id, where) : ExpectEquipment(id, where);
  };
  for (const auto& [id, item] : GameTables().ItemInfo_Map) {
    if (item.UseType == kChest) ExpectItems(item.ItemStr, item.Name);
    if (item.UseType == kTroopChest) ExpectSoldiers(item.ItemStr, item.Name);
    if (item.UseType != kRandomChest) continue;
    const size_t comma = item.ItemStr.find(',');
    ASSERT_NE(comma, std::string::npos) << item.Name;
    const auto sure = NumbersIn(item.ItemStr.substr(0, comma));
    const auto chance = NumbersIn(item.ItemStr.substr(comma + 1));
    ASSERT_TRUE(sure.size() % 3 == 0 && chance.size() % 4 == 0) << item.Name;
    for (size_t i = 0; i < sure.size(); i += 3) expect(sure[i], sure[i + 1], item.Name);
    for (size_t i = 0; i < chance.size(); i += 4) expect(chance[i + 1], chance[i + 2], item.Name);
  }
}

TEST(GameWorld, AChestCostsLessThanWhatItHolds) {
  const Tables& game = GameTables();
  for (const auto& [id, offer] : game.ShopInfo_Map) {
    const ItemInfo& chest = PelmCmn::GetItemInfo(id, game);
    if (chest.UseType != kChest) continue;
    const auto held = NumbersIn(chest.ItemStr);
    uint32_t worth = 0;
    for (size_t i = 0; i + 1 < held.size(); i += 2) {
      worth += PelmCmn::GetShopInfo(held[i], game).Price * held[i + 1];
    }
    EXPECT_LT(offer.Price, worth) << chest.Name;
  }
}

TEST(GameWorld, QuestsNameOnlyRewardsAndTasksThatExist) {
  const Tables& game = GameTables();
  EXPECT_EQ(game.NewBieQuestInfo_Map.size(), 9u);
  for (const auto& [id, quest] : game.NewBieQuestInfo_Map) {
    if (quest.ItemStr != "0") ExpectItems(quest.ItemStr, "newbie_quest");
    if (quest.ArmyStr != "0") ExpectSoldiers(quest.ArmyStr, "newbie_quest");
  }
  for (const auto& quest : game.CharQuestInfo_List) {
    ExpectItems(quest.ItemStr, "char_quest");
    ExpectSoldiers(quest.ArmyStr, "char_quest");
    const auto equipment = NumbersIn(quest.EquipStr);
    for (size_t i = 0; i < equipment.size(); i += 2) ExpectEquipment(equipment[i], "char_quest");
  }
  for (const auto& quest : game.BuildQuestInfo_List) ExpectItems(quest.ItemStr, "building_quest");
  for (const auto& quest : game.DailyQuestInfo_List) ExpectItems(quest.ItemStr, "daily_quest");
  for (const auto& [id, guide] : game.GuideQuestInfo_Map) {
    const int32_t type = static_cast<int32_t>(guide.SubType);
    const int32_t target = static_cast<int32_t>(guide.Target);
    const int32_t added = static_cast<int32_t>(guide.AppendTarget);
    const std::string& task = guide.QuestType == 1
                                  ? PelmCmn::GetCharQuestFromMb(type, target, added, game).Desc
                                  : PelmCmn::GetBuildingQuestFromMb(type, target, game).Desc;
    EXPECT_FALSE(task.empty()) << "guide_quest " << id;
  }
}

TEST(GameWorld, EquipmentIsDescribedAndCanBeMade) {
  const Tables& game = GameTables();
  std::set<uint32_t> slots;
  for (const auto& piece : game.EquipInfo_List) {
    ExpectEquipment(piece.ExcelID, "equipment");
    EXPECT_TRUE(game.EquipMakeInfo_Map.contains(piece.ExcelID)) << piece.Name;
    EXPECT_NE(piece.Quality, 0u) << piece.Name;
    slots.insert(piece.Slot);
  }
  EXPECT_EQ(slots, (std::set<uint32_t>{1, 2, 3, 4}));
  for (const auto& [id, desc] : game.EquipDescInfo_Map) {
    EXPECT_EQ(PelmCmn::GetEquipInfo(id, 1, game).ExcelID, id) << desc.Name;
  }
}

TEST(GameWorld, SoldiersAreDescribedAndMortal) {
  const Tables& game = GameTables();
  for (const auto& soldier : game.SoldierMB_List) {
    const std::string who = soldier.Name + " " + std::to_string(soldier.Level);
    EXPECT_EQ(PelmCmn::GetSoldierDescFromMb(soldier.ExcelID, soldier.Level, game).ExcelID,
              soldier.ExcelID)
        << who;
    EXPECT_TRUE(std::any_of(game.ArmyDeathRateList.begin(), game.ArmyDeathRateList.end(),
                            [&](const auto& row) {
                              return row.ServerID == 0 && row.ExcelID == soldier.ExcelID &&
                                     row.Level == soldier.Level;
                            }))
        << who;
    EXPECT_GT(soldier.Force, 0) << who;
    EXPECT_GT(soldier.DEF, 0) << who;
    EXPECT_GT(soldier.Traffic, 0) << who;
  }
  for (const auto& mech : game.MechMBInfo_List) {
    ExpectSoldier(static_cast<uint32_t>(mech.ExcelID), static_cast<uint32_t>(mech.Level),
                  "hatch_army");
  }
  for (const auto& [key, mech] : game.UpgradeMechInfo_Map) {
    ExpectSoldier(mech.ExcelID, mech.Level, "hatch_army_upgrade");
    ExpectSoldier(mech.ExcelID, mech.FromLevel, "hatch_army_upgrade");
  }
  std::set<int32_t> strong, weak;  // each type beats another and is beaten
  for (const auto& row : game.SoldierCounterList) {
    strong.insert(row.SoldierID1);
    weak.insert(row.CounterSoldierID2);
  }
  EXPECT_EQ(strong, (std::set<int32_t>{1, 2, 3, 4}));
  EXPECT_EQ(weak, strong);
}

TEST(GameWorld, EnemiesAreCompleteTroops) {
  const Tables& game = GameTables();
  const auto expect = [](const auto& enemy, const std::string& where) {
    ASSERT_FALSE(enemy.ArmyList.empty()) << where;
    EXPECT_LE(enemy.ArmyList.size(), 6u) << where;
    ASSERT_EQ(enemy.ArmyLevelList.size(), enemy.ArmyList.size()) << where;
    ASSERT_EQ(enemy.ArmyNumList.size(), enemy.ArmyList.size()) << where;
    for (size_t i = 0; i < enemy.ArmyList.size(); ++i) {
      ExpectSoldier(enemy.ArmyList[i], enemy.ArmyLevelList[i], where);
    }
  };
  for (uint32_t stage = 1; stage <= 12; ++stage) {
    for (uint32_t level = 1; level <= 18; ++level) {
      const std::string where = "victor_path " + PairKey(stage, level);
      expect(PelmCmn::GetVPInfoByID(stage, level, game), where);
      const auto& shown = game.VictorPathDesc_Map.at(PairKey(stage, level));
      ExpectSoldier(shown.SoldierID, shown.SoldierLevel, where);
    }
  }
  EXPECT_EQ(game.BTDesc_Map.size(), 8u);
  for (uint32_t stage = 1; stage <= 8; ++stage) {
    for (uint32_t level = 1; level <= 5; ++level) {
      const std::string where = "buried_treasure_level " + PairKey(stage, level);
      const auto& enemy = PelmCmn::GetBTLevelInfoFromMb(stage, level, game);
      expect(enemy, where);
      const auto drops = NumbersIn(enemy.DropItemStr);
      ASSERT_EQ(drops.size() % 4, 0u) << where;
      for (size_t i = 0; i < drops.size(); i += 4) {
        drops[i + 1] == 3 ? ExpectEquipment(drops[i + 3], where) : ExpectItem(drops[i + 3], where);
      }
    }
  }
}

TEST(GameWorld, EventsHaveTheirRewards) {
  const Tables& game = GameTables();
  for (const auto& event : game.EventInfo_List) {
    const bool purchase = event.Eventtype <= EVENT_TYPE::TOTAL_RECHARGE;
    EXPECT_TRUE(purchase ||
                std::any_of(game.ServerEventInfo_List.begin(), game.ServerEventInfo_List.end(),
                            [&](const auto& row) {
                              return row.ServerID == event.ServerID && row.ExcelID == event.ExcelID;
                            }))
        << event.EventTitle;
  }
  for (const auto& event : game.ServerEventInfo_List) {
    const std::string where = "activity " + std::to_string(event.ExcelID);
    ExpectRewards(event.RewardStr, where);
    for (const auto& [set, found] :
         {std::pair(event.AchieveRewardID,
                    PelmCmn::GetAchieveRewardList(event.AchieveRewardID, game).size()),
          {event.PersonalRewardID,
           PelmCmn::GetUniversalPersonalRewardList(event.PersonalRewardID, game).size()},
          {event.AllianceRewardID,
           PelmCmn::GetUniversalAllianceRewardList(event.AllianceRewardID, game).size()}}) {
      EXPECT_TRUE(set == 0 || found > 0) << where << ": reward set " << set;
    }
  }
  for (const auto& row : game.AchieveRewardList)
    ExpectRewards(row.RewardStr, "activity_award_achievement");
  for (const auto& row : game.UniversalPersonalRewardList)
    ExpectRewards(row.RewardStr, "activity_award_player");
  for (const auto& row : game.UniversalAllianceRewardList)
    ExpectRewards(row.RewardStr, "activity_award_guild");
  for (const auto& [level, city] : game.HolyCityInfo_Map)
    ExpectRewards(city.RewardStr, "cup_war_city");
}

TEST(GameWorld, AServerCanBeEntered) {
  const Tables& game = GameTables();
  EXPECT_EQ(PelmCmn::GetServerVersionByAppID(game.AppID, game), game.ClientVersion);
  EXPECT_FALSE(game.TermText.empty());
  std::set<int32_t> priorities;
  bool open = false;
  for (const auto& [name, server] : game.ServerInfo_Map) {
    EXPECT_TRUE(priorities.insert(server.Priority).second) << name;
    open = open || (server.IsFull == 0 && server.Priority < 10000);
    for (const uint32_t feature : {1, 2, 3, 4, 8, 9}) {
      EXPECT_TRUE(std::any_of(game.ServerControl_List.begin(), game.ServerControl_List.end(),
                              [&](const auto& row) {
                                return row.ServerID == static_cast<uint32_t>(server.ServerID) &&
                                       row.FeatureID == feature;
                              }))
          << name << ": feature " << feature;
    }
  }
  EXPECT_TRUE(open);
  EXPECT_GT(PelmCmn::GetCmnDefNum(CMN_DEF::MARCH_SPEED, game), 0);
  EXPECT_GT(PelmCmn::GetCmnDefNum(CMN_DEF::MARKET_RESET_TIME, game), 0);
}
