#include "world/windows/detect_result_win.h"

#include "config/count_text.h"
#include "config/labels.h"
#include "config/tables/world_tables.h"
#include "config/tips.h"
#include "march/attacks.h"
#include "net/codec.h"
#include "player/player_record.h"
#include "protocol/enums.h"
#include "shell/format/icons.h"
#include "shell/format/players.h"
#include "shell/parts/buttons.h"
#include "world/site_rules.h"
#include "world/tile_cache.h"
#include "world/windows/site_wins.h"
#include "world/windows/world_player_info_win.h"

namespace {

using PelmCmn::FormatTip;
using PelmCmn::GetWarnErrTipFromMB;

std::string RedCount(uint32_t count) { return "[FF0000]" + PelmCmn::GetNumStr(count) + "[-]"; }

// The part of the title after the name of a site or a mine.
template <class Report>
std::string HeldBy(const Report& msg, const char* free_color) {
  const std::string gap(6, ' '), guild = Written(msg.szGuildName13);
  if (msg.nAccountID8 == 0)
    return gap + free_color +
           FormatTip(MB_TEXT::DEFEND_PLAYER, GetWarnErrTipFromMB(MB_TEXT::NULL_));
  return gap + "[FF0000]" + FormatTip(MB_TEXT::DEFEND_PLAYER, Written(msg.szName10)) +
         (guild.empty() ? "" : "(" + guild + ")");
}

template <class Report>
bool OpenReport(void (DetectResultWin::*fill)(const Report&, const std::vector<ArmyDeploy>&),
                Body bytes) {
  try {
    const auto [report, defenders] = DataConvert::DecodeRows<Report, ArmyDeploy>(bytes);
    (OpenWindow<DetectResultWin>().*fill)(report, defenders);
    return true;
  } catch (const BadMessage&) {
    return false;
  }
}

}  // namespace

bool DetectResultWin::OpenStored(uint8_t flag, Body report) {
  switch (flag) {
    case MAIL_FLAG_SCOUT_PLAYER:
      return OpenReport(&DetectResultWin::InitialPlayerData, report);
    case MAIL_FLAG_SCOUT_WORLDRES:
      return OpenReport(&DetectResultWin::InitialResData, report);
    case MAIL_FLAG_SCOUT_CRYSTAL:
      return OpenReport(&DetectResultWin::InitialCrystalData, report);
  }
  return false;
}

std::string DetectResultWin::Aim(uint32_t x, uint32_t y, uint32_t kind,
                                 const std::string& picture) {
  target_posx = x;
  target_posy = y;
  combat_type = kind;
  target_picture->SetArt(picture);
  loot_obj->Show(kind == combat_type_pvp);
  attack_btn->SetText(kind == combat_type_pvp ? "Attack" : "Send troops");
  // Guild members and friends can't be attacked. If they are besieged, their tile offers a rescue.
  const TiledCityEntry* const city = TiledStorgeCacheData::instance().GetCity(x, y);
  const std::string& guild = CommonData::player_online_info.AllianceName;
  const bool ally = city && (city->Friend == 1 || (!guild.empty() && city->GuildName == guild));
  EnableButton(*attack_btn, !ally);
  return FormatText("[{0},{1}]", x, y);
}

