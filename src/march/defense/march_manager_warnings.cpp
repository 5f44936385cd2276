// The signs on the main screen. The three warnings are in a row that closes its gaps by itself.
#include "army/soldier_manager.h"
#include "march/defense/defense_warn_win.h"
#include "march/march_manager.h"

static void ShowWarning(Object& icon, Object& anim, bool shown, bool throbs) {
  icon.Show(shown);
  if (shown && throbs) engine::TweenOf(anim, Tween::Kind::kScale).PlayForward();
}

void MarchManager::Created() {
  Object& scene = engine::Root();
  march_warn_icon = scene.Child<Object>("march_warn_icon");
  defense_warn_icon = scene.Child<Object>("defense_warn_icon");
  defense_anim = scene.Child<Object>("defense_anim");
  assist_warn_icon = scene.Child<Object>("assist_warn_icon");
  assist_anim = scene.Child<Object>("assist_anim");
  siege_warn_icon = scene.Child<Object>("siege_warn_icon");
  siege_anim = scene.Child<Object>("siege_anim");
}

void MarchManager::RefreshMarchWarn() {
  march_warn_icon->Show(!MarchMap.empty() || !SiegeMap.empty() || !CollectMap.empty() ||
                        !SentAssistMap.empty() ||
                        !SoldierManager::instance().HurtSoldierMap.empty());
}

void MarchManager::RefreshDefenseWarn() {
  ShowWarning(*assist_warn_icon, *assist_anim, !ReceivedAssistList.empty(), show_assist_ainim);
  ShowWarning(*defense_warn_icon, *defense_anim, !DefList.empty(), show_defense_ainim);
  ShowWarning(*siege_warn_icon, *siege_anim, Besieged_Info.EnemyID != 0, show_siege_ainim);
}

void MarchManager::StopThrobbing(Object& anim, bool& show_ainim) {
  engine::TweenOf(anim, Tween::Kind::kScale).Reset();
  show_ainim = false;
}

void MarchManager::OpenDefenseWarnWin() {
  StopThrobbing(*defense_anim, show_defense_ainim);
  OpenWindow<DefenseWarnWin>().InitialData();
}
