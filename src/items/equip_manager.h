// The carrier's equipment, one piece in each slot. A piece is either here or loose in the bag.
//
//   const CharEquip radar = EquipManager::instance().GetEquipBySlot(2);
#pragma once
#include <map>
#include <vector>

#include "net/bytes.h"
#include "protocol/equipment.h"
#include "protocol/units.h"
#include "shell/manager.h"

class EquipManager : public Manager<EquipManager> {
 public:
  std::map<uint32_t, CharEquip> MyEquipMap;  // by slot

  CharEquip GetEquipBySlot(uint32_t slot) const;  // if empty, only the slot is set
  // Whether something in the bag could be put on, put in its place or fused into it.
  bool CheckUpgradOrSynth(const CharEquip& equip_unit) const;
  bool CheckAllUpgradeOrSynth() const;

  void ReqCharEquipInfo();
  void DressEquip(const EquipUnit& unit);  // what its slot held goes back to the bag
  void SynthEquip(const CharEquip& equip_unit, const std::vector<uint64_t>& synth_equip_array);

  void ReqCharEquipInfoRst(Body body);
  void DressEquipRst(Body body);
  void SynthEquipRst(Body body);

 private:
  void AddMyEquip(const EquipUnit& equip_unit);

  // What was last requested, because the replies don't say.
  EquipUnit dress_equip;
  CharEquip synth_equip;
};
