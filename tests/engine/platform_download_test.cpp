#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <map>
#include <thread>

#include "engine/platform/download.h"

using engine::Download;

// Answers each path with the bytes given for it, then hangs up. For "" it stays silent.
class WebServer {
 public:
  explicit WebServer(std::map<std::string, std::string> answers) : answers_(std::move(answers)) {
    listener_ = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in at{};
    at.sin_family = AF_INET;
    at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof at;
    bind(listener_, reinterpret_cast<sockaddr*>(&at), size);
    listen(listener_, 8);
    getsockname(listener_, reinterpret_cast<sockaddr*>(&at), &size);
    url = "http://127.0.0.1:" + std::to_string(ntohs(at.sin_port));
    thread_ = std::thread([this] { Serve(); });
  }
  ~WebServer() {
    shutdown(listener_, SHUT_RDWR);
    thread_.join();
    for (const int silent : silent_) close(silent);
    close(listener_);
  }
  std::string url;

 private:
  void Serve() {
    for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0;) {
      std::string request;
      char bytes[4096];
      while (request.find("\r\n\r\n") == std::string::npos) {
        const ssize_t size = read(client, bytes, sizeof bytes);
        if (size <= 0) break;
        request.append(bytes, static_cast<size_t>(size));
      }
      const std::string& answer = answers_[request.substr(4, request.find(' ', 4) - 4)];
      if (answer.empty()) {
        silent_.push_back(client);
        continue;
      }
      send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
      close(client);
    }
  }

  int listener_ = -1;
  std::map<std::string, std::string> answers_;
  std::vector<int> silent_;
  std::thread thread_;
};

static void Finish(Download& download) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!download.Done() && std::chrono::steady_clock::now() < end)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  ASSERT_TRUE(download.Done());
}

TEST(Download, TellsAWholeFileFromEverythingElse) {
  setenv("http_proxy", "http://127.0.0.1:1", 1);  // this machine is reached without a proxy
  WebServer server({
      {"/table", "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\na\tb\nc"},
      {"/moved", "HTTP/1.1 302 Found\r\nLocation: /table\r\n\r\n"},
      {"/ring", "HTTP/1.1 302 Found\r\nLocation: /ring\r\n\r\n"},
      {"/file", "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n"},
      {"/half", "HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\nonly this"},
      {"/none", "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone"},
      {"/endless", "HTTP/1.1 200 OK\r\n\r\n" + std::string(1 << 20, 'x')},
  });
  const struct {
    std::string url, body;
    bool fails;
  } cases[] = {
      {server.url + "/table", "a\tb\nc", false},
      {server.url + "/moved", "a\tb\nc", false},
      {server.url + "/ring", "", true},
      {server.url + "/file", "", true},
      {server.url + "/half", "only this", true},
      {server.url + "/none", "", true},
      {"file:///etc/hostname", "", true},
      {"http://127.0.0.1:1/", "", true},
      {"", "", true},
  };
  for (const auto& [url, body, fails] : cases) {
    Download download(url);
    Finish(download);
    EXPECT_EQ(!download.error().empty(), fails) << url << ": " << download.error();
    EXPECT_EQ(download.body(), body) << url;
  }
  Download endless(server.url + "/endless", 1000);
  Finish(endless);
  EXPECT_EQ(endless.error(), "too long");
  EXPECT_LE(endless.size(), 1000);
  unsetenv("http_proxy");
}

TEST(Download, EndsWithItsOwnerWhileOthersGoOn) {
  WebServer server({{"/table", "HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\nabc"}, {"/", ""}});
  Download table(server.url + "/table");
  {
    Download silent(server.url + "/silent");
    for (int i = 0; i < 50; i++) {
      EXPECT_FALSE(silent.Done());
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
  Finish(table);
  EXPECT_EQ(table.body(), "abc");
}
