#include "engine/platform/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>

#include "engine/platform/log.h"
#include "engine/platform/resources.h"

namespace engine {

namespace {

constexpr int kChannels = 32;
constexpr int kVoices = 4;  // how often one sound may play at a time; more only hurts the ears

std::mutex mutex;  // guards everything below: files are read on another thread
bool open = false;

class Source final : public SoundSource {
 public:
  void Play() override {
    const std::lock_guard lock(mutex);
    if (loop)
      state_ = kPlaying;
    else if (paused_shots_)
      paused_shots_ = false;
    else if (chunk_ && Voices() < kVoices)
      Mix_PlayChannel(-1, chunk_, 0);
    Follow();
  }
  void Pause() override {
    const std::lock_guard lock(mutex);
    if (state_ == kPlaying) state_ = kPaused;
    if (!loop) paused_shots_ = Voices() > 0;
    Follow();
  }
  void Stop() override {
    const std::lock_guard lock(mutex);
    state_ = kStopped;
    paused_shots_ = false;
    ForEachVoice([](int channel) { Mix_HaltChannel(channel); });
  }
  bool playing() const override {
    const std::lock_guard lock(mutex);
    return loop ? state_ == kPlaying : !paused_shots_ && Voices() > 0;
  }
  void SetVolume(float volume) override {
    const std::lock_guard lock(mutex);
    volume_ = volume > 0 ? std::min(volume, 1.f) : 0;
    if (chunk_) Mix_VolumeChunk(chunk_, static_cast<int>(volume_ * MIX_MAX_VOLUME + 0.5f));
  }
  float volume() const override {
    const std::lock_guard lock(mutex);
    return volume_;
  }

  void Take(Mix_Chunk* chunk) {  // null: there is no file, or the device is closing
    if (chunk_) Mix_FreeChunk(chunk_);
    chunk_ = chunk;
    if (chunk_) Mix_VolumeChunk(chunk_, static_cast<int>(volume_ * MIX_MAX_VOLUME + 0.5f));
    Follow();
  }

 private:
  // Makes the channels do what was asked for.
  void Follow() {
    if (!chunk_) return;
    if (loop && state_ == kPlaying && Voices() == 0) Mix_PlayChannel(-1, chunk_, -1);
    const bool halted = loop ? state_ == kPaused : paused_shots_;
    ForEachVoice([halted](int channel) { halted ? Mix_Pause(channel) : Mix_Resume(channel); });
  }
  template <class Do>
  void ForEachVoice(Do what) const {
    for (int i = 0; chunk_ && i < kChannels; i++)
      if (Mix_Playing(i) && Mix_GetChunk(i) == chunk_) what(i);
  }
  int Voices() const {
    int count = 0;
    ForEachVoice([&count](int) { count++; });
    return count;
  }

  enum { kStopped, kPlaying, kPaused } state_ = kStopped;  // only used by loops
  bool paused_shots_ = false;
  float volume_ = 1;
  Mix_Chunk* chunk_ = nullptr;
};

std::map<std::string, Source, std::less<>> sources;
std::deque<std::string> unread;
std::condition_variable_any more;
std::jthread reader;

void ReadFiles(std::stop_token stop) {
  for (std::unique_lock lock(mutex); more.wait(lock, stop, [] { return !unread.empty(); });) {
    const std::string name = unread.front();
    unread.pop_front();
    lock.unlock();
    Mix_Chunk* chunk = nullptr;
    for (const char* kind : {".ogg", ".wav"}) {
      const std::string file = ResourcePath("sound/" + name + kind);
      if (chunk || !std::filesystem::exists(file)) continue;
      chunk = Mix_LoadWAV(file.c_str());
      if (!chunk) Log("Cannot read " + file + ": " + Mix_GetError());
    }
    lock.lock();
    sources[name].Take(chunk);
  }
}

}  // namespace

void OpenSound() {
  if (open) return;
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) == 0)
    return Log("No sound: there is no audio device");
  if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 1, 1024) != 0)
    return Log(std::string("No sound: ") + Mix_GetError());
  Mix_AllocateChannels(kChannels);
  const std::lock_guard lock(mutex);
  open = true;
  for (const auto& [name, source] : sources) unread.push_back(name);
  reader = std::jthread(ReadFiles);
}

void CloseSound() {
  if (!open) return;
  reader.request_stop();
  reader.join();
  const std::lock_guard lock(mutex);
  unread.clear();
  Mix_HaltChannel(-1);
  for (auto& [name, source] : sources) source.Take(nullptr);
  Mix_CloseAudio();
  open = false;
}

void SuspendSound(bool rest) {
  static bool wanted = false;
  if (rest) {
    wanted = wanted || open;
    CloseSound();
  } else if (wanted) {
    OpenSound();
    wanted = !open;  // if the device has gone meanwhile, the next call tries again
  }
}

SoundSource& Sound(std::string_view name) {
  const std::lock_guard lock(mutex);
  const auto [source, added] = sources.try_emplace(std::string(name));
  if (added && open) {
    unread.emplace_back(name);
    more.notify_one();
  }
  return source->second;
}

}  // namespace engine
