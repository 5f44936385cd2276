// The expedition under way: its five levels above, the team below.
#pragma once
#include <array>

#include "modes/expedition/bt_member_row.h"
#include "shell/windows/window.h"

// One level: won, ahead, ready for an attack, or fought over.
class BTLevelItem : public Component {
 public:
  void InitialRewardData(const BuriedTreasureLoot& reward);
  void InitialLevelData(uint32_t index);  // `index` counts from 0, the levels below from 1
  void InitialReadyData(uint32_t level, uint32_t force);
  void InitialBattleLevel(int64_t battle_time, uint32_t level);
  void CheckEnemyTroop() { BTManager::instance().CheckLevelTroops(); }

  Field<Object> level_obj, reward_obj, current_obj, fire;
  Field<Sprite> level_icon, lock_icon, reward_icon, force_icon;
  Field<Label> reward_num, force_label;
  Field<ProgressBar> force_bar;
  BOOST_DESCRIBE_CLASS(BTLevelItem, (),
                       (CheckEnemyTroop, level_obj, reward_obj, current_obj, fire, level_icon,
                        lock_icon, reward_icon, force_icon, reward_num, force_label, force_bar),
                       (), ())

 private:
  enum class Look { kWon, kAhead, kReady, kInBattle };
  void SetLook(Look look);
  void ShowEnemyLeft(uint32_t level, uint32_t force);
};

class BTBattleMemberItem : public BTMemberRow {
 public:
  void InitialData(const BuriedTreasureTeam& data);
  void EndBattleStatus();
  void AttackLevel();
  void CheckArmyInfo() { BTManager::instance().ReqArmyInfo(true, now_data.nAccountID1); }

  Field<Sprite> attack_btn, captain_icon;
  Field<engine::AnimatedSprite> battle_anim;
  BOOST_DESCRIBE_CLASS(BTBattleMemberItem, (BTMemberRow),
                       (AttackLevel, CheckArmyInfo, attack_btn, captain_icon, battle_anim), (), ())

 private:
  bool attacking = false;
};

class BTBattleWin : public Window {
 public:
  static constexpr const char* kPath = "BT/BTBattleWin";
  static constexpr size_t item_num_max = BTManager::item_num_max;
  static constexpr size_t level_num_max = kExpeditionLevels;

  void Created() override { InitialUI(); }
  void Start() override { AskAgain(); }
  void Refresh() override;
  void AskAgain() override;
  void InitialLevelData();
  void InitialRewardData();
  void InitialTeamData();
  void OpenLootWin();
  void QuitBT();

  Field<Object> level_obj, battle_member_obj, quit_btn, done_btn;
  Field<List> level_grid, battle_member_grid;
  Field<Label> state_label;
  BOOST_DESCRIBE_CLASS(BTBattleWin, (Window),
                       (InitialLevelData, InitialTeamData, OpenLootWin, QuitBT, level_obj,
                        battle_member_obj, quit_btn, done_btn, level_grid, battle_member_grid,
                        state_label),
                       (), ())

 private:
  void InitialUI();
  void ShowState();  // the state in a sentence, and the buttons that still apply
  std::string StateInWords() const;

  std::array<Field<BTLevelItem>, level_num_max> level_array;
  std::array<Field<BTBattleMemberItem>, item_num_max> member_array;
};
