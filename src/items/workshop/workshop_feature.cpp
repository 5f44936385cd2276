#include "items/workshop/workshop_feature.h"

#include "city/speed_up/accelerate_manager.h"
#include "city/view/running_work.h"
#include "engine/scene/register.h"
#include "items/workshop/equip_material_help_win.h"
#include "items/workshop/making_item.h"
#include "items/workshop/workshop_win.h"
#include "net/game_logic.h"

static void AddWorkshopOrders(std::vector<RunningWork::Work>& work) {
  const auto add = [&](const WorkshopOrder& order, const ItemInfo& product) {
    if (order.event == 0) return;
    work.push_back({product.IconName, product.Name, order.end, order.total,
                    [] { WorkshopWin::OpenAt(WorkshopWin::MAKING_TAB); }});
  };
  const WorkshopManager& workshop = WorkshopManager::instance();
  add(workshop.MakingEquipsEvent, EquipProduct(workshop.MakingEquipsEvent.excel_id));
  add(workshop.MakingGemEvent, GemProduct());
  for (const auto& [event, order] : workshop.MakingPropsMap) {
    add(order, PelmCmn::GetItemInfo(order.excel_id));
  }
}

void AddWorkshopFeature() {
  using engine::Register;
  Register<WorkshopManager>("WorkshopManager");
  Register<WorkshopWin>("WorkshopWin");
  Register<PropsItem>("PropsItem");
  Register<MakingItem>("MakingItem");
  Register<MakePropsPanel>("MakePropsPanel");
  Register<MakeEquipPanel>("MakeEquipPanel");
  Register<MakeEquipItem>("MakeEquipItem");
  Register<EquipMaterialHelpWin>("EquipMaterialHelpWin");

  OnReply<&WorkshopManager::GetMakePropsEventRst>(GAMECMD_GET_MAKE_ITEM_QUEUE);
  OnReply<&WorkshopManager::ReqMakePropsRst>(GAMECMD_MAKE_ITEM);
  OnReply<&WorkshopManager::CancelMakePropsRst>(GAMECMD_CANCEL_TE_MAKE_ITEM);
  OnReply<&WorkshopManager::CancelWaitMakePropsRst>(GAMECMD_CANCEL_MAKE_ITEM_WAIT_QUEUE);
  OnReply<&WorkshopManager::FinishMakeProps>(GAMECMD_TE_MAKE_ITEM);
  OnReply<&WorkshopManager::GetMakeEquipEventRst>(GAMECMD_GET_MAKE_EQUIPMENT_QUEUE);
  OnReply<&WorkshopManager::ReqMakeEquipRst>(GAMECMD_MAKE_EQUIPMENT);
  OnReply<&WorkshopManager::CancelMakeEquipRst>(GAMECMD_CANCEL_TE_MAKE_EQUIPMENT);
  OnReply<&WorkshopManager::FinishMakeEquip>(GAMECMD_TE_MAKE_EQUIPMENT);
  OnReply<&WorkshopManager::GetMakeGemEventRst>(GAMECMD_GET_MAKE_DIAMOND_QUEUE);
  OnReply<&WorkshopManager::ReqMakeGemRst>(GAMECMD_MAKE_DIAMOND);
  OnReply<&WorkshopManager::CancelMakeGemRst>(GAMECMD_CANCEL_TE_MAKE_DIAMOND);
  OnReply<&WorkshopManager::FinishMakeGem>(GAMECMD_TE_MAKE_DIAMOND);
  AwaitAtStart({GAMECMD_GET_MAKE_ITEM_QUEUE});

  RunningWork::sources.emplace_back(AddWorkshopOrders);
  auto& owners = AccelerateManager::instance().owners;
  owners[te_type_make_equipment] = {
      .sped_up = [](uint64_t, uint32_t time) { WorkshopManager::instance().AccEquipCDRst(time); },
      .end = [](uint64_t) { return WorkshopManager::instance().MakingEquipsEvent.end; },
      .ended = [] { WorkshopManager::instance().InstanceEquipAcc(); }};
  owners[te_type_make_diamond] = {
      .sped_up = [](uint64_t, uint32_t time) { WorkshopManager::instance().AccGemCDRst(time); },
      .end = [](uint64_t) { return WorkshopManager::instance().MakingGemEvent.end; },
      .ended = [] { WorkshopManager::instance().InstanceGemAcc(); }};
}
