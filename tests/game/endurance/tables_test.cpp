// Tables come from a server too, and may be nonsense even if they load: rows missing, prices of
// nothing or of billions, texts that are none. The player then sees nonsense, but the game must go
// on. QUENDIRT_SEED=7 damages them differently; the damage to each table is printed before play
// begins.
#include "config/tables/tables.h"

#include <iostream>

#include "config/load/load.h"
#include "engine/platform/files.h"
#include "game/endurance/at_random.h"
#include "game/endurance/round.h"
#include "support/whole_game.h"

namespace {

using Rows = std::vector<std::vector<std::string>>;

Rows Split(const std::string& text) {
  Rows rows;
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream cells(line);
    rows.emplace_back();
    for (std::string cell; std::getline(cells, cell, '\t');) rows.back().push_back(cell);
  }
  return rows;
}

std::string Join(const Rows& rows) {
  std::string text;
  for (const auto& row : rows) {
    for (const std::string& cell : row) text += cell + '\t';
    text.back() = '\n';
  }
  return text;
}

// Returns what it did. The first row holds the columns' names, and stays.
std::string Damage(Rows& rows, server::Dice& dice) {
  if (dice.Below(4) == 0) {
    const uint32_t keeps = dice.Below(3);  // 0: no row, 1: every other one, 2: every third
    Rows kept{rows.front()};
    for (size_t i = 1; i < rows.size(); ++i)
      if (keeps != 0 && i % (keeps + 1) == 0) kept.push_back(rows[i]);
    rows = kept;
    return "keeps " + std::to_string(kept.size() - 1) + " rows";
  }
  const std::string cells[] = {"",
                               "0",
                               "1",
                               "-1",
                               "2147483647",
                               "-2147483648",
                               "4294967295",
                               "0*0",
                               "4294967295*4294967295",
                               "0*0*0*0",
                               "[FF0000]{0}{9}\xFF\xC3",
                               std::string(3000, 'W')};
  const std::string& cell = cells[dice.Below(std::size(cells))];
  const uint32_t column = dice.Below(rows.front().size());
  for (size_t i = 1; i < rows.size(); ++i)
    if (column < rows[i].size()) rows[i][column] = cell;
  return rows.front()[column] + "=" + cell.substr(0, 30);
}

// Damage that keeps a table from loading is taken back: the game would only end with a message
// before the login.
void DamageTables(server::Dice& dice) {
  for (const std::string& table : LoadOrder()) {
    // The server knows a pack of diamonds by its size, and the client would wait 50 seconds for any
    // other.
    if (table.starts_with("MB/") || table == "recharge_diamond") continue;
    Rows rows = Split(engine::ReadFile("resources/MB/Update/" + table + ".txt").value());
    const auto load = [&](const Rows& from) {
      LoadTable(table, [&](const std::string&) { return Join(from); });
    };
    std::cout << table << ":";
    for (int times = 0; times < 3; ++times) {
      Rows damaged = rows;
      const std::string what = Damage(damaged, dice);
      try {
        load(damaged);
        rows = damaged;
        std::cout << " " << what;
      } catch (const TableError&) {
      }
    }
    std::cout << std::endl;
    load(rows);
  }
}

class FalseTables : public AtRandom, public testing::WithParamInterface<int> {};

TEST_P(FalseTables, EndNoGame) {
  onlooker.Allow("");
  line_breaks = false;
  for (int round = 0; round < (LongRound() ? 40 : 1); ++round) {
    LoadWholeGame();
    DamageTables(monkey.dice);
    Begin();
    for (const Door& door : AllDoors()) {
      Enter(door);
      Play(LongRound() ? 10 : 2);
    }
  }
  EXPECT_GT(monkey.windows_seen.size(), 40u) << "the way into most windows is shut";
}

INSTANTIATE_TEST_SUITE_P(Share, FalseTables, testing::Range(0, 2));

}  // namespace
