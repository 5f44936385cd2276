#include "items/use_item_win.h"

#include "config/tables/item_tables.h"
#include "config/tables/research_tables.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "modes/campaign/vp_manager.h"
#include "modes/expedition/bt_manager.h"
#include "player/skills/skill_manager.h"
#include "protocol/enums.h"
#include "shell/parts/spend.h"

void UseItemWin::InitialEnergyData() {
  Offer(ItemExcelID::ADD_ENERGY, MB_TEXT::ADD_ENERGY_TITLE, 1);
}

void UseItemWin::InitialComData() {
  const uint32_t next = SkillManager::instance().GetSkillInfo(kCommandSkill).nLevel2 + 1;
  Offer(ItemExcelID::ADD_COM, MB_TEXT::ADD_COM_TITLE,
        PelmCmn::GetSkillInfoFromMb(kCommandSkill, next).ItemNum);
}

void UseItemWin::InitialVPData() {
  Offer(ItemExcelID::VP_RESET, MB_TEXT::SURE_RESET_VP, 1);
  need_num_label->object().Hide();
}

void UseItemWin::InitialBTData() {
  Offer(ItemExcelID::BT_RESET, MB_TEXT::SURE_RESET_BT, 1);
  need_num_label->object().Hide();
}

void UseItemWin::Offer(uint32_t item, int32_t title, uint32_t needed) {
  const ItemInfo& info = PelmCmn::GetItemInfo(item);
  const uint32_t owned = ItemsManager::instance().GetItem(item).nNum2;
  const bool lacking = owned < needed;
  reset_type = item;
  const uint64_t each = PelmCmn::GetShopInfo(item).Price;
  item_price = lacking ? std::min<uint64_t>(each * (needed - owned), UINT32_MAX) : 0;

  SetTitle(PelmCmn::GetWarnErrTipFromMB(title));
  item_icon->SetArt(info.IconName);
  item_name_label->SetText(info.Name);
  item_desc_label->SetText(info.ItemDesc);
  const std::string count = std::to_string(owned);
  have_num_label->SetText(
      PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, lacking ? "[ff0000]" + count + "[-]" : count));
  need_num_label->object().Show();
  need_num_label->SetText(PelmCmn::FormatTip(MB_TEXT::NEED_NUM, needed));
  diamond_num_label->SetText(std::to_string(item_price));
  use_btn->Show(!lacking);
  buy_use_btn->Show(lacking);
}

void UseItemWin::BuyUseItem() {
  Spend(item_price, [this] { Use(true); });
}

void UseItemWin::Use(bool buy) {
  if (reset_type == ItemExcelID::ADD_ENERGY) ItemsManager::instance().AddEnergy(1, buy);
  if (reset_type == ItemExcelID::ADD_COM) SkillManager::instance().AddComWithItem(buy);
  if (reset_type == ItemExcelID::VP_RESET) VPManager::instance().ResetTryNum(buy);
  if (reset_type == ItemExcelID::BT_RESET) BTManager::instance().ResetTryNum(buy);
}
