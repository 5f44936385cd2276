#pragma once

#include "shell/engine_names.h"

// The player's settings, kept for the next start. Both generations of the settings page use them.
void ShowStoredSettings(Slider& music, Slider& sounds, CheckBox& alert_sound, CheckBox& alert);

void StoreVolumes(const Slider& music, const Slider& sounds);
void StoreAlertSound(bool on);
void StoreAlert(bool on);
