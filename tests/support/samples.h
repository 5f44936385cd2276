// Valid samples of every message of the game server, for the tests that damage them. They are
// recorded while other tests play, and kept in tests/game/endurance/samples.txt. This command adds
// samples of messages that have none yet, or only refusals; if a record has changed, delete its
// lines first:
//
//   QUENDIRT_SAMPLES=1 build/release/tests_game
#pragma once
#include <map>
#include <string>
#include <vector>

#include "net/bytes.h"

struct Sample {
  Bytes body{};
  std::vector<std::string> windows{};  // open when it came, or opened by it; oldest first
  bool made_up = false;                // by a test, as the local server never sends it
};
using Samples = std::map<uint32_t, std::vector<Sample>>;  // by message number

constexpr uint32_t kHighestMessage = 99999;

Samples ReadSamples();

// For the fixtures. Without QUENDIRT_SAMPLES they do nothing.
void TakeSample(Body message, bool made_up);
void FinishSamples();  // call it when nothing moves, so that what they opened is there
