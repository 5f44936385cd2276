#include "server/features/city/research.h"

#include "config/find.h"
#include "config/research_time.h"
#include "protocol/research.h"
#include "server/core/tables.h"
#include "server/core/work.h"
#include "server/features/city/city.h"
#include "server/world/bonus.h"
#include "server/world/deeds.h"
#include "server/world/player.h"

namespace server {

namespace {

using Studied = STC_GAMECMD_RESEARCH_T;

uint32_t ResearchLevel(Game& game, uint32_t tech) {
  return Find(game.Get<Research>().levels, tech);
}

const TechInfo& TechRow(const Study& study) {
  return PelmCmn::GetTechInfoFromMb(study.tech, study.level, GameTables());
}

Goods StudyCost(const Study& study) {
  const TechInfo& row = TechRow(study);
  return {row.Iron, row.Oil, row.Silicon, row.Gold};
}

// Why this cannot be researched, apart from cost and queue; RST_OK if it can.
int32_t CheckStudy(Game& game, const Study& study) {
  const Research& research = game.Get<Research>();
  const auto same = [&](const auto& each) { return each.second.tech == study.tech; };
  if (TechRow(study).ExcelID == 0) return Studied::RST_NO_TECH;
  if (BuildingLevel(game, BuildingSort::UNIVERSITY) < TechRow(study).UniversityLevel) {
    return Studied::RST_UNIVERSITY_LEVEL;
  }
  return std::ranges::any_of(research.running, same) || std::ranges::any_of(research.waiting, same)
             ? Studied::RST_ALREADY_RESEARCH
             : Studied::RST_OK;
}

struct BegunStudy {  // all zero: nothing was begun
  uint64_t event = 0;
  uint32_t place = 0, seconds = 0;
  Study study{};
};

BegunStudy BeginStudy(Game& game, const Study& study, uint32_t place = 0) {
  const uint32_t university = BuildingLevel(game, BuildingSort::UNIVERSITY);
  const uint32_t seconds =
      ResearchSeconds(TechRow(study), PelmCmn::GetUniversityInfo(university, GameTables()));
  const uint64_t event = BeginWork(game, te_type_research, seconds);
  game.Get<Research>().running[event] = study;
  return {event, place, seconds, study};
}

BegunStudy BeginNextStudy(Game& game) {
  auto& waiting = game.Get<Research>().waiting;
  if (waiting.empty()) return {};
  const auto first = waiting.extract(waiting.begin());
  return BeginStudy(game, first.mapped(), first.key());
}

void CompleteStudy(Game& game, const Study& study) {
  game.Get<Research>().levels[study.tech] = study.level;
  ReportDeed(game, {Deed::kResearched, 1, study.tech, study.level});
}

void ListTechnologies(Game& game, const CTS_GAMECMD_GET_TECHNOLOGY_T&) {
  std::vector<TechnologyUnit> rows;
  for (const auto& [tech, level] : game.Get<Research>().levels) rows.push_back({tech, level});
  game.Reply(STC_GAMECMD_GET_TECHNOLOGY_T{}, rows);
}

void ListStudies(Game& game, const CTS_GAMECMD_GET_RESEARCH_TE_T&) {
  std::vector<ResearchTimeEvent> running;
  for (const auto& [event, study] : game.Get<Research>().running) {
    running.push_back({.nEventID1 = event,
                       .nExcelID2 = study.tech,
                       .nLevel3 = study.level,
                       .nLeftTime4 = SecondsLeft(game, event),
                       .nTotalTime5 = GetWork(game, event).total});
  }
  std::vector<ResearchWaitUnit> waiting;
  for (const auto& [place, study] : game.Get<Research>().waiting) {
    waiting.push_back({place, study.tech, study.level});
  }
  game.Reply(STC_GAMECMD_GET_RESEARCH_TE_T{0, static_cast<int32_t>(running.size()),
                                           static_cast<int32_t>(waiting.size())},
             running, waiting);
}

void OrderStudy(Game& game, const CTS_GAMECMD_RESEARCH_T& request) {
  Research& research = game.Get<Research>();
  const Study study{request.nExcelID3, ResearchLevel(game, request.nExcelID3) + 1};
  if (const int32_t refusal = CheckStudy(game, study)) return game.Reply(Studied{refusal});
  const bool waits = !research.running.empty();
  if (waits && std::ssize(research.waiting) >= VipRights(game).RsearchWaitNum) {
    return game.Reply(Studied{Studied::RST_WAIT_QUEUE_FULL});
  }
  const Goods cost = StudyCost(study);
  if (!Charge(game, cost)) return game.Reply(Studied{Studied::RST_RES_NOT_ENOUGH});

  const BegunStudy begun =
      waits ? BegunStudy{.place = ++research.last_place} : BeginStudy(game, study);
  if (waits) research.waiting[begun.place] = study;
  game.Reply(Studied{.nRst1 = Studied::RST_OK,
                     .nEventID2 = begun.event,
                     .nQueueID3 = begun.place,
                     .nExcelID4 = study.tech,
                     .nLevel5 = study.level,
                     .nTime6 = begun.seconds,
                     .nIron7 = cost.iron,
                     .nOil8 = cost.oil,
                     .nSilicon9 = cost.silicon,
                     .nGold10 = cost.gold});
}

void StudyAtOnce(Game& game, const CTS_GAMECMD_DIRECT_RESEARCH_T& request) {
  using Reply = STC_GAMECMD_DIRECT_RESEARCH_T;
  const Study study{request.nExcelID3, ResearchLevel(game, request.nExcelID3) + 1};
  if (const int32_t refusal = CheckStudy(game, study)) return game.Reply(Reply{refusal});
  const uint32_t price = TechRow(study).Diamond;
  if (!Charge(game, {.diamonds = price})) return game.Reply(Reply{Reply::RST_LACK_DIAMOND});
  game.Reply(Reply{Reply::RST_OK, study.tech, study.level, price});
  CompleteStudy(game, study);
}

// What the research cost is lost.
void StopStudy(Game& game, const CTS_GAMECMD_CANCEL_TE_RESEARCH_T& request) {
  using Reply = STC_GAMECMD_CANCEL_TE_RESEARCH_T;
  const uint64_t event = request.nEventID3;
  if (game.Get<Research>().running.erase(event) == 0) return game.Reply(Reply{-1, event});
  CancelWork(game, event);
  const BegunStudy next = BeginNextStudy(game);
  game.Reply(Reply{.nRst1 = Reply::RST_OK,
                   .nEventID2 = event,
                   .nNewEventID3 = next.event,
                   .nNewQueueID4 = next.place,
                   .nNewTime5 = next.seconds,
                   .nNewExcelID6 = next.study.tech,
                   .nNewLevel7 = next.study.level});
}

// Nothing has been used up yet, so everything is given back.
void WithdrawStudy(Game& game, const CTS_GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE_T& request) {
  using Reply = STC_GAMECMD_CANCEL_RESEARCH_WAIT_QUEUE_T;
  const auto found = game.Get<Research>().waiting.extract(request.nQueueID3);
  if (found.empty()) return game.Reply(Reply{-1, request.nQueueID3});
  Grant(game, StudyCost(found.mapped()));
  game.Reply(Reply{Reply::RST_OK, request.nQueueID3});
}

void FinishStudy(Game& game, uint64_t event) {
  const auto found = game.Get<Research>().running.extract(event);
  if (found.empty()) return;
  const Study& study = found.mapped();
  const BegunStudy next = BeginNextStudy(game);
  game.Push(GAMECMD_RESEARCH_TE, STC_GAMECMD_RESEARCH_TE_T{.nEventID1 = event,
                                                           .nExcelID2 = study.tech,
                                                           .nLevel3 = study.level,
                                                           .nNewEventID4 = next.event,
                                                           .nNewQueueID5 = next.place,
                                                           .nNewTime6 = next.seconds,
                                                           .nNewExcelID7 = next.study.tech,
                                                           .nNewLevel8 = next.study.level});
  CompleteStudy(game, study);
}

}  // namespace

void AddResearch(Game& game) {
  game.Keep<Research>("research");
  Facts(game).research_level = [&game](uint32_t tech) { return ResearchLevel(game, tech); };
  OnWorkDone(game, te_type_research, FinishStudy);
  game.On(ListTechnologies);
  game.On(ListStudies);
  game.On(OrderStudy);
  game.On(StudyAtOnce);
  game.On(StopStudy);
  game.On(WithdrawStudy);
}

}  // namespace server
