// The technologies of the university: those researched, those under research, and those queued.
//
//   amount * (1 + TechnologyManager::instance().GetTechAddRate(BuildingSort::MINT))
#pragma once
#include <map>

#include "config/tables/research_tables.h"
#include "net/bytes.h"
#include "protocol/research.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

class TechnologyManager : public Manager<TechnologyManager> {
 public:
  std::map<uint32_t, TechnologyUnit> TechMap;
  std::map<uint64_t, Running<ResearchTimeEvent>> ResearchingTechMap;  // by event
  std::map<uint32_t, ResearchWaitUnit> ResearchWaitTechMap;           // by queue id

  TechnologyUnit GetTopTech(uint32_t excel_id) const;  // all zeros if it isn't researched
  const TechInfo& GetTopTechDetail(uint32_t excel_id) const;
  // The level after the player's. At the highest level, only the technology's id is set.
  TechInfo NextLevel(uint32_t excel_id) const;
  // The bonus as a fraction. `id` is the TECH_TYPE of storage, building, marching or collecting, or
  // the type of a building that produces something.
  float GetTechAddRate(uint32_t id) const;
  bool IsOrdered(uint32_t excel_id) const;  // whether it is under research or queued
  bool CheckIronTech() const;               // whether it is known, under research or queued

  void Start() override;
  void GetTechInfo();
  void GetResearchingTech();

  // ---- what the player does
  void ReqResearchTech(uint32_t excel_id);
  void InstantResearchTech(uint32_t excel_id);
  void CancelResearchTech(uint64_t event_id);
  void CancelWaitResearch(uint32_t queue_id);

  // ---- replies
  void GetTechInfoRst(Body body);
  void GetResearchingTechRst(Body body);
  void ReqResearchTechRst(Body body);
  void ResearchEnd(Body body);
  void CancelResearchTechRst(Body body);
  void CancelWaitResearchRst(Body body);
  void InstantResearchTechRst(Body body);
  void AccRearchRst(uint64_t event_id, uint32_t time);  // an item took that many seconds off

  BOOST_DESCRIBE_CLASS(TechnologyManager, (), (Start), (), ())

 private:
  void Begin(const ResearchTimeEvent& research);  // `research` as the server sent it
  void Promote(uint32_t queue_id, const ResearchTimeEvent& research);
  void UpdateTechMap(uint32_t excel_id, uint32_t level);
  void CheckResearchPrompt();  // the bubble over the university
};
