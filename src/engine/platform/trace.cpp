#include "engine/platform/trace.h"

#include <cstdlib>

#include "engine/platform/log.h"

namespace engine {

static std::function<void(std::string_view)> tracer;

void Trace(std::string_view line) {
  if (tracer) return tracer(line);
  if (std::getenv("QUENDIRT_TRACE")) Log(line);
}

void SetTrace(std::function<void(std::string_view)> trace) { tracer = std::move(trace); }

}  // namespace engine
