// A trade under way, as a row of two lines: the player's side above, the partner's below.
#pragma once
#include "trade/market_manager.h"

// One line: who sends what, and how far the caravans have come.
class CaravanSide : public Component {
 public:
  struct Journey {
    uint32_t march_type = 0;  // 0: these caravans are not under way
    int64_t end = 0;
    uint32_t total = 0;
  };
  using AskAgain = void (MarketManager::*)();

  void ShowSender(uint32_t head, uint32_t res_type, uint32_t res_num, uint32_t caravans);
  void ShowReceiver(uint32_t head, const std::string& name);
  void Follow(const Journey& journey, AskAgain at_end);

  Field<Sprite> head_icon, res_icon;
  Field<Label> name_label, res_num_label, caravan_label, state_label, time_label;
  Field<Object> load_obj, receives_obj, journey_obj;
  Field<Object> road;  // runs from left to right, and is mirrored for the way back
  Field<ProgressBar> slider;
  Field<Object> behind_thumb, before_thumb;  // share the road, and so move the truck between them
  BOOST_DESCRIBE_CLASS(CaravanSide, (),
                       (head_icon, res_icon, name_label, res_num_label, caravan_label, state_label,
                        time_label, load_obj, receives_obj, journey_obj, road, slider, behind_thumb,
                        before_thumb),
                       (), ())

 private:
  void ShowProgress(int32_t left, uint32_t total);
};

class CaravanItem : public Component {
 public:
  void InitialTradeData(const ResourceTradingData& data);
  void InitialAllianceTradeData(const Running<GuildMarketResourceTrade>& data);

  Field<CaravanSide> from_obj, to_obj;
  BOOST_DESCRIBE_CLASS(CaravanItem, (), (from_obj, to_obj), (), ())
};
