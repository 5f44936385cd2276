#pragma once

#include <cstdint>
#include <functional>
#include <map>

namespace Brackfold {

// Calls its handlers in the order in which they came. They may add and take off handlers.
template <class... Args>
class Event {
 public:
  // Returns the number by which the handler is taken off again.
  int64_t operator+=(std::function<void(Args...)> handler) {
    handlers_[++last_] = std::move(handler);
    return last_;
  }
  void operator-=(int64_t number) { handlers_.erase(number); }

  void operator()(Args... args) const {
    for (const auto& [number, handler] : Handlers(handlers_)) handler(args...);
  }

 private:
  using Handlers = std::map<int64_t, std::function<void(Args...)>>;

  Handlers handlers_;
  int64_t last_ = 0;
};

}  // namespace Brackfold
