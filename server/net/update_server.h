#pragma once

#include <map>
#include <string>
#include <vector>

namespace server {

// Serves the configuration tables to the downloads of this process, as a server of elsewhere does
// over HTTP.
class UpdateServer {
 public:
  // The tables lie in `folder`, plain and with their index. Throws std::runtime_error when one is
  // missing.
  explicit UpdateServer(const std::string& folder);
  ~UpdateServer();
  UpdateServer(const UpdateServer&) = delete;

  static std::string address();

  // For tests: other bytes under a path below the update directory; none: there is no such file.
  void Serve(const std::string& path, const std::string& bytes) { files_[path] = bytes; }
  // For tests: what the router says instead of the update directory.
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
