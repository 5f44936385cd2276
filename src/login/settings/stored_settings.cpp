#include "login/settings/stored_settings.h"

#include "engine/platform/settings.h"
#include "engine/platform/sound.h"
#include "shell/windows/window.h"

using namespace engine::settings;

void ShowStoredSettings(Slider& music, Slider& sounds, CheckBox& alert_sound, CheckBox& alert) {
  if (Int("setting_first") == 0) {
    // From now on the stored volumes are used, so they must be there.
    SetInt("setting_first", 1);
    SetInt("setting_alert_on", 1);
    SetFloat("setting_music_vol", engine::Sound("MainSceneMusic").volume());
    SetFloat("other_music_vol", engine::Sound("ClickMusic").volume());
  }
  music.SetSilently(Float("setting_music_vol"));
  sounds.SetSilently(Float("other_music_vol"));
  alert_sound.SetSilently(Int("setting_alert_sound_on") > 0);
  alert.SetSilently(Int("setting_alert_on") > 0);
}

void StoreVolumes(const Slider& music, const Slider& sounds) {
  SetFloat("setting_music_vol", music.value());
  SetFloat("other_music_vol", sounds.value());
}

// The store's bridge, where there is one, sends the alerts.
void StoreAlertSound(bool on) {
  SetInt("setting_alert_sound_on", on);
  PelmCmn::SendMessage("91Manager", "OnAlertSoundSwitcherValueChanged", on);
}

void StoreAlert(bool on) {
  SetInt("setting_alert_on", on);
  PelmCmn::SendMessage("91Manager", "OnAlertSwitcherValueChanged", on);
}
