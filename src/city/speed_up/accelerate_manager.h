// Speeds up timed work: diamonds finish it at once, an item shortens it.
//
// The server identifies work by its event id and type. Each feature registers, for the types it
// owns, what to do after a speed-up and when the work ends:
//   AccelerateManager::instance().owners[te_type_research] = {.sped_up = ..., .end = ...};
#pragma once
#include <cstdint>
#include <functional>
#include <map>

#include "net/bytes.h"
#include "protocol/enums.h"

class AccelerateManager {
 public:
  static AccelerateManager& instance();

  void InstantAcc(uint64_t event_id, uint32_t type);  // doesn't ask first
  void AccUseItem(uint64_t event_id, uint32_t type, uint32_t excel_id, uint32_t num, bool buy);

  struct Owner {
    std::function<void(uint64_t event_id, uint32_t seconds)> sped_up{};
    std::function<int64_t(uint64_t event_id)> end{};  // Unix time; 0: there is no such work
    std::function<void()> ended{};                    // for work whose end the server doesn't push
  };
  std::map<uint32_t, Owner> owners;  // by TIME_EVENT

  void InstantAccRst(Body body);
  void AccUseItemRst(Body body);
};
