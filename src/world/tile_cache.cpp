#include "world/tile_cache.h"

#include "config/march_time.h"
#include "net/request.h"
#include "net/text.h"
#include "protocol/world.h"
#include "world/map/map_panel.h"

namespace {

using UnitStatus = TiledCacheUnit::UnitStatus;
constexpr uint32_t kBlockSide = TiledCacheUnit::kSide;

TiledCityEntry EntryOf(const SimpleCityCard& row) {
  return {.nAccountID = row.nAccountID1,
          .CharName = DataConvert::BytesToStr(row.szName3),
          .GuildName = DataConvert::BytesToStr(row.szGuildName5),
          .level = row.CharLevel9,
          .nPosX = row.nPosX6,
          .nPosY = row.nPosY7,
          .bProtect = row.bProtected8,
          .TotalForce = row.nTotalArmyForce10,
          .Siege = row.bOccupied11,
          .Friend = row.Friend12};
}

TiledResEntry EntryOf(const WorldResSimpleInfo& row) {
  return {.nType = row.nType3,
          .nLevel = row.nLevel4,
          .nPosX = row.nPosX1,
          .nPosY = row.nPosY2,
          .Occupy = row.State5};
}

TiledOtherEntry EntryOf(const ExtTileUnit& row) {
  return {.nType = row.nType3,
          .nPosX = row.nPosX1,
          .nPosY = row.nPosY2,
          .nExtData1 = static_cast<uint32_t>(row.nExtData4),
          .nExtData2 = static_cast<uint32_t>(row.nExtData5),
          .nExtData3 = static_cast<uint32_t>(row.nExtData6)};
}

// If the reply is too short for one of its tables, the tables before it still count.
void FillBlock(TiledCacheUnit& block, const STC_GAMECMD_BROWSE_WORLD_T& head, Body rows) {
  block.st = UnitStatus::Ready;
  block.CityCards.fill({});
  block.ResCards.fill({});
  block.OtherTileCards.fill({});
  const auto store = [&]<class Row, class Cells>(const std::vector<Row>& table, Cells& cells) {
    for (const Row& row : table) {
      auto entry = EntryOf(row);
      // In the map's top and bottom rows, only cities count.
      const bool rim = entry.nPosY == 0 || entry.nPosY == kMapTiles - 1;
      if (rim && !std::is_same_v<Row, SimpleCityCard>) continue;
      const uint32_t x = entry.nPosX - head.nPosXBegin2, y = entry.nPosY - head.nPosYBegin3;
      if (x < kBlockSide && y < kBlockSide) cells[y * kBlockSide + x] = std::move(entry);
    }
    if (!table.empty()) block.st1 = UnitStatus::ReadyCity;
  };
  store(DataConvert::TakeRows<SimpleCityCard>(rows, head.nCityNum6), block.CityCards);
  store(DataConvert::TakeRows<WorldResSimpleInfo>(rows, head.nResNum7), block.ResCards);
  store(DataConvert::TakeRows<ExtTileUnit>(rows, head.nExtTileUnitNum8), block.OtherTileCards);
}

int32_t BlocksApart(const TiledCacheUnit& block, int32_t tile_x, int32_t tile_y) {
  return std::abs(block.tx - tile_x) + std::abs(block.ty - tile_y);
}

template <class Entry>
Entry* EntryIn(std::optional<Entry>* cell) {
  return cell && *cell ? &**cell : nullptr;
}

}  // namespace

// ---- what stands on a tile

TiledCacheUnit* TiledStorgeCacheData::BlockOf(int32_t X, int32_t Y) {
  if (!IsOnMap(X, Y)) return nullptr;
  for (auto& block : mCacheUnits)
    if (block && block->tx == X / _CAPACITY && block->ty == Y / _CAPACITY) return block.get();
  return nullptr;
}

template <class Entry>
std::optional<Entry>* TiledStorgeCacheData::CellOf(
    TiledCacheUnit::Cells<Entry> TiledCacheUnit::*table, int32_t X, int32_t Y) {
  TiledCacheUnit* const block = BlockOf(X, Y);
  if (!block || block->st1 != UnitStatus::ReadyCity) return nullptr;
  return &(block->*table)[Y % _CAPACITY * _CAPACITY + X % _CAPACITY];
}

TiledCityEntry* TiledStorgeCacheData::GetCity(int32_t X, int32_t Y) {
  return EntryIn(CellOf(&TiledCacheUnit::CityCards, X, Y));
}

TiledResEntry* TiledStorgeCacheData::GetResCity(int32_t X, int32_t Y) {
  return EntryIn(CellOf(&TiledCacheUnit::ResCards, X, Y));
}

TiledOtherEntry* TiledStorgeCacheData::GetOtherTile(int32_t X, int32_t Y) {
  return EntryIn(CellOf(&TiledCacheUnit::OtherTileCards, X, Y));
}

TileEntry TiledStorgeCacheData::EntryAt(int32_t X, int32_t Y) {
  if (const TiledCityEntry* const city = GetCity(X, Y)) return *city;
  if (const TiledResEntry* const site = GetResCity(X, Y)) return *site;
  if (const TiledOtherEntry* const other = GetOtherTile(X, Y)) return *other;
  return {};
}

// ---- fetching

