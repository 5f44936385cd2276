// The server's events: which there are, how long they still run, and who has won them.
#pragma once
#include <unordered_map>

#include "config/tables/event_tables.h"
#include "protocol/events.h"
#include "protocol/units.h"
#include "shell/manager.h"
#include "shell/parts/running.h"

class EventManager : public Manager<EventManager> {
 public:
  std::unordered_map<uint32_t, Running<ActivityStatus>> EventStatusMap;  // by event
  std::vector<ActivityChampion> winner_array;  // of the event last asked about
  bool start_game = false;  // the reply to the last request may open the list by itself

  // Rows for the selected server; a row of zeros if there is none.
  static const ServerEventInfo& GetServerEventInfo(uint32_t excel_id);
  static const EventInfo& GetClientEventInfo(uint32_t excel_id);
  static const EventInfo& GetClientFirstRechargeEventInfo();
  static const EventInfo& GetClientTotalRechargeEventInfo();

  // Text is drawn on the banner, so a banner that this client lacks is replaced by a plain row.
  static std::string BannerOf(const EventInfo& info) {
    return engine::HasArt(info.BgName) ? info.BgName : "row";
  }

  Running<ActivityStatus> GetEventStatus(uint32_t excel_id) const;
  void GetEventStatusArray(bool StartGame);
  void GetEventWinner(uint32_t excel_id);
  void ShowTodaysEvents();  // after the first login of a day, if there is something to see

  void GetEventStatusArrayRst(Body body);
  void GetEventWinnerRst(Body body);
  void FirstBuyRst(Body body);
  void TotalBuyRst(Body body);
  BOOST_DESCRIBE_CLASS(EventManager, (), (), (), ())

 private:
  void TakePurchaseAward(const std::vector<ItemUnit>& items, uint32_t diamonds);

  // What the reward line last showed.
  std::vector<ItemUnit> award_items_;
  uint32_t award_diamonds_ = 0;
};
