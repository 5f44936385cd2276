// What something costs this thread, in milliseconds of processor time. On a busy machine the wall
// clock would count the work of other programs too.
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
