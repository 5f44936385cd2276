#include "items/equip_manager.h"

#include "army/soldier_manager.h"
#include "config/tips.h"
#include "items/equipment/aircraft_carrier_win.h"
#include "items/items_manager.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "quests/guide/newbie_quest_manager.h"
#include "shell/windows/notices.h"

CharEquip EquipManager::GetEquipBySlot(uint32_t slot) const {
  const auto worn = MyEquipMap.find(slot);
  return worn == MyEquipMap.end() ? CharEquip{.nEquipType2 = slot} : worn->second;
}

bool EquipManager::CheckUpgradOrSynth(const CharEquip& equip_unit) const {
  const ItemsManager& bag = ItemsManager::instance();
  const uint32_t kind = equip_unit.nExcelID3, level = equip_unit.nLevel4;
  if (kind == 0 || PelmCmn::GetEquipInfo(kind, level + 1).ExcelID != 0) {
    return bag.CheckEquipInSlot(equip_unit.nEquipType2);
  }
  uint32_t best = 0;
  bag.GetTopEquip(equip_unit.nEquipType2, best);
  return best > PelmCmn::GetEquipInfo(kind, level).Quality;
}

bool EquipManager::CheckAllUpgradeOrSynth() const {
  constexpr uint32_t kSlots = 6;  // the carrier shows four of them
  for (uint32_t slot = 1; slot <= kSlots; ++slot) {
    if (CheckUpgradOrSynth(GetEquipBySlot(slot))) return true;
  }
  return false;
}

void EquipManager::ReqCharEquipInfo() { Send(CTS_GAMECMD_GET_CHAR_EQUIPMENT_T{}); }

void EquipManager::ReqCharEquipInfoRst(Body body) {
  const auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_GET_CHAR_EQUIPMENT_T, CharEquip>(body);
  if (reply.nRst1 == reply.RST_OK) {
    MyEquipMap.clear();
    for (const CharEquip& row : rows) MyEquipMap[row.nEquipType2] = row;
  }
  PlayerInfoManager::instance().CheckEquip();
}

void EquipManager::DressEquip(const EquipUnit& unit) {
  Request(CTS_GAMECMD_EQUIP_EQUIPMENT_T{.nEquipID3 = unit.nEquipID1});
  dress_equip = unit;
}

void EquipManager::DressEquipRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_EQUIP_EQUIPMENT_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  const EquipUnit piece = ItemsManager::instance().SubEquip(dress_equip.nEquipID1);
  if (piece.nEquipID1 != 0) {
    AddMyEquip(piece);
  } else {  // the bag has changed in the meantime: only the server knows what is worn now
    ItemsManager::instance().ReqEquipData();
    ReqCharEquipInfo();
  }
  if (auto* window = engine::FindFirst<AircraftCarrierWin>())
    window->InitialData();  // usually back to the totals
  NewbieQuestManager::HideUIPromptArrow();
  NewbieQuestManager::WhetherCompleteNowQuest();
  NewbieQuestManager::GuildeCloseWindow();
  SoldierManager::instance().UploadArmyShadow();
}

void EquipManager::AddMyEquip(const EquipUnit& equip_unit) {
  const auto [id, kind, level, exp] = equip_unit;
  const uint32_t slot = PelmCmn::GetEquipInfo(kind, level).Slot;
  const CharEquip old = std::exchange(
      MyEquipMap[slot],
      {.nEquipID1 = id, .nEquipType2 = slot, .nExcelID3 = kind, .nLevel4 = level, .nExp5 = exp});
  if (old.nEquipID1 == 0) return;
  ItemsManager::instance().AddEquip({old.nEquipID1, old.nExcelID3, old.nLevel4, old.nExp5});
}

void EquipManager::SynthEquip(const CharEquip& equip_unit,
                              const std::vector<uint64_t>& synth_equip_array) {
  if (synth_equip_array.empty()) {
    return WarnWithTip(MB_TEXT::SYNTH_EQUIP_MUST_SELECT);
  }
  CTS_GAMECMD_FUSE_EQUIPMENT_T request{.nEquipID3 = equip_unit.nEquipID1};
  DataConvert::SetArray(request.nNum4, request.EquipArray5, synth_equip_array);
  Request(request);
  synth_equip = equip_unit;
}

void EquipManager::SynthEquipRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_FUSE_EQUIPMENT_T>(body);
  if (reply.nRst1 != reply.RST_OK) return;
  if (const auto worn = MyEquipMap.find(synth_equip.nEquipType2); worn != MyEquipMap.end()) {
    worn->second.nLevel4 = reply.nLevel3;
    worn->second.nExp5 = reply.nExp4;
  }
  for (const uint64_t id : reply.EquipArray6) ItemsManager::instance().SubEquip(id);
  if (auto* window = engine::FindFirst<AircraftCarrierWin>())
    window->InitialData();  // clears the ticks
  SoldierManager::instance().UploadArmyShadow();
}
