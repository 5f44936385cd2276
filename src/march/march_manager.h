// The armies on the world map, as reported by the server: the player's marches and collections, the
// player's troops in other cities, and the armies that march on the player. Most pushes only say
// that a list has changed; the manager then requests it again.
//
//   for (const auto& [event, march] : MarchManager::instance().MarchMap) ... march.end ...
//
// There is one .cpp file for each subject. To start a march, see march/attacks.h.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "protocol/march.h"
#include "protocol/units.h"
#include "shell/manager.h"
#include "shell/parts/next_reply.h"
#include "shell/parts/running.h"
#include "shell/windows/window.h"

struct Collection : Running<CollectMarchStatus> {
  int64_t anchor = 0;  // for a crystal mine: when the last full minute before the reply ended
};

// Who occupies the player's city.
struct BesiegedInfo {
  uint64_t EnemyID = 0;  // 0: nobody
  std::string EnemyName{};
  uint32_t PosX = 0, PosY = 0;
  uint32_t ArmyForce = 0;
  std::string GuildName{};
  int64_t LeaveTime = 0;  // Unix time
};

class MarchManager : public Manager<MarchManager> {
 public:
  // ---- what the server said
  std::map<uint64_t, Running<AttackMarchStatus>> MarchMap;  // by event
  std::vector<Running<DefendMarchStatus>> DefList;
  std::map<uint64_t, Collection> CollectMap;                // by event
  std::map<std::string, SentAssistDefender> SentAssistMap;  // by "account-id"
  std::vector<Running<ReceivedAssistDefender>> ReceivedAssistList;
  std::map<uint64_t, Running<SelfOccupy>> SiegeMap;  // by the occupied player
  BesiegedInfo Besieged_Info;
  uint32_t siege_time_unit = 0;  // an occupation yields its row's amounts in this many seconds

  uint64_t GetCollectEvent(uint32_t x, uint32_t y) const;  // 0: no collection there

  // The counts of what forbids a peace shield: marches to plunder a player, occupations, rescues.
  uint32_t GetPVPStatusNum() const { return CountMarches(combat_type_pvp); }
  uint32_t GetSiegeStatusNum() const {
    return CountMarches(combat_type_occupy) + static_cast<uint32_t>(SiegeMap.size());
  }
  uint32_t GetRescueStatusNum() const { return CountMarches(combat_type_rescue); }

  // ---- the lists (march_manager.cpp)
  void GetAtkWarSituation();
  void GetDefWarSituation();
  void GetCollectSituation();
  void SpeedUp(const Running<AttackMarchStatus>& march);  // opens the speed-up window
  void MarchAccRst(uint64_t event_id, uint32_t seconds);  // an item took that much off

  void GetAtkWarSituationRst(Body body);
  void GetDefWarSituationRst(Body body);
  void GetCollectSituationRst(Body body);
  void PVPAttackNotify(Body body);
  void WorldResAttackNotify(Body body) { PVPAttackNotify(body); }
  void CrystalMineAttackNotify(Body body) { PVPAttackNotify(body); }
  void CrystalFinishCollectReturn(Body body);
  void RecallArmyNotify(Body body);
  void AutoRecallNotify(Body body);

  // ---- troops that are out: who they are, and calling them home (march_manager_recall.cpp)
  void ReqMarchArmyInfo(uint64_t event_id);
  void ReqCollectArmyInfo(uint32_t x, uint32_t y, uint32_t combat_type);
  void GetEnemyTroops(uint64_t event_id);
  void RecallMarchTroops(uint64_t event_id);
  void RecallCollectArmy(uint32_t x, uint32_t y);
  void RecallCrystalCollectArmy(uint32_t x, uint32_t y);

  void ReqMarchArmyInfoRst(Body body);
  void ReqCollectArmyInfoRst(Body body);
  void GetEnemyTroopsRst(Body body);
  void RecallMarchTroopsRst(Body body);
  void RecallCollectArmyRst(Body body);
  void RecallCrystalCollectArmyRst(Body body);

  // ---- the signs on the main screen (defense/march_manager_warnings.cpp)
  void RefreshMarchWarn();    // the sign for troops that are out or wounded
  void RefreshDefenseWarn();  // the signs for help, coming attacks and an occupation
  void OpenDefenseWarnWin();
  static void StopThrobbing(Object& anim, bool& show_ainim);  // the player has looked: stop pulsing

  Field<Object> march_warn_icon;
  Field<Object> defense_warn_icon, assist_warn_icon, siege_warn_icon;
  Field<Object> defense_anim, assist_anim, siege_anim;  // the parts that pulse
  bool show_defense_ainim = false, show_assist_ainim = false, show_siege_ainim = false;

  // ---- world/march_manager_scout.cpp
  void DetectPlayer(uint32_t posx, uint32_t posy);
  void DetectPlayerRst(Body buff);
  void DetectWorldRes(uint32_t posx, uint32_t posy);
  void DetectWorldResRst(Body buff);
  void DetectCrystalMine(uint32_t posx, uint32_t posy);
  void DetectCrystalMineRst(Body buff);

