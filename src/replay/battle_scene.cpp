#include "replay/battle_scene.h"

#include "config/common_mb.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/draw/ahead.h"
#include "player/player_info_manager.h"
#include "shell/format/icons.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/depth.h"

static void ShowCommander(Sprite& icon, Label& name_label, Label& level_label, uint32_t head,
                          const std::string& name, uint32_t level) {
  const std::string art = PelmCmn::GetCharSmpIconName(static_cast<int32_t>(head));
  icon.SetArt(engine::HasArt(art) ? art : PelmCmn::GetCharSmpIconName(1));
  name_label.SetText(engine::EscapeMarkup(name));
  level_label.SetText(std::to_string(level));
}

// ---- opening and closing

BattleScene* BattleScene::LaunchBattleScene() {
  Dismiss<BattleScene>();
  Object* made = PelmCmn::GetObjFromPrefab(kPath);
  if (!made) return nullptr;
  made->SetDepth(CommonData::GetDepth());
  engine::HoldPicture();
  SoundManager::PlayBattleSound();
  SoundManager::StopMainSceneSound();
  return made->Get<BattleScene>();
}

void BattleScene::StartBattleWithLog(const CombatData& combat_data) {
  now_combat_data = combat_data;
  InitialBattleScene();
  initial_scene = true;
}

void BattleScene::Start() {
  if (std::exchange(initial_scene, false)) InitialBattleWithLog();
}

// Covers everything behind the scene, so that none of it needs to be drawn.
void BattleScene::Draw(engine::Painter& painter) {
  painter.Fill({{}, object().size()}, {7, 13, 24});
}

void BattleScene::SkipBattle() {
  RunEndCallback();
  if (alive()) DismissPanel();
}

void BattleScene::DismissPanel() {
  Window::DismissPanel();
  PlayerInfoManager::instance().DelayPlayMainMusic(.5f);
}

void BattleScene::Destroyed() { SoundManager::StopBattleSound(); }

void BattleScene::RunEndCallback() {
  if (const auto route = std::exchange(EndBattleCallback, {})) route(now_combat_data);
}

Routine BattleScene::ColseCountdown() {
  co_await Wait(1);
  DismissPanel();
}

// ---- the armies come

void BattleScene::InitialBattleScene() {
  const CombatData& battle = now_combat_data;
  ShowCommander(*left_char_icon, *left_char_name_label, *left_char_level_label,
                battle.AttackerHeadID, battle.AttackerName, battle.AttackerLevel);
  ShowCommander(*right_char_icon, *right_char_name_label, *right_char_level_label,
                battle.DefenderHeadID, battle.DefenderName, battle.DefenderLevel);
  left_scene->InitialSide(true, *blade);
  right_scene->InitialSide(false, *blade);
  ShowRound();
}

void BattleScene::InitialBattleWithLog() {
  if (!logic_manager.InitialData(now_combat_data, CommonMB::tables.SoldierCounterList)) return;
  left_scene->Deploy(logic_manager.attack_data);
  right_scene->Deploy(logic_manager.defense_data);
  rehearsal->Rehearse(logic_manager, now_combat_data, *left_scene->ship_missile_obj->flash_sprite);
  PlayStartAnim();
  right_scene->troop_tween->on_end = [this](Tween&) { StartBattle(); };
  left_scene->troop_tween->PlayForward();
  right_scene->troop_tween->PlayForward();
}

void BattleScene::PlayStartAnim() {
  v_icon->Show();
  s_icon->Show();
  engine::BeginMove(*v_icon, {-19, 0}, .2f, engine::Ease::kLinear,
                    [this](Tween&) { PlayVSAnim(); });
  engine::BeginMove(*s_icon, {19, 0}, .2f, engine::Ease::kLinear);
}

void BattleScene::PlayVSAnim() {
  SoundManager::PlayVSSound();
  vs_anim->object().Show();
  vs_anim->on_end = [this](AnimatedSprite& burst, const engine::Clip&, int) {
    burst.object().Hide();
    v_icon->Hide();
    s_icon->Hide();
  };
  vs_anim->Play();
}

void BattleScene::StartBattle() {
  Run("StartBattleCountdown", StartBattleCountdown());
  for (const auto& side : {left_scene, right_scene})
    for (const auto& cell : side->cells) cell->Move();
}

Routine BattleScene::StartBattleCountdown() {
  co_await Wait(.5);
  rehearsal->object().Hide();
  BattleTick();
}

// ---- step by step

void BattleScene::BattleTick() {
  bool shows_attack = false;
  logic_manager.ShowAnimationCallBack = [&](const BattleTickData& battle_data) {
    shows_attack = true;
    BattleTickCallback(battle_data);
  };
  bool over = false;
  while (!over && !shows_attack) over = logic_manager.Tick();  // unknown troops just pass
  logic_manager.ShowAnimationCallBack = {};
  if (!over) return;
  ShowRound();
  Run("ColseCountdown", ColseCountdown());
  RunEndCallback();
}

void BattleScene::BattleTickCallback(const BattleTickData& battle_data) {
  battle_tick_data = battle_data;
  const BattleMatrixData& attacker = battle_data.AttackData;
  BattleMatrix& cell =
      (attacker.Attack ? left_scene : right_scene)->At(attacker.PosX, attacker.PosY);
  cell.AnimEndCallBack = [this] { AttackFinish(); };
  cell.Attack(battle_data);
  ShowRound();
}

void BattleScene::AttackFinish() {
  const BattleMatrixData& attacker = battle_tick_data.AttackData;
  const std::vector<BattleResultData>& results = battle_tick_data.DefenseData;
  BattleSide& enemy = attacker.Attack ? *right_scene : *left_scene;
  const int32_t type = attacker.SoldierID;

  BattleMatrix* last = nullptr;
  if (StrikesAll(type)) {
    constexpr int kColumns = BattleLogicManager::MAX_COLUMN;
    for (int place = 0; place < BattleSide::kCells; ++place) {
      const int row = place / kColumns, column = place % kColumns;
      const double delay = type == CATAPULT ? place * .1 : type == FLEET_MISSILE ? column * .2 : 0;
      last = &enemy.At(row, column);
      last->Defense(attacker, GetBattleResultData(row, column), delay, BattleSide::kCells * .1 + 1);
    }
  } else {
    const double apart = type == ARCHER || type == CAVALRY ? .2 : 0;
    for (int i = 0; const BattleResultData& result : results) {
      last = &enemy.At(result.PosX, result.PosY);
      last->Defense(attacker, result, i++ * apart, static_cast<double>(results.size()) * apart + 1);
    }
  }
  // All cells call back at the same moment, in this order. So once the last one does, none is left
  // over for the next step.
  if (!last) return BattleTick();
  last->AnimEndCallBack = [this] { BattleTick(); };
}

BattleResultData BattleScene::GetBattleResultData(int32_t posx, int32_t posy) const {
  for (const BattleResultData& result : battle_tick_data.DefenseData)
    if (result.PosX == posx && result.PosY == posy) return result;
  return {};
}

void BattleScene::ShowRound() {
  constexpr int32_t kLast = BattleLogicManager::max_tick;
  const int32_t round = (logic_manager.AttackRound + logic_manager.DefenseRound) / 2 + 1;
  battle_round->SetText(PelmCmn::FormatTip(MB_TEXT::ROUND_TITLE, std::min(round, kLast), kLast));
}
