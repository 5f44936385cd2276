// What the game asks of the system around it.
#pragma once
#include <functional>
#include <string>
#include <vector>

namespace engine {

// Login, store and screen classes go by it. This client follows the phone's rules.
enum class Device { kAndroid, kIphone, kDevelopment, kOther };
Device RunsOn();
void SetRunsOn(Device device);

void Quit();  // the program ends after this frame
bool Quitting();

// Doesn't wait for it, which may last longer than the game. Gives errno if there is no such
// program.
int StartProgram(std::vector<std::string> words);

// Opens the system's browser. Takes http and https only; everything else is logged and left.
bool OpenLink(const std::string& address);
extern std::function<void(const std::string& address)> browser;  // a test's, in its place

}  // namespace engine
