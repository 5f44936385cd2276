#include <gtest/gtest.h>

#include "config/tables/tables.h"
#include "login/selected_server.h"
#include "login/version_gate.h"

namespace {

TEST(VersionGate, LetsInWhatFitsTheServers) {
  const struct {
    const char *client, *server;
    Gate gate;
  } cases[] = {
      {"2.3.1", "2.3.7", Gate::kOpen},
      {"2.3.0", "2.4.0", Gate::kMinorUpdate},
      {"2.5.0", "2.4.0", Gate::kMaintenance},
      {"3.0.0", "2.9.0", Gate::kMaintenance},
      {"1.10.0", "1.9.0", Gate::kMaintenance},
      {"1.9.0", "2.0.0", Gate::kTooOld},
      {"2.3.0", "100.0.0", Gate::kUpdateAvailable},
      {"2", "2.0", Gate::kOpen},
      {"2.3", "", Gate::kMaintenance},
  };
  for (const auto& [client, server, gate] : cases) {
    EXPECT_EQ(CheckVersions(client, server), gate) << client << " at " << server;
  }
}

TEST(ServerChoice, TakesTheSavedOneOrTheFirstThatIsOpenToAll) {
  Tables tables;
  EXPECT_EQ(ChooseServer("A", tables), nullptr);
  tables.ServerInfo_Map["C"] = {.ServerName = "C", .Priority = 12000};
  EXPECT_EQ(ChooseServer("", tables), nullptr);
  tables.ServerInfo_Map["A"] = {.ServerName = "A", .Priority = 5};
  tables.ServerInfo_Map["B"] = {.ServerName = "B", .Priority = 3};
  EXPECT_EQ(ChooseServer("", tables)->ServerName, "B");
  EXPECT_EQ(ChooseServer("gone", tables)->ServerName, "B");
  EXPECT_EQ(ChooseServer("C", tables)->ServerName, "C");
}

}  // namespace
