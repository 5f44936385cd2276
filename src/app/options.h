// The command-line options, which resources/help.txt explains.
#pragma once
#include <string>
#include <vector>

struct Options {
  bool help = false;
  std::string shot;               // draws one picture into this file, without a display, and ends
  std::vector<std::string> open;  // what to open or tap in a guest's city, in turn
  int width = 1280, height = 720;
  std::string data;     // folder for settings, tables and the saved login
  std::string secrets;  // file with what client and servers share
  std::string update;   // address of an update server to use instead of the built-in one
};

// Each server has its own folder below the data folder, so that none is sent another one's login.
std::string FolderOfServer(std::string address);

// Throws std::runtime_error with a clear message of one line.
Options ReadOptions(const std::vector<std::string>& arguments);
