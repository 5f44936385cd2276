// The grail war: holy cities stand on the map, and whoever takes one wins its grails, the score.
#pragma once
#include "protocol/championship.h"
#include "quests/events/ranked_event.h"

class HolyGrailWarManager : public RankedEventManager<HolyGrailWarManager> {
 public:
  HolyGrailWarManager() : RankedEventManager(kGrailWarMessages) {}

  std::vector<CupWarCityListUnit> CupWarCityList;  // the page that came last
  SentPage city_page;
  uint32_t city_total_num = 0;

  void GetGrailList(uint32_t page, uint32_t pagesize);
  void GetHolyCityDetailInfo(uint32_t posx, uint32_t posy);  // the reply opens its window

  void GetGrailListRst(Body body);
  void GetHolyCityDetailInfoRst(Body body);
  BOOST_DESCRIBE_CLASS(HolyGrailWarManager, (), (), (), ())
};
