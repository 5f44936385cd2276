// Whatever numbers the tables get, it must be possible to play the game to its end.
#include <gmock/gmock.h>

#include "config/find.h"
#include "config/tables/army_tables.h"
#include "protocol/campaign.h"
#include "protocol/expedition.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/skills.h"
#include "protocol/use_item.h"
#include "server/core/dice.h"
#include "server/core/tables.h"
#include "server/features.h"
#include "server/features/city/city.h"
#include "server/features/city/research.h"
#include "server/features/city/warships.h"
#include "server/features/modes/campaign.h"
#include "server/features/modes/expedition/expedition.h"
#include "server/features/quests/quests.h"
#include "server/world/army.h"
#include "server/world/bag.h"
#include "server/world/bonus.h"
#include "server/world/fight.h"
#include "server/world/formations.h"

namespace server {
namespace {

// A ruler who has reached all that there is, but has no boosts.
class AtTheTop : public ::testing::Test {
 protected:
  AtTheTop() {
    AddFeatures(game);
    game.SetSender([this](uint32_t number, Body body) {
      if (number == asked) reply.assign(body.begin(), body.end());
    });
    game.Step(now);
    game.Enter();
    const Tables& tables = GameTables();
    game.Get<Player>().level = tables.CharLevelExp_Map.rbegin()->first;
    for (auto& [slot, building] : game.Get<City>().buildings) {
      if (building.type != BuildingSort::CITYWALL)  // no window raises it
        building.level = tables.BuildingInfo_Map.at(building.type).rbegin()->first;
    }
    for (const auto& [tech, levels] : tables.TechInfo_Map)
      game.Get<Research>().levels[tech] = levels.rbegin()->first;
    game.Get<Warships>().levels = {{1, 5}, {2, 5}};
    for (const EquipInfo& piece : tables.EquipInfo_List)  // the best of each slot comes last
      game.Get<Bag>().worn[piece.Slot] = {piece.Slot, piece.Slot, piece.ExcelID, piece.Level};
    game.Get<Bag>().items = {{ItemExcelID::MEDAL, 1'000'000}, {ItemExcelID::ADD_COM, 1'000}};
    for (const auto& [skill, levels] : tables.SkillInfo_Map) {
      while (Ask(CTS_GAMECMD_UPGRADE_SKILL_T{.nExcelID3 = skill})) {
      }
    }
  }
  template <class Request>
  bool Ask(const Request& request) {
    asked = request.nGameCmd2;
    reply.clear();
    game.Answer(asked, DataConvert::StructToByte(request));
    return !reply.empty() && DataConvert::ByteToStruct<int32_t>(reply) == 0;
  }
  std::vector<ArmyDeploy> Formation(const std::array<uint32_t, 6>& types) {
    std::vector<ArmyDeploy> army;
    for (uint32_t place = 0; place < 6; ++place)
      army.push_back({place / 3, place % 3, types[place], 5, Command(game)});
    return army;
  }
  // Whether any formation of soldiers that the barracks can train wins.
  bool CanBeat(const Side& enemy) {
    Dice dice{1};
    for (int tries = 0; tries < 500; ++tries) {
      std::array<uint32_t, 6> types;
      for (uint32_t& type : types) type = dice.Between(1, 4);
      Side own = PlayerSide(game, Formation(types), Losses::kNone);
      own.id = 0;  // nobody's army: the fight has no consequences
      if (Fight(game, combat_type_victor_path, own, enemy).Won()) return true;
    }
    return false;
  }

  Game game{World::kNorthGate};
  uint32_t now = 1'700'000'000, asked = 0;
  Bytes reply;
};

TEST_F(AtTheTop, EveryBattleCanBeWon) {
  const Tables& tables = GameTables();
  for (const auto& [id, row] : tables.VictorPathInfo_Map)
    EXPECT_TRUE(CanBeat(TableSide("", row))) << "campaign " << row.Stage << "-" << row.Level;
  for (const auto& row : tables.GuildInstanceInfo_List)
    EXPECT_TRUE(CanBeat({.army = ToCombatUnits(ParseGuard(row.ArmyLevelStr))}))
        << "trial " << row.ID;
  for (const auto& [level, row] : tables.HolyCityInfo_Map)
    EXPECT_TRUE(CanBeat({.army = ToCombatUnits(ParseGuard(row.ArmyLevelNumStr))}))
        << "holy city " << level;
}

TEST_F(AtTheTop, ALateLevelOfTheCampaignPaysForItsLosses) {
  constexpr uint32_t kStage = 12, kLevel = 17;  // not one of the hard ones
  const auto wealth = [this] {
    const auto sum = [](const Goods& all) {
      return uint64_t{all.iron} + all.oil + all.silicon + all.gold;
    };
    uint64_t all = sum(game.Get<Player>().owned);
    const Army& army = game.Get<Army>();
    for (const auto& [type, level, num] : army.troops) all += num * sum(PriceOfOne(type, level));
    for (const auto& [type, level, num] : army.hurt) all += num * sum(PriceOfOne(type, level));
    return all;
  };
  game.Get<Campaign>().stars.assign((kStage - 1) * 18 + kLevel - 1, 3);
  for (const uint32_t type : {1, 2, 3, 4}) AddTroops(game, type, 5, 2 * Command(game));
  const uint64_t before = wealth();
  CTS_GAMECMD_START_COMBAT_VICTORPATH_T request{.nStage3 = kStage, .nLevel4 = kLevel};
  DataConvert::SetArray(request.nSize5, request.nArmyData6,
                        DataConvert::StructArrayToByte(Formation({1, 2, 3, 4, 1, 2})));
  ASSERT_TRUE(Ask(request));
  ASSERT_TRUE(HasWonLevel(game, kStage, kLevel));
  EXPECT_GT(wealth(), before);
}

TEST_F(AtTheTop, EveryExpeditionCanBeWonWithATeam) {
  const Expeditions& expeditions = game.Get<Expeditions>();
  const uint32_t last = GameTables().BTDesc_Map.rbegin()->first;
  for (uint32_t day = 0; day < 2 * last && expeditions.max_stage < last; ++day) {
    game.Step(now += 24 * 3600);
    for (const uint32_t type : {1, 2, 3, 4}) AddTroops(game, type, 5, 2 * Command(game));
    ASSERT_TRUE(Ask(CTS_GAMECMD_CREATE_BURIED_TREASURE_T{.nStage3 = expeditions.max_stage + 1}));
    CTS_GAMECMD_BURIED_TREASURE_CONFIG_ARMY_T troops;
    DataConvert::SetArray(troops.nSize3, troops.ArmyBuff4,
                          DataConvert::StructArrayToByte(Formation({1, 2, 3, 4, 1, 2})));
    ASSERT_TRUE(Ask(troops));
    while (expeditions.own.id != 0) {
      game.Step(now += 3);
      if (expeditions.own.members.size() == 5) Ask(CTS_GAMECMD_START_BURIED_TREASURE_T{});
      for (const TeamMember& member : std::vector(expeditions.own.members))
        Ask(CTS_GAMECMD_START_COMBAT_BURIED_TREASURE_T{.nObjID3 = member.id});
    }
  }
  EXPECT_EQ(expeditions.max_stage, last);
}

TEST_F(AtTheTop, EveryQuestCanBeFinished) {
  uint32_t studied = 0;
  for (const auto& [tech, levels] : GameTables().TechInfo_Map) studied += levels.size();
  game.Get<Campaign>().stars.assign(GameTables().VictorPathInfo_Map.size(), 3);
  game.Get<Chains>() = {
      .trained = 1 << 30, .gathered = 1 << 30, .researched = studied, .arena_wins = 1000};
  for (uint32_t slot : {100, 101, 102, 200}) game.Get<City>().buildings[slot] = {slot, 10};
  SetGuild(game, kPlayerId, kIronDawn);
  for (const CharQuestInfo& quest : GameTables().CharQuestInfo_List) {
    Ask(CTS_GAMECMD_GET_CHAR_QUEST_T{});
    EXPECT_TRUE(Ask(CTS_GAMECMD_FINISH_CHAR_QUEST_T{.nType3 = static_cast<uint32_t>(quest.Type)}))
        << quest.Desc;
  }
  for (const BuildQuestInfo& quest : GameTables().BuildQuestInfo_List) {
    Ask(CTS_GAMECMD_GET_BUILDING_QUEST_T{});
    EXPECT_TRUE(Ask(
        CTS_GAMECMD_FINISH_BUILDING_QUEST_T{.nBuildingID3 = static_cast<uint32_t>(quest.BuildID)}))
        << quest.Desc;
  }
}

TEST_F(AtTheTop, EveryItemCanBeHadAndUsed) {
  const Tables& tables = GameTables();
  std::set<uint32_t> had{ItemExcelID::CRYSTAL};  // crystals come from the mines
  for (const auto& [id, offer] : tables.ShopInfo_Map) had.insert(id);
  for (const auto& quest : tables.CharQuestInfo_List)
    for (const ItemUnit& item : ParseItems(quest.ItemStr)) had.insert(item.nExcelID1);
  for (const auto& place : tables.UniversalPersonalRewardList)
    for (const ItemUnit& item : ParseReward(place.RewardStr).items) had.insert(item.nExcelID1);
  for (const auto& [id, item] : tables.ItemInfo_Map) {
    EXPECT_TRUE(had.contains(id)) << item.Name;
    game.Get<Bag>().items[id] = 1;
    const bool used = Ask(CTS_GAMECMD_USE_ITEM_STATUS_T{.nExcelID3 = id, .nNum4 = 1}) ||
                      Ask(CTS_GAMECMD_USE_ITEM_RESOURCE_T{.nExcelID3 = id, .nNum4 = 1}) ||
                      Ask(CTS_GAMECMD_USE_ITEM_EXP_T{.nExcelID3 = id, .nNum4 = 1}) ||
                      Ask(CTS_GAMECMD_USE_ITEM_BOX_T{.nExcelID3 = id, .nNum4 = 1}) ||
                      Ask(CTS_GAMECMD_USE_ITEM_BOX_RAND_T{.nExcelID3 = id, .nNum4 = 1}) ||
                      Ask(CTS_GAMECMD_USE_ITEM_ARMY_T{.nExcelID3 = id, .nNum4 = 1});
    constexpr uint32_t kUsedFromTheBag[] = {ItemUse::STATUS,     ItemUse::RESOURCE,
                                            ItemUse::CHEST,      ItemUse::RANDOM_CHEST,
                                            ItemUse::ARMY_CHEST, ItemUse::EXPERIENCE};
    EXPECT_EQ(used, std::ranges::count(kUsedFromTheBag, item.UseType) != 0) << item.Name;
  }
}

// Each thing is already wanted when its building reaches the level that allows it. The stores may
// be of no higher level then.
TEST_F(AtTheTop, EveryPriceFitsTheStores) {
  const Tables& tables = GameTables();
  const auto expect = [&](uint32_t level, const auto& price, const std::string& what) {
    const uint32_t store = PelmCmn::GetWareHouseInfo(std::max(level, 1u), tables).Storage;
    const CastleInfo& castle = PelmCmn::GetCastleInfo(std::max(level, 1u), tables);
    EXPECT_LE(static_cast<uint32_t>(price.Iron), castle.IronCap + store) << what;
    EXPECT_LE(static_cast<uint32_t>(price.Oil), castle.OilCap + store) << what;
    EXPECT_LE(static_cast<uint32_t>(price.Silicon), castle.SiliconCap + store) << what;
    if constexpr (requires { price.Gold; }) {
      EXPECT_LE(static_cast<uint32_t>(price.Gold), castle.GoldCap + store) << what;
    }
  };
  for (const auto& [type, levels] : tables.BuildingInfo_Map) {
    for (const auto& [level, row] : levels) expect(level - (type == 1), row, row.Name);
  }
  for (const auto& [tech, levels] : tables.TechInfo_Map) {
    for (const auto& [level, row] : levels) expect(row.UniversityLevel, row, row.Name);
  }
  for (const auto& [id, row] : tables.SpecialTechInfo_Map)
    expect(row.CastleLevel, row, row.TechName);
  for (const auto& [id, row] : tables.EquipMakeInfo_Map)
    expect(row.WorkShopLevel, row, "equipment " + std::to_string(id));
  for (const auto& row : tables.MechMBInfo_List)
    expect(row.MechPlantLevel, row, "machine " + std::to_string(row.Level));
}

// Otherwise the stores overflow, and there is nothing to save for.
TEST_F(AtTheTop, BarracksKeepUpWithTheHarvest) {
  const Tables& tables = GameTables();
  for (const auto& [level, castle] : tables.CastleInfo_Map) {
    const auto made = [&](uint32_t type, uint32_t number) {
      return number * Find(tables.CityResInfo_Map, PairKey(type, level)).Production;
    };
    const double harvest = castle.IronProduce + castle.OilProduce + castle.SiliconProduce +
                           castle.GoldProduce +
                           made(BuildingSort::SteelFactory, castle.ResNum / 3) +
                           made(BuildingSort::OilRefinery, castle.ResNum / 3) +
                           made(BuildingSort::SiliconRefinery, castle.ResNum / 3) +
                           made(BuildingSort::MINT, castle.MintNum);
    double spent = 0;
    for (const SoldierMBInfo& each : tables.SoldierMB_List) {
      if (each.Level >= 100 || std::cmp_greater(each.BarrackLevel, level)) continue;
      const double price = each.Iron + each.Oil + each.Silicon + each.Gold;
      spent = std::max(spent, 60 * price / each.TrainTime);
    }
    spent *= castle.BarrackNum * (1 + PelmCmn::GetBarrackInfo(level, tables).TrainAcc);
    EXPECT_GT(spent, .4 * harvest) << "per minute, at level " << level;
  }
}

}  // namespace
}  // namespace server
