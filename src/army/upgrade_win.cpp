#include "army/upgrade_win.h"

#include "army/barrack_win.h"
#include "army/soldier_manager.h"
#include "config/tables/army_tables.h"
#include "config/tips.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"

void UpgradeWin::InitialData(uint32_t type, uint32_t level) {
  now_type = type;
  now_level = level;
  troop_order->InitialData(GetPrice(), *upgrade_btn, ShowTroops());
}

uint32_t UpgradeWin::ShowTroops() {
  const auto show = [this](uint32_t level, Sprite& icon, Label& name, Label& owned) {
    icon.SetArt(PelmCmn::GetIconFromSoldierID(now_type, level));
    name.SetText(PelmCmn::GetSoldierDescFromMb(now_type, level).Name);
    const uint32_t num = SoldierManager::instance().GetMySoldierInfo(now_type, level).nNum3;
    owned.SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, num));
    return num;
  };
  show(NextLevel(), *to_icon, *to_label, *next_have_num);
  return show(now_level, *from_icon, *from_label, *have_num);
}

uint32_t UpgradeSoldierWin::ShowTroops() {
  const uint32_t owned = UpgradeWin::ShowTroops();
  EnableButton(*instant_btn, owned != 0, "button2");
  return owned;
}

void UpgradeSoldierWin::UpgradeSoldier() {
  const uint32_t num = troop_order->Take(MB_TEXT::UPGRADE_NUM_IS_NULL);
  if (num == 0) return;
  SoldierManager::instance().UpgradeSoldier(now_type, BarrackWin::AutoID, now_level, NextLevel(),
                                            num);
}

void UpgradeSoldierWin::InstantUpgradeSoldier() {
  const uint32_t num = troop_order->Take(MB_TEXT::UPGRADE_NUM_IS_NULL);
  if (num == 0) return;
  SoldierManager::instance().InstantUpgradeSoldier(now_type, BarrackWin::AutoID, now_level, num);
}

void UpgradeMechWin::UpgradeMech() {
  const uint32_t num = troop_order->Take(MB_TEXT::UPGRADE_NUM_IS_NULL);
  if (num != 0) MechManager::instance().UpgradeMech(now_type, NextLevel(), num);
}
