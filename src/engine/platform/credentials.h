// The secret that logs the player in, and the id that tells this device from others. Neither is
// ever written to the log, and each data folder has its own.
#pragma once
#include <stop_token>
#include <string>

#include "engine/platform/files.h"

namespace engine {

// Kept in the desktop's secret service or, without one, in an encrypted file. Only its permissions
// protect that file: whoever can read everything that the player can, can read the login too. With
// `may_ask`, the service may first ask the player to unlock the keyring, which takes as long as the
// player likes; `stop` ends the wait. Returns "" if there is none.
std::string LoadCredential(const std::string& folder = DataFolder(),
                           const std::stop_token& stop = {}, bool may_ask = true);
// Saves the login. An empty text removes it.
void SaveCredential(const std::string& text, const std::string& folder = DataFolder(),
                    const std::stop_token& stop = {});

std::string DeviceId();  // 32 letters, the same at every start

}  // namespace engine
