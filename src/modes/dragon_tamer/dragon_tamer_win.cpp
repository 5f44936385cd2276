#include "modes/dragon_tamer/dragon_tamer_win.h"

#include "config/numbers.h"
#include "config/switches.h"
#include "config/tables/tables.h"
#include "login/settings/setting_win.h"
#include "modes/dragon_tamer/dragon_tamer_manager.h"
#include "modes/dragon_target_win.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"
#include "shell/parts/rows.h"

static void AskForDragons(int32_t page) {
  DragonTamerManager::instance().GetDragonList(page, RankedEvent::item_num_max);
}

void DragonItem::InitialData(const WorldBossCityListUnit& dragon_data) {
  const float ratio = CommonMB::tables.DragonMedalRatio;
  const float medals = ratio > 0 ? static_cast<float>(dragon_data.nArmyForce6) / ratio : 0;
  dragon_icon->SetArt("dragon_world");
  dragon_name->SetText(Written(dragon_data.szName2));
  medal_num_label->SetText(std::to_string(ToInteger<int32_t>(medals)));
  ShowShare(*force_label, *force_slider, dragon_data.nArmyForce6, dragon_data.nTotalArmyForce7);
}

void DragonItem::Choose() {
  if (auto* const window = object().Above<DragonTamerWin>()) window->ShowDragons(slot);
}

DragonTamerWin::DragonTamerWin()
    : RankedEventWin({.event = SERVER_EVENT_TYPE::DRAGON_TAMER,
                      .score_icon = PelmCmn::GetDragonMedalIcon(),
                      .top_rows = CMN_DEF::DRAGON_TAMER_RANK}) {}

void DragonTamerWin::OpenWindow() { ::OpenWindow<DragonTamerWin>().AskAgain(); }

void DragonTamerWin::AskAgain() {
  RankedEventWin::AskAgain();
  AskForDragons(dragon_pager->page());
}

void DragonTamerWin::Created() {
  RankedEventWin::Created();
  dragon_pager->on_turn = AskForDragons;
}

RankedEvent& DragonTamerWin::Event() const { return DragonTamerManager::instance(); }

void DragonTamerWin::ShowDetails() {
  const Tables& tables = CommonMB::tables;
  dragon_refresh_label->SetText(
      PelmCmn::FormatTip(MB_TEXT::DRAGON_REFRESH_TIME, tables.DragonRefreshTime / 3600));
  ShowDesc(*rule_desc, tables.DragonTamerDesc_Map, 1);
  const DragonTamerManager& hunt = DragonTamerManager::instance();
  const auto& dragons = hunt.DragonList;
  const auto chosen = std::ranges::find_if(dragons, [this](const WorldBossCityListUnit& dragon) {
    return dragon.nPosX3 == chosen_.nPosX3 && dragon.nPosY4 == chosen_.nPosY4;
  });
  ShowDragons(chosen == dragons.end() ? 0 : chosen - dragons.begin());
  if (chosen == dragons.end()) dragon_panel->ToStart();
  dragon_pager->Show(hunt.dragon_page, PagesOf(hunt.dragon_total_num));
}

void DragonTamerWin::ShowDragons(size_t chosen) {
  const auto& dragons = DragonTamerManager::instance().DragonList;
  RefillRows<DragonItem>(*dragon_grid, dragons, RankedEvent::item_num_max,
                         [&](DragonItem& row, size_t i) {
                           row.InitialData(dragons[i]);
                           row.chosen_bg->Show(i == chosen);
                           row.slot = i;
                         });
  const bool any = chosen < dragons.size();
  chosen_ = any ? dragons[chosen] : WorldBossCityListUnit{};
  chosen_name->SetText(Written(chosen_.szName2));
  chosen_obj->Show(any);
  locate_btn->Show(any);
  no_dragon_label->Show(dragons.empty());
}

void DragonTamerWin::LocateDragon() { ShowDragonOnMap(chosen_.nPosX3, chosen_.nPosY4); }

void DragonTamerWin::OpenDragonTamerHelp() { SettingWin::OpenHelp(SettingWin::OpenDragonTamer); }
