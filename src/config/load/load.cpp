#include "config/load/load.h"

#include "config/load/loader.h"
#include "engine/platform/files.h"
#include "engine/platform/log.h"
#include "net/scrambler.h"

Tables CommonMB::tables;

namespace {

const std::multimap<std::string, Loader>& AllLoaders() {
  static const auto all = [] {
    std::multimap<std::string, Loader> loaders;
    for (auto subject : {ArmyLoaders, CityLoaders, ContestLoaders, EventLoaders, ExpeditionLoaders,
                         GuildLoaders, HelpLoaders, ItemLoaders, PlayerLoaders, QuestLoaders,
                         ResearchLoaders, ServerLoaders, StoreLoaders, WorldLoaders}) {
      for (Loader& loader : subject()) loaders.emplace(loader.table, std::move(loader));
    }
    return loaders;
  }();
  return all;
}

void Fill(const Loader& loader, const Table& table, Tables& tables) {
  const bool missing = table.Columns() == 0;
  if (!missing && table.Columns() < loader.columns) {
    throw TableError("needs " + std::to_string(loader.columns) + " columns and has " +
                     std::to_string(table.Columns()));
  }
  LoadPosition at;
  try {
    loader.fill(table, tables, at);
  } catch (const TableError& error) {
    std::string place;
    if (at.row != LoadPosition::kNone) place = "line " + std::to_string(at.row + 2);
    if (at.column != LoadPosition::kNone) {
      place += ", column " + std::to_string(at.column) + " (" + table.ColumnName(at.column) + ")";
    }
    throw TableError((place.empty() ? "" : place + ": ") + error.what());
  }
}

}  // namespace

TableSource PlainTables(const std::string& folder) {
  return [folder](const std::string& table) {
    return engine::ReadFile(folder + "/" + table + ".txt");
  };
}

TableSource ScrambledTables(const std::string& folder) {
  return [folder](const std::string& table) {
    auto text = engine::ReadFile(folder + "/" + table + ".txt");
    if (text) CSM::DecodeTable({reinterpret_cast<uint8_t*>(text->data()), text->size()});
    return text;
  };
}

void LoadTable(const std::string& table, const TableSource& source, Tables& tables) {
  const auto [first, last] = AllLoaders().equal_range(table);
  try {
    if (first == last) throw TableError("is unknown");
    auto text = source(table);
    if (!text && !first->second.optional) throw TableError("cannot be read");
    const Table rows = text ? MBDeal::readMBFromBytes(std::move(*text)) : Table();
    for (auto loader = first; loader != last; ++loader) Fill(loader->second, rows, tables);
  } catch (const TableError& error) {
    throw TableError("table " + table + ": " + error.what());
  }
}

void CommonMB::InitialConfig(const TableSource& built_in, Tables& into) {
  LoadTable("MB/Config", built_in, into);
}

void CommonMB::InitialClientVersion(const TableSource& built_in, Tables& into) {
  LoadTable("MB/BigVersion", built_in, into);
}

void CommonMB::InitialVersion(const TableSource& built_in, const TableSource& cache, Tables& into) {
  InitialClientVersion(built_in, into);
  LoadTable("version", cache, into);
}

void CommonMB::InitialMB(const TableSource& built_in, const TableSource& cache, Tables& into) {
  for (const std::string& table : LoadOrder()) {
    LoadTable(table, table.starts_with("MB/") ? built_in : cache, into);
  }
  // These tables only suggest names to new players: a faulty one must not keep anybody out.
  for (const char* table : {"player_name", "player_name_en"}) {
    try {
      LoadTable(table, cache, into);
    } catch (const TableError& error) {
      engine::Log(error.what());
    }
  }
}
