#pragma once

#include <functional>
#include <map>
#include <string>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "config/find.h"
#include "config/load/cell_rules.h"
#include "config/load/table.h"
#include "config/tables/tables.h"

// Each table is described once, by the fields that its columns fill:
//
//   Map("build_queue", &Tables::BuildQueue_Map, &BuildQueue::Index,
//       {{0, &BuildQueue::Index}, {1, &BuildQueue::DiamondPrice}})
//
// Columns that a description leaves out may hold anything.

template <class Row>
struct Column {
  using Field = std::variant<uint8_t Row::*, int32_t Row::*, uint32_t Row::*, float Row::*,
                             std::string Row::*, std::vector<uint32_t> Row::*,
                             void (*)(Row& row, std::string_view cell)>;

  size_t index = 0;
  Field field;
  CellRule rule = {};
};

template <class Row>
using Columns = std::vector<Column<std::type_identity_t<Row>>>;

// How far a load has got, for the error message if it fails.
struct LoadPosition {
  static constexpr size_t kNone = -1;
  size_t row = kNone;
  size_t column = kNone;
};

struct Loader {
  std::string table;
  size_t columns = 0;  // how many the table must have
  std::function<void(const Table& table, Tables& tables, LoadPosition& at)> fill;
  bool optional = false;  // a missing file counts as an empty table
};

template <class Row>
size_t ColumnsNeeded(const std::vector<Column<Row>>& columns) {
  size_t needed = 0;
  for (const auto& column : columns) {
    if (!column.rule.optional) needed = std::max(needed, column.index + 1);
  }
  return needed;
}

template <class Row>
void ReadRow(const Table& table, const std::vector<Column<Row>>& columns, LoadPosition& at,
             Row& row) {
  if (at.row >= table.Rows()) throw TableError("has no such row");
  for (const auto& column : columns) {
    if (column.index >= table.Columns()) continue;
    at.column = column.index;
    const std::string_view cell = table.Cell(at.row, column.index);
    std::visit(
        [&](auto field) {
          if constexpr (std::is_member_pointer_v<decltype(field)>) {
            ReadCell(cell, column.rule, row.*field);
          } else {
            field(row, cell);
          }
        },
        column.field);
  }
  at.column = LoadPosition::kNone;
}

// `add` puts a finished row into the container.
template <class Row, class Container, class Add>
Loader Rows(std::string name, Container Tables::*container, std::vector<Column<Row>> columns,
            Add add) {
  const size_t needed = ColumnsNeeded(columns);
  return {std::move(name), needed, [=](const Table& table, Tables& tables, LoadPosition& at) {
            (tables.*container).clear();
            for (at.row = 0; at.row < table.Rows(); ++at.row) {
              Row row;
              ReadRow(table, columns, at, row);
              add(tables.*container, std::move(row));
            }
          }};
}

template <class Key, class Row>
void AddOnce(std::map<Key, Row>& map, const Key& key, Row row) {
  if (!map.try_emplace(key, std::move(row)).second) throw TableError("repeats an earlier key");
}

template <class Row>
Loader List(std::string name, std::vector<Row> Tables::*list, Columns<Row> columns) {
  return Rows(std::move(name), list, std::move(columns),
              [](auto& rows, Row row) { rows.push_back(std::move(row)); });
}

template <class Key, class Row>
Loader Map(std::string name, std::map<Key, Row> Tables::*map, Key Row::*key, Columns<Row> columns) {
  return Rows(std::move(name), map, std::move(columns), [=](auto& rows, Row row) {
    const Key k = row.*key;
    AddOnce(rows, k, std::move(row));
  });
}

template <class Key, class Row>
Loader Map(std::string name, std::map<Key, std::map<Key, Row>> Tables::*map, Key Row::*id,
           Key Row::*level, Columns<Row> columns) {
  return Rows(std::move(name), map, std::move(columns), [=](auto& rows, Row row) {
    auto& levels = rows[row.*id];
    const Key k = row.*level;
    AddOnce(levels, k, std::move(row));
  });
}

template <class Row>
Loader Map(std::string name, std::map<std::string, Row> Tables::*map, uint32_t Row::*first,
           uint32_t Row::*second, Columns<Row> columns) {
  return Rows(std::move(name), map, std::move(columns), [=](auto& rows, Row row) {
    const std::string key = PairKey(row.*first, row.*second);
    AddOnce(rows, key, std::move(row));
  });
}

// A table of keys and plain values.
template <class Key, class Value>
Loader Pairs(std::string name, std::map<Key, Value> Tables::*map, CellRule rule = {}) {
  using Pair = std::pair<Key, Value>;
  return Rows(std::move(name), map,
              std::vector<Column<Pair>>{{0, &Pair::first, rule}, {1, &Pair::second, rule}},
              [](auto& rows, Pair pair) { AddOnce(rows, pair.first, std::move(pair.second)); });
}

enum class NoRow { kFails, kKeepsOld, kClears };

// A table of which only the first row counts.
template <class Row>
Loader Single(std::string name, Row Tables::*record, Columns<Row> columns,
              NoRow no_row = NoRow::kFails) {
  const size_t needed = ColumnsNeeded(columns);
  return {std::move(name), needed, [=](const Table& table, Tables& tables, LoadPosition& at) {
            if (no_row == NoRow::kClears) tables.*record = {};
            if (table.Rows() == 0 && no_row != NoRow::kFails) return;
            at.row = 0;
            ReadRow(table, columns, at, tables.*record);
          }};
}

// Like Single(), for values that are members of Tables themselves.
Loader Values(std::string name, std::vector<Column<Tables>> columns);

// One list for each subject. The file that describes a subject's tables also holds its lookups. It
// names the list's type at `return`, or else GCC's error for a misspelt column is about the whole
// list.
std::vector<Loader> ArmyLoaders();
std::vector<Loader> CityLoaders();
std::vector<Loader> ContestLoaders();
std::vector<Loader> EventLoaders();
std::vector<Loader> ExpeditionLoaders();
std::vector<Loader> GuildLoaders();
std::vector<Loader> HelpLoaders();
std::vector<Loader> ItemLoaders();
std::vector<Loader> PlayerLoaders();
std::vector<Loader> QuestLoaders();
std::vector<Loader> ResearchLoaders();
std::vector<Loader> ServerLoaders();
std::vector<Loader> StoreLoaders();
std::vector<Loader> WorldLoaders();
