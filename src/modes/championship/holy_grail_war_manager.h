// The grail war: whoever takes a holy city on the map wins its grails, which are the score.
#pragma once
#include "protocol/championship.h"
#include "quests/events/ranked_event.h"

class HolyGrailWarManager : public RankedEventManager<HolyGrailWarManager> {
 public:
  HolyGrailWarManager() : RankedEventManager(kGrailWarMessages) {}

  std::vector<CupWarCityListUnit> CupWarCityList;  // the page received last
  SentPage city_page;
  uint32_t city_total_num = 0;

  void GetGrailList(uint32_t page, uint32_t pagesize);
  void GetHolyCityDetailInfo(uint32_t posx, uint32_t posy);  // the reply opens its window

  void GetGrailListRst(Body body);
  void GetHolyCityDetailInfoRst(Body body);
  BOOST_DESCRIBE_CLASS(HolyGrailWarManager, (), (), (), ())
};
