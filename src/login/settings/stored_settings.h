#pragma once

#include "shell/engine_names.h"

// What the player sets on the settings page, kept for the next start. Both generations of the page
// show it.
void ShowStoredSettings(Slider& music, Slider& sounds, CheckBox& alert_sound, CheckBox& alert);

void StoreVolumes(const Slider& music, const Slider& sounds);  // waits for the disk if one is new
void StoreAlertSound(bool on);
void StoreAlert(bool on);
