// Special technology: the levels of the missile ship and the artillery ship, and their research.
// Only one can be researched at a time.
#pragma once
#include <map>

#include "config/tables/research_tables.h"
#include "net/bytes.h"
#include "protocol/special_tech.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

class DestroyerManager : public Manager<DestroyerManager> {
 public:
  std::map<uint32_t, MagicUnit> DestroyerTechMap;
  std::map<uint64_t, Running<MagicTimeEvent>> ResearchingSpecialTechMap;  // by event
  // Signs over the ship in the harbour: something can be researched; something is being researched.
  Field<Object> prompt_icon, produce_obj;

  MagicUnit GetTopTech(uint32_t excel_id) const;  // all zeros if it isn't researched
  const SpecialTechInfo& GetTopTechDetail(uint32_t excel_id) const;
  // The level after the player's. At the highest level, only the technology's id is set.
  SpecialTechInfo NextLevel(uint32_t excel_id) const;
  bool CheckTechResearching(uint32_t excel_id) const;
  static bool CheckStatus(const SpecialTechInfo& info);  // whether all requirements are met

  void Created() override;
  void Start() override;
  void GetSpecialTechInfo();
  void GetResearchingSpecialTech();

  // ---- what the player does
  void ResearchSpecialTech(uint32_t excel_id);
  void InstantResearchSpecialTech(uint32_t excel_id);
  void CancelResearchSpecialTech(uint64_t event_id);

  // ---- replies
  void GetSpecialTechInfoRst(Body body);
  void GetResearchingSpecialTechRst(Body body);
  void ResearchSpecialTechRst(Body body);
  void SpecialResearchEnd(Body body);
  void CancelResearchSpecialTechRst(Body body);
  void InstantResearchSpecialTechRst(Body body);
  void AccRearchRst(uint64_t event_id, uint32_t time);  // an item took that many seconds off

  BOOST_DESCRIBE_CLASS(DestroyerManager, (), (Start), (), ())

 private:
  void Begin(const MagicTimeEvent& research);  // `research` as the server sent it
  void Reached(uint32_t excel_id, uint32_t level);
  void UpdateTechMap(uint32_t excel_id, uint32_t level);
  void CheckTechPrompt();
  void CheckResearchPrompt();
  void ShowDestroyerTechIcon(uint32_t tech_id, bool show);

  uint32_t data_num = 0;  // how many of the two lists that Start asks for have arrived
};
