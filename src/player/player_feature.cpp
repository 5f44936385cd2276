#include "player/player_feature.h"

#include "config/labels.h"
#include "config/player_facts.h"
#include "engine/register.h"
#include "net/game_logic.h"
#include "player/player_info_manager.h"
#include "protocol/game_msg.h"

namespace {

uint32_t OwnResource(uint32_t res_type) {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  switch (res_type) {
    case RESOURCE_TYPE::IRON:
      return player.Iron;
    case RESOURCE_TYPE::OIL:
      return player.Oil;
    case RESOURCE_TYPE::SILICON:
      return player.Silicon;
    case RESOURCE_TYPE::GOLD:
      return player.Gold;
  }
  return 0;
}

}  // namespace

void AddPlayerFeature() {
  player_facts.level = [] { return CommonData::player_online_info.Level; };
  player_facts.resource = OwnResource;

  engine::Register<PlayerInfoManager>("PlayerInfoManager");
  OnReply<&PlayerInfoManager::GetPlayerSmpInfoRst>(GAMECMD_GET_SIMPLE_CHAR_ATB);
  OnReply<&PlayerInfoManager::ProcessPlayerInfo>(GAMECMD_GET_CHAR_ATB);
}
