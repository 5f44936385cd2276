#pragma once

#include <map>
#include <string>
#include <vector>

namespace server {

// Serves the configuration tables to this process's downloads, as a remote server does over HTTP.
class UpdateServer {
 public:
  // `folder` holds the plain tables and their index. Throws std::runtime_error if one is missing.
  explicit UpdateServer(const std::string& folder);
  ~UpdateServer();
  UpdateServer(const UpdateServer&) = delete;

  static std::string address();

  // For tests: replaces a file below the update directory, or removes it if `bytes` is empty.
  void Serve(const std::string& path, const std::string& bytes) { files_[path] = bytes; }
  // For tests: what the router replies instead of the address of the update directory.
  void Route(const std::string& reply) { route_ = reply; }
  // For tests: the paths asked for since the last call, the router's as "".
  std::vector<std::string> TakeRequests() { return std::exchange(requests_, {}); }

 private:
  std::string Answer(std::string_view target);  // empty: there is no such file

  std::map<std::string, std::string> files_;
  std::string route_;
  std::vector<std::string> requests_;
};

}  // namespace server