  // ---- attacks (march_manager_starts.cpp, march_manager_results.cpp)
  using Troops = std::vector<ArmyDeploy>;
  static void SayNoTroopsSent();  // for when nothing else tells the player
  void StartPvpMarch(PVP_TYPE type, uint32_t PosX, uint32_t PosY, const Troops& army_array);
  void StartResMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array);
  void StartHolyCityMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array);
  void StartCrystalMineMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array);
  void StartDragonMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array);
  void StartDragonSummonMarch(uint32_t PosX, uint32_t PosY, const Troops& army_array);
  void StartRescueMarch(uint32_t PosX, uint32_t PosY, uint64_t account_id,
                        const Troops& army_array);
  void StartAssistMarch(uint32_t PosX, uint32_t PosY, uint64_t account_id,
                        const Troops& army_array);
  void AddEnergyWin();

  std::vector<ArmyDeploy> now_march_soldier;  // of the march whose start awaits its reply
  uint32_t now_posx = 0, now_posy = 0;
  ForNextReply refresh_march_ui;   // a start was accepted: the next list ends the wait
  bool self_siege_deploy = false;  // the occupiers requested last are the player's

  void StartPvpMarchRst(Body body);
  void PvpMarchResult(Body body);
  void PvpMarchReturnCity(Body body);
  void StartResMarchRst(Body body);
  void ResMarchResult(Body body);
  void ResMarchReturnCity(Body body) { MarchReturned(body); }
  void StartHolyCityMarchRst(Body body);
  void HolyCityMarchResult(Body body);
  void HolyCityMarchReturnCity(Body body) { MarchReturned(body); }
  void StartCrystalMineMarchRst(Body body);
  void CrystalMineMarchResult(Body body);
  void CrystalMineMarchReturnCity(Body body) { MarchReturned(body); }
  void StartDragonMarchRst(Body body);
  void StartDragonMarchResult(Body body) { HolyCityMarchResult(body); }
  void DragonMarchReturnCity(Body body) { MarchReturned(body); }
  void StartDragonSummonMarchRst(Body body);
  void StartDragonSummonMarchResult(Body body) { HolyCityMarchResult(body); }
  void DragonSummonMarchReturnCity(Body body) { MarchReturned(body); }
  void BesiegeMarchResult(Body body);  // given; no message leads here

  // ---- occupations, and freeing a city (siege/march_manager_siege.cpp)
  void GetSiegeSituation();
  void GetBesiegedSitutation();
  void RecallSiegeArmy(uint64_t char_id);
  void ReqSiegeArmyInfo(uint64_t char_id, bool self);
  // Strikes with the player's own troops, or, if `army_array` is empty, with a reinforcement.
  void CounterSiege(uint32_t assist_id, uint64_t assist_char_id, const Troops& army_array);
  void OpenBesiegedWarnWin();

  void GetBesiegedSitutationRst(Body body);
  void GetSiegeSituationRst(Body body);
  void SiegeArmyAutoBack(Body body);
  void RecallSiegeArmyRst(Body body);
  void ReqSiegeArmyInfoRst(Body body);
  void RecallSiegeNotify(Body body);
  void CounterSiegeRst(Body body);
  void CounterSiegeCombatLog(Body body);
  void CounterSiegeSuccessNotify(Body body);
  void AssistCounterSiegeBack(Body body);
  void StartRescueMarchRst(Body body);
  void RescueMarchBack(Body body) { MarchReturned(body); }
  void RescueMarchResult(Body body);
  void RescueNotifyCity(Body body);
  void RescueNotifyBesieger(Body body);
  void RescueBattleNotifyCity(Body body);
  void RescueSiegeSuccessNotify(Body body);

  // ---- reinforcements, sent and received (assist/march_manager_assist.cpp)
  void GetSentAssistSituation();
  void RecallAssistArmy(uint64_t account_id, uint32_t id);
  void ReqAssistArmyInfo(uint64_t account_id, uint32_t id);
  void GetReceiveAssistSituation(Body = {});  // also handles two pushes
  void ReqReceiveAssistArmyInfo(uint64_t account_id, uint32_t id);
  void SetAssistTroops(uint32_t ID, uint8_t is_defender);
  void ModifyAssistStatus(uint32_t ID, uint8_t status);
  void ReturnAssistTroops(uint64_t account_id, uint32_t ID);
  void DeleteAssistTroops(uint64_t account_id, uint32_t ID);
  std::vector<ReceivedAssistDefender> ArrivedAssists() const;
  uint32_t GetRecievedAssist() const { return static_cast<uint32_t>(ArrivedAssists().size()); }
  void OpenAssistWarnWin();
  void RefreshAssistWarn() { RefreshDefenseWarn(); }  // given

  void StartAssistMarchRst(Body body);
  void AssistMarchBack(Body body) { MarchReturned(body); }
  void AssistMarchResult(Body body);
  void RecallAssistArmyRst(Body body);
  void GetSentAssistSituationRst(Body body);
  void ReqAssistArmyInfoRst(Body body);
  void GetReceiveAssistSituationRst(Body body);
  void ReqReceiveAssistArmyInfoRst(Body body);
  void SetAssistTroopsRst(Body body);
  void ReturnAssistTroopsRst(Body body);

  void Created() override;
  void Start() override;
  BOOST_DESCRIBE_CLASS(MarchManager, (), (), (), ())

 private:
  struct {
    Ref<Window> window{};
    uint64_t event = 0;
    uint32_t leg = 0;  // the march's nMarchType3, which changes when it turns back
  } speed_up_;         // what the speed-up window was opened for

  // Troops that have arrived or turned back. They stay in their old list until a new one tells
  // where they are now; otherwise they would vanish from sight in between.
  std::vector<std::function<void()>> moved_on_;

  uint32_t CountMarches(uint32_t combat_type) const;
  template <class List>
  void MovedOn(List& from, const typename List::key_type& key) {
    moved_on_.emplace_back([&from, key] { from.erase(key); });
  }
  void Arrived(uint64_t event_id);
  void ForgetOldPlaces();
  void CollectionEnded(uint64_t event_id);
  void ForgetMarch(uint64_t event_id);
  void MarchReturned(Body body);
  void SiteResult(Body body, bool mine);
  void EndOccupation(uint64_t char_id);
  void OccupiersReturn(uint64_t char_id);
  static void MarkOwnCity(bool burning);
};
