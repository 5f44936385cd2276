// What the workshop is making on its three lines: items, which can be queued, one order of
// equipment, and one of diamonds. An order begins and ends only when the server says so.
#pragma once
#include <map>
#include <vector>

#include "config/tables/item_tables.h"
#include "net/bytes.h"
#include "protocol/units.h"
#include "protocol/workshop.h"
#include "shell/manager.h"

struct WorkshopOrder {
  uint64_t event = 0;     // 0: the line is idle
  uint32_t excel_id = 0;  // of the item or the equipment
  uint32_t num = 0;
  int64_t end = 0;     // Unix time
  uint32_t total = 0;  // seconds
};

class WorkshopManager : public Manager<WorkshopManager> {
 public:
  std::map<uint64_t, WorkshopOrder> MakingPropsMap;              // by event
  std::map<uint32_t, MakeItemWaitQueueUnit> MakingWaitPropsMap;  // by queue id
  WorkshopOrder MakingEquipsEvent, MakingGemEvent;
  std::map<uint32_t, std::vector<EquipMakeInfo>> EquipSortMap;  // recipes by number of half stars

  void Start() override;

  // ---- what the player does
  void ReqMakeProps(uint32_t excel_id, uint32_t num);
  void ReqMakeEquip(uint32_t excel_id, uint32_t num);
  void ReqMakeGem(uint32_t num);
  void CancelMakeProps(uint64_t event_id);
  void CancelWaitMakeProps(uint32_t queue_id);
  void CancelMakeEquip(uint64_t event_id);
  void CancelMakeGem(uint64_t event_id);

  // ---- speed-ups. An order that was finished at once stays until its push comes.
  void AccEquipCDRst(uint32_t sub_time) { Shorten(MakingEquipsEvent, sub_time); }
  void AccGemCDRst(uint32_t sub_time) { Shorten(MakingGemEvent, sub_time); }
  void InstanceEquipAcc() { Shorten(MakingEquipsEvent, UINT32_MAX); }
  void InstanceGemAcc() { Shorten(MakingGemEvent, UINT32_MAX); }

  // ---- replies and pushes
  void GetMakePropsEventRst(Body body);
  void ReqMakePropsRst(Body body);
  void CancelMakePropsRst(Body body);
  void CancelWaitMakePropsRst(Body body);
  void FinishMakeProps(Body body);

  void GetMakeEquipEventRst(Body body);
  void ReqMakeEquipRst(Body body);
  void CancelMakeEquipRst(Body body);
  void FinishMakeEquip(Body body);

  void GetMakeGemEventRst(Body body);
  void ReqMakeGemRst(Body body);
  void CancelMakeGemRst(Body body);
  void FinishMakeGem(Body body);

  BOOST_DESCRIBE_CLASS(WorkshopManager, (), (Start), (), ())

 private:
  void Promote(uint32_t queue_id, const WorkshopOrder& order);
  void Shorten(WorkshopOrder& order, uint32_t seconds);
  void OrderTaken(const std::vector<ItemUnit>& cost);
  void OrderDone(const std::string& product);
  void CheckMakeItemPrompt();  // the bubble over the building
};
