// A file that is fetched over HTTP. Destroying the object cancels the download.
//
//   Download page(url);
//   while (!page.Done()) co_await Wait(0);
//   if (page.error().empty()) Read(page.body());
#pragma once
#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Addresses that begin with kInProcessUrl are answered by answer_here, without any network; ""
// means that there is no such file.
inline constexpr std::string_view kInProcessUrl = "http://127.0.0.1:0";
inline std::function<std::string(std::string_view rest)> answer_here;

class Download {
 public:
  explicit Download(const std::string& url, size_t size_limit = 64 << 20);
  ~Download();
  Download(const Download&) = delete;
  Download& operator=(const Download&) = delete;

  bool Done();  // also moves all downloads on, without waiting: call it every frame
  const std::string& error() const { return error_; }  // an HTTP error such as 404 counts too
  const std::string& body() const { return body_; }
  size_t size() const { return body_.size(); }

 private:
  friend struct Downloads;
  void* handle_ = nullptr;
  std::string body_, error_;
  size_t limit_;
  bool done_ = false;
};

}  // namespace engine
