// A player with a market of level 4: three caravans of 20K each, journeys of 500 seconds, and two
// requests a day of 40K at most. The city produces nothing, so that every change comes from trade.
#pragma once
#include <gmock/gmock.h>

#include "city/building_manager.h"
#include "config/tables/tables.h"
#include "player/player_record.h"
#include "server/features/city/city.h"
#include "server/features/trade/trade.h"
#include "support/playing.h"
#include "support/reading.h"
#include "trade/market_manager.h"

using hands::Column;
using hands::Shown;
using hands::TextOf;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

class AtMarket : public Playing {
 protected:
  static constexpr const char *kMarket = "Market/MarketWin", *kOffer = "Market/MarketOfferWin",
                              *kRequest = "Market/MarketAllianceRequestWin";
  static constexpr uint32_t kIron = 1, kOil = 2, kSilicon = 3, kGold = 4;

  explicit AtMarket(server::World world = server::World::kIronhold) : Playing(world) {
    server.game().Get<server::Player>().owned = {100000, 100000, 5000, 100000, 500};
    server.game().Get<server::City>().buildings = {{7, {BuildingSort::MARKET, 4}}};
  }

  static MarketManager& market() { return MarketManager::instance(); }
  static CMN_PLAYER_CARD_INFO& player() { return CommonData::player_online_info; }
  server::Market& held() { return server.game().Get<server::Market>(); }

  // Makes these the only deals of the others, for an hour.
  void Post(server::DealBoard& board, std::vector<server::Deal> deals) {
    for (auto& deal : deals) deal.id = ++held().last_id;
    board = {deals, static_cast<uint32_t>(now())};
  }

  void Visit(const std::string& tab) {
    EnterGame();
    Open(tab);
  }
  void Open(const std::string& tab) {
    Tap("MarketObj");
    Tap(tab, kMarket);
    sent.clear();
  }
  // The part called `name` in one window or row, where several have one.
  static Object& Part(const std::string& name, const std::string& of, const std::string& in) {
    return *hands::The(of, in).Child<Object>(name);
  }
  static std::string Says(const std::string& name, const std::string& of, const std::string& in) {
    if (const auto* field = Part(name, of, in).Get<TextField>()) return field->text();
    return hands::The(of, in).Child<Label>(name)->text();
  }
  void Choose(const std::string& resource, const std::string& choice, const std::string& in) {
    Tap(Part("choice_btn", choice, in));
    Tap(Part(resource, choice, in));
  }
  // Leaves the field open: the next tap ends the writing.
  void Write(Object& field, const std::string& text) {
    hands::Tap(field);
    ASSERT_TRUE(engine::EntryTarget());
    engine::EntryTarget()->Press(TextField::Key::kSelectAll, false);
    engine::EntryTarget()->Press(TextField::Key::kBackspace, false);
    engine::EntryTarget()->Insert(text);
  }
  void Enter(const std::string& text, const std::string& chooser, const std::string& in) {
    Write(Part("res_input", chooser, in), text);
    if (auto* field = engine::EntryTarget()) field->Submit();
  }
  void Offer(const std::string& iron, const std::string& oil) {
    Tap("new_offer_btn");
    Enter(iron, "offering_amount", kOffer);
    Write(Part("res_input", "lookingfor_amount", kOffer), oil);
    Tap("offer_btn");
  }
  // Jumps ahead in time, and waits until the rows have noticed at their next ticks.
  void LetPass(double seconds) {
    Skip(seconds);
    hands::Pass(4.1);
    Settle();
  }
};

// Keeps one of the game's tables, and restores it at the end of a test.
template <class Table>
class ChangedTable {
 public:
  explicit ChangedTable(Table& table) : table_(table), before_(table) {}
  ~ChangedTable() { table_ = before_; }

 private:
  Table& table_;
  const Table before_;
};
