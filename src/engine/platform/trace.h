// Events that are not faults themselves, for whoever is looking for one. As in the log: no secrets,
// no device id.
#pragma once
#include <functional>
#include <string_view>

namespace engine {

void Trace(std::string_view line);
// Without a function, lines go to the log if $QUENDIRT_TRACE is set, and nowhere otherwise.
void SetTrace(std::function<void(std::string_view)> trace);

}  // namespace engine
