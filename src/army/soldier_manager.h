// The player's army: the soldiers owned, the wounded, and the orders of the two barracks. Machines
// are soldiers too, of the type and level that the machine plant gave them.
//
//   SoldierManager::instance().TrainSoldier(type, barracks, level, num);
//   uint32_t owned = SoldierManager::instance().GetMySoldierInfo(type, level).nNum3;
#pragma once
#include <map>
#include <string>
#include <vector>

#include "net/bytes.h"
#include "protocol/army.h"
#include "protocol/units.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

// The troops in each place of a formation. A place is row * 3 + column, with 2 rows and 3 columns.
using Formation = std::map<int32_t, ArmyUnit>;

class SoldierManager : public Manager<SoldierManager> {
 public:
  static constexpr int32_t MaxTroopNum = 6;  // places of a formation

  // ---- what the server said
  std::map<std::string, ArmyUnit> SoldierMap;  // by PairKey(type, level); empty stacks stay
  std::map<std::string, HurtArmyUnit> HurtSoldierMap;
  std::vector<Running<ArmyTrainingUnit>> TrainList;  // of both barracks
  std::vector<ArmyWaitUnit> WaitTrainList;
  uint32_t max_force = 0, total_force = 0;

  ArmyUnit GetMySoldierInfo(uint32_t type, uint32_t level) const;  // all zeros if never owned
  // How many of these soldiers guard the wall, all places of its formation added up.
  ArmyUnit GetMyDefenseSoldierInfo(uint32_t type, uint32_t level) const;
  int32_t GetSoldierNum() const;                      // given
  static int32_t GetBingYingCapacity() { return 0; }  // given; barracks hold any number
  Running<ArmyTrainingUnit> GetTrainUnitByBarrack(uint32_t auto_id) const;  // all zeros if idle

  // Gains and losses that a reply has confirmed.
  void AddSoldier(uint32_t type, uint32_t level, uint32_t num);
  void SubSoldier(uint32_t type, uint32_t level, uint32_t num);
  void SubSoldier(const std::vector<ArmyDeploy>& army);  // troops that have marched off

  // ---- what the player does; auto_id is the barracks' slot
  void TrainSoldier(uint32_t type, uint32_t auto_id, uint32_t level, uint32_t num);
  // Asks the player first.
  void InstantTrainSoldier(uint32_t type, uint32_t auto_id, uint32_t level, uint32_t num);
  void UpgradeSoldier(uint32_t type, uint32_t auto_id, uint32_t from_level, uint32_t to_level,
                      uint32_t num);
  void InstantUpgradeSoldier(uint32_t type, uint32_t auto_id, uint32_t level, uint32_t num);
  void CancelTrainSoldier(uint64_t event_id);
  void CancelWaitTrainSoldier(uint32_t auto_id, uint32_t queue_id);
  void TreatSoldier(uint32_t type, uint32_t level, uint32_t num, bool use_diamond);
  void OpenArmyWin();  // given

  // ---- called by other features
  void GetSoldierInfo();
  void GetTrainSoldierTE();
  void UploadArmyShadow();  // call after whatever makes the army stronger or weaker
  void AccTrainRst(uint64_t event_id, uint32_t time);  // an item took that many seconds off
  void RefreshTroopObj();
  void ShowTroopsAnim(const std::string& key);  // the figure of one stack
  void RefreshDefenseTroopObj();                // after the wall's guard has changed

  // ---- formations
  // Leaves out empty places.
  static std::vector<ArmyDeploy> ArmyUnitToDeploy(const Formation& formation);
  // SoldierMap with the troops of `standing` added.
  std::map<std::string, ArmyUnit> StockWith(const std::vector<ArmyDeploy>& standing) const;
  // The strongest formation that the player can field.
  Formation MaxForce() const { return MaxForceWith({}); }
  // The strongest formation to replace `standing`, whose troops are free to be picked again.
  Formation MaxForceWith(const std::vector<ArmyDeploy>& standing) const;
  Formation MaxForceForDefense() const;  // given
  Formation MaxForceBTDefense(const std::vector<ArmyDeploy>& team) const {
    return MaxForceWith(team);
  }
  Formation MaxForceAllianceCrystal(const std::vector<ArmyDeploy>& cave) const {
    return MaxForceWith(cave);
  }

  // ---- replies
  void GetSoldierInfoRst(Body body);
  void GetTrainSoldierTERst(Body body);
  void TrainSoldierRst(Body body);
  void InstantTrainSoldierRst(Body body);
  void UpgradeSoldierRst(Body body);
  void InstantUpgradeSoldierRst(Body body);
  void FinishTrainSoldier(Body body);
  void CancelTrainSoldierRst(Body body);
  void CancelWaitTrainSoldierRst(Body body);
  void TreatSoldierRst(Body body);
  void UploadArmyShadowRst(Body body);

  void Created() override;
  void Start() override;

  // In the city: one figure for each type and level, and one for each place on the wall.
  Field<Object> troop_root, defense_troop_root;
  BOOST_DESCRIBE_CLASS(SoldierManager, (), (Start, OpenArmyWin), (), ())

 private:
  struct Order {  // accepted by the server
    uint64_t event = 0;
    uint32_t queue = 0, time = 0;
    uint32_t type = 0, level = 0, num = 0;
    uint32_t barrack = 0;
  };
  void Run(const Order& order);
  void Wait(const Order& order);
  void Promote(const Order& order);  // the order was queued and is now running
  void DeleteFromTrainList(uint64_t event_id);
  void DeleteFromWaitList(uint32_t queue_id);
  void CheckTrainSoldierPrompt();
  void SureInstantTrainSoldier(uint32_t type, uint32_t auto_id, uint32_t level, uint32_t num);
};

// Stronger soldiers first.
bool SoldierCompare(const ArmyUnit& a, const ArmyUnit& b);
