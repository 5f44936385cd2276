// The one secret that logs the player in, and what tells this device from others. Neither is ever
// logged, and each data folder has its own.
#pragma once
#include <string>

namespace engine {

// In the desktop's secret service or, without one, in an encrypted file that only this user on this
// machine can read.
std::string LoadCredential();                  // "" when there is none
void SaveCredential(const std::string& text);  // "" removes it

std::string DeviceId();  // 32 letters, the same at every start

}  // namespace engine
