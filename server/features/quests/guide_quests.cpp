// The newbie quests, and the guide quests that follow them.
#include "config/find.h"
#include "server/core/tables.h"
#include "server/features/quests/quests.h"

namespace server {

namespace {

// Newbie quests are claimed in order. Only the client checks that a quest is done.
void RewardNewbieQuest(Game& game, const CTS_GAMECMD_FINISH_NEWBIE_QUEST_T& request) {
  using Reply = STC_GAMECMD_FINISH_NEWBIE_QUEST_T;
  uint32_t& step = game.Get<Player>().guide_step;
  const NewBieQuestInfo& row = Find(GameTables().NewBieQuestInfo_Map, request.nStep3);
  if (row.ID == 0 || request.nStep3 != step + 1)
    return game.Reply(Reply{Reply::RST_ALREADY_FINISHED});
  ++step;
  Give(game, QuestRewardOf(row));
  game.Reply(Reply{});
}

// The first guide quest that is not claimed yet; 0 when the guide has ended.
uint32_t NextGuideQuest(Game& game) {
  const Chains& chains = game.Get<Chains>();
  for (const auto& [id, row] : GameTables().GuideQuestInfo_Map) {
    const auto& of_kind = row.QuestType == QUEST_TYPE::CHAR ? chains.of_ruler : chains.of_city;
    if (Find(of_kind, row.SubType).claimed < row.Target) return id;
  }
  return 0;
}

void TellGuideQuest(Game& game, const CTS_GAMECMD_GET_NEXT_GUIDE_QUEST_T&) {
  game.Reply(STC_GAMECMD_GET_NEXT_GUIDE_QUEST_T{NextGuideQuest(game)});
}

}  // namespace

void PushGuideQuest(Game& game) {
  bool& done = game.Get<Player>().guide_quests_done;
  if (done) return;
  const uint32_t next = NextGuideQuest(game);
  done = next == 0;
  game.Push(GAMECMD_GET_NEXT_GUIDE_QUEST, STC_GAMECMD_GET_NEXT_GUIDE_QUEST_T{next});
}

void AddGuideQuests(Game& game) {
  game.On(RewardNewbieQuest);
  game.On(TellGuideQuest);
}

}  // namespace server
