#include "march/deploy/soldier_deploy_panel.h"

#include "config/count_text.h"
#include "march/deploy/soldier_deploy_win.h"
#include "world/march_time.h"

void FactRow::ShowFilled(int32_t tip, const std::string& text) {
  const size_t words = std::min(PelmCmn::GetWarnErrTipFromMB(tip).find('{'), text.size());
  caption->SetText(text.substr(0, words));
  value->SetText(text.substr(words));
}

void SoldierDeployPanel::InitialData(const Deployment& deployment, Formation& formation) {
  position_obj->Edit(formation, deployment.standing);
  command_panel->InitialData();

  const uint32_t type = deployment.combat_type;
  const bool loots =
      type == combat_type_pvp || type == combat_type_worldres || type == combat_type_occupy;
  const bool names_target = loots || type == combat_type_assist_defender;
  const bool timed = names_target || type == combat_type_cup_war || type == combat_type_diamond_ore;

  target_obj->object().Show(names_target);
  target_obj->Show(MB_TEXT::TARGET, FormatText("[{0},{1}]", deployment.x, deployment.y));
  transport_obj->object().Show(loots);
  transport_obj->Show(MB_TEXT::TRANSPORT, PelmCmn::GetNumStr(LoadOf(formation)));
  march_time_obj->object().Show(timed);
  march_time_obj->ShowFilled(MB_TEXT::MARCH_TIME, MarchTimeText(deployment.x, deployment.y));
  march_num_obj->object().Show(timed);
  march_num_obj->Show(MB_TEXT::MARCH_QUEUE, MarchesUnderWay(), MarchLimit());

  advice_obj->Show(!names_target);
  enemy_obj->object().Show(deployment.show_enemy != nullptr);
  enemy_obj->on_click = deployment.show_enemy;
}
