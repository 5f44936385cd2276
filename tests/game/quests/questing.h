// A player with quests to do.
#pragma once
#include <gmock/gmock.h>

#include "player/player_record.h"
#include "quests/quest_manager.h"
#include "server/features/quests/quests.h"
#include "server/world/deeds.h"
#include "support/playing.h"

class Questing : public Playing {
 protected:
  using Playing::Playing;
  using Texts = std::vector<std::string>;
  static constexpr const char* kQuestWin = "Quest/QuestWin";
  static constexpr double kDay = 24 * 60 * 60;

  static QuestManager& quests() { return QuestManager::instance(); }
  static uint32_t Diamonds() { return CommonData::player_online_info.Diamond; }
  static bool Badged() { return engine::Find("finish_warn_icon") != nullptr; }
  static std::string RewardLine() { return hands::TextOf("pop_text", "reward_prompt_win"); }
  static bool RewardInSight() {
    const Object& plate = *hands::The("reward_prompt_win").FindChild("position_tween");
    return plate.shown() && plate.position().y < 0;
  }

  void OpenTab(const char* tab) {
    if (engine::Find(kQuestWin)) Tap("close", kQuestWin);
    Tap("quests_dock");
    Tap(tab, kQuestWin);
  }

  // The text of this label in each row of a list, from the top.
  static Texts Column(const char* list, const char* label = "desc_label") {
    Texts texts;
    for (const auto& row : hands::The(list).children())
      if (row->alive()) texts.push_back(row->Child<Label>(label)->text());
    return texts;
  }

  // A reply that begins with its result code; the rest is given byte by byte.
  void HearResult(uint32_t number, int32_t code, const Bytes& rest = {}) {
    Hear(Wire(number).U32({code}).Add(rest));
    Settle();
  }
};
