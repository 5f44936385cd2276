#include "player/player_feature.h"

#include "config/labels.h"
#include "config/player_facts.h"
#include "engine/scene/register.h"
#include "net/game_logic.h"
#include "player/cards/player_cards.h"
#include "player/cards/player_row.h"
#include "player/diamond_chip.h"
#include "player/player_info_manager.h"
#include "player/player_record.h"
#include "player/skills/char_com_intro_win.h"
#include "player/skills/char_info_win.h"
#include "player/skills/char_skill_info_win.h"
#include "player/skills/char_skill_item.h"
#include "player/skills/skill_manager.h"
#include "player/status/kingdom_status_manager.h"
#include "player/status/kingdom_status_win.h"
#include "player/status/status_rows.h"
#include "shell/scene/scene_hooks.h"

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
  player_facts.diamonds = [] { return CommonData::player_online_info.Diamond; };
  player_facts.skill_level = [](uint32_t skill) {
    return SkillManager::instance().GetSkillInfo(skill).nLevel2;
  };

  scene_hooks.TaggedShown = [] { PlayerInfoManager::instance().RefreshEquipWarn(); };

  using engine::Register;
  Register<PlayerInfoManager>("PlayerInfoManager");
  Register<PlayerSmpInfoWin>("PlayerSmpInfoWin");
  Register<ChatCharInfoWin>("ChatCharInfoWin");
  Register<PlayerRow>("PlayerRow");
  Register<DiamondChip>("DiamondChip");
  Register<CharInfoWin>("CharInfoWin");
  Register<SkillManager>("SkillManager");
  Register<CharSkillItem>("CharSkillItem");
  Register<CharSkillInfoWin>("CharSkillInfoWin");
  Register<CharComIntroWin>("CharComIntroWin");
  Register<KingdomStatusWin>("KingdomStatusWin");
  Register<ResStatusItem>("ResStatusItem");
  Register<OtherStatusItem>("OtherStatusItem");
  Register<PropsStatusItem>("PropsStatusItem");

  OnReply<&PlayerInfoManager::ReqKickClientDataRst>(GAMECMD_GET_KICK_CLIENT_ALL);
  OnReply<&PlayerInfoManager::GetPlayerSmpInfoRst>(GAMECMD_GET_SIMPLE_CHAR_ATB);
  OnReply<&PlayerInfoManager::ProcessPlayerInfo>(GAMECMD_GET_CHAR_ATB);
  OnReply<&PlayerInfoManager::OpenPlayerCardWinRst>(GAMECMD_GET_PLAYER_CARD);

  OnReply<&SkillManager::ReqSkillRst>(GAMECMD_GET_SKILL);
  OnReply<&SkillManager::UpgradeSkillRst>(GAMECMD_UPGRADE_SKILL);
  OnReply<&SkillManager::ResetTechRst>(GAMECMD_RESET_SKILL);

  OnReply<&KingdomStatusManager::ReqStatusInfoRst>(GAMECMD_GET_STATUS);
  OnReply<&KingdomStatusManager::StatusFinish>(GAMECMD_STATUS_TE);
  OnReply<&KingdomStatusManager::NewStatus>(GAMECMD_NEW_STATUS);
  OnReply<&KingdomStatusManager::ReqEventStatusRst>(GAMECMD_GET_SYSTEM_STATUS);
  AwaitAtStart({GAMECMD_GET_CHAR_ATB, GAMECMD_GET_SKILL, GAMECMD_GET_STATUS});
}
