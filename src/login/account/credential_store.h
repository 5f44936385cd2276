#pragma once

#include <string>

// The saved login credential: the 32 digits that the login sends as the password. The desktop may
// first ask the player to unlock the keyring, or not answer at all, so reading and writing happen
// in the background. ForgetLogin() ends them.
namespace CredentialStore {

void Prepare();  // begins to read the credential
bool Ready();  // false while the credential is being read; gives up 25 seconds after the first call

std::string Load();  // "" when none is stored; waits for the reading to end
void Save(const std::string& text);

}  // namespace CredentialStore
