#pragma once

#include "server/world/mail.h"

// The mailbox's requests, the answers to what the player writes, and announcements.
namespace server {

// Adds an announcement, which pops up in the client once.
void Announce(Game& game, const std::string& title, const std::string& text);

void AddMail(Game& game);

}  // namespace server
