#include "social/chat/chat_manager.h"

#include "config/switches.h"
#include "config/tips.h"
#include "engine/platform/clock.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_record.h"
#include "player/status/kingdom_status_manager.h"
#include "protocol/enums.h"
#include "shell/windows/notices.h"
#include "social/chat/chat_win.h"
#include "social/friends/friend_manager.h"

namespace {

constexpr int64_t kFloodSeconds = 10;

template <class Record>
Record PublicChatRequest(const std::string& text, const Bytes& battle_log) {
  Record request;
  DataConvert::SetArray(request.nTextLen3, request.szText4, text);
  DataConvert::SetArray(request.nExtDataLen5, request.szExtData6, battle_log);
  return request;
}

CHAT_DATA PublicChatLine(uint32_t type, Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_CHAT_WORLD_T>(body);
  const bool world = type == GAMECMD_CHAT_WORLD;
  return {.ChatId = push.nChatID1,
          .ChatType = type,
          .szFrom = DataConvert::BytesToStr(push.szFrom3),
          .GuildName = world ? DataConvert::BytesToStr(push.szFromGuildName5) : "",
          .nCharID = push.nAccountID6,
          .ChatTime = push.nTime7,
          .szText = DataConvert::BytesToStr(push.szText10),
          .Vip = push.nVip8,
          .BattleLogBuff = push.szExtData12};
}

}  // namespace

std::string ChatText(std::string text) {
  std::ranges::replace_if(
      text, [](unsigned char letter) { return letter < ' '; }, ' ');
  return engine::EscapeMarkup(text);
}

std::string ShownText(const CHAT_DATA& line) {
  return line.ChatType == GAMECMD_WORLD_NOTIFY ? line.szText : ChatText(line.szText);
}

void ChatManager::Created() {
  limit = PelmCmn::GetCmnDefNum(CMN_DEF::CHAT_SEND_LIMIT);
  battle_forward_limit = PelmCmn::GetCmnDefNum(CMN_DEF::BATTLE_FORWARD_TIME);
}

void ChatManager::OpenChatWin() { OpenWindow<ChatWin>().RevealPanel(); }

void ChatManager::WhisperTo(uint64_t account_id, const std::string& name) {
  to_char_id = account_id;
  to_char_name = name;
  chat_channel = PRIVATE_CHANNEL;
  OpenChatWin();
}

void ChatManager::ReqRecentWorldChatData() { Send(CTS_GAMECMD_GET_CHAT_WORLD_T{}); }
void ChatManager::ReqRecentGuildChatData() { Send(CTS_GAMECMD_GET_CHAT_GUILD_T{}); }

bool ChatManager::CheckChatNum() {
  if (engine::UnixNow() - last_send_time > kFloodSeconds) {
    last_send_time = engine::UnixNow();
    send_num = 0;
  } else if (send_num >= limit) {
    return true;
  }
  ++send_num;
  return false;
}

bool ChatManager::CheckBattleLogNum() {
  if (engine::UnixNow() - last_battle_forward_time <= battle_forward_limit) return true;
  last_battle_forward_time = engine::UnixNow();
  return false;
}

bool ChatManager::IsBanned() {
  return KingdomStatusManager::instance().GetStatus(STATUS_DETAIL_TYPE::BAN_CHAT).nEventID1 != 0;
}

bool ChatManager::MayWriteIn(int32_t channel) {
  if (channel != ALLIANCE_CHANNEL || CommonData::player_online_info.AllianceID != 0) return true;
  PromptWithTip(MB_TEXT::YOU_NOT_IN_GUILD);
  return false;
}

bool ChatManager::MaySend(int32_t channel, const Bytes& battle_log) {
  if (IsBanned() || !MayWriteIn(channel)) return false;
  if (CheckChatNum()) {
    PromptWithTip(MB_TEXT::SEND_CHAT_TOO_MANY);
    return false;
  }
  if (battle_log.empty()) return true;
  const bool too_soon = CheckBattleLogNum();
  PromptWithTip(too_soon ? MB_TEXT::FORWARD_BATTLELOG_FAST : MB_TEXT::BATTLE_LOG_SEND_CHAT);
  return !too_soon;
}

void ChatManager::SendWorldData(const std::string& chat_data, const Bytes& battle_log) {
  if (!MaySend(ALL_CHANNEL, battle_log)) return;
  Request(PublicChatRequest<CTS_GAMECMD_CHAT_WORLD_T>(chat_data, battle_log));
}

void ChatManager::SendAlliancedData(const std::string& chat_data, const Bytes& battle_log) {
  if (!MaySend(ALLIANCE_CHANNEL, battle_log)) return;
  Send(PublicChatRequest<CTS_GAMECMD_CHAT_GUILD_T>(chat_data, battle_log));
  own_line_sent_ = engine::UnixNow();
}

void ChatManager::SendPrivateData(const std::string& chat_data) {
  if (!MaySend(PRIVATE_CHANNEL, {})) return;
  CTS_GAMECMD_CHAT_PRIVATE_T request{.nPeerAccountID3 = to_char_id, .szTo5 = to_char_name};
  DataConvert::SetArray(request.nTextLen6, request.szText7, chat_data);
  Send(request);
  own_line_sent_ = engine::UnixNow();
}

