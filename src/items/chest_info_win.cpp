#include "items/chest_info_win.h"

#include <algorithm>

#include "config/count_text.h"
#include "config/labels.h"
#include "config/text_format.h"
#include "protocol/items.h"
#include "shell/format/icons.h"

ItemInfo LooksOf(const ChestContent& content) {
  if (content.kind == ChestContent::ITEM) return PelmCmn::GetItemDetailByID(content.id);
  if (content.kind != ChestContent::TROOPS) {
    return PelmCmn::GetItemDetailByID(content.kind, content.id);
  }
  return {.Name = PelmCmn::GetSoldierInfoFromMb(content.id, content.level).Name,
          .IconName = PelmCmn::GetIconFromSoldierID(content.id, content.level)};
}

void ChestInfoWin::InitialData(const ItemInfo& chest_info) {
  item_card->InitialData(chest_info);
  std::vector<ChestContent> contents;
  if (chest_info.ShowType == ItemCategory::CHESTS) contents = ContentsOf(chest_info);
  item_root->Clear();
  for (size_t n = 0; n < contents.size(); ++n) {
    item_root->Row<ChestItem>(FormatText("Pos{0}", n)).InitialData(contents[n]);
  }
  random_hint->Show(std::ranges::any_of(contents, &ChestContent::random));
  empty_label->Show(contents.empty());
}

void ChestItem::InitialData(const ChestContent& content) {
  const ItemInfo looks = LooksOf(content);
  item_icon->SetArt(looks.IconName);
  name_label->SetText(looks.Name);
  num_label->SetText("x" + PelmCmn::GetNumStr(content.num));
  random_icon->Show(content.random);
}
