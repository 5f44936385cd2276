#include "player/cards/player_row.h"

#include "config/count_text.h"
#include "player/player_info_manager.h"
#include "shell/format/icons.h"

void PlayerRow::InitialData(const ListedPlayer& player) {
  account_id = player.account_id;
  icon->SetArt(PelmCmn::GetCharSmpIconName(static_cast<int32_t>(player.head)));
  name_label->SetText(engine::EscapeMarkup(player.name));
  level_label->SetText(std::to_string(player.level.value_or(0)));
  force_label->SetText(PelmCmn::GetNumStr(player.power.value_or(0)));
  guild_label->SetText(engine::EscapeMarkup(player.guild));
  object().Child<Object>("level_obj")->Show(player.level.has_value());
  object().Child<Object>("force_obj")->Show(player.power.has_value());
  object().Child<Object>("guild_obj")->Show(!player.guild.empty());
}

void PlayerRow::OpenPlayerInfoWin() {
  if (account_id != 0) PlayerInfoManager::instance().OpenPlayerCardWin(account_id, true);
}
