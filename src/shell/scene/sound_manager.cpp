#include "shell/scene/sound_manager.h"

#include "engine/platform/chance.h"
#include "engine/platform/settings.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

static constexpr const char* kSounds[] = {
    "ClickMusic",        "DrawMusic",    "TankFire",    "TankHit",           "HowitzerFire",
    "HowitzerHit",       "AircraftFire", "AircraftHit", "RocketFire",        "RocketHit",
    "DragonSound",       "MissileOpen",  "MissileFire", "MissileHit",        "ArtilleryFire",
    "ArtilleryHit",      "VSSound",      "WaterMusic",  "FetchDiamondMusic", "StarMusic",
    "PlayerLevelupMusic"};

void SoundManager::Start() {
  for (const char* music : {"LoginMusic", "MainSceneMusic", "WorldMusic", "BattleMusic"})
    engine::Sound(music).loop = true;
  // The first mention of a sound has its file read. Until then it is silent.
  for (const char* sound : kSounds) engine::Sound(sound);

  using namespace engine::settings;
  const int opened = Int("setting_first");  // 0: no volume has been stored yet
  if (opened > 0) {
    ChangeBgMusicVolume(Float("setting_music_vol"));
    SetSoundVolume(Float("other_music_vol"));
  } else if (opened == 0) {
    ChangeBgMusicVolume(.5f);
    SetInt("setting_alert_sound_on", 1);
    PelmCmn::SendMessage("91Manager", "OnAlertSoundSwitcherValueChanged", true);
  }
}

void SoundManager::ChangeBgMusicVolume(float vol) {
  for (const char* music : {"LoginMusic", "MainSceneMusic", "WorldMusic"})
    engine::Sound(music).SetVolume(vol);
  engine::Sound("BattleMusic").SetVolume(vol > 0 ? vol + .2f : vol);  // to be heard over the guns
}

void SoundManager::SetSoundVolume(float volume) {
  for (const char* sound : kSounds) engine::Sound(sound).SetVolume(volume);
}

void SoundManager::PlayRocketHit() {
  static int& rocket_hit_number = PerLogin(1);
  if (rocket_hit_number > 4) {
    rocket_hit_number = engine::Between(1, 3);
    return;
  }
  engine::Sound("RocketHit").Play();
  rocket_hit_number++;
}
