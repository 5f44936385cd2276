#include "march/defense/defense_warn_win.h"

#include "config/tips.h"
#include "net/text.h"
#include "player/player_record.h"
#include "shell/format/format.h"
#include "shell/format/players.h"
#include "shell/parts/countdown.h"
#include "shell/parts/rows.h"
#include "shell/scene/scene_manager.h"

void DefenseWarnWin::InitialData() {
  const auto& marches = MarchManager::instance().DefList;
  FillRows<DefenseWarnItem>(*situation_grid, marches, [](DefenseWarnItem& row, const auto& march) {
    row.InitialDefenseData(march);
  });
  no_attack_obj->Show(marches.empty());
}

void DefenseWarnItem::InitialDefenseData(const Running<DefendMarchStatus>& march_data) {
  now_march_data = march_data;
  const std::string target = march_data.nCombatType2 == combat_type_pvp
                                 ? CommonData::player_online_info.CharName
                                 : DataConvert::BytesToStr(march_data.szDstName13);
  warn_icon->SetArt(march_data.nCombatType2 == combat_type_occupy ? "siege_icon" : "defense_icon");
  target_name->SetText(FormatText("{0}  [{1},{2}]", engine::EscapeMarkup(target),
                                  march_data.nCombatPosX8, march_data.nCombatPosY9));
  attacker_name->SetText(PelmCmn::FormatTip(MB_TEXT::MAIL_FROM, Written(march_data.szName11)));
  const auto show = [this](int32_t left) {
    const std::string time = PelmCmn::GetTimeStrFromSec(left);
    time_label->SetText(left == 0 ? "" : PelmCmn::FormatTip(MB_TEXT::MARCH_TIME, time));
  };
  CountDownToRefresh(*this, march_data.end, show, [this] { Arrived(); });
}

void DefenseWarnItem::Arrived() {
  MarchManager::instance().GetDefWarSituation();
  if (now_march_data.nCombatType2 == combat_type_occupy)
    MarchManager::instance().GetBesiegedSitutation();
}

void DefenseWarnItem::LocateEnemy() {
  Dismiss<DefenseWarnWin>();
  if (now_march_data.nEventID1 == 0) return;
  SceneManager::instance().OpenGlobalMapLocation(now_march_data.nPeerPosX6,
                                                 now_march_data.nPeerPosY7);
}

void DefenseWarnItem::CheckEnemyTroop() {
  if (now_march_data.nEventID1 == 0) return LocateEnemy();
  EnemyTroopWin::posx = now_march_data.nPeerPosX6;
  EnemyTroopWin::posy = now_march_data.nPeerPosY7;
  MarchManager::instance().GetEnemyTroops(now_march_data.nEventID1);
}

void EnemyTroopWin::InitialData(const std::vector<ArmyDeploy>& army_array) {
  position_obj->InitialData(army_array);
  origin_label->SetText(
      PelmCmn::FormatTip(MB_TEXT::MAIL_FROM, FormatText("[{0},{1}]", posx, posy)));
}

void EnemyTroopWin::LocateEnemy() { SceneManager::instance().OpenGlobalMapLocation(posx, posy); }