const TiledCacheUnit* TiledStorgeCacheData::LoadUnit(int32_t tile_x, int32_t tile_y,
                                                     UnitStatus& state) {
  state = UnitStatus::Loading;
  const auto held = [&](const auto& block) {
    return block && block->tx == tile_x && block->ty == tile_y;
  };
  const auto found =
      std::ranges::find_if(mCacheUnits, [&](const auto& block) { return !block || held(block); });
  if (found != mCacheUnits.end() && *found) return found->get();
  if (!TcpMsger::instance().InSession()) {  // the next login has the map ask again
    state = UnitStatus::None;
    return nullptr;
  }
  if (mDelayLoading) return nullptr;

  // A block behind an empty place in the cache may already be waiting for this reply.
  const bool asked = std::ranges::any_of(mCacheUnits, [&](const auto& block) {
    return held(block) && block->st == UnitStatus::Loading;
  });
  auto& block = found != mCacheUnits.end() ? *found : FarthestFrom(tile_x, tile_y);
  if (!block) block = std::make_unique<TiledCacheUnit>();
  block->tx = tile_x;
  block->ty = tile_y;
  block->st = block->st1 = UnitStatus::Loading;
  if (!asked) {
    mLoadingUnits[{tile_x, tile_y}]++;
    RequestTiledCacheData(tile_x, tile_y);
  }
  return block.get();
}

std::unique_ptr<TiledCacheUnit>& TiledStorgeCacheData::FarthestFrom(int32_t tile_x,
                                                                    int32_t tile_y) {
  return *std::ranges::max_element(
      mCacheUnits, {}, [&](const auto& block) { return BlocksApart(*block, tile_x, tile_y); });
}

UnitStatus TiledStorgeCacheData::GetTileStatus(int32_t X, int32_t Y) {
  UnitStatus state{};
  const TiledCacheUnit* const block = LoadUnit(X / _CAPACITY, Y / _CAPACITY, state);
  return block ? block->st : state;
}

bool TiledStorgeCacheData::IsLoaded(int32_t X, int32_t Y) {
  const TiledCacheUnit* const block = BlockOf(X, Y);
  return block && block->st == UnitStatus::Ready;
}

bool TiledStorgeCacheData::isValidUnit(int32_t tile_x, int32_t tile_y) {
  return IsOnMap(int64_t{tile_x} * _CAPACITY, int64_t{tile_y} * _CAPACITY);
}

void TiledStorgeCacheData::RequestTiledCacheData(int32_t tile_x, int32_t tile_y) {
  const uint32_t x = tile_x * kBlockSide, y = tile_y * kBlockSide;
  Send(CTS_GAMECMD_BROWSE_WORLD_T{.nPosXBegin3 = x,
                                  .nPosYBegin4 = y,
                                  .nPosXEnd5 = x + kBlockSide,
                                  .nPosYEnd6 = y + kBlockSide});
}

void TiledStorgeCacheData::ProcessMapCacheCity(Body data) {
  const auto head = DataConvert::Take<STC_GAMECMD_BROWSE_WORLD_T>(data);
  const int32_t tile_x = head.nPosXBegin2 / kBlockSide, tile_y = head.nPosYBegin3 / kBlockSide;
  const auto awaited = mLoadingUnits.find({tile_x, tile_y});
  if (awaited == mLoadingUnits.end()) return;
  if (--awaited->second == 0) mLoadingUnits.erase(awaited);
  for (auto& block : mCacheUnits) {
    if (!block || block->tx != tile_x || block->ty != tile_y) continue;
    if (block->st == UnitStatus::Ready) DisbandForUnpack1();  // the map shows the earlier reply
    FillBlock(*block, head, data);
  }
}

void TiledStorgeCacheData::SetAutoDelay(bool delay) {
  if (!delay) return Run("AutoCooldown", AutoCooldown());
  Stop("AutoCooldown");
  mDelayLoading = true;
}

Routine TiledStorgeCacheData::AutoCooldown() {
  co_await Wait(.3);
  mDelayLoading = false;
}

// ---- changes

void TiledStorgeCacheData::DisbandForUnpack1() {
  if (GPS) GPS->ResetPacket1();
}

void TiledStorgeCacheData::GPSRefreshAllUnit() {
  mCacheUnits = {};
  DisbandForUnpack1();
}

void TiledStorgeCacheData::GPSDisbandUnit(int32_t nPosX, int32_t nPosY) {
  if (!IsOnMap(nPosX, nPosY)) return;
  for (auto& block : mCacheUnits)
    if (block && BlocksApart(*block, nPosX / _CAPACITY, nPosY / _CAPACITY) <= 1) block.reset();
  DisbandForUnpack1();
}

void TiledStorgeCacheData::RefreshOtherTile(uint32_t PosX, uint32_t PosY) {
  if (BlockOf(PosX, PosY)) DisbandForUnpack1();
}

void TiledStorgeCacheData::RefreshWorldRes(uint32_t PosX, uint32_t PosY, uint8_t Occupy) {
  if (TiledResEntry* const site = GetResCity(PosX, PosY)) site->Occupy = Occupy;
  RefreshOtherTile(PosX, PosY);
}

void TiledStorgeCacheData::RefreshOtherTileOccupy(uint32_t PosX, uint32_t PosY, uint8_t Occupy) {
  if (TiledOtherEntry* const mine = GetOtherTile(PosX, PosY)) mine->nExtData2 = Occupy;
  RefreshOtherTile(PosX, PosY);
}

void TiledStorgeCacheData::RefreshSiegeCity(uint32_t PosX, uint32_t PosY, uint8_t Occupy) {
  if (TiledCityEntry* const city = GetCity(PosX, PosY)) city->Siege = Occupy;
  RefreshOtherTile(PosX, PosY);
}

bool TiledStorgeCacheData::DeleteWorldResCity(int32_t X, int32_t Y) {
  auto* const cell = CellOf(&TiledCacheUnit::ResCards, X, Y);
  return cell && std::exchange(*cell, std::nullopt).has_value();
}
