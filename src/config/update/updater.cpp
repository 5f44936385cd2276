#include "config/update/updater.h"

#include <algorithm>
#include <cctype>
#include <chrono>
#include <filesystem>
#include <optional>
#include <set>

#include "config/build_variant.h"
#include "config/load/load.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "config/update/cache_path.h"
#include "config/update/publisher.h"
#include "engine/platform/clock.h"
#include "engine/platform/files.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"
#include "engine/platform/settings.h"
#include "engine/platform/trace.h"
#include "net/md5.h"
#include "net/scrambler.h"
#include "net/text.h"

std::function<void()> MBAutoUpdate::on_current;
std::function<void(const std::string&)> MBAutoUpdate::on_failure, MBAutoUpdate::on_farewell;
std::string MBAutoUpdate::server, MBAutoUpdate::inner_server, MBAutoUpdate::localDir;
int32_t MBAutoUpdate::needUpdateFiles = 0, MBAutoUpdate::updatedFiles = 0;

namespace {

constexpr int kMaxTries = 3;
constexpr size_t kMaxBytes = 64 << 20;  // for all tables of a server together
constexpr const char* kHeader = "placeholder\tplaceholder\n";

bool Arrived(const engine::Download& reply) { return reply.error().empty() && reply.size() > 0; }

std::string Cached(const std::string& file) {
  return engine::ReadFile(MBAutoUpdate::localDir + file).value_or("");
}

// Writes only what has changed, and doesn't wait for the disk: on a slow one, the first start would
// take seconds longer. A file that a power cut damages has a wrong checksum, and is fetched again.
void Cache(const std::string& file, std::string_view bytes) {
  if (Cached(file) == bytes) return;
  engine::WriteFile(MBAutoUpdate::localDir + file, bytes, /*wait=*/false);
}

Body AsBytes(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

std::string Checksum(std::string_view file) { return MD5::CalcMD5String(AsBytes(file)); }

// Only the server knows how it computes the checksum of a list. Another one, of our own, shows
// whether the cached list is intact: a damaged one may still be readable.
void CacheList(const std::string& list, const std::string& bytes, const std::string& checksum) {
  Cache(list + ".txt", bytes);
  Cache(list + "_checksum.txt", checksum);
  engine::settings::SetText(list, Checksum(bytes));
}

bool IsCached(const std::string& list, const std::string& checksum) {
  return Cached(list + "_checksum.txt") == checksum &&
         engine::settings::Text(list) == Checksum(Cached(list + ".txt"));
}

std::string Plain(std::string served) {
  CSM::DecodeTable({reinterpret_cast<uint8_t*>(served.data()), served.size()});
  return served;
}

// Whether a table was scrambled with another key, which its checksum does not show. Text that does
// not load is let in: it may be meant for a newer client, and the version table will say so.
bool IsGarbled(const std::string& served) {
  const std::string text = Plain(served);
  const auto control = [](unsigned char c) { return c < ' ' && !std::isspace(c); };
  return std::ranges::any_of(text, control) && DataConvert::BytesToStr(AsBytes(text)) != text;
}

// Whether a list of servers can be read. Checksums don't tell: an unreadable one may match its own.
bool IsServerList(const std::string& served) {
  try {
    Tables read;
    const TableSource source = [&](const std::string&) { return Plain(served); };
    LoadTable("server_list", source, read);
    return !IsGarbled(served);
  } catch (const TableError& error) {
    engine::Log(error.what());
    return false;
  }
}

// Escapes a path for a URL: an index may name folders in any language, and with spaces.
std::string UrlEncode(std::string_view path) {
  std::string escaped;
  for (const unsigned char c : path) {
    if (c > ' ' && c < 0x7f && c != '#') {
      escaped += static_cast<char>(c);
    } else {
      escaped += {'%', "0123456789ABCDEF"[c >> 4], "0123456789ABCDEF"[c & 15]};
    }
  }
  return escaped;
}

std::string WithoutLastSlash(std::string address) {
  if (address.ends_with('/')) address.pop_back();
  return address;
}

std::vector<UpdateEntryData> BuiltInIndex() {
  return ReadTableIndex(PlainTables(engine::ResourcePath("MB/Update"))("index_list").value_or(""));
}

std::optional<std::vector<UpdateEntryData>> ReadCachedIndex() {
  try {
    return ReadTableIndex(Plain(Cached("index_list.txt")));
  } catch (const TableError& error) {
    engine::Log(std::string("The cached index has to be downloaded again: ") + error.what());
    return std::nullopt;
  }
}

// If the list of what is in the cache is damaged, that only costs downloads.
void ReadChecksums(const std::string& file, std::map<std::string, std::string>& checksums) {
  const std::string text = Cached(file);
  if (text.empty()) return;
  try {
    const Table table = MBDeal::readMBFromBytes(text);
    for (size_t row = 0; row < table.Rows() && table.Columns() > 1; ++row) {
      checksums[std::string(table.Cell(row, 0))] = table.Cell(row, 1);
    }
  } catch (const TableError& error) {
    engine::Log(file + ": " + error.what());
  }
}

std::string Row(const std::string& id, const std::string& checksum) {
  return id + "\t" + checksum + "\n";
}

void WriteChecksums(const std::map<std::string, std::string>& checksums) {
  std::string text = kHeader;
  for (const auto& [id, checksum] : checksums) text += Row(id, checksum);
  Cache("download_old.txt", text);
  Cache("download.txt", kHeader);
}

std::string Variant() {
  switch (CommonData::VERSION) {
    case VERSION_91:
      return "VERSION_91";
    case VERSION_APPSTORE:
      return "VERSION_APPSTORE";
    case AMAZON_STORE:
      return "AMAZON_STORE";
    default:
      return "GOOGLE_PLAY";
  }
}

}  // namespace

MBAutoUpdate::MBAutoUpdate() { localDir = PelmCmn::GetCachePath(); }

void MBAutoUpdate::Start() {
  time_ = "&t=" + std::to_string(engine::UnixNow());
  room_ = kMaxBytes;
  request_.reset();
  if (!localDir.empty()) {
    std::error_code ignored;  // the first write to the folder will say what is wrong
    std::filesystem::create_directories(localDir, ignored);
  }
  if (engine::settings::Int("FirstLaunch") == 0) {
    seeding_ = std::async(std::launch::async, MoveFileToCache);  // takes longer than a frame
  } else {
    BeginUpdate();
  }
}

void MBAutoUpdate::BeginUpdate() {
  CommonData::VERSION == VERSION_INNER ? LoadWebFileFromInner() : LoadWebFileFromOut();
}

void MBAutoUpdate::Update() {
  if (seeding_.valid() && seeding_.wait_for(std::chrono::seconds(0)) == std::future_status::ready) {
    seeding_ = {};
    engine::settings::SetInt("FirstLaunch", 1);
    BeginUpdate();
  }
  if (!request_ || !request_->Done()) return;
  const auto reply = std::move(request_);
  try {
    (this->*next_)(*reply);
  } catch (const engine::WriteError& error) {
    engine::Log(error.what());
    if (on_failure) on_failure(error.what());  // not Fail(), which blames the network
  } catch (const std::exception& error) {
    Fail(error.what());
  }
}

// The tables that come with the game are used until the update server has something newer.
void MBAutoUpdate::MoveFileToCache() {
  try {
    const TableSource seeds = PlainTables(engine::ResourcePath("MB/Update"));
    Checksums checksums;
    for (const UpdateEntryData& entry : BuiltInIndex()) {
      if (!entry.ForClients()) continue;
      const std::string name = entry.fileName.substr(0, entry.fileName.find('.'));
      const PublishedTable table = PublishTable(seeds(name).value());
      Cache(entry.fileName, table.bytes);
      checksums[entry.tableID] = table.checksum;
    }
    WriteChecksums(checksums);
  } catch (const std::exception& error) {
    engine::Log(std::string("Cannot cache the game's own tables: ") + error.what());
  }
}

void MBAutoUpdate::LoadWebFileFromOut() {
  try {
    CommonMB::InitialClientVersion(PlainTables(engine::ResourcePath("")));
  } catch (const TableError& error) {
    return Fail(error.what());
  }
  directory_ = WithoutLastSlash(server) + "/veskorgame_second/update/" + Variant() +
               "/?client_version=" + CommonMB::tables.ClientVersion +
               "&app_id=" + std::to_string(CommonMB::tables.AppID);
  engine::Trace("**** updateRouter:" + directory_);
  newHTTPDownload(directory_, &MBAutoUpdate::GotRoute);
}

void MBAutoUpdate::LoadWebFileFromInner() {
  engine::Log("**** try LoadWebFileFromInner ...");
  directory_ = WithoutLastSlash(inner_server) + "/veskor_6/mb_update/down.php?file=";
  AskForTables();
}

void MBAutoUpdate::newHTTPDownload(std::string url, Next next) {
  if (!url.starts_with("http://") && !url.starts_with("https://")) url = "http://" + url;
  request_ = std::make_unique<engine::Download>(url + time_, room_);
  next_ = next;
}

void MBAutoUpdate::Ask(const std::string& file, Next next) {
  newHTTPDownload(directory_ + UrlEncode(file), next);
}

// The reply is the update directory, or a command and its argument.
void MBAutoUpdate::GotRoute(const engine::Download& reply) {
  engine::Trace("**** rst:True," + reply.error() + "," + std::to_string(reply.size()) + "," +
                std::to_string(reply.size()));
  if (!Arrived(reply)) {
    engine::Log("**** can not get updateRouter:" + directory_);
    return Fail("the update server cannot be reached");
  }
  const size_t comma = reply.body().find(',');
  if (comma == std::string::npos) {
    directory_ = MBDeal::Trim(reply.body());
    return AskForTables();
  }
  const std::string command = reply.body().substr(0, comma);
  engine::Trace("**** dealing cmd:" + command);
  if (command != "msg") return Fail("the update server sent an unknown command");
  constexpr size_t kLongestFarewell = 4000;  // bytes; a longer text would take too long to lay out
  if (on_farewell) on_farewell(reply.body().substr(comma + 1, kLongestFarewell));
}

void MBAutoUpdate::AskForTables() {
  needUpdateFiles = updatedFiles = 0;
  engine::Trace("**** updating from:" + directory_);
  Ask("server_list_checksum.txt", &MBAutoUpdate::GotServerListChecksum);
}

void MBAutoUpdate::GotServerListChecksum(const engine::Download& reply) {
  if (!Arrived(reply)) return Fail("no server_list_checksum: " + reply.error());
  checksum_ = reply.body();
  if (IsCached("server_list", checksum_) && IsServerList(Cached("server_list.txt"))) {
    return AskForIndex();
  }
  Ask("server_list.txt", &MBAutoUpdate::GotServerList);
}

void MBAutoUpdate::GotServerList(const engine::Download& reply) {
  if (Arrived(reply) && IsServerList(reply.body())) {
    CacheList("server_list", reply.body(), checksum_);
  } else {
    engine::Log("The list of servers stays as it was. " + reply.error());
  }
  AskForIndex();
}

void MBAutoUpdate::AskForIndex() {
  Ask("index_list_checksum.txt", &MBAutoUpdate::GotIndexChecksum);
}

void MBAutoUpdate::GotIndexChecksum(const engine::Download& reply) {
  if (!Arrived(reply)) return Fail("no index_list_checksum: " + reply.error());
  checksum_ = reply.body();
  if (IsCached("index_list", checksum_)) {
    if (const auto index = ReadCachedIndex()) return ChooseTables(*index);
  }
  Ask("index_list.txt", &MBAutoUpdate::GotIndex);
}

void MBAutoUpdate::GotIndex(const engine::Download& reply) {
  if (!Arrived(reply)) return Fail("no index_list: " + reply.error());
  std::vector<UpdateEntryData> index;
  try {
    index = ReadTableIndex(Plain(reply.body()));
  } catch (const TableError& error) {
    return Fail(std::string("index_list is garbled, or scrambled with another key: ") +
                error.what());
  }
  CacheList("index_list", reply.body(), checksum_);
  ChooseTables(index);
}

void MBAutoUpdate::ChooseTables(const std::vector<UpdateEntryData>& index) {
  Checksums checksums;
  ReadChecksums("download_old.txt", checksums);
  ReadChecksums("download.txt", checksums);  // left by a run that did not finish
  WriteChecksums(checksums);

  // Tables that the game doesn't know, or that are listed more than once, would only take time and
  // fill the disk.
  std::set<std::string> known{"server_list.txt"};
  for (const UpdateEntryData& entry : BuiltInIndex()) known.insert(entry.fileName);
  wanted_.clear();
  size_t kept = 0;
  for (const UpdateEntryData& entry : index) {
    if (!entry.ForClients() || !known.erase(entry.fileName)) continue;
    // The lists alone are no proof: a file may be lost, damaged, or from another server by now.
    const std::string cached = Cached(entry.fileName);
    const bool whole = entry.fileName == "server_list.txt"  // may be newer than the index
                           ? !cached.empty()
                           : Checksum(cached) == entry.checksum;
    if (whole && checksums[entry.tableID] == entry.checksum)
      kept += cached.size();
    else
      wanted_.push_back(entry);
  }
  for (const std::string& file : known) kept += Cached(file).size();
  room_ = kMaxBytes - std::min(kMaxBytes, kept);
  needUpdateFiles = static_cast<int32_t>(wanted_.size());
  AskForNextTable();
}

void MBAutoUpdate::AskForNextTable() {
  if (updatedFiles == needUpdateFiles) {
    if (on_current) on_current();
    return;
  }
  tries_ = 0;
  Ask(wanted_[updatedFiles].filePath, &MBAutoUpdate::GotTable);
}

void MBAutoUpdate::GotTable(const engine::Download& reply) {
  const UpdateEntryData& table = wanted_[updatedFiles];
  if (!Arrived(reply) || Checksum(reply.body()) != table.checksum) {
    if (++tries_ < kMaxTries) return Ask(table.filePath, &MBAutoUpdate::GotTable);
    return Fail(table.filePath + ": " + (reply.error().empty() ? "wrong checksum" : reply.error()));
  }
  if (IsGarbled(reply.body())) {
    return Fail(table.filePath + " is garbled, or scrambled with another key");
  }
  Cache(table.fileName, reply.body());
  room_ -= reply.size();
  engine::WriteFile(localDir + "download.txt",
                    Cached("download.txt") + Row(table.tableID, table.checksum), /*wait=*/false);
  ++updatedFiles;
  AskForNextTable();
}

void MBAutoUpdate::Fail(const std::string& why) {
  engine::Log("The tables were not updated: " + why);
  if (on_failure) on_failure(PelmCmn::GetWarnErrTipFromMB(MB_TEXT::NET_ERR));
}
