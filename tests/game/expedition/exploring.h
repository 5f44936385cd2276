// A player who has won two stages, with an army that beats the first ones.
#pragma once
#include <numeric>

#include "game/march/afield.h"
#include "items/items_manager.h"
#include "modes/expedition/bt_manager.h"
#include "net/text.h"
#include "server/features/modes/expedition/expedition.h"
#include "server/world/mail.h"
#include "shell/windows/loading_manager.h"

class Exploring : public Afield {
 protected:
  static constexpr const char *kMap = "BT/BTStageWin", *kTeams = "BT/BTTeamListWin",
                              *kCard = "BT/BTTeamInfoWin", *kRoom = "BT/BTRoomWin",
                              *kFight = "BT/BTBattleWin", *kTroops = "BT/BTArmyInfoWin",
                              *kLoot = "BT/BTLootInfoWin";

  Exploring() {
    game().Get<server::Army>().troops = {{1, 4, 720}, {2, 4, 720}, {3, 4, 720}};
    game().Get<server::Expeditions>().max_stage = 2;
    player().exp = 0;  // so that no new level covers the result
  }

  static BTManager& expedition() { return BTManager::instance(); }
  server::Team& team() { return game().Get<server::Expeditions>().own; }
  static bool IsOpen(const char* window) { return engine::Find(window) != nullptr; }
  static std::string RowName(size_t index) { return FormatText("item{0:D2}", index); }

  void Enter() {
    Tap("battles_dock");
    Tap("treasure_dock");
  }
  void OpenTeamsOf(int stage) {
    Enter();
    Tap(RowName(stage - 1), kMap);
  }
  void Found(int stage) {
    OpenTeamsOf(stage);
    Tap("create_btn");
  }
  void Join(int stage, int row) {
    OpenTeamsOf(stage);
    Tap(In("team_grid", row, "join_btn", kTeams));
  }
  void Deploy(size_t own_row) {
    Tap(In("member_grid", own_row, "operate_btn", kRoom));
    Tap("MaxForce", kDeploy);
    Tap("StartBattle", kDeploy);
  }
  void WaitUntil(const std::function<bool()>& holds) {
    for (int second = 0; second < 60 && !holds(); ++second) Skip(1);
    Settle();
  }
  void WaitForMembers(size_t count) {
    WaitUntil([count] { return expedition().member_list.size() == count; });
  }

  static Object& In(const char* list, size_t row, const char* name, const char* window) {
    return *hands::The(list, window).Child<Object>(RowName(row))->Child<Object>(name);
  }
  static Object& OfFighter(size_t row, const char* name) {
    return In("battle_member_grid", row, name, kFight);
  }
  // The rows of the fighters in the order in which their leader sends them: the weakest first.
  std::vector<size_t> Turns() {
    std::vector<size_t> rows(team().members.size());
    std::iota(rows.begin(), rows.end(), 0);
    std::ranges::stable_sort(rows, {}, [this](size_t row) { return team().members[row].force; });
    return rows;
  }
  static std::string ArtOf(const Object& object) { return object.Get<Sprite>()->art(); }
  // The words of each shown row, or its picture called `picture`.
  static std::vector<std::string> Shown(const char* list, const char* window,
                                        const char* picture = nullptr) {
    std::vector<std::string> rows;
    for (const auto& row : hands::The(list, window).children()) {
      if (!row->shown()) continue;
      rows.push_back(picture ? row->Child<Sprite>(picture)->art() : Words(*row));
    }
    return rows;
  }
  static std::string Prompt() {
    const auto icon = engine::Root().Child<Sprite>("bt_prompt_icon");
    return icon->object().shown() ? icon->art() : "";
  }
  const MailUnit& LastMail() { return game().Get<server::Mailbox>().mails.rbegin()->second.unit; }
  std::string LastLetter() { return DataConvert::BytesToStr(LastMail().szTitle12); }
};
