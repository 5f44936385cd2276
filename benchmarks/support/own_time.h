// What something costs this thread. On a busy machine a clock on the wall shows the others' work
// too.
#pragma once
#include <time.h>

double Milliseconds(auto what) {
  const auto now = [] {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
  };
  const double begin = now();
  what();
  return now() - begin;
}