void DetectResultWin::InitialPlayerData(const STC_GAMECMD_SCOUT_PLAYER_T& msg,
                                        const std::vector<ArmyDeploy>& army_array) {
  const std::string place = Aim(msg.nPosX3, msg.nPosY4, combat_type_pvp, "cityCard/0");
  const bool helped = msg.bAssistDefender17 == msg.defender_type_assist;
  const bool besieged = msg.bAssistDefender17 == msg.defender_type_occupier;
  std::string title = Written(msg.szObjName19) + place;
  if (helped || besieged)
    title += "\n[FF0000]" +
             GetWarnErrTipFromMB(helped ? MB_TEXT::ASSISTANT_TITLE : MB_TEXT::BESIEGER_TITLE) +
             " " + Written(msg.szName7);
  if (const std::string guild = Written(msg.szGuildName10); !guild.empty())
    title += " (" + guild + ")";
  const bool known = helped || besieged || msg.bAssistDefender17 == msg.defender_type_self;
  result_title->SetText(known ? title : "");

  iron_label->SetText(PelmCmn::GetNumStr(msg.nIron11));
  oil_label->SetText(PelmCmn::GetNumStr(msg.nOil12));
  silicon_label->SetText(PelmCmn::GetNumStr(msg.nSilicon13));
  gold_label->SetText(PelmCmn::GetNumStr(msg.nGold14));
  collect_label->SetText("");
  const bool grails = msg.OpenHolyGrailWar15 == 1 && msg.nHolyGrailNum16 != 0;
  champion_point->Show(grails);
  loot_root->SetPosition(Vec{grails ? -90.f : 0, 0});
  champion_point_label->SetText(PelmCmn::GetNumStr(msg.nHolyGrailNum16));
  champion_sprite->SetArt(PelmCmn::GetHolyGrailIcon());
  InitialArmy(army_array);
}

void DetectResultWin::InitialResData(const STC_GAMECMD_SCOUT_WORLDRES_T& msg,
                                     const std::vector<ArmyDeploy>& army_array) {
  const std::string place =
      Aim(msg.nPosX3, msg.nPosY4, combat_type_worldres, SitePicture(msg.nResType5));
  result_title->SetText(SiteTitle(msg.nResType5, msg.nResLevel6) + place + HeldBy(msg, ""));
  const std::string resource = PelmCmn::GetResName(msg.nResType5);
  std::string yield = FormatTip(MB_TEXT::WORLD_RES_COLLECT,
                                SiteYieldPerHour(msg.nResType5, msg.nResLevel6), resource);
  if (msg.nAccountID8 != 0)
    yield += " " + FormatTip(MB_TEXT::DEFENDER_COLLECT_NUM, RedCount(msg.nResNum7), resource);
  collect_label->SetText(yield);
  InitialArmy(army_array);
}

void DetectResultWin::InitialCrystalData(const STC_GAMECMD_SCOUT_DIAMOND_ORE_T& msg,
                                         const std::vector<ArmyDeploy>& army_array) {
  const std::string place =
      Aim(msg.nPosX3, msg.nPosY4, combat_type_diamond_ore, PelmCmn::GetCrystalMineIcon());
  result_title->SetText(
      FormatTip(MB_TEXT::WORLD_RES_TITLE, GetWarnErrTipFromMB(MB_TEXT::CRYSTAL_MINE), msg.nLevel5) +
      place + HeldBy(msg, "[FF0000]"));
  const uint32_t production = PelmCmn::GetCrystalMineInfo(msg.nLevel5).Production;
  const std::string& crystals = GetWarnErrTipFromMB(MB_TEXT::CRYSTAL_FRAGMENTS);
  const uint32_t left = msg.nCapacity7 - std::min(msg.nCapacity7, msg.nItemNum6);
  collect_label->SetText(
      msg.nAccountID8 == 0
          ? FormatTip(MB_TEXT::CRYSTAL_RES_COLLECT, production, crystals, msg.nCapacity7)
          : FormatTip(MB_TEXT::CRYSTAL_MINING_DESC, production, crystals) + "\n" +
                FormatTip(MB_TEXT::PLAYER_CRYSTAL_COLLECT, RedCount(msg.nItemNum6), crystals,
                          left));
  InitialArmy(army_array);
}

void DetectResultWin::InitialArmy(const std::vector<ArmyDeploy>& army_array) {
  defense_obj->InitialData(army_array);
}

void DetectResultWin::AttackTarget() {
  OpenMarchDeployment(combat_type, target_posx, target_posy, 0, AttackTargetRst);
}

void DetectResultWin::AttackTargetRst() {
  Dismiss<DetectResultWin, WorldResInfoWin, WorldPlayerInfoWin>();
}
