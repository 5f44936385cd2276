// Calling the dragon: a guild donates until its own dragon appears on the map. Donating and
// wounding the dragon earn medals, which are the score.
#pragma once
#include "protocol/dragon_summon.h"
#include "quests/events/ranked_event.h"

class DragonSummonManager : public RankedEventManager<DragonSummonManager> {
 public:
  DragonSummonManager();

  STC_GAMECMD_CALL_BOSS_GET_GUILD_STATUS_T status;  // the last reply, even if it was a refusal
  std::vector<CallBossDonationRank> DragonDonationList;
  // The page of a dragon's board that was received last, and the board's total length.
  std::vector<CallBossCityRankPlayer> DragonRankList;
  SentPage dragon_record_page;
  uint32_t dragon_record_total_num = 0;

  void GetEventAndDragonStatus();
  void GetDragonStatus();
  void DonateResource(uint32_t res_type, uint32_t num);
  void GetDragonDonationRecord();                    // the reply opens its window
  void GetDragonInfo(uint32_t posx, uint32_t posy);  // the reply opens its window
  void GetRankForDragon(uint32_t posx, uint32_t posy, uint32_t page, uint32_t page_size);

  void GetDragonStatusRst(Body body);
  void DonateResourceRst(Body body);
  void GetDragonDonationRecordRst(Body body);
  void GetDragonInfoRst(Body body);
  void GetRankForDragonRst(Body body);
  BOOST_DESCRIBE_CLASS(DragonSummonManager, (), (), (), ())
};
