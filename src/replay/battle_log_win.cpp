#include "replay/battle_log_win.h"

#include "config/tips.h"
#include "march/attacks.h"
#include "march/march_manager.h"
#include "net/codec.h"
#include "player/player_record.h"
#include "protocol/enums.h"
#include "replay/battle_manager.h"
#include "shell/format/players.h"
#include "shell/format/shown_time.h"
#include "shell/parts/buttons.h"
#include "shell/scene/scene_manager.h"
#include "shell/windows/notices.h"
#include "shell/windows/shortcuts.h"
#include "social/chat/chat_manager.h"

namespace {

bool IsOneOf(uint32_t value, std::initializer_list<uint32_t> values) {
  return std::ranges::find(values, value) != values.end();
}

struct Sign {
  const char *in_use, *out_of_use;
};
constexpr Sign kWriteSign{"i_mail", "write_mail_btn_black"},
    kForwardSign{"i_forward", "forward_btn_black"}, kAttackSign{"i_attack", "attack_btn_black"};

void EnableWithSign(Button& button, bool on, const Sign& sign) {
  button.object().Show();
  EnableButton(button, on, "button2");
  button.object().Child<Sprite>("Icon")->SetArt(on ? sign.in_use : sign.out_of_use);
}

std::string ChatTitle(const CombatData& battle) {
  if (!battle.AttackArmyArray) return "";  // unreadable: nobody has won or lost
  const bool won = BattleManager::CheckAttakerBattleRst(battle);
  const bool siege = IsOneOf(
      battle.nCombatType,
      {combat_type_occupy, combat_type_occupy_assist_defender, combat_type_occupy_occupier});
  const bool about_another = siege || battle.nCombatType == combat_type_pvp_assist_defender;
  const auto tip = siege ? (won ? MB_TEXT::BESIEGE_WON : MB_TEXT::BESIEGE_LOST)
                         : (won ? MB_TEXT::ATTACK_WON : MB_TEXT::ATTACK_LOST);
  const std::string attacker = engine::EscapeMarkup(battle.AttackerName);
  return PelmCmn::FormatTip(
      tip, attacker, engine::EscapeMarkup(about_another ? battle.szObjName : battle.DefenderName),
      attacker);
}

// The type of attack with which the player can strike at the other side of this battle; 0 if no
// march leads there.
uint32_t AttackType(const CombatData& battle) {
  const bool attacked = BattleManager::CheckMeAttack(battle);
  switch (battle.nCombatType) {
    case combat_type_pvp:
    case combat_type_worldres:
    case combat_type_occupy:
    case combat_type_cup_war:
    case combat_type_diamond_ore:
      return battle.nCombatType;
    case combat_type_world_boss:
    case combat_type_call_boss:  // a slain dragon is gone
      return BattleManager::CheckAttakerBattleRst(battle) ? 0 : battle.nCombatType;
    case combat_type_worldres_pvp:
      return attacked ? combat_type_worldres : combat_type_pvp;
    case combat_type_diamond_ore_pvp:
      return attacked ? combat_type_diamond_ore : combat_type_pvp;
    case combat_type_rescue:
      if (attacked) return 0;  // the city of the player's friend is there
      return combat_type_pvp;
    case combat_type_pvp_assist_defender:
    case combat_type_pvp_occupier:
    case combat_type_occupy_assist_defender:
    case combat_type_occupy_occupier:
      return combat_type_pvp;
    case combat_type_counter:  // a new counterattack hits whoever besieges the player now
      return MarchManager::instance().Besieged_Info.EnemyID == battle.DefenderAccountID
                 ? combat_type_counter
                 : combat_type_pvp;
  }
  return 0;
}

std::optional<MailUnit> ReadForwarded(std::span<const uint8_t> bytes) try {
  const auto mail = DataConvert::ByteToStruct<MailUnit>(bytes);
  const CombatData battle = CombatDataConvert(mail.szExtData16);
  // No battle has hundreds of troops or prizes; a row for each would stall the game.
  constexpr size_t kMostRows = 200;
  const auto fits = [](const auto& rows) { return !rows || rows->size() <= kMostRows; };
  if (fits(battle.AttackArmyArray) && fits(battle.DefenderArmyArray) && fits(battle.LootArray))
    return mail;
  return {};
} catch (const BadMessage&) {
  return {};
}

}  // namespace

