#include "modes/arena/arena_win.h"

#include "config/combat_rules.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "login/settings/setting_win.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/arena_rows.h"
#include "modes/arena/challenge_log_win.h"
#include "player/player_record.h"
#include "player/skills/skill_manager.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/windows/notices.h"

ArenaWin& ArenaWin::OpenWindow() {
  auto& window = ::OpenWindow<ArenaWin>();
  window.initial_ui = true;
  window.select_soldier_map.clear();
  return window;
}

void ArenaWin::Created() {
  challenge_obj->Hide();
  pager->on_turn = [this](int32_t) { AskAgain(); };
}

void ArenaWin::Update() {
  if (std::exchange(initial_ui, false)) GetArenaData();
}

void ArenaWin::ChangePanel() {
  if (challenge_tab->on() && ArenaManager::instance().LacksDefence()) {
    PromptWithTip(MB_TEXT::DEPLOY_TROOPS_FIRST);
    return deploy_tab->Set(true);
  }
  GetArenaData();
}

// Resets the chosen tab and requests its data.
void ArenaWin::GetArenaData() {
  pager->ToStart();
  rank_panel->ToStart();
  is_mirror = true;
  for (auto* page : {&challenge_obj, &rank_obj, &deploy_obj}) (*page)->Hide();
  AskAgain();
}

void ArenaWin::AskAgain() {
  ArenaManager& arena = ArenaManager::instance();
  if (rank_tab->on()) return arena.GetRankData(pager->page(), arena.item_num_max);
  challenge_tab->on() ? arena.GetChallengeData() : arena.GetMirrorData();
}

void ArenaWin::InitialData() {
  if (challenge_tab->on()) return ShowOpponents();
  rank_tab->on() ? ShowLadder() : ShowDefence();
}

void ArenaWin::OpenHelpInfo() { SettingWin::OpenHelp(SettingWin::OpenHelpArena); }

// ---- the challenge tab

void ArenaWin::ShowOpponents() {
  const ArenaManager& arena = ArenaManager::instance();
  if (!arena.upload_troops) return deploy_tab->Set(true);
  challenge_obj->Show();
  ShowTries();
  my_rank_label->SetText(std::to_string(arena.my_rank));
  my_level_label->SetText(std::to_string(CommonData::player_online_info.Level));
  my_name_label->SetText(engine::EscapeMarkup(CommonData::player_online_info.CharName));
  my_point_label->SetText(arena.PointsText(arena.my_rank, ""));
  RefillRows<ChallengeItem>(*challenge_grid, arena.arena_list, challenge_item_max);
  no_opponent_label->Show(arena.arena_list.empty());
}

void ArenaWin::ShowTries() {
  const ArenaManager& arena = ArenaManager::instance();
  const bool waits = arena.challenge_left_time != 0;
  const bool must_buy = !waits && arena.left_challenge_times == 0;
  cd_obj->Show(waits);
  cd_caption->object().Show(waits);
  cd_caption->SetText(arena.left_challenge_times != 0 ? "Next challenge in (challenges left)"
                                                      : "No challenges left. You can buy one in");
  buy_challenge_btn->Show(must_buy);
  cd_label->object().Show(!must_buy);
  cd_label->SetColor(waits ? "amber" : "cream");
  if (waits) return ChallengeCountdown(arena.challenge_cd_end);
  StopCountdown(*this);
  cd_label->SetText(FormatText("Challenges left: {0}", arena.left_challenge_times));
  const ArenaInfo& prices = CommonMB::tables.Arena_Info;
  buy_challenge_label->SetText(
      std::to_string(prices.BasicPrice + uint64_t{arena.buy_challenge_times} * prices.AddPrice));
}

void ArenaWin::ChallengeCountdown(int64_t end) {
  const auto show = [this](int32_t left) {
    cd_label->SetText(FormatText("CD: {0} ({1})", PelmCmn::GetTimeStrFromSec(left),
                                 ArenaManager::instance().left_challenge_times));
  };
  StartCountdown(*this, end, show, [this] {
    cd_label->SetText("");
    AskForNews(*this, [] { ArenaManager::instance().GetChallengeData(); });
  });
}

void ArenaWin::AccArenaCD() { ArenaManager::instance().AccCD(); }

void ArenaWin::BuyChallenge() { ArenaManager::instance().BuyChallengeTime(); }

void ArenaWin::OpenChallengeLogWin() { ::OpenWindow<ChallengeLogWin>(); }

// ---- the ladder

void ArenaWin::ShowLadder() {
  const ArenaManager& arena = ArenaManager::instance();
  rank_obj->Show();
  RefillRows<ArenaRankItem>(*rank_grid, arena.rank_list, ArenaManager::item_num_max);
  no_rank_label->Show(arena.rank_list.empty());
  if (pager->Show(arena.rank_page, PagesOf(arena.total_rank_num))) rank_panel->ToStart();
}

// ---- the defence tab

void ArenaWin::ShowDefence() {
  deploy_obj->Show();
  com_label->SetText(std::to_string(PelmCmn::GetTotalCom()));
  mirror_obj->object().Show(is_mirror);
  deploy_btn->object().Show(is_mirror);
  position_obj->object().Show(!is_mirror);
  operate_btn_obj->Show(!is_mirror);
  if (!is_mirror) return position_obj->Edit(select_soldier_map);
  Formation defence = DeployToFormation(ArenaManager::instance().mirror_list);
  std::erase_if(defence, [](const auto& place) { return place.second.nExcelID1 == 0; });
  mirror_obj->Show(defence);
  deploy_btn->SetText(defence.empty() ? "Choose troops" : "Change troops");
}

void ArenaWin::ChangeDeployPanel() {
  is_mirror = false;
  select_soldier_map.clear();
  InitialData();
}

void ArenaWin::BackToMirrorPanel() {
  is_mirror = true;
  InitialData();
}

void ArenaWin::MaxForce() {
  position_obj->MaxForce();
  if (!select_soldier_map.empty()) return;
  PelmCmn::ShowPromptWindow(false,
                            PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NOT_ENOUGH_SOLDIER_DEPLOY));
}

void ArenaWin::SaveMirrorData() {
  ArenaManager::instance().UploadMirrorData(SoldierManager::ArmyUnitToDeploy(select_soldier_map));
}

void ArenaWin::AddCom() { SkillManager::instance().OpenAddComWin(); }
