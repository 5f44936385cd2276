#include "server/net/update_server.h"

#include "config/update/publisher.h"
#include "engine/platform/download.h"

namespace server {

namespace {

constexpr std::string_view kRouterPath = "/veskorgame_second/update/";
constexpr std::string_view kDirectory = "/veskor_6/mb_update/down.php?file=";

}  // namespace

UpdateServer::UpdateServer(const std::string& folder)
    : files_(PublishTables(folder)), route_(address().append(kDirectory)) {
  engine::answer_here = [this](std::string_view target) { return Answer(target); };
}

UpdateServer::~UpdateServer() { engine::answer_here = {}; }

std::string UpdateServer::address() { return std::string(engine::kInProcessUrl); }

std::string UpdateServer::Answer(std::string_view target) {
  if (target.starts_with(kRouterPath)) {
    requests_.emplace_back();
    return route_;
  }
  if (!target.starts_with(kDirectory)) return "";
  const std::string path(target.substr(kDirectory.size(), target.find('&') - kDirectory.size()));
  requests_.push_back(path);
  const auto file = files_.find(path);
  return file == files_.end() ? "" : file->second;
}

}  // namespace server
