#include <gmock/gmock.h>

#include <chrono>
#include <thread>

#include "config/build_variant.h"
#include "config/update/publisher.h"
#include "config/update/updater.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"
#include "engine/platform/settings.h"
#include "engine/platform/trace.h"
#include "server/net/update_server.h"
#include "support/data_folder.h"

using server::UpdateServer;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

const std::string kHeader = "name\tip\tport\tstatus\tpriority\tfull\tid\tip6\n";
const std::string kIndex = "-\tid\tpath\t-\t-\tuse\t-\t-\t-\n";

// A game that ships with three tables, and a server that has the same ones.
struct Update : testing::Test {
  Update() {
    engine::SetLog([this](std::string_view line) { log += std::string(line) + "\n"; });
    engine::SetTrace([this](std::string_view line) { log += std::string(line) + "\n"; });
    for (const char* name : {"game", "game/MB", "game/MB/Update", "served"})
      std::filesystem::create_directory(folder.File(name));
    for (const char* place : {"game/MB/Update/", "served/"}) {
      Write(
          place, "index_list",
          kIndex + "\t1\tarmy/soldier\n\t2\tcity/building\t\t\t2\n\t3\ttip\n\t4\tsecret\t\t\t1\n");
      Write(place, "soldier", "id\n1\n");
      Write(place, "building", "id\n2\n");
      Write(place, "tip", "id\n3\n");
      Write(place, "secret", "id\n4\n");
      Write(place, "server_list", kHeader + "Home\t127.0.0.1\t1\t1\nOther\t::1\t\t1");
    }
    Write("game/MB/", "BigVersion", "version\n1.0\n7\n");
    engine::SetResourceFolder(folder.File("game"));
    MBAutoUpdate::on_current = [this] { end = "current"; };
    MBAutoUpdate::on_failure = [this](const std::string& text) { end = "failure: " + text; };
    MBAutoUpdate::on_farewell = [this](const std::string& text) { end = "farewell: " + text; };
    MBAutoUpdate::server = server.address();
    MBAutoUpdate::inner_server = server.address();
  }
  ~Update() override {
    engine::SetLog({});
    engine::SetTrace({});
    engine::SetResourceFolder("resources");
    CommonData::VERSION = GOOGLE_PLAY;
    MBAutoUpdate::on_current = {};
    MBAutoUpdate::on_failure = MBAutoUpdate::on_farewell = {};
  }

