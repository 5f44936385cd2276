#pragma once

#include <functional>
#include <future>
#include <map>
#include <memory>
#include <vector>

#include "config/update/table_index.h"
#include "engine/platform/download.h"
#include "engine/scene/object.h"

// Keeps the cached tables in step with those of the update server. Each Start() is a run of its
// own: to try again after a failure, call it again.
class MBAutoUpdate : public engine::Component {
 public:
  // What the rooms above do when a run ends. Nothing happens if they are not set.
  static std::function<void()> on_current;  // the cached tables are up to date
  static std::function<void(const std::string& text)> on_failure;   // a warning for the player
  static std::function<void(const std::string& text)> on_farewell;  // shown when the game must end

  static std::string server;        // the update server's address, with "https://"
  static std::string inner_server;  // the update server of the in-house build
  static std::string localDir;      // the cache
  static int32_t needUpdateFiles, updatedFiles;

  MBAutoUpdate();
  void Start() override;
  void Update() override;
  BOOST_DESCRIBE_CLASS(MBAutoUpdate, (), (Start), (), ())

 private:
  using Checksums = std::map<std::string, std::string>;  // by table id
  using Next = void (MBAutoUpdate::*)(const engine::Download& reply);

  static void MoveFileToCache();
  void BeginUpdate();
  void LoadWebFileFromOut();
  void LoadWebFileFromInner();
  void newHTTPDownload(std::string url, Next next);
  void Ask(const std::string& file, Next next);

  void GotRoute(const engine::Download& reply);
  void AskForTables();
  void GotServerListChecksum(const engine::Download& reply);
  void GotServerList(const engine::Download& reply);
  void AskForIndex();
  void GotIndexChecksum(const engine::Download& reply);
  void GotIndex(const engine::Download& reply);
  void ChooseTables(const std::vector<UpdateEntryData>& index);
  void AskForNextTable();
  void GotTable(const engine::Download& reply);
  void Fail(const std::string& why);

  std::future<void> seeding_;
  std::string time_;  // makes each run's URLs unique, so that no cache on the way answers them
  std::string directory_;
  std::string checksum_;  // of the requested file
  std::vector<UpdateEntryData> wanted_;
  int tries_ = 0;
  size_t room_ = 0;  // bytes that the server may still send
  std::unique_ptr<engine::Download> request_;
  Next next_ = nullptr;
};
