// Named sources of sound. Without a sound device, or without a file of that name in
// resources/sound, they are silent but keep their state and volume.
#pragma once
#include <string>
#include <string_view>

namespace engine {

class SoundSource {
 public:
  virtual ~SoundSource() = default;
  virtual void Play() = 0;  // goes on where it was paused; a one-shot sounds once more
  virtual void Pause() = 0;
  virtual void Stop() = 0;
  virtual bool playing() const = 0;
  virtual void SetVolume(float volume) = 0;  // 0 to 1; beyond, the nearest of them
  virtual float volume() const = 0;
  bool loop = false;  // set it before Play
};

void OpenSound();  // logs why there is none, if so
void CloseSound();
void RestSound(bool rest);  // gives the device back for a while; loops begin anew after it
SoundSource& Sound(std::string_view name);  // the same one at each call, to the program's end

}  // namespace engine
