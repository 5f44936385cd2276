#include "server/world/bonus.h"

#include "config/combat_rules.h"
#include "config/numbers.h"
#include "protocol/enums.h"
#include "protocol/special_tech.h"
#include "server/core/tables.h"
#include "server/world/player.h"
#include "server/world/status.h"

namespace server {

namespace {

struct Sources {
  uint32_t tech, status;  // 0: none
};
// In the order of Boon.
constexpr Sources kSources[] = {
    {TECH_TYPE::IRON_TECH, STATUS_DETAIL_TYPE::IRON_STATUS},
    {TECH_TYPE::OIL_TECH, STATUS_DETAIL_TYPE::OIL_STATUS},
    {TECH_TYPE::SILICON_TECH, STATUS_DETAIL_TYPE::SILICON_STATUS},
    {TECH_TYPE::GOLD_TECH, STATUS_DETAIL_TYPE::GOLD_STATUS},
    {TECH_TYPE::STORAGE_TECH, 0},
    {TECH_TYPE::BUILD_ACC, STATUS_DETAIL_TYPE::BUILDING_ACC},
    {0, STATUS_DETAIL_TYPE::TRAIN_ACC},
    {TECH_TYPE::COLLECT_ACC, STATUS_DETAIL_TYPE::COLLECT_ACC},
    {0, STATUS_DETAIL_TYPE::EXP_ACC},
};

}  // namespace

WorldFacts& Facts(Game& game) { return game.Registry<WorldFacts>(); }

float TechRate(Game& game, uint32_t tech) {
  return PelmCmn::GetTechInfoFromMb(tech, Facts(game).research_level(tech), GameTables()).Effect;
}

float Bonus(Game& game, Boon boon) {
  const auto [tech, status] = kSources[static_cast<size_t>(boon)];
  return (1 + TechRate(game, tech)) * (1 + StatusRate(game, status));
}

uint32_t BoostedAmount(Game& game, Boon boon, uint32_t amount) {
  return ToInteger<uint32_t>(static_cast<float>(amount) * Bonus(game, boon));
}

uint32_t BoostedSeconds(Game& game, Boon boon, double seconds) {
  return ToInteger<uint32_t>(std::ceil(static_cast<float>(seconds) / Bonus(game, boon)));
}

uint32_t Command(Game& game) { return PelmCmn::GetTotalCom(Facts(game), GameTables()); }

const VipRightInfo& VipRights(Game& game) {
  return PelmCmn::GetVipInfo(static_cast<int32_t>(game.Get<Player>().vip), GameTables());
}

std::vector<ArmyDeploy> StrongestFormation(Game& game, std::vector<ArmyUnit> stock) {
  const PlayerFacts& facts = Facts(game);
  const uint32_t most = Command(game);
  std::vector<ArmyDeploy> formation;
  for (uint32_t place = 0; place < 6; ++place) {
    const auto best = std::ranges::max_element(stock, {}, [&](const ArmyUnit& stack) {
      return PelmCmn::CalcBaseForce(stack.nExcelID1, stack.nLevel2, std::min(most, stack.nNum3),
                                    facts, GameTables());
    });
    if (best == stock.end() || best->nNum3 == 0) break;
    const uint32_t num = std::min(most, best->nNum3);
    formation.push_back({.nRow1 = place / 3,
                         .nCol2 = place % 3,
                         .nExcelID3 = best->nExcelID1,
                         .nLevel4 = best->nLevel2,
                         .nNum5 = num});
    best->nNum3 -= num;
  }
  return formation;
}

uint32_t ForceOf(Game& game, uint64_t ruler, const std::vector<ArmyDeploy>& troops) {
  const PlayerFacts facts = ruler == kPlayerId ? Facts(game) : PlayerFacts();
  uint32_t force = 0;
  for (const auto& [row, column, type, level, num] : troops) {
    force += PelmCmn::CalcBaseForce(type, level, num, facts, GameTables());
  }
  return force;
}

Power PowerOf(Game& game, const std::vector<ArmyUnit>& stock) {
  const WorldFacts& facts = Facts(game);
  Power power{.formation = ForceOf(game, kPlayerId, StrongestFormation(game, stock))};
  for (const auto& [type, level, num] : stock) {
    power.total += PelmCmn::CalcBaseForce(type, level, num, facts, GameTables());
  }
  for (const uint32_t ship : {kMissileShip, kArtilleryShip}) {
    power.total +=
        PelmCmn::GetSpecialTechInfoFromMb(ship, facts.ship_level(ship), GameTables()).Force;
  }
  return power;
}

}  // namespace server
