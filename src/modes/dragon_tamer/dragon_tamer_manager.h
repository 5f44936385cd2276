// The dragon hunt: there are wild dragons on the map, and wounding them earns medals, which are the
// score. These are not the medals in the bag, which pay for hatching eggs.
#pragma once
#include "protocol/dragon_tamer.h"
#include "quests/events/ranked_event.h"

class DragonTamerManager : public RankedEventManager<DragonTamerManager> {
 public:
  DragonTamerManager() : RankedEventManager(kDragonTamerMessages) {}

  std::vector<WorldBossCityListUnit> DragonList;  // the page received last
  SentPage dragon_page;
  uint32_t dragon_total_num = 0;
  // The boards of the dragon last asked about.
  std::vector<WorldBossCityRankGuild> DragonRankList;
  std::vector<WorldBossCityRankGuildMember> AllianceMemberRankList;

  void GetDragonList(uint32_t page, uint32_t pagesize);
  void GetDragonInfo(uint32_t posx, uint32_t posy);  // the reply opens its window
  void GetRankForDragon(uint32_t posx, uint32_t posy);
  void GetRankForAllianceMember(uint32_t posx, uint32_t posy);
  void HatchDragonEgg(uint32_t excel_id, uint32_t num);

  void GetDragonListRst(Body body);
  void GetDragonInfoRst(Body body);
  void GetRankForDragonRst(Body body);
  void GetRankForAllianceMemberRst(Body body);
  void HatchDragonEggRst(Body body);
  BOOST_DESCRIBE_CLASS(DragonTamerManager, (), (), (), ())
};
