#include "city/research/research_feature.h"

#include "city/building_manager.h"
#include "city/research/destroyer_manager.h"
#include "city/research/destroyer_win.h"
#include "city/research/tech_item.h"
#include "city/research/technology_manager.h"
#include "city/research/university_win.h"
#include "city/speed_up/accelerate_manager.h"
#include "city/view/running_work.h"
#include "config/find.h"
#include "config/player_facts.h"
#include "config/text_format.h"
#include "engine/scene/register.h"
#include "net/game_logic.h"

// Adds research to the list of running work, with the level that it leads to.
static void AddRunningResearch(std::vector<RunningWork::Work>& work) {
  const auto add = [&](const auto& research, const std::string& name, void (*open)()) {
    work.push_back({.icon = "i_research",
                    .name = FormatText("{0} {1}", name, research.nLevel3),
                    .end = research.end,
                    .total = research.nTotalTime5,
                    .open = open});
  };
  for (const auto& [event, research] : TechnologyManager::instance().ResearchingTechMap) {
    add(research, PelmCmn::GetTechDescFromMb(research.nExcelID2).Name,
        UniversityWin::OpenAtTechnologies);
  }
  for (const auto& [event, research] : DestroyerManager::instance().ResearchingSpecialTechMap) {
    add(research, PelmCmn::GetSpecialTechDescFromMb(research.nExcelID2).Name,
        [] { BuildingManager::instance().OpenDestroyerWin(); });
  }
}

template <class Manager, class Map>
static AccelerateManager::Owner OwnerOf(Map Manager::*running) {
  return {.sped_up = [](uint64_t event,
                        uint32_t seconds) { Manager::instance().AccRearchRst(event, seconds); },
          .end = [=](uint64_t event) { return Find(Manager::instance().*running, event).end; }};
}

void AddResearchFeature() {
  using engine::Register;
  Register<TechnologyManager>("TechnologyManager");
  Register<UniversityWin>("UniversityWin");
  Register<TechItem>("TechItem");
  Register<ResearchTechPanel>("ResearchTechPanel");
  Register<DestroyerManager>("DestroyerManager");
  Register<DestroyerWin>("DestroyerWin");
  Register<DestroyerTechItem>("DestroyerTechItem");
  Register<ResearchDestroyerTechPanel>("ResearchDestroyerTechPanel");

  OnReply<&TechnologyManager::GetTechInfoRst>(GAMECMD_GET_TECHNOLOGY);
  OnReply<&TechnologyManager::GetResearchingTechRst>(GAMECMD_GET_RESEARCH_TE);
  OnReply<&TechnologyManager::ReqResearchTechRst>(GAMECMD_RESEARCH);
  OnReply<&TechnologyManager::ResearchEnd>(GAMECMD_RESEARCH_TE);
  OnReply<&TechnologyManager::CancelResearchTechRst>(GAMECMD_CANCEL_TE_RESEARCH);
  OnReply<&TechnologyManager::CancelWaitResearchRst>(GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE);
  OnReply<&TechnologyManager::InstantResearchTechRst>(GAMECMD_DIRECT_RESEARCH);
  OnReply<&DestroyerManager::GetSpecialTechInfoRst>(GAMECMD_GET_MAGIC);
  OnReply<&DestroyerManager::GetResearchingSpecialTechRst>(GAMECMD_GET_MAGIC_QUEUE);
  OnReply<&DestroyerManager::ResearchSpecialTechRst>(GAMECMD_UPGRADE_MAGIC);
  OnReply<&DestroyerManager::SpecialResearchEnd>(GAMECMD_UPGRADE_MAGIC_TE_NOTIFY);
  OnReply<&DestroyerManager::CancelResearchSpecialTechRst>(GAMECMD_CANCEL_TE_MAGIC);
  OnReply<&DestroyerManager::InstantResearchSpecialTechRst>(GAMECMD_DIRECT_UPGRADE_MAGIC);
  AwaitAtStart({GAMECMD_GET_TECHNOLOGY, GAMECMD_GET_RESEARCH_TE});

  player_facts.research_level = [](uint32_t id) {
    return TechnologyManager::instance().GetTopTech(id).nLevel2;
  };
  RunningWork::sources.emplace_back(AddRunningResearch);
  auto& owners = AccelerateManager::instance().owners;
  owners[te_type_research] = OwnerOf(&TechnologyManager::ResearchingTechMap);
  owners[te_type_magic] = OwnerOf(&DestroyerManager::ResearchingSpecialTechMap);
}
