// The arena's window: whom to challenge, the whole ladder, and the player's defence. Each tab asks
// the server when it is chosen, and stays empty until the reply.
#pragma once
#include "march/formation/formation_editor.h"
#include "shell/login_state.h"
#include "shell/parts/pager.h"
#include "shell/windows/window.h"

class ArenaWin : public Window {
 public:
  static constexpr const char* kPath = "Arena/ArenaWin";
  static constexpr size_t challenge_item_max = 5;
  static ArenaWin& OpenWindow();

  void Created() override;
  void Update() override;
  void InitialData();  // draws the chosen tab
  void Refresh() override { InitialData(); }
  void AskAgain() override;
  void ChangePanel();
  void OpenHelpInfo();

  // ---- the challenge tab
  void AccArenaCD();
  void BuyChallenge();
  void OpenChallengeLogWin();

  // ---- the defence tab
  // Whether the tab shows the server's copy of the defence, not the one being edited.
  static inline bool& is_mirror = PerLogin(true);
  void ChangeDeployPanel();
  void BackToMirrorPanel();
  void MaxForce();
  void SaveMirrorData();
  void AddCom();

  Field<CheckBox> challenge_tab, rank_tab, deploy_tab;
  Field<Object> challenge_obj, rank_obj, deploy_obj;
  Field<Label> my_rank_label, my_name_label, my_level_label, my_point_label;
  Field<List> challenge_grid, rank_grid;
  Field<Object> no_opponent_label, no_rank_label;
  Field<Object> cd_obj, buy_challenge_btn;
  Field<Label> cd_caption, cd_label, buy_challenge_label;
  Field<Scroll> rank_panel;
  Field<Pager> pager;
  Field<TroopCells> mirror_obj;
  Field<FormationEditor> position_obj;
  Field<Label> com_label;
  Field<Object> operate_btn_obj;
  Field<Button> deploy_btn;
  BOOST_DESCRIBE_CLASS(ArenaWin, (Window),
                       (InitialData, ChangePanel, OpenHelpInfo, AccArenaCD, BuyChallenge,
                        OpenChallengeLogWin, ChangeDeployPanel, BackToMirrorPanel, MaxForce,
                        SaveMirrorData, AddCom, challenge_tab, rank_tab, deploy_tab, challenge_obj,
                        rank_obj, deploy_obj, my_rank_label, my_name_label, my_level_label,
                        my_point_label, challenge_grid, rank_grid, no_opponent_label, no_rank_label,
                        cd_obj, cd_caption, buy_challenge_btn, cd_label, buy_challenge_label,
                        rank_panel, pager, mirror_obj, position_obj, com_label, operate_btn_obj,
                        deploy_btn),
                       (), ())

 private:
  void GetArenaData();
  void ShowOpponents();
  void ShowTries();
  void ChallengeCountdown(int64_t end);
  void ShowLadder();
  void ShowDefence();

  bool initial_ui = false;  // just opened, nothing requested yet
  Formation select_soldier_map;
};
