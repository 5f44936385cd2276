// Music and sounds by name, and how loud the player wants them.
#pragma once
#include "engine/platform/sound.h"
#include "shell/engine_names.h"

// Placed in the login scene, where it restores the volumes.
class SoundManager : public Component {
 public:
  static void ChangeBgMusicVolume(float vol);  // 0 to 1
  static void SetSoundVolume(float volume);    // the volume of everything but music

  // The music of the main scene and of the world resumes where it was stopped.
  static void PlayLoginMusic() { engine::Sound("LoginMusic").Play(); }
  static void StopLoginMusic() { engine::Sound("LoginMusic").Stop(); }
  static void PlayMainSceneSound() { engine::Sound("MainSceneMusic").Play(); }
  static void StopMainSceneSound() { engine::Sound("MainSceneMusic").Pause(); }
  static void PlayWorldSceneSound() { engine::Sound("WorldMusic").Play(); }  // given
  static void StopWorldSound() { engine::Sound("WorldMusic").Pause(); }      // given
  static void PlayBattleSound() { engine::Sound("BattleMusic").Play(); }
  static void StopBattleSound() { engine::Sound("BattleMusic").Stop(); }

  static void PlayClickSound() { engine::Sound("ClickMusic").Play(); }
  static void PlayDrawMusic() { engine::Sound("DrawMusic").Play(); }
  static void StopDrawMusic() { engine::Sound("DrawMusic").Stop(); }  // given
  static void PlayPlayerLevelupMusic() { engine::Sound("PlayerLevelupMusic").Play(); }
  static void PlayStarMusic() { engine::Sound("StarMusic").Play(); }
  static void PlayVSSound() { engine::Sound("VSSound").Play(); }
  static void PlayDragonSound() { engine::Sound("DragonSound").Play(); }       // given
  static void PlayWaterMusic() { engine::Sound("WaterMusic").Play(); }         // given
  static void PlayFetchMusic() { engine::Sound("FetchDiamondMusic").Play(); }  // given

  static void PlayTankFire() { engine::Sound("TankFire").Play(); }
  static void PlayTankHit() { engine::Sound("TankHit").Play(); }
  static void PlayHowitzerFire() { engine::Sound("HowitzerFire").Play(); }
  static void PlayHowitzerHit() { engine::Sound("HowitzerHit").Play(); }
  static void PlayAirecraftFire() { engine::Sound("AircraftFire").Play(); }
  static void PlayAirecraftHit() { engine::Sound("AircraftHit").Play(); }
  static void PlayRocketFire() { engine::Sound("RocketFire").Play(); }
  static void PlayRocketHit();  // skips some, as rockets come in volleys
  static void PlayMissileOpen() { engine::Sound("MissileOpen").Play(); }
  static void PlayMissileFire() { engine::Sound("MissileFire").Play(); }
  static void PlayMissileHit() { engine::Sound("MissileHit").Play(); }
  static void PlayArtilleryFire() { engine::Sound("ArtilleryFire").Play(); }
  static void PlayArtilleryHit() { engine::Sound("ArtilleryHit").Play(); }

  void Start() override;
};
