#include "engine/platform/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <fstream>
#include <future>
#include <map>
#include <mutex>
#include <span>
#include <sstream>
#include <thread>

#include "engine/platform/log.h"
#include "engine/platform/resources.h"

namespace engine {

namespace {

constexpr int kChannels = 32;
constexpr int kVoices = 4;  // how often one sound may play at a time; more only hurts the ears
constexpr int kTwice = 40;  // milliseconds: begun again this soon, a sound would only be louder
constexpr float kFade = .15f * 44100;  // samples: music that began or ended at once would crack

// Files are read on another thread, and this guards everything below. None of it is destroyed: when
// the program ends, a thread may still wait for a file or for the sound server.
std::mutex mutex;
std::atomic<bool> open = false;
auto& unread = *new std::deque<std::string>;

class Source final : public SoundSource {
 public:
  void Play() override {
    const std::lock_guard lock(mutex);
    const Uint64 now = SDL_GetTicks64();
    if (loop) {
      if (state_ == kStopped) ForEachVoice(HaltIfPaused);
      state_ = kPlaying;
    } else if (paused_shots_) {
      paused_shots_ = false;
    } else if (chunk_ && unread.empty() && Voices() < kVoices && now >= begun_ + kTwice) {
      Mix_PlayChannel(-1, chunk_, 0);
      begun_ = now;
    }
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
    if (!loop) ForEachVoice(Mix_HaltChannel);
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
    level_ = 0;
    if (chunk_) Mix_VolumeChunk(chunk_, static_cast<int>(volume_ * MIX_MAX_VOLUME + 0.5f));
  }
  // Makes the channels do what was asked for. Sounds begin when all files are read: nothing can be
  // heard while SDL_mixer unpacks one, and a frame that begins a sound would have to wait.
  void Follow() {
    if (!chunk_) return;
    if (loop && state_ == kPlaying && Voices() == 0 && unread.empty()) {
      const int channel = Mix_GroupAvailable(-1);
      Mix_RegisterEffect(channel, Fade, nullptr, this);
      Mix_PlayChannel(channel, chunk_, -1);
    }
    if (!loop || state_ == kPlaying) ForEachVoice(paused_shots_ ? Mix_Pause : Mix_Resume);
  }

 private:
  // SDL_mixer calls this on its own thread, for each piece of music that it is about to mix. Music
  // that is paused or stopped first fades out; a stopped one keeps its channel until it is begun
  // anew.
  static void Fade(int channel, void* piece, int bytes, void* source) {
    auto& music = *static_cast<Source*>(source);
    const float step = (music.state_ == kPlaying ? 1 : -1) / kFade;
    for (Sint16& sample : std::span(static_cast<Sint16*>(piece), size_t(bytes) / 2)) {
      music.level_ = std::clamp(music.level_ + step, 0.f, 1.f);
      sample = static_cast<Sint16>(float(sample) * music.level_);
    }
    if (music.level_ == 0) Mix_Pause(channel);
    if (music.state_ == kPlaying) Mix_Resume(channel);  // in case Play() was called just now
  }
  static void HaltIfPaused(int channel) {
    if (Mix_Paused(channel)) Mix_HaltChannel(channel);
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

  enum State { kStopped, kPlaying, kPaused };
  std::atomic<State> state_ = kStopped;  // only used by loops
  float level_ = 0;                      // of a loop: how far it has faded in, from 0 to 1
  bool paused_shots_ = false;
  Uint64 begun_ = 0;  // when the last shot began
  float volume_ = 1;
  Mix_Chunk* chunk_ = nullptr;
};

auto& sources = *new std::map<std::string, Source, std::less<>>;
auto& more = *new std::condition_variable_any;
auto& reader = *new std::jthread;

// Sounds are mixed at half their volume, and this doubles the sum. Where too many coincide, all of
// them become quieter for a moment: cut-off peaks would crackle.
void Limit(void*, Uint8* stream, int bytes) {
  static float peak = 0;
  for (Sint16& sample : std::span(reinterpret_cast<Sint16*>(stream), size_t(bytes) / 2)) {
    peak = std::max({peak * .9999f, std::abs(float(sample)), 16384.f});
    sample = static_cast<Sint16>(float(sample) / peak * 32767);
  }
}

void ReadFiles(std::stop_token stop) {
  const auto due = [&stop] { return !unread.empty() && !stop.stop_requested(); };
  for (std::unique_lock lock(mutex); more.wait(lock, stop, due);) {
    const std::string name = unread.front();
    lock.unlock();
    Mix_Chunk* chunk = nullptr;
    for (const char* kind : {".ogg", ".wav"}) {
      const std::string file = ResourcePath("sound/" + name + kind);
      std::ifstream in(file, std::ios::binary);
      if (chunk || !in) continue;
      // SDL would use fread(), and since Debian 13, a program doesn't end before that returns.
      std::ostringstream bytes;
      bytes << in.rdbuf();
      chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.view().data(), int(bytes.view().size())), 1);
      if (!chunk) Log("Cannot read " + file + ": " + Mix_GetError());
    }
    lock.lock();
    sources[name].Take(chunk);
    unread.pop_front();
    for (auto& [other, source] : sources) source.Follow();
  }
}

void OpenDevice() {
  if (open) return;
  // SDL counts these calls. At the 256th it would start over, and ignore what the player types.
  if (!SDL_WasInit(SDL_INIT_AUDIO)) SDL_InitSubSystem(SDL_INIT_AUDIO);
  if (SDL_GetNumAudioDevices(0) == 0) return Log("No sound: there is no audio device");
  if (Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 1, 1024, nullptr, 0) != 0)
    return Log(std::string("No sound: ") + Mix_GetError());
  Mix_MasterVolume(MIX_MAX_VOLUME / 2);
  Mix_SetPostMix(Limit, nullptr);
  Mix_AllocateChannels(kChannels);
  const std::lock_guard lock(mutex);
  for (const auto& [name, source] : sources) unread.push_back(name);
  reader = std::jthread(ReadFiles);
  open = true;
}

void CloseDevice() {
  if (!open) return;
  reader.request_stop();
  reader.join();
  {
    const std::lock_guard lock(mutex);
    unread.clear();
    Mix_HaltChannel(-1);
    for (auto& [name, source] : sources) source.Take(nullptr);
    open = false;
  }
  Mix_CloseAudio();
}

std::future<void>& last = *new std::future<void>;  // its destructor would wait

bool Done(int seconds = 0) {
  return !last.valid() || last.wait_for(std::chrono::seconds(seconds)) == std::future_status::ready;
}

// Opens or closes the device on another thread, after what was asked for before. The desktop's
// sound server may never answer, for example while the headset is asleep.
void Ask(void (*what)()) {
  static void (*asked)() = nullptr;
  if (std::exchange(asked, what) == what && !Done()) return;  // each change of focus asks again
  last = std::async(std::launch::async, [what, before = std::move(last)]() mutable {
    before = {};
    what();
    SDL_TLSCleanup();  // what SDL remembers of this thread
  });
}

}  // namespace

void OpenSound() { Ask(OpenDevice); }

bool CloseSound() {
  Ask(CloseDevice);
  return Done(1);
}

void SuspendSound(bool rest) {
  static bool wanted = false;  // whether there was a device to release
  if (rest) wanted = wanted || !Done() || open;
  if (wanted) Ask(rest ? CloseDevice : OpenDevice);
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
