#include "social/chat/chat_item.h"

#include "config/tips.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "replay/battle_log_win.h"
#include "shell/format/shown_time.h"

void ChatItem::InitialData(const CHAT_DATA& line) {
  constexpr uint32_t kHighestBadge = 10;
  now_unit = line;
  const bool notice = line.ChatType == GAMECMD_WORLD_NOTIFY;
  const bool whisper = line.ChatType == GAMECMD_CHAT_PRIVATE;
  const bool blank = line.ChatType == 0;
  object().SetAlpha(blank ? 0 : 1);
  object().untouched = blank;
  object().place.height.reset();
  title->object().Show(notice);
  title->SetText(notice ? line.szFrom : "");
  charname->object().Show(!notice);
  charname->SetText(whisper ? FormatText("[FF00C8]{0}", GetPrivateTitle(line))
                            : ChatText(line.szFrom));
  chanel_icon->object().Show(!notice);
  ChatManager::SetChanelIcon(line, *chanel_icon);
  vip_icon->object().Show(line.Vip != 0);
  vip_icon->SetArt(FormatText("vip_{0}", std::min(line.Vip, kHighestBadge)));
  guild_label->SetText(ChatText(line.GuildName));
  report_mark->Show(!line.BattleLogBuff.empty());
  time->SetText(line.ChatType == 0 ? "" : DataConvert::WorldTimeIntStr(line.ChatTime));
  content->SetText(ShownText(line));
}

std::string ChatItem::GetPrivateTitle(const CHAT_DATA& line) {
  if (line.szFrom == CommonData::player_online_info.CharName)
    return PelmCmn::FormatTip(MB_TEXT::ME_SAY_TO_WHO, ChatText(line.szTo));
  return PelmCmn::FormatTip(MB_TEXT::WHO_SAY_TO_ME, ChatText(line.szFrom));
}

void ChatItem::SelectItem() {
  if (!now_unit.BattleLogBuff.empty()) return BattleLogWin::OpenForwarded(now_unit.BattleLogBuff);
  if (now_unit.nCharID != 0 && now_unit.nCharID != CommonData::player_online_info.AccountID)
    PlayerInfoManager::instance().OpenPlayerCardWin(now_unit.nCharID, false);
}
