// What the game asks of the system around it.
#pragma once
#include <functional>
#include <string>
#include <vector>

namespace engine {

// The login, the store and the screen classes depend on it. This client follows a phone's rules.
enum class Device { kAndroid, kIphone, kDevelopment, kOther };
Device RunsOn();
void SetRunsOn(Device device);

void Quit();  // the program ends after this frame
bool Quitting();

// Starts a program, given its name and arguments, and doesn't wait for it: it may outlive the game.
// Returns 0, or an errno if there is no such program.
int StartProgram(std::vector<std::string> words);

// Opens an address in the system's browser. Anything but http and https is logged and ignored.
bool OpenLink(const std::string& address);
extern std::function<void(const std::string& address)> browser;  // tests replace the real one

}  // namespace engine
