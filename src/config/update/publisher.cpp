#include "config/update/publisher.h"

#include <stdexcept>

#include "config/update/table_index.h"
#include "engine/platform/files.h"
#include "net/md5.h"
#include "net/scrambler.h"

namespace {

std::string ReadPlain(const std::string& folder, const std::string& name) {
  auto text = engine::ReadFile(folder + "/" + name);
  if (!text) throw std::runtime_error("Cannot read the table " + folder + "/" + name);
  return std::move(*text);
}

}  // namespace

PublishedTable PublishTable(std::string text) {
  const std::span bytes(reinterpret_cast<uint8_t*>(text.data()), text.size());
  CSM::EncodeTable(bytes);
  std::string checksum = MD5::CalcMD5String(bytes);
  return {std::move(text), std::move(checksum)};
}

std::map<std::string, std::string> PublishTables(const std::string& folder) {
  std::map<std::string, std::string> files;
  const auto add_guarded = [&](const std::string& name, std::string text) {
    PublishedTable table = PublishTable(std::move(text));
    files[name + ".txt"] = std::move(table.bytes);
    files[name + "_checksum.txt"] = std::move(table.checksum);
  };

  std::string index = "-\tid\tpath\t-\t-\tuse\t-\t-\tchecksum\n";
  for (const UpdateEntryData& entry : ReadTableIndex(ReadPlain(folder, "index_list.txt"))) {
    PublishedTable table = PublishTable(ReadPlain(folder, entry.fileName));
    index += "\t" + entry.tableID + "\t" + entry.filePath.substr(0, entry.filePath.size() - 4) +
             "\t\t\t" + std::to_string(static_cast<int>(entry.useType)) + "\t\t\t" +
             table.checksum + "\n";
    files[entry.filePath] = std::move(table.bytes);
  }
  add_guarded("index_list", std::move(index));
  add_guarded("server_list", ReadPlain(folder, "server_list.txt"));
  return files;
}
