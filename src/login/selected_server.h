#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/tables/server_tables.h"
#include "shell/login_state.h"

// The server that the player has chosen, and what is known of it.
struct SERVER_UNIT {
  std::string ServerName{}, ServerIP{}, ServerIPV6{};
  int32_t ServerPort = 0;
  std::string ServerStatus{}, ClientVersion{}, ServerVersion{};
  int32_t ServerIsFull = 0;
  int32_t ServerID = 0;
};

namespace CommonData {
inline SERVER_UNIT& select_server = PerLogin<SERVER_UNIT>();
inline bool own_server = false;  // the server runs in this program, and nobody else can reach it
}  // namespace CommonData

// Returns the server called `name`, or else the one with the lowest priority number. Servers with
// 10000 or more are only for players who pick them. Null if there is none.
const ServerInfo* ChooseServer(const std::string& name, const Tables& tables = CommonMB::tables);

// All servers, the lowest priority first.
std::vector<const ServerInfo*> ServersByPriority(const Tables& tables = CommonMB::tables);

void SelectServer(const ServerInfo& server);

// The server's name and status: "North Gate, new".
std::string ShownName(const ServerInfo& server);
