#pragma once

#include <string>

// The saved login credential: the 32 digits that the login sends as the password. The desktop may
// ask the player for his keyring first, or not answer at all, so reading and writing go on beside
// everything else. They end with ForgetLogin().
namespace CredentialStore {

void Prepare();  // begins to read it
bool Ready();    // false while it is being read; who waits does so for 25 seconds at most

std::string Load();  // "" when none is stored; waits for it if need be
void Save(const std::string& text);

}  // namespace CredentialStore
