// What the command line may say.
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
  std::string update;   // address of another update server than the one built in
};

extern const char* const kHelp;

// Below the data folder: no server hears of a login but its own.
std::string FolderOfServer(std::string address);

// Throws std::runtime_error with one clear line.
Options ReadOptions(const std::vector<std::string>& arguments);
