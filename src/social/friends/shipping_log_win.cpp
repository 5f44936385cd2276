#include "social/friends/shipping_log_win.h"

#include "config/text_format.h"
#include "player/player_info_manager.h"
#include "shell/format/players.h"
#include "shell/format/shown_time.h"
#include "social/friends/friend_manager.h"

void ShippingLogWin::InitialData() {
  const auto& log = FriendManager::instance().water_log_list;
  log_grid->Clear();
  for (size_t i = 0; i < log.size(); i++)
    log_grid->Row<ShippingLogItem>(FormatText("Log{0}", i)).InitialData(log[i]);
  no_log_label->Show(log.empty());
}

void ShippingLogItem::InitialData(const WishTreeLog& log_data) {
  now_data = log_data;
  time_label->SetText(DataConvert::TimeIntToSMPStr(log_data.nTime2));
  name_label->SetText(Written(log_data.szName4));
  guild_label->SetText(Written(log_data.szGuildName6));
  water_icon->Show(log_data.bCanWater7 == 1);
}

void ShippingLogItem::WaterOther() {
  Dismiss<ShippingLogWin>();
  FriendManager::instance().ReqOtherTreeData(now_data.AccountID1);
}

void ShippingLogItem::OpenPlayerCardWin() {
  PlayerInfoManager::instance().OpenPlayerCardWin(now_data.AccountID1, true);
}
