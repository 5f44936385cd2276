// The player's latest fights in the arena, each of which can be replayed.
#pragma once
#include "protocol/arena.h"
#include "shell/windows/window.h"

class ChallengeLogWin : public Window {
 public:
  static constexpr const char* kPath = "Arena/ChallengeLogWin";
  void Start() override { AskAgain(); }
  void AskAgain() override;
  void InitialData();

  Field<List> log_grid;
  Field<Object> no_log_label;
  BOOST_DESCRIBE_CLASS(ChallengeLogWin, (Window), (InitialData, log_grid, no_log_label), (), ())
};

class ChallengeLogItem : public Component {
 public:
  void InitialData(const ArenaCombatLog& log_data);
  void PlayBattle();

  Field<Label> content_label, time_label;
  BOOST_DESCRIBE_CLASS(ChallengeLogItem, (), (PlayBattle, content_label, time_label), (), ())

 private:
  ArenaCombatLog now_data;
};
