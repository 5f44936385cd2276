// The surface of the world map. It stays where it is, and moves the grid of slots under the finger.
#pragma once
#include "shell/engine_names.h"
#include "world/map/map_grid.h"

class TiledDraggablePanel : public Component {
 public:
  float momentumStrength = 9;  // how quickly a glide slows down
  float momentumAmount = 35;   // how much a drag adds to it
  Vec currentMomentum;

  void SetLocation(int32_t X, int32_t Y);  // in the middle, as far as the world's edge allows
  void ResetPacket1() { draggableStorge->ReUnpack1(); }

  void MakeRoom(const Object& tile);  // glides the map until no window covers it

  // Moves the map by whole units; the remainder is kept for the next move.
  void MoveRelative(Vec relative);
  void RestrictWithinBounds();
  bool shouldMove() const;

  void Start() override;
  void LateUpdate() override;
  bool CatchesDrags() const override { return true; }
  void Press(const Touch& touch) override;
  void Drag(const Touch& touch) override;
  void Release(const Touch& touch) override;

  Field<TiledStorge> draggableStorge;
  BOOST_DESCRIBE_CLASS(TiledDraggablePanel, (), (draggableStorge), (), ())

 private:
  void FitScreen();
  void Travel(Vec way);

  Vec clip_;  // the size that the grid has to cover
  Vec mLastPos, mBasedOnDelta;
  float to_go_ = 0;            // units that the map still glides to the left for MakeRoom
  std::optional<int> finger_;  // the finger that holds the map; other fingers don't move it
  double last_frame_ = 0;
};

// Makes its object a place where the player can grab the map.
class TiledDragPanelContents : public Component {
 public:
  void Start() override { draggablePanel = object().Above<TiledDraggablePanel>(); }
  bool Touchable() const override { return true; }
  void Tap() override;

 private:
  Ref<TiledDraggablePanel> draggablePanel;
};
