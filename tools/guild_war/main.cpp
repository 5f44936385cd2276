#include <iostream>
#include <string>

#include "battle/guildwar/battle_cal.h"

static constexpr const char* kHelp =
    "guild_war SEED ATTACK_RATIO LEFT_TEAM RIGHT_TEAM [1 for the small field]\n"
    "A team is ID*ROW*COLUMN*FORCE*SORT for each warrior, with commas between them:\n"
    "  guild_war 1 1.5 11*1*1*250*3,12*2*1*90*4 21*1*1*300*1\n";

// Fights out a guild war and prints its outcome as the last line.
int main(int count, char** values) {
  if (count < 5 || count > 6) {
    std::cerr << kHelp;
    return 2;
  }
  try {
    ServerBattle::BattleCal war;
    war.Init(std::stoi(values[1]), std::stof(values[2]), values[3], values[4],
             count == 6 ? std::stoi(values[5]) : 0);
    std::cout << war.GetResult() << '\n';
  } catch (const std::logic_error& error) {
    std::cerr << "No war can be fought with these values (" << error.what() << ").\n" << kHelp;
    return 2;
  }
}