// ---- filling

void PelmCmn::OpenBattleResult(const CombatData& combat_data, const std::string& title) {
  BattleLogWin::OpenWindow().InitialCombatData(combat_data, title);
}

void BattleLogWin::OpenForwarded(std::span<const uint8_t> bytes) {
  if (const auto mail = ReadForwarded(bytes)) OpenWindow().InitialByChatData(*mail);
}

void BattleLogWin::InitialByMail(const MailUnit& mail_unit, bool chat_log) {
  const CombatData battle = CombatDataConvert(mail_unit.szExtData16);
  if (chat_log)
    Fill(battle, ChatTitle(battle), BattleManager::CheckAttakerBattleRst(battle), true);
  else
    Fill(battle, Written(mail_unit.szTitle12), BattleManager::CheckBattleRst(battle), false);
  now_mail_unit = mail_unit;
  time_obj->Show();
  battle_time->SetText(DataConvert::TimeIntToSMPStr(mail_unit.nTime6));
}

void BattleLogWin::InitialByChatData(const MailUnit& mail_unit) {
  InitialByMail(mail_unit, true);
  EnableWithSign(*attack_btn, false, kAttackSign);
  EnableWithSign(*forward_btn, false, kForwardSign);
  EnableWithSign(*mail_btn, false, kWriteSign);
}

void BattleLogWin::InitialCombatData(const CombatData& combat_data, const std::string& title) {
  Fill(combat_data, title, BattleManager::CheckAttakerBattleRst(combat_data), false);
  for (const auto& button : {mail_btn, forward_btn, attack_btn}) button->object().Hide();
}

void BattleLogWin::InitialByCombatData(const CombatData& combat_data) {
  Fill(combat_data, "", BattleManager::CheckBattleRst(combat_data), false);
  attack_btn->object().Hide();
  EnableWithSign(*forward_btn, false, kForwardSign);  // only a mail can be forwarded
}

void BattleLogWin::Fill(const CombatData& combat_data, const std::string& title, bool won,
                        bool chat_log) {
  now_combat_data = combat_data;
  now_mail_unit = {};
  is_chat = chat_log;
  won_ = won;
  const bool readable = combat_data.AttackArmyArray && combat_data.DefenderArmyArray;

  battle_title->SetText(title);
  result_icon->SetArt(won ? "win_icon" : "loss_icon");
  result_ribbon->SetArt(won ? "ribbon_win" : "ribbon_loss");
  verdict->SetText(won ? "Victory" : "Defeat");
  result_obj->Show(readable);
  time_obj->Hide();
  ShowReward(won);
  losses->ShowLossDetail(combat_data, !is_chat);
  losses->object().Show(readable);
  unreadable->Show(!readable);

  popup_obj->Hide();
  EnableWithSign(*mail_btn, combat_data.DefenderAccountID != 0, kWriteSign);
  EnableWithSign(*forward_btn, readable, kForwardSign);
  EnableWithSign(*attack_btn, readable && AttackType(combat_data) != 0, kAttackSign);
  EnableButton(*locate_btn, readable && !IsOffTheMap(combat_data.nCombatType), "button2");
  EnableButton(*watch_btn, readable);
}

void BattleLogWin::ShowReward(bool win) {
  auto shown = now_combat_data.LootArray.value_or(std::vector<LootUnit>());
  std::erase_if(shown, [&](const LootUnit& unit) { return !ShowsLoot(unit, win); });
  loot->ShowReward(shown, win);
}

