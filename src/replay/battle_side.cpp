/*
 * Lays out one half of the field and keeps its ground sliding. InitialSide picks the look of
 * attackers or defenders and binds the cells; Deploy and At use those bindings, so it has to come
 * first. From then on, Update derives the zoom and the ground's place from the clock.
 */
#include "replay/battle_side.h"

#include "engine/layout/layout.h"

namespace {

struct SideLook {
  const char* ground;
  Vec origin;  // of the side's rotated space, from the middle of the field
  float turn;
  std::array<Vec, BattleSide::kCells> cells;  // the front row first
};

constexpr SideLook kAttackers{"battle_left",
                              {-156, 31},
                              63.5f,
                              {{{0, 0}, {80, 25}, {160, 50}, {-20, -70}, {60, -45}, {140, -20}}}};
// Column 0 lies at x = 160 here but at x = 0 for the attackers: the two spaces are turned half a
// circle apart, so equal columns face each other.
constexpr SideLook kDefenders{"battle_right",
                              {147, -47},
                              243.5f,
                              {{{160, 40}, {80, 15}, {0, -10}, {140, -30}, {60, -55}, {-20, -80}}}};

}  // namespace

// Only upright boxes can clip, so the slanted edge is made of steps; the blade hides them.
void BattleGround::Draw(engine::Painter& painter) {
  if (!blade) return TileMap::Draw(painter);
  constexpr float kStep = 8;
  const Vec screen = engine::ScreenSize(), middle = blade->OnScreen().at;
  const engine::Placement here = object().OnScreen();
  for (float y = 0; y < screen.y; y += kStep) {
    // The edge runs at 45 degrees through the blade's middle, measured at the strip's centre: with
    // the middle at (400, 300), the strip from 296 to 304 begins at x = 400.
    const float edge = middle.x + middle.y - (y + kStep / 2);
    const Box step = Box::Between({edge, y}, {screen.x, y + kStep});
    painter.Enter(here, &step, {});
    TileMap::Draw(painter);
  }
}

float BattleSide::Zoom() {
  constexpr float kArmiesWidth = 560;
  return std::min(1.f, engine::Canvas().size().x / kArmiesWidth);
}

void BattleSide::InitialSide(bool attack, Object& blade) {
  const SideLook& look = attack ? kAttackers : kDefenders;
  const float towards = attack ? 1 : -1;
  begun_ = engine::Now();
  ahead_ = Vec{2, 1} * (towards / std::sqrt(5.f));
  ground->SetTiles({look.ground}, 1, engine::ArtSize(look.ground));
  if (!attack) ground->blade = blade;
  turned->SetPosition(look.origin);
  // The cells get the opposite turn, which cancels this one. Position and turn must be set before
  // the loop, which derives each cell's depth from them.
  turned->SetTurn(-look.turn);
  ships->SetScale({towards, 1});
  for (int i = 0; i < kCells; ++i) {
    Object& cell =
        engine::BuildLayout("Battle/Cell", troop_tween->object(), "Pos" + std::to_string(i));
    cell.SetPosition(look.cells[i]);
    cell.SetTurn(look.turn);
    // Whatever is lower on the screen is nearer.
    const float height = turned->InParent().Of(look.cells[i]).y;
    cell.SetDepth(field::kTroopDepth + height * .0005f);
    cells[i].Bind(cell);
    cells[i]->InitialInactive(attack);
  }
}

void BattleSide::Deploy(const BattleLogicManager::Grid& troops) {
  for (int i = 0; i < kCells; ++i) cells[i]->InitialMatrixData(troops[i]);
}

BattleMatrix& BattleSide::At(int32_t row, int32_t column) const {
  return *cells.at(row * BattleLogicManager::MAX_COLUMN + column);
}

void BattleSide::Update() {
  const float zoom = Zoom();
  zoomed->SetScale({zoom, zoom});
  // Reckoned from the start, not summed up by frame, so slow frames lose no ground: 2 s at zoom .5
  // make 60 units.
  const auto driven = static_cast<float>(engine::Now() - begun_) * field::kMarchSpeed * zoom;
  ground->Slide(ahead_ * -driven);
}

void BattleSide::ShockScreen() {
  engine::TweenOf(object(), Tween::Kind::kPosition).PlayForward();
  // A shock within .6 s of the last cancels the pending reset, which would otherwise cut the new
  // one short.
  Stop("CloseShockScreen");
  Run("CloseShockScreen", CloseShockScreen(.6));
}

Routine BattleSide::CloseShockScreen(double delay) {
  co_await Wait(delay);
  engine::TweenOf(object(), Tween::Kind::kPosition).Reset();
}
