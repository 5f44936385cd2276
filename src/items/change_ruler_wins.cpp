#include "items/change_ruler_wins.h"

#include "config/names.h"
#include "config/tips.h"
#include "items/items_manager.h"
#include "player/player_record.h"
#include "protocol/enums.h"
#include "protocol/use_item.h"
#include "shell/format/icons.h"
#include "shell/windows/notices.h"

void ChangeNameWin::InitialCharData() {
  Offer(ItemExcelID::MODIFY_CHAR_NAME, MB_TEXT::MODIFY_CHAR_NAME_TITLE,
        CTS_GAMECMD_CHANGE_NAME_T::type_char_name);
}

void ChangeNameWin::InitialGuildData() {
  Offer(ItemExcelID::MODIFY_GUILD_NAME, MB_TEXT::MODIFY_GUILD_NAME_TITLE,
        CTS_GAMECMD_CHANGE_NAME_T::type_guild_name);
}

void ChangeNameWin::Offer(uint32_t item, int32_t title, uint32_t type) {
  type_ = type;
  SetTitle(PelmCmn::GetWarnErrTipFromMB(title));
  item_card->InitialData(PelmCmn::GetItemInfo(item));
  new_name_input->SetText("");
}

void ChangeNameWin::UseItem() {
  const std::string& name = new_name_input->text();
  if (PelmCmn::IsContainBadName(name)) {
    WarnWithTip(MB_TEXT::BAD_CHAR);
  } else if (name.size() > CTS_GAMECMD_CHANGE_NAME_T{}.szName5.size()) {
    WarnWithTip(MB_TEXT::NAME_TOO_LONG);
  } else if (type_ != 0) {
    ItemsManager::instance().UseModifyNameItem(type_, name);
  }
}

void ChangeHeadWin::InitialData() {
  constexpr uint32_t kPortraits = 4;
  head_obj->Clear();
  for (uint32_t id = 1; id <= kPortraits; ++id) {
    const std::string name = PelmCmn::GetCharSmpIconName(static_cast<int32_t>(id));
    Object& portrait = head_obj->AddRow(name);
    portrait.Child<Sprite>("head_icon")->SetArt(name);
    portrait.Child<Object>("now_label")->Show(id == CommonData::player_online_info.nHeadID);
    if (id == 1) ShowDetail(portrait);
  }
}

void ChangeHeadWin::ShowDetail(Object& portrait) {
  uint32_t id = 0;
  for (const auto& each : head_obj->object().children()) {
    ++id;
    each->Child<Object>("SelectBg")->Show(each.get() == &portrait);
    if (each.get() == &portrait) head_id_ = id;
  }
}

void ChangeHeadWin::ChangeHead() { ItemsManager::instance().UseChangeHeadItem(head_id_); }
