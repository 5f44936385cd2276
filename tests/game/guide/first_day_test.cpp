// What follows the guide: the quests in the bar, done one by one with what the city has.
#include "army/soldier_manager.h"
#include "city/building_manager.h"
#include "game/guide/guided.h"
#include "guild/guild_manager.h"
#include "modes/arena/arena_manager.h"
#include "modes/campaign/vp_manager.h"
#include "quests/quest_manager.h"
#include "server/features/city/city.h"
#include "server/features/modes/campaign.h"
#include "server/features/quests/quests.h"
#include "server/world/map.h"
#include "server/world/people.h"

namespace {

class FirstDay : public Guided {
 protected:
  enum { kTrain = 2, kStage, kGather, kGuild = 6, kArena };  // kinds of the ruler's quests

  server::Game& game() { return server.game(server::World::kNorthGate); }
  static std::vector<ArmyDeploy> Strongest() {
    return SoldierManager::ArmyUnitToDeploy(SoldierManager::instance().MaxForce());
  }

  bool Claim(const GuideQuestInfo& quest) {
    server::Chains& chains = game().Get<server::Chains>();
    const bool of_ruler = quest.QuestType == QUEST_TYPE::CHAR;
    QuestManager& quests = QuestManager::instance();
    quests.ReqAllQuest();
    Settle();
    if (!(of_ruler ? chains.of_ruler : chains.of_city)[quest.SubType].reached) return false;
    if (of_ruler) {
      quests.ClaimCharQuest({quest.SubType, quest.Target, quest.AppendTarget}, true);
    } else {
      quests.ClaimBuildQuest({quest.SubType, quest.Target});
    }
    Settle();
    return true;
  }

  void Build(uint32_t type) {
    if (!BuildingManager::BuildingTeMap.empty()) return;
    const auto& buildings = game().Get<server::City>().buildings;
    uint32_t slot = 100;  // the first field
    while (buildings.contains(slot)) ++slot;
    for (const auto& [at, building] : buildings)
      if (building.type == type && building.level > 0) slot = at;
    BuildingManager::instance().ReqBuild(type, slot);
  }

  void FightInCampaign() {
    VPManager& campaign = VPManager::instance();
    const auto won = static_cast<uint32_t>(game().Get<server::Campaign>().stars.size());
    if (server::CampaignTries(game()).left == 0) campaign.ResetTryNum(0);
    campaign.StartCombat(won / 18 + 1, won % 18 + 1, Strongest());
  }

  void FightInArena() {
    ArenaManager& arena = ArenaManager::instance();
    arena.UploadMirrorData(Strongest());
    arena.GetChallengeData();
    Settle();
    if (arena.challenge_left_time == 0) arena.ChallengeTarget(arena.arena_list.back().nAccountID2);
  }

  void WorkAt(const GuideQuestInfo& quest) {
    SoldierManager& soldiers = SoldierManager::instance();
    if (quest.QuestType == QUEST_TYPE::BUILD) return Build(quest.SubType);
    if (quest.SubType == kTrain && soldiers.TrainList.empty()) soldiers.TrainSoldier(1, 4, 1, 50);
    if (quest.SubType == kStage) FightInCampaign();
    if (quest.SubType == kGuild) GuildManager::instance().ApplyJoinGuild(server::kIronDawn);
    if (quest.SubType == kArena) FightInArena();
  }
};

// Whoever follows the bar, without diamonds or speed-ups, gets to gathering within an hour.
TEST_F(FirstDay, NoQuestInTheBarAsksForMoreThanThePlayerHas) {
  EnterGame();
  while (!NewbieQuestManager::finish_newbie) ASSERT_TRUE(Follow());
  const double begun = now();
  for (;;) {
    const GuideQuestInfo quest = QuestManager::instance().now_quest_info;
    if (quest.QuestType == QUEST_TYPE::CHAR && quest.SubType == kGather) break;
    ASSERT_LT(now() - begun, 3600) << hands::TextOf("content_label", "guide_quest_bar");
    if (Claim(quest)) continue;
    WorkAt(quest);
    Settle();
    if (engine::Find("skip_btn")) {
      ComeBackAfter(30);  // leaves the replay and its report
    } else {
      Skip(60);
    }
  }
}

TEST_F(FirstDay, NobodyHoldsTheSitesBesideThePlayersCity) {
  const server::Player& home = player();
  const auto tiles = server::TilesIn(game(), {home.x - 3, home.y - 3}, {home.x + 4, home.y + 4});
  EXPECT_GT(tiles.size(), 6u);
  for (const server::Tile& tile : tiles) {
    if (tile.stands == server::Stands::kSite || tile.stands == server::Stands::kMine) {
      EXPECT_EQ(server::HolderOf(game(), tile.place).ruler, 0u) << tile.place.x << tile.place.y;
    }
  }
}

}  // namespace
