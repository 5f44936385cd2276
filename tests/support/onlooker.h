// Watches a test for what is a fault on any screen, and fails it for
//   a line in the client's or the server's log: a dropped message, a broken layout, an exception,
//   a call by name to an object that lacks the method;
//   a missing picture, "{0}" or "unknown err" on the screen;
//   a text or a list that overflows its place in a window;
//   a button that can be tapped, but not seen.
//
// With QUENDIRT_PICTURES=folder it also saves a picture of each screen that it looks at, at
// 1280x720 or, for example, QUENDIRT_PICTURE_SIZE=960x640.
#pragma once
#include <set>
#include <sstream>
#include <string>

class Onlooker {
 public:
  Onlooker();
  ~Onlooker();

  void Look();  // checks the screen; call it when nothing moves

  // Accepts all faults whose text contains `part`, as the test causes them on purpose.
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
