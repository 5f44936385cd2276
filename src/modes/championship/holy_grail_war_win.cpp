#include "modes/championship/holy_grail_war_win.h"

#include "config/tables/tables.h"
#include "modes/championship/holy_city_win.h"
#include "modes/championship/holy_grail_war_manager.h"
#include "quests/events/event_detail_wins.h"
#include "shell/format/icons.h"
#include "shell/parts/rows.h"

static void AskForCities(int32_t page) {
  HolyGrailWarManager::instance().GetGrailList(page, RankedEvent::item_num_max);
}

HolyGrailWarWin::HolyGrailWarWin()
    : RankedEventWin(
          {.event = SERVER_EVENT_TYPE::HOLYGRAILWAR, .score_icon = PelmCmn::GetHolyGrailIcon()}) {}

void HolyGrailWarWin::OpenWindow() { ::OpenWindow<HolyGrailWarWin>().AskAgain(); }

void HolyGrailWarWin::AskAgain() {
  RankedEventWin::AskAgain();
  AskForCities(city_pager->page());
}

void HolyGrailWarWin::Created() {
  RankedEventWin::Created();
  city_pager->on_turn = AskForCities;
}

RankedEvent& HolyGrailWarWin::Event() const { return HolyGrailWarManager::instance(); }

void HolyGrailWarWin::ShowDetails() {
  const HolyGrailWarManager& war = HolyGrailWarManager::instance();
  ShowDesc(*rule_desc, CommonMB::tables.HolyGrailWarDesc_Map, 1);
  RefillRows<HolyCityItem>(*city_grid, war.CupWarCityList, RankedEvent::item_num_max);
  no_city_label->Show(war.CupWarCityList.empty());
  if (city_pager->Show(war.city_page, PagesOf(war.city_total_num))) city_panel->ToStart();
}

void HolyGrailWarWin::OpenChampionHelp() {
  const auto& descs = CommonMB::tables.HolyGrailWarDesc_Map;
  if (descs.contains(2)) EventIntroWin::OpenWindow(descs.at(2).DescText);
}
