#include "world/windows/world_player_info_win.h"

#include "army/soldier_manager.h"
#include "config/count_text.h"
#include "config/switches.h"
#include "config/tips.h"
#include "march/march_manager.h"
#include "player/player_record.h"
#include "shell/scene/scene_manager.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/shortcuts.h"
#include "social/friends/sns_win.h"
#include "world/tile_cache.h"

static std::string GreenIf(bool green, const std::string& text) {
  return green ? "[00FF00]" + text + "[-]" : text;
}

bool WorldPlayerInfoWin::ShowAsOnMap(int32_t x, int32_t y) {
  const TiledCityEntry* const city = TiledStorgeCacheData::instance().GetCity(x, y);
  if (!city || city->nAccountID != now_entry.nAccountID) return false;
  InitialData(*city);
  return true;
}

void WorldPlayerInfoWin::InitialData(const TiledCityEntry& citycard) {
  now_entry = citycard;
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const bool own = citycard.nAccountID == player.AccountID;
  // For the player's own city, the map may be out of date.
  const std::string& guild = own ? player.AllianceName : citycard.GuildName;
  const uint32_t level = own ? player.Level : citycard.level;
  const uint32_t force = own ? SoldierManager::instance().total_force : citycard.TotalForce;
  const bool mate = !own && !guild.empty() && guild == player.AllianceName;
  const bool befriended = citycard.Friend == 1, besieged = citycard.Siege != 0;

  title_label->SetText(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::WORLD_CITY_TITLE));
  charname_label->SetText(GreenIf(
      befriended, FormatText("{0} (Lv{1})", engine::EscapeMarkup(citycard.CharName), level)));
  guild_label->SetText(GreenIf(mate, engine::EscapeMarkup(guild)));
  guild_label->object().Show(!guild.empty());
  no_guild->Show(guild.empty());
  force_label->SetText(PelmCmn::GetNumStr(force));
  ShowTarget(citycard.nPosX, citycard.nPosY, citycard.CharName, ShortMarch::kWhite);
  position_label->SetText("[" + TargetText() + "]");
  march_row->Show(!own);
  fire->Show(citycard.Siege == 1);

  const int32_t relation = besieged     ? MB_TEXT::CITY_WAS_BESIEGED
                           : befriended ? MB_TEXT::PLAYER_IS_FRIEND
                           : mate       ? MB_TEXT::PLAYER_IS_ALLIANCE_MEMBER
                                        : MB_TEXT::WORLD_CITY_DESC;
  desc_label->SetText(own ? "" : PelmCmn::GetWarnErrTipFromMB(relation));

  // No troops can be sent to the player's own city, or to one that the player occupies.
  const bool target = !own && !MarchManager::instance().SiegeMap.contains(citycard.nAccountID);
  const bool ally = target && (mate || befriended), stranger = target && !ally;
  backcity_btn->Show(own);
  for (auto* button : {&mail_btn, &favorite_btn, &friend_btn, &detect_btn}) (*button)->Show(!own);
  attack_btn->Show(stranger);
  besiege_btn->Show(stranger && PelmCmn::GetCmnDefNum(CMN_DEF::OPEN_SIEGE_CITY) == 1);
  assist_btn->Show(ally && !besieged);
  rescue_btn->Show(ally && besieged);
}

void WorldPlayerInfoWin::DetectPlayer() {
  AskToScout(ScoutingPrice(now_entry.level), SureDetectRes);
}

void WorldPlayerInfoWin::SureDetectRes(MapPlace tile) {
  MarchManager::instance().DetectPlayer(tile.x, tile.y);
}

void WorldPlayerInfoWin::WriteMail() { PelmCmn::WritePrivateMail(now_entry.CharName); }

void WorldPlayerInfoWin::AddFriend() { SNSWin::OpenWindow(now_entry.nAccountID); }

void WorldPlayerInfoWin::BackToCity() {
  SoundManager::PlayClickSound();
  DismissPanel();
  SceneManager::instance().BackToMainCity();
}
