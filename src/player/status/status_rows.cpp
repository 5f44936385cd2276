#include "player/status/status_rows.h"

#include "config/count_text.h"
#include "config/labels.h"
#include "config/numbers.h"
#include "config/player_facts.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "player/production.h"
#include "player/status/kingdom_status_manager.h"
#include "player/status/kingdom_status_win.h"
#include "player/storage.h"
#include "shell/format/format.h"
#include "shell/parts/countdown.h"

namespace {

int64_t EndOf(const StatusInfo& status) {
  return KingdomStatusManager::instance().GetStatus(status.StatusID).end;
}

// Green while the whole server produces more, red while the city is besieged.
std::string ProductionText(uint32_t building_type) {
  const Production production = ProductionOf(building_type);
  const char* const color = production.besieged ? "[FF0000]" : production.event ? "[00FF00]" : "";
  const std::string text = color + PelmCmn::GetNumStr(production.per_hour);
  return PelmCmn::FormatTip(MB_TEXT::TOTAL_OUTPUT, *color ? text + "[-]" : text);
}

void OpenItemsOf(const Component& row, const StatusInfo& status) {
  if (auto* window = row.object().Above<KingdomStatusWin>()) window->OpenPropPanel(status, true);
}

}  // namespace

void ResStatusItem::InitialData(const StatusInfo& status_info) {
  now_info = status_info;
  const uint32_t type = now_info.ResType;
  res_icon->SetArt(now_info.IconName);
  res_name->SetText(now_info.Title);
  res_production->SetText(ProductionText(type));

  const uint32_t owned = PelmCmn::GetOwnResNumByBuilding(type);
  const uint32_t room = StorageFor(type);
  res_cap_slider->Set(owned < room ? static_cast<float>(owned) / static_cast<float>(room) : 1);
  res_cap_label->SetText(PelmCmn::GetNumStr(owned) + "/" + PelmCmn::GetNumStr(room));
  const std::string boost = "(" + PelmCmn::GetWarnErrTipFromMB(MB_TEXT::BASIC_OUTPUT) + "+" +
                            std::to_string(RoundToEven<int32_t>(now_info.Effect * 100)) + "%  ";
  StartCountdown(
      *this, EndOf(now_info),
      [this, boost](int32_t left) {
        res_add_label->SetText(boost + PelmCmn::GetTwoNumTimeStrFromSec(left) + ")");
      },
      [this] { res_add_label->SetText(""); });
}

void ResStatusItem::OpenItemPanel() { OpenItemsOf(*this, now_info); }

void OtherStatusItem::InitialData(const StatusInfo& status_info) {
  now_info = status_info;
  status_icon->SetArt(now_info.IconName);
  status_name->SetText(now_info.Title);
  status_desc->SetText(now_info.StatusDesc);
  time_obj->Show();
  StartCountdown(
      *this, EndOf(now_info),
      [this](int32_t left) { time_label->SetText(PelmCmn::GetTimeStrFromSec(left)); },
      [this] { time_obj->Hide(); });
}

void OtherStatusItem::OpenItemPanel() { OpenItemsOf(*this, now_info); }

void PropsStatusItem::InitialData(uint32_t excel_id) {
  now_item_info = PelmCmn::GetItemInfo(excel_id);
  const uint32_t owned = player_facts.item(excel_id);
  item_icon->SetArt(now_item_info.IconName);
  title_label->SetText(now_item_info.Name);
  desc_label->SetText(now_item_info.ItemDesc);
  have_label->SetText(PelmCmn::FormatTip(MB_TEXT::HAVE_NUMBER, owned));
  have_label->SetColor(owned > 0 ? "green" : "pale");
  const uint32_t price = PelmCmn::GetShopInfo(excel_id).Price;
  diamond_num->SetText(std::to_string(price));
  use_btn->Show(owned != 0);
  buy_use_btn->Show(owned == 0 && price != 0);
}

void PropsStatusItem::UseItem() { Use(false); }
void PropsStatusItem::BuyUseItem() { Use(true); }

void PropsStatusItem::Use(bool buy) { ItemsManager::instance().UseItem(now_item_info, buy); }
