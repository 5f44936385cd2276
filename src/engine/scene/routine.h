// Timed sequences: a member function that waits in the middle.
//
//   Routine Countdown(int seconds) {
//     for (; seconds > 0; seconds--) { Show(seconds); co_await Wait(1); }
//   }
//
// Started with Component::Run, stopped with Component::Stop. Take arguments by value.
#pragma once
#include <coroutine>
#include <exception>
#include <utility>

namespace engine {

struct Wait {
  // The compiler frees a temporary aggregate inside co_await twice; a constructor avoids that.
  explicit Wait(double s) : seconds(s) {}
  double seconds;
};

class [[nodiscard]] Routine {
 public:
  struct promise_type {
    double due = 0;           // when to go on, by Now(); a wait adds to it, so no time is lost
    bool next_frame = false;  // a wait of 0 seconds ends in the next frame
    std::exception_ptr error;

    Routine get_return_object() {
      return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    std::suspend_always await_transform(Wait wait) {
      due += wait.seconds > 0 ? wait.seconds : 0;
      next_frame = !(wait.seconds > 0);
      return {};
    }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
  };
  using Handle = std::coroutine_handle<promise_type>;

  explicit Routine(Handle handle) : handle_(handle) {}
  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Routine() {
    if (handle_) handle_.destroy();
  }
  Handle handle() const { return handle_; }

 private:
  Handle handle_;
};

}  // namespace engine
