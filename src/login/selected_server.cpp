#include "login/selected_server.h"

#include <algorithm>

#include "config/tables/tables.h"

const ServerInfo* ChooseServer(const std::string& name, const Tables& tables) {
  const auto named = tables.ServerInfo_Map.find(name);
  if (!name.empty() && named != tables.ServerInfo_Map.end()) return &named->second;
  constexpr int32_t kHiddenPriority = 10000;
  const auto servers = ServersByPriority(tables);
  return !servers.empty() && servers[0]->Priority < kHiddenPriority ? servers[0] : nullptr;
}

std::vector<const ServerInfo*> ServersByPriority(const Tables& tables) {
  std::vector<const ServerInfo*> servers;
  for (const auto& [name, server] : tables.ServerInfo_Map) servers.push_back(&server);
  std::ranges::stable_sort(servers, {}, &ServerInfo::Priority);
  return servers;
}

void SelectServer(const ServerInfo& server) {
  SERVER_UNIT& selected = CommonData::select_server;
  selected.ServerName = server.ServerName;
  selected.ServerIP = server.ServerIP;
  selected.ServerIPV6 = server.ServerIPV6;
  selected.ServerPort = server.ServerPort;
  selected.ServerStatus = server.ServerStatus;
  selected.ServerIsFull = server.IsFull;
  selected.ServerID = server.ServerID;
}

std::string ShownName(const ServerInfo& server) { return server.ServerName + server.ServerStatus; }
