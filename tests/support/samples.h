// Valid samples of all that the game server says, for the tests that damage them. They are
// overheard in the tests that play, and kept in tests/game/endurance/samples.txt. This adds those
// of the numbers that have none yet, or only refusals; where a record has changed, delete its lines
// first:
//
//   QUENDIRT_SAMPLES=1 build/release/tests_game
#pragma once
#include <map>
#include <string>
#include <vector>

#include "net/bytes.h"

struct Sample {
  Bytes body{};
  std::vector<std::string> windows{};  // open when it came, or opened by it; the oldest first
  bool made_up = false;                // by a test, where the local server never says such a thing
};
using Samples = std::map<uint32_t, std::vector<Sample>>;  // by number

constexpr uint32_t kHighestMessage = 99999;

Samples ReadSamples();

// For the fixture; without QUENDIRT_SAMPLES they do nothing.
void TakeSample(Body message, bool made_up);
void FinishSamples();  // the screen has come to rest, and shows what they opened
