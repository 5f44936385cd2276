#include "city/windows/change_res_building_win.h"

#include "city/building_manager.h"
#include "config/find.h"
#include "config/tables/city_tables.h"
#include "config/tips.h"
#include "shell/format/icons.h"
#include "shell/windows/question.h"

void ChangeResBuildingWin::InitialData(const BuildingStateInfo& building) {
  now_auto_id = building.AutoID;
  ShowPrice(building.Level);
  res_obj->Clear();
  Ref<Object> first;
  for (const uint32_t type :
       {BuildingSort::SteelFactory, BuildingSort::OilRefinery, BuildingSort::SiliconRefinery}) {
    if (type == building.ExcelID) continue;
    Object& item = res_obj->AddRow("item" + std::to_string(type));
    item.Child<Sprite>("Icon")->SetArt(PelmCmn::GetBuildingIcon(type));
    item.Child<Label>("Name")->SetText(
        PelmCmn::GetBuildingDescFromMb(static_cast<int32_t>(type)).Name);
    if (!first) first = item;
  }
  if (first) ShowDetail(*first);
}

void ChangeResBuildingWin::ShowPrice(uint32_t level) {
  spend_gem = PelmCmn::GetChangeResPrice(level);
  spend_gem_label->SetText(std::to_string(spend_gem));
}

void ChangeResBuildingWin::Refresh() {
  const auto field = Find(BuildingManager::Res_Map, now_auto_id);
  if (!field || field->state.BuildState == BuildState::EMPTY) return DismissPanel();
  // It has been converted, but the reply was lost with the connection.
  if (field->state.ExcelID == now_type) return DismissPanel();
  ShowPrice(field->state.Level);
}

void ChangeResBuildingWin::ShowDetail(Object& item) {
  for (const auto& each : res_obj->object().children()) {
    each->Child<Object>("SelectBg")->Show(each.get() == &item);
  }
  now_type = static_cast<uint32_t>(std::stoul(item.name().substr(4)));
}

void ChangeResBuildingWin::ChangeResType() {
  const auto change = [slot = now_auto_id, type = now_type] {
    BuildingManager::instance().ChangeResBuildingType(slot, type);
  };
  PopConfirmWin::instance().AskToPay(PelmCmn::FormatTip(MB_TEXT::SURE_CHANGE_RES_TYPE, spend_gem),
                                     spend_gem, change);
}
