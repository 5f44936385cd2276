#include "engine/platform/settings.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_record.h"
#include "social/mail/announce_win.h"
#include "social/mail/message_manager.h"

void MessageManager::GetMaxReadAnnounceID() {
  CommonData::player_online_info.NotificationID = engine::settings::Int("AnnounceID");
}

void MessageManager::SetAnnounceReaded(int32_t max_id) {
  engine::settings::SetInt("AnnounceID", max_id);
}

void MessageManager::ReqAnnounceData() { Send(CTS_GAMECMD_GET_NOTIFICATION_T{}); }

void MessageManager::ReqAnnounceDataRst(Body body) {
  const auto [head, notices] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_NOTIFICATION_T, Web_Notification_T>(body);
  if (head.nRst1 != 0) return;
  AnnounceMsgMap.clear();
  for (const auto& notice : notices) AnnounceMsgMap.try_emplace(notice.nNotificationID2, notice);
  CheckUnreadAnnounce();
}

void MessageManager::NewAnnounceData(Body body) {
  const auto notice = DataConvert::ByteToStruct<Web_Notification_T>(body);
  if (!AnnounceMsgMap.try_emplace(notice.nNotificationID2, notice).second) return;
  CheckUnreadAnnounce();
}

int32_t MessageManager::CheckUnreadAnnounce() {
  int32_t& mark = CommonData::player_online_info.NotificationID;
  std::string text;
  int32_t count = 0;
  for (const auto& [id, notice] : AnnounceMsgMap) {
    if (id <= mark) continue;
    std::string content = DataConvert::BytesToStr(notice.pszContent7);
    if (!text.empty()) content.append("\n\n").append(text);
    text = std::move(content);
    mark = id;
    ++count;
  }
  if (count > 0) {
    AnnounceWin::OpenWindow().InitialData(text);
    SetAnnounceReaded(mark);
  }
  return count;
}
