#pragma once

#include <cstdint>
#include <functional>
#include <map>

namespace Brackfold {

// Calls its handlers in the order in which they were added. Handlers may add and remove handlers.
template <class... Args>
class Event {
 public:
  // Returns the number that removes the handler again.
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
