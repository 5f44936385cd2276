#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/widgets/clip.h"
#include "engine/widgets/sprite.h"

namespace engine {

// A picture of the scene that plays clips.
class AnimatedSprite : public ScenePicture {
 public:
  using Handler = std::function<void(AnimatedSprite&, const Clip&, int picture)>;

  std::string clip;    // the one that Play() plays
  bool plays = false;  // starts by itself in its first frame
  float rate = 0;      // pictures per second; 0: as the clip says
  Handler on_end;      // each time a clip has been played through, which a loop never is
  Handler on_event;    // at every picture that has an event: see Clip::events

  void Play() { Play(clip); }
  void Play(std::string_view name);  // from its first picture; one that doesn't exist is ignored
  void Stop();                       // the current picture stays, nothing is reported
  void SetArt(std::string art);      // also stops the clip
  bool playing() const { return playing_ != nullptr; }

  void Start() override;
  void Update() override;
  void Draw(Painter& painter) override;

 private:
  std::shared_ptr<const Clip> playing_;
  double begun_ = 0;
  int next_ = 0;  // the picture whose turn comes next
  Pose pose_;
};

}  // namespace engine
