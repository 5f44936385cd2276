// The one secret that logs the player in, and what tells this device from others. Neither is ever
// logged, and each data folder has its own.
#pragma once
#include <stop_token>
#include <string>

#include "engine/platform/files.h"

namespace engine {

// In the desktop's secret service or, without one, in an encrypted file. There the file's rights
// are the protection: whoever can read all that the player can, can read it too. If it may, the
// service asks the player for his keyring first, which takes as long as he likes; `stop` ends the
// wait.
std::string LoadCredential(const std::string& folder = DataFolder(),
                           const std::stop_token& stop = {},
                           bool may_ask = true);  // "" when there is none
void SaveCredential(const std::string& text, const std::string& folder = DataFolder(),
                    const std::stop_token& stop = {});  // "" removes it

std::string DeviceId();  // 32 letters, the same at every start

}  // namespace engine