  void Write(const std::string& place, const std::string& table, const std::string& text) const {
    engine::WriteFile(folder.File(place + table + ".txt"), text);
  }
  // Makes the server serve what its folder holds now.
  void Publish() {
    for (const auto& [path, bytes] : PublishTables(folder.File("served")))
      server.Serve(path, bytes);
  }
  // Runs the updater once. Returns its requests, except for the three that every run makes.
  std::vector<std::string> Run() {
    end.clear();
    MBAutoUpdate updater;
    updater.Start();
    for (int i = 0; i < 10000 && end.empty(); i++) {
      updater.Update();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    auto requests = server.TakeRequests();
    std::erase_if(requests, [](const std::string& path) {
      return path.empty() || path == "server_list_checksum.txt" ||
             path == "index_list_checksum.txt";
    });
    return requests;
  }
  std::string Cached(const std::string& table) const {
    return engine::ReadFile(folder.File(table + ".txt")).value_or("none");
  }

  DataFolderForTest folder;
  std::string log, end;
  UpdateServer server{(Prepare(), folder.File("served"))};

 private:
  // The server reads its tables when it is made.
  void Prepare() const {
    std::filesystem::create_directory(folder.File("served"));
    Write("served/", "index_list", kIndex);
    Write("served/", "server_list", "name\tip\tport\nHome\t127.0.0.1\t1\n");
  }
};

TEST_F(Update, FirstStartWithTheSameTablesOnlyFetchesTheLists) {
  Publish();
  EXPECT_THAT(Run(), ElementsAre("server_list.txt", "index_list.txt"));
  EXPECT_EQ(end, "current");
  EXPECT_EQ(MBAutoUpdate::needUpdateFiles, 0);
  EXPECT_EQ(Cached("building"), PublishTable("id\n2\n").bytes);
  EXPECT_EQ(Cached("secret"), "none");
  EXPECT_THAT(Run(), IsEmpty());
  EXPECT_EQ(end, "current");
}

TEST_F(Update, ChangedMissingAndNewTablesArriveAndNoOthers) {
  Publish();
  Run();
  Write("served/", "building", "id\n22\n");
  Publish();
  EXPECT_THAT(Run(), ElementsAre("index_list.txt", "city/building.txt"));
  EXPECT_EQ(Cached("building"), PublishTable("id\n22\n").bytes);
  EXPECT_EQ(MBAutoUpdate::needUpdateFiles, 1);
  EXPECT_EQ(MBAutoUpdate::updatedFiles, 1);

  std::filesystem::remove(folder.File("tip.txt"));
  EXPECT_THAT(Run(), ElementsAre("tip.txt"));
  EXPECT_EQ(Cached("tip"), PublishTable("id\n3\n").bytes);
  EXPECT_EQ(end, "current");
}

TEST_F(Update, InterruptedRunGoesOnWhereItStopped) {
  engine::settings::SetInt("FirstLaunch", 1);  // so the cache is empty
  Publish();
  server.Serve("city/building.txt", "garbled");
  EXPECT_THAT(Run(), ElementsAre("server_list.txt", "index_list.txt", "army/soldier.txt",
                                 "city/building.txt", "city/building.txt", "city/building.txt"));
  EXPECT_THAT(end, HasSubstr("failure"));
  EXPECT_EQ(MBAutoUpdate::needUpdateFiles, 3);
  EXPECT_EQ(MBAutoUpdate::updatedFiles, 1);
  EXPECT_EQ(Cached("building"), "none");

  Publish();
  EXPECT_THAT(Run(), ElementsAre("city/building.txt", "tip.txt"));
  EXPECT_EQ(end, "current");
}

TEST_F(Update, WhateverTheServerLacksOrGarblesLeavesTheCacheAlone) {
  Publish();
  Run();
  Write("served/", "tip", "id\n33\n");
  const std::string old = Cached("tip"), list = Cached("server_list");
  const struct {
    const char *path, *bytes;
  } cases[] = {{"server_list_checksum.txt", ""}, {"index_list_checksum.txt", ""},
               {"index_list.txt", ""},           {"index_list.txt", "garbled"},
               {"index_list.txt", "\t"},         {"tip.txt", ""},
               {"tip.txt", "\x01\x02"}};
  for (const auto& [path, bytes] : cases) {
    Publish();
    server.Serve(path, bytes);
    Run();
    EXPECT_THAT(end, HasSubstr("failure")) << path << " " << bytes;
    EXPECT_EQ(Cached("tip"), old) << path << " " << bytes;
    EXPECT_EQ(Cached("server_list"), list);
  }
  Publish();
  Run();
  EXPECT_EQ(end, "current");
  EXPECT_EQ(Cached("tip"), PublishTable("id\n33\n").bytes);

  MBAutoUpdate::server = "127.0.0.1:1";
  Run();
  EXPECT_THAT(end, HasSubstr("failure"));
  EXPECT_THAT(log, HasSubstr("can not get updateRouter:127.0.0.1:1/"));
}

TEST_F(Update, MissingOrGarbledServerListKeepsTheOldOne) {
  Publish();
  Run();
  const std::string old = Cached("server_list");
  server.Serve("server_list_checksum.txt", "new");
  const std::string page = "<html><body>Down for maintenance, back in an hour.</body></html>";
  const std::string half_good = PublishTable(kHeader + "New\t::1\t1\nBad\t::1\tport\n").bytes;
  for (const std::string& bytes : {std::string(), old.substr(0, 20), page, half_good}) {
    server.Serve("server_list.txt", bytes);
    EXPECT_THAT(Run(), ElementsAre("server_list.txt")) << bytes;
    EXPECT_EQ(end, "current");
    EXPECT_EQ(Cached("server_list"), old);
  }
}

TEST_F(Update, ADamagedCacheRepairsItself) {
  Publish();
  Run();
  for (const std::string file : {"index_list", "server_list", "tip", "download_old", "download"}) {
    const std::string whole = Cached(file);
    Write("", file, "a\tb\n1\t2\t3\t4\n");
    Run();
    EXPECT_EQ(end, "current") << file;
    EXPECT_THAT(Run(), IsEmpty()) << file;
    if (!file.starts_with("download")) {
      EXPECT_EQ(Cached(file), whole) << file;
    }
  }
}

TEST_F(Update, AnyFlippedBitInAListIsRepaired) {
  Publish();
  Run();
  for (const std::string list : {"index_list", "server_list"}) {
    const std::string whole = Cached(list);
    for (size_t at = 0; at < whole.size(); at += 11) {
      std::string flipped = whole;
      flipped[at] ^= 1;
      Write("", list, flipped);
      EXPECT_THAT(Run(), ElementsAre(list + ".txt")) << at;
      EXPECT_EQ(end, "current") << list << at;
    }
  }
}

// Otherwise a server could fill the disk, or stop the game for as long as it takes to read one file
// many times.
TEST_F(Update, OnlyTablesOfTheGameAreKeptAndOfThoseNotTooMuch) {
  Publish();
  Run();
  std::string index = kIndex + "\tx\tunknown\n\ty\tevil" + '\0' + "\n";
  for (int id = 10; id < 1000; ++id) index += "\t" + std::to_string(id) + "\tcity/building\n";
  server.Serve("index_list.txt", PublishTable(index).bytes);
  server.Serve("index_list_checksum.txt", "new");
  server.Serve("unknown.txt", "id");
  Run();
  EXPECT_EQ(MBAutoUpdate::needUpdateFiles, 1);
  EXPECT_EQ(Cached("unknown"), "none");

  const std::string half(40 << 20, 'x');
  Write("served/", "soldier", half);
  Write("served/", "building", half);
  Publish();
  Run();
  EXPECT_THAT(end, HasSubstr("failure"));
  EXPECT_THAT(log, HasSubstr("too long"));
}

TEST_F(Update, AListsChecksumMayBeOfAnyKind) {
  Publish();
  server.Serve("server_list_checksum.txt", "7\n");
  server.Serve("index_list_checksum.txt", "from Tuesday");
  EXPECT_THAT(Run(), ElementsAre("server_list.txt", "index_list.txt"));
  EXPECT_THAT(Run(), IsEmpty());
  EXPECT_EQ(end, "current");
}

TEST_F(Update, AFolderInAFilesPlaceIsNamed) {
  Publish();
  std::filesystem::create_directory(folder.File("index_list.txt"));
  Run();
  EXPECT_THAT(end, HasSubstr("index_list.txt: there is a folder with that name"));
}

TEST_F(Update, TablesOfAnotherServerDoNotPassForOurs) {
  Write("served/", "index_list", kIndex + "\tother id\ttip\n");
  Write("served/", "tip", "id\n33\n");
  Publish();
  Run();
  EXPECT_EQ(Cached("tip"), PublishTable("id\n33\n").bytes);

  Write("served/", "index_list", kIndex + "\t3\ttip\n");
  Write("served/", "tip", "id\n3\n");
  Publish();
  Run();
  EXPECT_EQ(Cached("tip"), PublishTable("id\n3\n").bytes);
}

TEST_F(Update, IndexesOfAllKindsAreFollowed) {
  Publish();
  const std::string tip = PublishTable("id\n33\n").bytes;
  const std::string row = "\t3\tnew texts/tip\t\t\t\t\t\t" + PublishTable("id\n33\n").checksum;
  const std::string not_ours = "\t8\t\t\t\t3\n\t9\tunknown\t\t\t-1000\n";
  server.Serve("index_list.txt", PublishTable(kIndex + not_ours + row + "\r\n\r\n").bytes);
  server.Serve("new%20texts/tip.txt", tip);
  server.Route(server.address() + "/veskor_6/mb_update/down.php?file=\r\n");
  MBAutoUpdate::server += "/";
  Run();
  EXPECT_EQ(end, "current") << log;
  EXPECT_EQ(Cached("tip"), tip);
}

TEST_F(Update, ATableUnderAnotherKeyLeavesTheOldOne) {
  for (const char* place : {"served/", "game/MB/Update/"})
    Write(place, "index_list", kIndex + "\t5\tscout\n");
  Write("served/", "scout", "level\tgold\n1\tmeant for a newer client\n");
  Publish();
  Run();
  EXPECT_EQ(end, "current");
  const std::string old = Cached("scout");

  Write("served/", "scout", PublishTable("level\tgold\n1\t50\n2\t80\n3\t120\n4\t200\n").bytes);
  Publish();
  Run();
  EXPECT_THAT(end, HasSubstr("failure"));
  EXPECT_THAT(log, HasSubstr("scout.txt is garbled"));
  EXPECT_EQ(Cached("scout"), old);
}

TEST_F(Update, TheRouterRedirectsOrSendsAMessageOrSaysNothing) {
  Publish();
  server.Route("msg,Closed, for good");
  Run();
  EXPECT_EQ(end, "farewell: Closed, for good");
  for (const char* reply : {"", "dance,all night"}) {
    server.Route(reply);
    Run();
    EXPECT_THAT(end, HasSubstr("failure"));
  }
  EXPECT_THAT(log, HasSubstr("/veskorgame_second/update/GOOGLE_PLAY/?client_version=1.0&app_id=7"));

  CommonData::VERSION = VERSION_INNER;  // asks no router
  Run();
  EXPECT_EQ(end, "current");
}

TEST_F(Update, TablesThatShipWithTheGameAreAllCurrent) {
  engine::SetResourceFolder("resources");
  const UpdateServer other("resources/MB/Update");
  Run();
  EXPECT_EQ(end, "current");
  EXPECT_EQ(MBAutoUpdate::needUpdateFiles, 0);
}
