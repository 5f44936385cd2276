#pragma once

#include <string>

// The saved login credential: the 32 digits that the login sends as the password.
namespace CredentialStore {

// Begins to read it, beside everything else: the desktop may ask the player for his keyring first.
void Prepare();
bool Ready();

std::string Load();  // "" when none is stored; waits for it if need be
void Save(const std::string& text);

}  // namespace CredentialStore
