// The machine plant's orders. Finished machines join the soldiers.
#pragma once
#include <vector>

#include "net/bytes.h"
#include "protocol/army.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

class MechManager : public Manager<MechManager> {
 public:
  static constexpr uint32_t kLevelStep = 5;  // between a machine and the next better one

  std::vector<Running<TEHatchArmyUnit>> TrainList;

  // ---- what the player does
  void TrainMech(uint32_t mech_type, uint32_t level, uint32_t num);
  void UpgradeMech(uint32_t mech_type, uint32_t to_level, uint32_t num);
  void CancelTrainMech(uint64_t event_id);

  // ---- called by other features
  void GetTrainMechTE();
  void AccTrainRst(uint64_t event_id, uint32_t time);  // an item took that many seconds off

  // ---- replies
  void GetTrainMechTERst(Body body);
  void TrainMechRst(Body body);
  void UpgradeMechRst(Body body);
  void CancelTrainMechRst(Body body);
  void FinishTrainMech(Body body);

 private:
  void Run(const TEHatchArmyUnit& order);  // `order` as the server sent it
  void DeleteFromTrainList(uint64_t event_id);
  void CheckProduceMechPrompt();
};
