// The report of one battle: who won, loot and losses, and what the player can do about it.
//
//   BattleLogWin::OpenWindow().InitialByMail(mail, false);    // from the mail list
//   BattleLogWin::OpenForwarded(chat.BattleLogBuff);          // from a line of the chat
#pragma once
#include "config/march_time.h"
#include "protocol/mail.h"
#include "replay/loot_and_losses.h"
#include "shell/windows/window.h"

namespace PelmCmn {

// The report of a battle that the player has just watched.
void OpenBattleResult(const CombatData& combat_data, const std::string& title);

}  // namespace PelmCmn

class BattleLogWin : public Window {
 public:
  static constexpr const char* kPath = "Battle/BattleLogWin";
  static BattleLogWin& OpenWindow() { return ::OpenWindow<BattleLogWin>(); }
  // `bytes` is a MailUnit as another player sent it. Anything else opens nothing.
  static void OpenForwarded(std::span<const uint8_t> bytes);

  // A report from the chat takes the attacker's point of view, one from the mail list the player's.
  void InitialByMail(const MailUnit& mail_unit, bool chat_log);
  void InitialByChatData(const MailUnit& mail_unit);
  void InitialCombatData(const CombatData& combat_data, const std::string& title);
  void InitialByCombatData(const CombatData& combat_data);

  void WatchBattle();
  void AttackTarget();
  void LocateTarget();
  void WriteMail();
  void PopForwardMenu();
  void ForwardToWolrd();
  void ForwardToAlliance();
  std::string ForwardText(bool to_world) const;

  Field<Label> battle_title, verdict, battle_time;
  Field<Sprite> result_icon, result_ribbon;
  Field<Object> result_obj, time_obj, unreadable, popup_obj;
  Field<BattleLoot> loot;
  Field<BattleLosses> losses;
  Field<Button> watch_btn, mail_btn, attack_btn, forward_btn, locate_btn;
  BOOST_DESCRIBE_CLASS(BattleLogWin, (Window),
                       (WatchBattle, AttackTarget, LocateTarget, WriteMail, PopForwardMenu,
                        ForwardToWolrd, ForwardToAlliance, battle_title, verdict, battle_time,
                        result_icon, result_ribbon, result_obj, time_obj, unreadable, popup_obj,
                        loot, losses, watch_btn, mail_btn, attack_btn, forward_btn, locate_btn),
                       (), ())

 private:
  // Fills the whole window anew, and enables the buttons that make sense for this battle.
  void Fill(const CombatData& combat_data, const std::string& title, bool won, bool chat_log);
  void ShowReward(bool win);
  bool ShowsLoot(const LootUnit& unit, bool win) const;
  // Whether the player's side is the attacker's. The verdict tells, as an ally may have fought for
  // the player. In the chat it doesn't: there it is always the attacker's.
  bool SidesWithAttacker() const;
  MapPlace EnemyPlace() const;

  bool is_chat = false, won_ = false;
  CombatData now_combat_data;
  MailUnit now_mail_unit;
};
