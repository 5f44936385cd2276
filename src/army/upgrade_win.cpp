#include "army/upgrade_win.h"

#include "army/barrack_win.h"
#include "army/soldier_manager.h"
#include "config/tables/army_tables.h"
#include "config/tips.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"
#include "shell/parts/spend.h"

void UpgradeWin::InitialData(uint32_t type, uint32_t level) {
  now_type = type;
  now_level = level;
  const auto show = [type](uint32_t of_level, Sprite& icon, Label& name, Label& owned) {
    icon.SetArt(PelmCmn::GetIconFromSoldierID(type, of_level));
    name.SetText(PelmCmn::GetSoldierDescFromMb(type, of_level).Name);
    const uint32_t num = SoldierManager::instance().GetMySoldierInfo(type, of_level).nNum3;
    owned.SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, num));
    return num;
  };
  const uint32_t owned = show(level, *from_icon, *from_label, *have_num);
  show(NextLevel(), *to_icon, *to_label, *next_have_num);
  troop_order->InitialData(GetPrice(), *upgrade_btn, owned);
}

void UpgradeSoldierWin::InitialData(uint32_t type, uint32_t level) {
  UpgradeWin::InitialData(type, level);
  EnableButton(*instant_btn, SoldierManager::instance().GetMySoldierInfo(type, level).nNum3 != 0,
               "button2");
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
  Spend(GetPrice().AtOnce(num), [&] {
    SoldierManager::instance().InstantUpgradeSoldier(now_type, BarrackWin::AutoID, now_level, num);
  });
}

void UpgradeMechWin::UpgradeMech() {
  const uint32_t num = troop_order->Take(MB_TEXT::UPGRADE_NUM_IS_NULL);
  if (num != 0) MechManager::instance().UpgradeMech(now_type, NextLevel(), num);
}
