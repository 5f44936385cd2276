#include <boost/algorithm/string.hpp>

#include "config/tables/tables.h"
#include "login/selected_server.h"
#include "net/request.h"
#include "net/text.h"
#include "player/player_info_manager.h"
#include "protocol/player.h"
#include "replay/battle_scene.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/window.h"

void PlayerInfoManager::ReqKickClientData() { Send(CTS_GAMECMD_GET_KICK_CLIENT_ALL_T{}); }

void PlayerInfoManager::ReqKickClientDataRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_GET_KICK_CLIENT_ALL_T>(body);
  if (reply.nRst1 != 0) return;
  std::vector<std::string> entries;
  const std::string list = DataConvert::BytesToStr(reply.Buff3);
  boost::split(entries, list, boost::is_any_of(","));
  for (const std::string& entry : entries) {
    std::vector<std::string> parts;
    boost::split(parts, entry, boost::is_any_of("*"));
    if (parts.size() < 2 || parts[0] != std::to_string(CommonMB::tables.AppID) ||
        parts[1] != CommonData::select_server.ClientVersion) {
      continue;
    }
    if (Object* window = PelmCmn::GetObjFromPrefab("NewVersionWin")) window->Call("RevealPanel");
  }
}

void PlayerInfoManager::DelayPlayMainMusic(float seconds) {
  Run("PlayMainMusic", PlayMainMusic(seconds));
}

Routine PlayerInfoManager::PlayMainMusic(float seconds) {
  co_await Wait(seconds);
  // Another battle may have begun.
  if (!engine::Find(BattleScene::kPath)) {
    SoundManager::PlayMainSceneSound();
  }
}
