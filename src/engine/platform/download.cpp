#include "engine/platform/download.h"

#include <curl/curl.h>

namespace engine {

struct Downloads {
  static CURLM* All() {
    static CURLM* all = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
    return all;
  }

  static size_t Receive(char* bytes, size_t one, size_t size, void* to) {
    Download& download = *static_cast<Download*>(to);
    if (size > download.limit_ - download.body_.size()) return 0;
    download.body_.append(bytes, size * one);
    return size;
  }

  static void Step() {
    int running = 0, left = 0;
    curl_multi_perform(All(), &running);
    while (const CURLMsg* message = curl_multi_info_read(All(), &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      Download* download = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &download);
      download->done_ = true;
      if (message->data.result != CURLE_OK) {
        const bool too_long = message->data.result == CURLE_WRITE_ERROR;
        download->error_ = too_long ? "too long" : curl_easy_strerror(message->data.result);
        if (long status = 0; message->data.result == CURLE_HTTP_RETURNED_ERROR) {
          curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
          download->error_ = "HTTP " + std::to_string(status);
        }
      }
    }
  }
};

Download::Download(const std::string& url, size_t size_limit) : limit_(size_limit) {
  if (answer_here && url.starts_with(kInProcessUrl)) {
    body_ = answer_here(std::string_view(url).substr(kInProcessUrl.size()));
    if (body_.empty()) error_ = "no such file";
    if (body_.size() > limit_) error_ = "too long";
    done_ = true;
    return;
  }
  CURLM* all = Downloads::All();
  CURL* handle = curl_easy_init();
  handle_ = handle;
  curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
  // The player's proxy would look for this address on its own machine.
  if (url.starts_with("http://127.0.0.1:")) curl_easy_setopt(handle, CURLOPT_PROXY, "");
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
  const bool guarded = url.starts_with("https://");  // a redirection must then keep to https
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, guarded ? "https" : "http,https");
  curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(handle, CURLOPT_FAILONERROR, 1L);
  curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, 10L);
  curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);  // bytes per second
  curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, 15L);
  curl_easy_setopt(handle, CURLOPT_TIMEOUT, 300L);
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // cancelling doesn't wait for a name server
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Downloads::Receive);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
  curl_multi_add_handle(all, handle);
}

Download::~Download() {
  if (!handle_) return;
  curl_multi_remove_handle(Downloads::All(), handle_);
  curl_easy_cleanup(handle_);
}

bool Download::Done() {
  if (!done_) Downloads::Step();
  return done_;
}

}  // namespace engine