bool ChatManager::MayHaveLostLine() {
  constexpr int64_t kSilence = 15;  // seconds; a dead connection is noticed sooner
  return engine::UnixNow() - std::exchange(own_line_sent_, 0) < kSilence;
}

void ChatManager::ProcessWorldData(Body body) { Receive(PublicChatLine(GAMECMD_CHAT_WORLD, body)); }

void ChatManager::ProcessAllanceData(Body body) {
  Receive(PublicChatLine(GAMECMD_CHAT_GUILD, body));
}

void ChatManager::ProcessPrivateData(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_CHAT_PRIVATE_T>(body);
  Receive({.ChatId = push.nChatID1,
           .ChatType = GAMECMD_CHAT_PRIVATE,
           .szFrom = DataConvert::BytesToStr(push.szFrom3),
           .szTo = DataConvert::BytesToStr(push.szTo8),
           .GuildName = DataConvert::BytesToStr(push.szFromGuildName5),
           .nCharID = push.nFromAccountID6,
           .ChatTime = push.nTime10,
           .szText = DataConvert::BytesToStr(push.szText13),
           .Vip = push.nVip11});
}

void ChatManager::ProcessSysData(Body body) {
  const auto push = DataConvert::ByteToStruct<STC_GAMECMD_WORLD_NOTIFY_T>(body);
  Receive({.ChatId = push.nChatID1,
           .ChatType = GAMECMD_WORLD_NOTIFY,
           .szFrom = PelmCmn::GetWarnErrTipFromMB(MB_TEXT::SYSTEM),
           .ChatTime = push.nTime2,
           .szText = DataConvert::BytesToStr(push.szText4)});
}

void ChatManager::ProcessPrivateNoOnline(Body) {
  own_line_sent_ = 0;
  PromptWithTip(MB_TEXT::PLAYER_NO_ONLINE);
}

ChatManager::Lines& ChatManager::ListOf(uint32_t chat_type) {
  if (chat_type == GAMECMD_CHAT_PRIVATE) return PrivateChatDataList;
  return chat_type == GAMECMD_CHAT_GUILD ? AllianceChatDataList : WorldChatDataList;
}

void ChatManager::Receive(const CHAT_DATA& line) {
  if (CheckDataExist(ListOf(line.ChatType), line.ChatId)) return;
  if (FriendManager::instance().CheckBlackList(line.nCharID)) return;
  if (line.nCharID == CommonData::player_online_info.AccountID) {
    refresh_chat = true;
    own_line_sent_ = 0;
  }
  AddChatContent(line);
  if (auto* const window = engine::FindFirst<ChatWin>()) window->RefreshUI();
}

bool ChatManager::CheckDataExist(const Lines& list, uint32_t chat_id) {
  return std::ranges::find(list, chat_id, &CHAT_DATA::ChatId) != list.end();
}

void ChatManager::InsertData(Lines& data_queue, const CHAT_DATA& data) {
  data_queue.insert(std::ranges::upper_bound(data_queue, data.ChatTime, {}, &CHAT_DATA::ChatTime),
                    data);
  if (data_queue.size() > chat_item_max) data_queue.pop_front();
}

void ChatManager::AddChatContent(const CHAT_DATA& chat_unit) {
  if (IsChatLine(chat_unit.ChatType)) {
    InsertData(ListOf(chat_unit.ChatType), chat_unit);
    InsertData(AllChatDataList, chat_unit);
  }
  RefreshChatSmpUI();
}

void ChatManager::Forget(uint64_t account_id) {
  for (Lines* const lines :
       {&AllChatDataList, &WorldChatDataList, &AllianceChatDataList, &PrivateChatDataList}) {
    std::erase_if(*lines, [=](const CHAT_DATA& line) { return line.nCharID == account_id; });
  }
  RefreshChatSmpUI();
}

void ChatManager::RefreshChatSmpUI() {
  const Lines& lines = chat_channel == ALLIANCE_CHANNEL  ? AllianceChatDataList
                       : chat_channel == PRIVATE_CHANNEL ? PrivateChatDataList
                                                         : AllChatDataList;
  engine::Root().Child<Object>("chat_quiet")->Show(lines.empty());
  for (const size_t nth : {1, 2}) {  // the newest comes first
    const auto row = engine::Root().Child<Object>(FormatText("chat_smp{0}", nth));
    row->Show(nth <= lines.size());
    if (nth > lines.size()) continue;
    const CHAT_DATA& line = lines[lines.size() - nth];
    row->Child<Label>(FormatText("chat_smp_label{0}", nth))
        ->SetText(FormatText("[00FF00]{0}[-]: {1}", ChatText(line.szFrom), ShownText(line)));
    SetChanelIcon(line, *row->Child<Sprite>(FormatText("chat_smp_icon{0}", nth)));
  }
}

void ChatManager::SetChanelIcon(const CHAT_DATA& unit, Sprite& icon) {
  icon.SetArt(unit.ChatType == GAMECMD_CHAT_PRIVATE ? "private_chanel"
              : unit.ChatType == GAMECMD_CHAT_GUILD ? "guild_chanel"
                                                    : "all_chanel");
}
