#include "modes/expedition/bt_loot_info_win.h"

#include "config/expedition_drops.h"
#include "config/labels.h"
#include "config/tables/item_tables.h"
#include "config/tips.h"
#include "modes/expedition/stage_facts.h"
#include "protocol/expedition.h"
#include "shell/format/icons.h"

void BTLootInfoWin::InitialData(uint32_t stage) {
  SetTitle(ExpeditionTitle(stage));
  drop_desc1->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::BT_DROP_DESC1));
  drop_desc2->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::BT_DROP_DESC2));
  equip_grid->Clear();
  const auto drops = DropsOf(PelmCmn::GetBTLevelInfoFromMb(stage, kExpeditionLevels));
  for (const ExpeditionDrop& drop : drops) {
    const ItemInfo thing = PelmCmn::GetItemDetailByID(drop.equipment ? 2 : 1, drop.id);
    Object& row = equip_grid->AddRow(FormatText("item{0:D2}", drop.entry));
    row.Child<Sprite>("Icon")->SetArt(thing.IconName);
    row.Child<Label>("Name")->SetText(thing.Name);
  }
  no_loot_obj->Show(drops.empty());
}

void BTResultWin::ShowReward(Object& reward_item, const LootUnit& loot_unit) {
  reward_item.Child<Sprite>("Icon")->SetArt(PelmCmn::GetIconNameFromLootUnit(loot_unit));
  reward_item.Child<Label>("Name")->SetText(PelmCmn::GetNameFromLootUnit(loot_unit));
}
