#include "server/features/modes/campaign.h"

#include <numeric>

#include "protocol/campaign.h"
#include "server/core/tables.h"
#include "server/features/attacks/war.h"
#include "server/world/army.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/fight.h"
#include "server/world/formations.h"

namespace server {

namespace {

constexpr uint32_t kLevelsInStage = 18;
constexpr uint32_t kChipItem = 53002;  // a material for all equipment

uint64_t LevelsBefore(uint32_t stage) { return uint64_t{stage - 1} * kLevelsInStage; }

uint32_t CampaignResetsLeft(Game& game) {
  const uint32_t allowed = VipRights(game).ResetVPNum;
  return allowed - std::min(allowed, CampaignTries(game).refills);
}

void TellCampaign(Game& game, const CTS_GAMECMD_GET_VICTOR_PATH_STATUS_T&) {
  STC_GAMECMD_GET_VICTOR_PATH_STATUS_T reply{.nLeftNum2 = CampaignTries(game).left,
                                             .nResetNum3 = CampaignResetsLeft(game)};
  if (const auto won = static_cast<uint32_t>(game.Get<Campaign>().stars.size()); won > 0) {
    reply.nStage4 = (won - 1) / kLevelsInStage + 1;
    reply.nLevel5 = (won - 1) % kLevelsInStage + 1;
  }
  game.Reply(reply);
}

void TellLevelStars(Game& game, const CTS_GAMECMD_GET_VICTOR_PATH_STAR_T& request) {
  const auto& stars = game.Get<Campaign>().stars;
  const uint64_t first = LevelsBefore(request.nStage3);
  std::vector<VictorPathLevelStar> rows;
  for (uint32_t i = 0; i < kLevelsInStage && first + i < stars.size(); ++i) {
    rows.push_back({i + 1, stars[first + i]});
  }
  game.Reply(STC_GAMECMD_GET_VICTOR_PATH_STAR_T{.nStage2 = request.nStage3}, rows);
}

void TellAllStars(Game& game, const CTS_GAMECMD_GET_VICTOR_PATH_TOTAL_STAR_T&) {
  game.Reply(STC_GAMECMD_GET_VICTOR_PATH_TOTAL_STAR_T{.nTotalStar2 = CampaignStars(game)});
}

void ResetCampaignTries(Game& game, const CTS_GAMECMD_RESET_VICTOR_PATH_T& request) {
  using Reply = STC_GAMECMD_RESET_VICTOR_PATH_T;
  Tries& tries = CampaignTries(game);
  if (tries.left != 0) return game.Reply(Reply{Reply::LEFT_NUM_NOT_0});
  if (CampaignResetsLeft(game) == 0) return game.Reply(Reply{Reply::RESET_NUM_0});
  const bool buys = request.bUseDiamond3 != 0;
  if (!BuyTries<Reply>(game, ItemExcelID::VP_RESET, buys)) {
    return game.Reply(Reply{buys ? Reply::RESET_FAIL : Reply::ITEM_NOT_ENOUGH});
  }
  tries.left = GameTables().VictorPath_Cfg.AddNum;
  ++tries.refills;
}

// Three for a victory that cost at most a tenth of the troops, two for up to a third.
uint32_t StarsFor(const Battle& battle) {
  if (!battle.Won()) return 0;
  uint64_t sent = 0, fallen = 0;
  for (const CombatLogArmyUnit& troop : *battle.data.AttackArmyArray) {
    sent += troop.nNum7;
    fallen += troop.nHurtNum8 + troop.nDeadNum9;
  }
  return fallen * 10 <= sent ? 3 : fallen * 3 <= sent ? 2 : 1;
}

// What it costs to train these troops, in resources of all kinds together.
uint64_t PriceOf(const std::vector<CombatArmyUnit>& army) {
  uint64_t price = 0;
  for (const CombatArmyUnit& troop : army) {
    const Goods one = PriceOfOne(troop.nExcelID3, troop.nLevel4);
    price += uint64_t{troop.nNum7} * (one.iron + one.oil + one.silicon + one.gold);
  }
  return price;
}

// The spoils grow from level to level. The first time they are threefold and, to make up for the
// player's losses, worth a tenth of the enemy's army more. Every third level then also brings what
// the workshop needs for a simple piece of equipment.
Reward SpoilsOfLevel(uint32_t levels_before, bool first_time, const Side& enemy) {
  uint32_t each = 100 + 40 * levels_before;
  // A 25th of the price in iron, as much in oil and half as much in gold are a tenth of it.
  if (first_time) each = 3 * each + static_cast<uint32_t>(PriceOf(enemy.army) / 25);
  Reward spoils{.goods = {.iron = each, .oil = each, .gold = each / 2}};
  if (first_time && levels_before % 3 == 2)
    spoils.items = {{ItemExcelID::MEDAL, 2}, {kChipItem, 1}};
  return spoils;
}

void FightLevel(Game& game, const CTS_GAMECMD_START_COMBAT_VICTORPATH_T& request) {
  using Reply = STC_GAMECMD_START_COMBAT_VICTORPATH_T;
  const uint32_t stage = request.nStage3, level = request.nLevel4;
  const VictorPathInfo& row = PelmCmn::GetVPInfoByID(stage, level, GameTables());
  if (row.Stage == 0) return game.Reply(Reply{Reply::RST_NO_LEVEL});
  auto& stars = game.Get<Campaign>().stars;
  const auto index = static_cast<uint32_t>(LevelsBefore(stage) + level - 1);
  if (index > stars.size()) return game.Reply(Reply{Reply::RST_CANNOT_ATTACK});
  if (CampaignTries(game).left == 0) return game.Reply(Reply{Reply::RST_NO_LEFT_NUM});
  const std::vector<ArmyDeploy> army = ParseFormation(request.nArmyData6);
  if (const Fault fault = CheckFormation(game, army); fault != Fault::kNone) {
    return game.Reply(RefusedFormation<Reply>(fault));
  }
  --CampaignTries(game).left;
  game.Reply(Reply{});

  Side enemy = TableSide(row.Name, row);
  enemy.level = enemy.x = stage;  // shown as the enemy's place in the report
  enemy.y = level;
  Battle battle =
      Fight(game, combat_type_victor_path, PlayerSide(game, army, Losses::kAtHome), enemy);
  const uint32_t earned = StarsFor(battle);
  if (battle.Won()) {
    const bool first_time = index == stars.size();
    if (first_time) stars.push_back(0);
    stars[index] = std::max(stars[index], earned);
    const Reward spoils = SpoilsOfLevel(index, first_time, enemy);
    Give(game, spoils);
    battle.Show(spoils);
    ReportDeed(game, {.deed = Deed::kWonStage, .what = stage, .level = level});
  }
  game.Push(GAMECMD_COMBAT_RESULT_VICTORPATH, STC_GAMECMD_COMBAT_RESULT_VICTORPATH_T{earned},
            battle.Log());
  // The client's page for a victory lists the losses; the one for a defeat only gives their number.
  if (!battle.Won()) Report(game, battle);
}

// At the third stage, whose first five levels the grown city's army can beat. In the two before it,
// some stars are still to be won.
Campaign GrownCampaign() {
  Campaign campaign;
  for (uint32_t i = 0; i < 2 * kLevelsInStage; ++i) {
    campaign.stars.push_back(i % 7 == 6 ? 1 : i % 4 == 3 ? 2 : 3);
  }
  return campaign;
}

}  // namespace

Tries& CampaignTries(Game& game) {
  return game.Get<Campaign>().tries.Today(game, GameTables().VictorPath_Cfg.BattleNum);
}

uint32_t CampaignStars(Game& game) {
  const auto& stars = game.Get<Campaign>().stars;
  return std::accumulate(stars.begin(), stars.end(), 0u);
}

bool HasWonLevel(Game& game, uint32_t stage, uint32_t level) {
  return game.Get<Campaign>().stars.size() >= LevelsBefore(stage) + level;
}

void AddCampaign(Game& game) {
  game.Keep("campaign", game.StartsGrown() ? GrownCampaign() : Campaign());
  game.On(TellCampaign);
  game.On(TellLevelStars);
  game.On(TellAllStars);
  game.On(ResetCampaignTries);
  game.On(FightLevel);
}

}  // namespace server
