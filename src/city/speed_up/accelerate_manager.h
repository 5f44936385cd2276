// Speeds up whatever takes time: at once for diamonds, or with an item that takes some time off.
//
// The server knows the work by its event and kind. The feature that it belongs to says what a
// speed-up changes there, and when it ends as far as it knows:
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
    std::function<void()> ended{};  // for those whose end the server does not push
  };
  std::map<uint32_t, Owner> owners;  // by TIME_EVENT

  void InstantAccRst(Body body);
  void AccUseItemRst(Body body);
};
