// One line for each thing that went wrong. No secrets, no device id, no message texts.
#pragma once
#include <functional>
#include <string_view>

namespace engine {

void Log(std::string_view line);
void SetLog(std::function<void(std::string_view)> log);  // empty: standard error

}  // namespace engine