// Everyone who took part gets the same log, but sees only the loot that concerns them.
bool BattleLogWin::ShowsLoot(const LootUnit& unit, bool win) const {
  const CombatData& battle = now_combat_data;
  const auto& player = CommonData::player_online_info;
  const bool defended = battle.DefenderAccountID == player.AccountID;
  const bool about_player = battle.szObjName == player.CharName;
  const uint32_t kind = unit.nType1;

  // If somebody fought in another's city, the honour is the fighter's and the stores are the
  // owner's.
  if (!is_chat &&
      IsOneOf(battle.nCombatType, {combat_type_pvp_assist_defender, combat_type_pvp_occupier,
                                   combat_type_occupy_assist_defender, combat_type_occupy_occupier,
                                   combat_type_counter_assist_defender, combat_type_rescue})) {
    const bool honour = kind == loot_type_exp || kind == loot_type_championship_score;
    const bool stores = kind >= loot_type_iron && kind <= loot_type_gold;
    if (about_player ? honour : defended && stores) return false;
  }
  if (kind == loot_type_exp) return win;
  if (kind != loot_type_championship_score && kind != loot_type_cup_war_score) return true;

  constexpr uint32_t kAttackers = 1, kDefenders = 2;  // whose score it is
  if (unit.nNum3 == 0) return false;
  if (is_chat) return unit.nExtData2 == kAttackers;
  if (BattleManager::CheckMeAttack(battle) && unit.nExtData2 != kAttackers) return false;
  return !(defended || about_player) || unit.nExtData2 == kDefenders;
}

// ---- buttons

void BattleLogWin::WatchBattle() {
  popup_obj->Hide();
  if (is_chat) return BattleManager::LaunchChatlBattleWin(now_combat_data);
  BattleManager::LaunchReportedBattleWin(now_combat_data, won_);
}

bool BattleLogWin::SidesWithAttacker() const {
  return is_chat ? BattleManager::CheckMeAttack(now_combat_data)
                 : won_ == BattleManager::CheckAttakerBattleRst(now_combat_data);
}

MapPlace BattleLogWin::EnemyPlace() const {
  const CombatData& battle = now_combat_data;
  return SidesWithAttacker() ? MapPlace{battle.nDefenderPosX, battle.nDefenderPosY}
                             : MapPlace{battle.nAttackerPosX, battle.nAttackerPosY};
}

void BattleLogWin::AttackTarget() {
  const MapPlace enemy = EnemyPlace();
  if (MarchManager::instance().GetCollectEvent(enemy.x, enemy.y) != 0)
    return WarnWithTip(MB_TEXT::RES_OCCUPY_YOURSELF);
  popup_obj->Hide();
  // From here on, the report names the enemy whom the player attacks, even when it is forwarded.
  now_combat_data.nCombatType = AttackType(now_combat_data);
  OpenMarchDeployment(now_combat_data.nCombatType, enemy.x, enemy.y, 0, [report = Ref(*this)] {
    if (report) report->DismissPanel();
  });
}

void BattleLogWin::LocateTarget() {
  const MapPlace enemy = EnemyPlace();
  SceneManager::instance().OpenGlobalMapLocation(enemy.x, enemy.y);
}

void BattleLogWin::WriteMail() {
  popup_obj->Hide();
  const CombatData& battle = now_combat_data;
  PelmCmn::WritePrivateMail(SidesWithAttacker() ? battle.DefenderName : battle.AttackerName);
}

void BattleLogWin::PopForwardMenu() { popup_obj->Show(!popup_obj->shown()); }

std::string BattleLogWin::ForwardText(bool to_world) const {
  const CombatData& battle = now_combat_data;
  const uint32_t type = battle.nCombatType;
  const bool siege = IsOneOf(type, {combat_type_occupy, combat_type_occupy_occupier}) ||
                     (type == combat_type_occupy_assist_defender && to_world);
  const bool about_another =
      IsOneOf(type, {combat_type_pvp_assist_defender, combat_type_occupy_assist_defender,
                     combat_type_occupy_occupier});
  return PelmCmn::FormatTip(siege ? MB_TEXT::FORWARD_BESIEGE_LOG : MB_TEXT::FORWARD_BATTLE_LOG,
                            battle.AttackerName,
                            about_another ? battle.szObjName : battle.DefenderName) +
         "      " + DataConvert::TimeIntToSMPStr(now_mail_unit.nTime6);
}

void BattleLogWin::ForwardToWolrd() {
  ChatManager::instance().SendWorldData(ForwardText(true),
                                        DataConvert::StructToByte(now_mail_unit));
  popup_obj->Hide();
}

void BattleLogWin::ForwardToAlliance() {
  ChatManager::instance().SendAlliancedData(ForwardText(false),
                                            DataConvert::StructToByte(now_mail_unit));
  popup_obj->Hide();
}
