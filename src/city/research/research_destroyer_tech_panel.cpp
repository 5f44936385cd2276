#include "city/research/research_destroyer_tech_panel.h"

#include "city/building_manager.h"
#include "city/research/destroyer_manager.h"
#include "city/research/destroyer_win.h"
#include "config/tables/event_tables.h"
#include "config/tables/item_tables.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "shell/format/format.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"

namespace {

void ShowItemsNeeded(Label& label, Sprite& sign, uint32_t item, uint32_t needed) {
  const uint32_t held = ItemsManager::instance().GetItem(item).nNum2;
  label.SetText(FormatText(held >= needed ? "{0}/{1}" : "[FF0000]{0}[-]/{1}", held, needed));
  PelmCmn::ShowIsOkIcon(sign, held >= needed);
}

}  // namespace

void ResearchDestroyerTechPanel::Created() {
  ResearchPanel::Created();
  building_row->SetKind("castle_3", "Castle");
}

void ResearchDestroyerTechPanel::RevealPanel(const SpecialTechInfo& info) {
  if (auto* const window = object().Above<DestroyerWin>()) window->HideTechListPanel();
  now_info = info;
  RefreshData();
}

void ResearchDestroyerTechPanel::RefreshData() {
  const DestroyerManager& fleet = DestroyerManager::instance();
  const uint32_t id = now_info.ID;
  // The order was accepted, but the reply was lost with the connection.
  if (fleet.CheckTechResearching(id)) return CloseResearchTechWin();
  now_info = fleet.NextLevel(id);
  const bool rises = now_info.TechLevel != 0;
  ShowDevelopPoints(*develop_point_obj, *develop_point_label, VEVURUZOVIVI_EVENT_TYPE::SPECAIL_TECH,
                    static_cast<float>(now_info.DevelopScore));
  Appear(!rises);

  const SpecialTechDesc& desc = PelmCmn::GetSpecialTechDescFromMb(id);
  tech_icon->SetArt(desc.TechIcon);
  tech_name->SetText(desc.ID != 0 ? NameAndLevel(desc.Name, fleet.GetTopTech(id).nLevel2) : "");
  tech_desc->SetText(desc.Desc);
  const SpecialTechInfo& promised = rises ? now_info : fleet.GetTopTechDetail(id);
  next_level_desc->SetText(
      (rises ? "Next: " : "") +
      PelmCmn::FormatTip(MB_TEXT::DESTROYER_NEXT_LEVEL_DESC, promised.Attack, promised.Rate * 100));
  EnableButton(*button_1, RefreshResource(now_info) && rises);
  EnableButton(*button_2, BuildingManager::CastleLevel >= now_info.CastleLevel && rises, "button2");
}

bool ResearchDestroyerTechPanel::RefreshResource(const SpecialTechInfo& info) {
  diamond_label->SetText(std::to_string(info.InstantGems));
  time_label->SetText(PelmCmn::GetFullTimeStrFromSec(static_cast<int32_t>(info.ResearchTime)));
  building_row->ShowLevel(BuildingManager::CastleLevel, info.CastleLevel);
  ShowResources(info);
  ShowItemsNeeded(*now_medal_label, *medal_accord_icon, ItemExcelID::MEDAL, info.Medal);
  ShowItemsNeeded(*need_blueprint_label, *blueprint_accord_icon, ItemExcelID::BLUE_PRINT,
                  info.BluePrint);
  blueprint_name_label->SetText(PelmCmn::GetItemInfo(ItemExcelID::BLUE_PRINT).Name);
  return DestroyerManager::CheckStatus(info);
}

void ResearchDestroyerTechPanel::CloseResearchTechWin() {
  DestroyerWin::ShowResarchTechUI = false;
  if (auto* const window = object().Above<DestroyerWin>()) window->InitialData();
}

void ResearchDestroyerTechPanel::ResearchTech() {
  DestroyerManager::instance().ResearchSpecialTech(now_info.ID);
}

void ResearchDestroyerTechPanel::InstantResearch() {
  AskToFinishNow(now_info.InstantGems, [id = now_info.ID] {
    DestroyerManager::instance().InstantResearchSpecialTech(id);
  });
}
