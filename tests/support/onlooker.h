// Watches a test for what no screen may get wrong, and fails it for
//   a line in the client's or the server's log: a dropped message, a broken layout, an exception;
//   a call by name to an object that lacks the method;
//   a missing picture, "{0}" or "unknown err" on the screen;
//   a text that leaves its place in a window.
//
// With QUENDIRT_PICTURES=folder it also saves a picture of each screen that it looks at, of
// 1280x720 or as QUENDIRT_PICTURE_SIZE=960x640 says.
#pragma once
#include <set>
#include <sstream>
#include <string>

class Onlooker {
 public:
  Onlooker();
  ~Onlooker();

  void Look();  // at the screen, when it stands still

  // The test brings this fault about on purpose: those whose words hold this part pass.
  void Allow(const std::string& part) { allowed_.insert(part); }

  bool takes_pictures = true;

 private:
  void Tell(const std::string& fault);
  void ReadServerLog();
  void TakePicture(const std::string& of, const std::string& texts);

  std::set<std::string> allowed_, told_;
  std::ostringstream server_log_;
  std::streambuf* log_before_;
  int pictures_ = 0;
};
