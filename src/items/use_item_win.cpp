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

void UseItemWin::InitialEnergyData() { Offer(ItemExcelID::ADD_ENERGY, MB_TEXT::ADD_ENERGY_TITLE); }

void UseItemWin::InitialComData() { Offer(ItemExcelID::ADD_COM, MB_TEXT::ADD_COM_TITLE); }

void UseItemWin::InitialVPData() { Offer(ItemExcelID::VP_RESET, MB_TEXT::SURE_RESET_VP); }

void UseItemWin::InitialBTData() { Offer(ItemExcelID::BT_RESET, MB_TEXT::SURE_RESET_BT); }

void UseItemWin::Offer(uint32_t item, int32_t title) {
  reset_type = item;
  SetTitle(PelmCmn::GetWarnErrTipFromMB(title));
  Refresh();
}

uint32_t UseItemWin::Needed() const {
  if (reset_type != ItemExcelID::ADD_COM) return 1;
  const uint32_t next = SkillManager::instance().GetSkillInfo(kCommandSkill).nLevel2 + 1;
  return PelmCmn::GetSkillInfoFromMb(kCommandSkill, next).ItemNum;
}

void UseItemWin::Refresh() {
  const ItemInfo& info = PelmCmn::GetItemInfo(reset_type);
  const uint32_t owned = ItemsManager::instance().GetItem(reset_type).nNum2, needed = Needed();
  const bool lacking = owned < needed;
  const uint64_t each = PelmCmn::GetShopInfo(reset_type).Price;
  item_price = lacking ? std::min<uint64_t>(each * (needed - owned), UINT32_MAX) : 0;

  item_icon->SetArt(info.IconName);
  item_name_label->SetText(info.Name);
  item_desc_label->SetText(info.ItemDesc);
  const bool tries = reset_type == ItemExcelID::VP_RESET || reset_type == ItemExcelID::BT_RESET;
  const std::string count = std::to_string(owned);
  have_num_label->SetText(PelmCmn::FormatTip(
      MB_TEXT::HAVE_NUMBER, lacking && !tries ? "[ff0000]" + count + "[-]" : count));
  need_num_label->object().Show(!tries);
  need_num_label->SetText(needed == 0 ? "Highest level"
                                      : PelmCmn::FormatTip(MB_TEXT::NEED_NUM, needed));
  diamond_num_label->SetText(std::to_string(item_price));
  use_btn->Show(!lacking && needed != 0);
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
