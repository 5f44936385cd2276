#pragma once

#include "net/codec.h"
#include "server/core/game.h"
#include "server/world/fight.h"
#include "server/world/player.h"

// A ruler on North Gate who comes twice a day, pays nothing and joins a guild. Sends the client's
// own requests, mostly without checking first: the server refuses whatever isn't possible.
//
//   Regular ruler;
//   ruler.Begin();
//   ruler.Visit(25);
//   ruler.StayAway(12 * 3600);
class Regular {
 public:
  struct Gain {
    int64_t exp = 0, diamonds = 0, resources = 0;
  };

  Regular();
  void Begin();  // follows the guide for new players
  void Visit(uint32_t minutes);
  void StayAway(uint32_t seconds);

  server::Game& game() { return game_; }
  server::Player& player() { return game_.Get<server::Player>(); }
  uint32_t now() const { return now_; }

  std::map<std::string, Gain> gains;       // by the name of what brought them
  std::map<std::string, uint32_t> places;  // how often each rank in an event was reached
  // Seconds with full stores, with idle builders, and in all; averaged over the stores or builders.
  struct Rest {
    double full = 0, idle = 0, time = 0;
  };
  Rest rest;

 private:
  template <class Request>
  bool Ask(const Request& request);
  void Wait(uint32_t seconds);
  // Calls `act`, and adds what that brought or cost to `gains`.
  void Book(const std::string& what, const std::function<void()>& act);
  Gain Wealth();
  uint32_t Items(uint32_t id);

  void OpenMail();
  void ClaimQuests();
  void TakeDailyQuest();
  void UseItems();
  void LearnSkills();
  void Dress();

  void Build();
  void HurryBuilders();
  void SpendDiamonds();
  void Research();
  void Trade();
  void Train();
  void Heal();
  void MakeThings();

  std::vector<ArmyDeploy> BestTroops();
  // How a fight of the best troops would go: the share of battles won, and of soldiers lost.
  struct Outlook {
    double won = 0, lost = 0;
  };
  Outlook Against(server::Side enemy);
  void FightInCampaign();
  void FightInArena();
  void GoOnExpedition();
  void HelpGuild();
  void SendMarches();

  server::Game game_{server::World::kNorthGate};
  uint32_t now_ = 0, leaves_at_ = 0;
  uint32_t asked_ = 0;
  Bytes reply_;
  bool leaves_ = false;
};
