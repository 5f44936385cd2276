#include "config/load/loader.h"
#include "config/player_facts.h"

std::vector<Loader> ServerLoaders() {
  return std::vector<Loader>{
      Pairs("MB/Config", &Tables::Config_Map),
      {"MB/BigVersion", 1,
       [](const Table& table, Tables& tables, LoadPosition& at) {
         at = {.row = 0, .column = 0};
         if (table.Rows() < 2) throw TableError("needs a version and, below it, an application id");
         tables.ClientVersion = table.Cell(0, 0);
         at.row = 1;
         ReadCell(table.Cell(1, 0), kRequired, tables.AppID);
       }},
      Values("MB/Term", {{0, &Tables::TermText}}),
      Map("version", &Tables::ServerVersion_Map, &ServerVersion::AppID,
          {{0, &ServerVersion::AppID, kRequired}, {1, &ServerVersion::Version, kZeroText}}),
      Map("server_list", &Tables::ServerInfo_Map, &ServerInfo::ServerName,
          {{0, &ServerInfo::ServerName, kRequired},
           {1, &ServerInfo::ServerIP},
           {2, &ServerInfo::ServerPort},
           {3, &ServerInfo::ServerStatus},
           {4, &ServerInfo::Priority},
           {5, &ServerInfo::IsFull},
           {6, &ServerInfo::ServerID},
           {7, &ServerInfo::ServerIPV6}}),
      List("server_control", &Tables::ServerControl_List,
           {{0, &ServerControl::ServerID},
            {1, &ServerControl::FeatureID},
            {2, &ServerControl::Value}}),
  };
}

namespace PelmCmn {

const ServerControl& GetServerControl(uint32_t FeatureID) {
  const int64_t server = player_facts.selected_server();
  const ServerControl* last = &ZeroRow<ServerControl>();
  for (const ServerControl& row : CommonMB::tables.ServerControl_List) {
    if (row.ServerID == server && row.FeatureID == FeatureID) last = &row;
  }
  return *last;
}

const std::string& GetServerVersionByAppID(int32_t AppID, const Tables& tables) {
  return Find(tables.ServerVersion_Map, AppID).Version;
}

}  // namespace PelmCmn
