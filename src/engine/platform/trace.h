// What happened and is no fault, for whoever looks for one. The same rules as for the log hold: no
// secrets, no device id.
#pragma once
#include <functional>
#include <string_view>

namespace engine {

void Trace(std::string_view line);
// None: the log while $QUENDIRT_TRACE is set, else nowhere.
void SetTrace(std::function<void(std::string_view)> trace);

}  // namespace engine
