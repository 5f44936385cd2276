// The monkey in the game, on a line that is slow or breaks now and then. For each fault the moves
// before it are printed; to find a crash, QUENDIRT_MOVES=1 prints every move as it is made. Each
// test has a seed of its own, made from its name; QUENDIRT_SEED=7 gives them all another.
#pragma once
#include <deque>

#include "game/endurance/doors.h"
#include "game/endurance/line.h"
#include "game/endurance/monkey.h"
#include "support/playing.h"

class AtRandom : public Playing {
 protected:
  explicit AtRandom(server::World world = server::World::kIronhold);
  ~AtRandom() override;

  void Begin();
  bool Follow(const Steps& steps);  // starts in the city; false if a step was not there
  bool Enter(const Door& door);     // false if it didn't lead to its window
  void Play(int moves);
  void Rest(double seconds);
  void CloseAll();
  void Compare();        // the client's state with the server's; restarts both
  void Provide();        // gives the player the means to go on spending
  bool GivenUp() const;  // one fault has brought so many others that it is no use going on

  server::Game& game() { return server.game(world_); }

  Monkey monkey;
  bool line_breaks = true;

 private:
  void TakeTheLine();
  void Turn();
  void LetAllThrough();
  void ClickAgain();
  void Note(const std::string& move);
  void NameLastMoves();
  void ExpectAtMost(size_t requests);

  const server::World world_;
  Line line_;
  int dialled_at_login_ = 0, faults_ = 0;
  std::deque<std::string> last_moves_;
};
