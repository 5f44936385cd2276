// Named sources of sound. Without a sound device, or without a file of that name in
// resources/sound, they are silent but keep their state and volume.
#pragma once
#include <atomic>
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
  virtual void SetVolume(float volume) = 0;  // 0 to 1; anything else is clamped
  virtual float volume() const = 0;
  std::atomic<bool> loop = false;  // set it before Play
};

void OpenSound();   // if there is no sound, logs why
bool CloseSound();  // false: a sound server or a file is slow; SDL_Quit() must not be called
void SuspendSound(bool rest);  // true: releases the device for a while; afterwards loops begin anew
SoundSource& Sound(std::string_view name);  // always the same one; it lives until the program ends

}  // namespace engine
