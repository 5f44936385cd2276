#include "quests/events/vevuru_zovivi_win.h"

#include "config/switches.h"
#include "config/tables/tables.h"
#include "login/settings/setting_win.h"
#include "quests/events/event_manager.h"
#include "quests/events/vevuru_zovivi_manager.h"

namespace {

const char* IconOfWay(uint32_t way) {
  constexpr const char* kIcons[] = {"quest_research", "quest_build", "quest_train",
                                    "draw_box2",      "warship",     "soldier4_100"};
  return way >= 1 && way <= std::size(kIcons) ? kIcons[way - 1] : "event_development";
}

}  // namespace

VevuruZoviviWin::VevuruZoviviWin()
    : RankedEventWin({.event = SERVER_EVENT_TYPE::VEVURUZOVIVI,
                      .score_icon = "event_development",
                      .top_rows = CMN_DEF::RISE_EMPIRE_RANK}) {}

void VevuruZoviviWin::OpenWindow() {
  if (PelmCmn::OpenWindow(kPath)) VevuruZoviviManager::instance().GetStatus(true);
}

RankedEvent& VevuruZoviviWin::Event() const { return VevuruZoviviManager::instance(); }

void VevuruZoviviWin::ShowDetails() {
  ShowDesc(*rule_desc, CommonMB::tables.VevuruZoviviDesc_Map, 1);
  const bool machines = PelmCmn::GetServerControl(GAME_FEATURE::MECHPLANT).Value != 0;
  const auto ways =
      SplitCell(EventManager::GetServerEventInfo(SERVER_EVENT_TYPE::VEVURUZOVIVI).EventStr);
  chanel_grid->Clear();
  no_chanel_label->Show();
  for (size_t i = 0; i < ways.size(); ++i) {
    for (const auto [way] : ReadGroups<1>(ways[i])) {
      if (way == VEVURUZOVIVI_EVENT_TYPE::MECH_TROOPS && !machines) continue;
      Object& row = chanel_grid->AddRow(FormatText("item{0:D2}", i));
      row.Child<Sprite>("Icon")->SetArt(IconOfWay(way));
      row.Child<Label>("Desc")->SetText(PelmCmn::GetDevelopPointDesc(way).DescText);
      no_chanel_label->Hide();
    }
  }
}

void VevuruZoviviWin::OpenVevuruZoviviHelp() { SettingWin::OpenHelp(SettingWin::OpenVevuruZovivi); }
