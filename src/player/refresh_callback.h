// Callbacks that redraw something whenever the player's record changes.
#pragma once
#include <algorithm>
#include <vector>

#include "shell/engine_names.h"

class RefreshCallback {
 public:
  // Callbacks run in the order in which they were added; one that was added twice runs twice. They
  // are removed with their owner.
  template <auto Handler, class Owner>
  void Add(Owner& owner) {
    entries_.push_back({owner, &Call<Handler, Owner>});
  }
  template <auto Handler, class Owner>
  void Remove(Owner& owner) {
    const Entry entry{owner, &Call<Handler, Owner>};
    const auto last = std::find(entries_.rbegin(), entries_.rend(), entry);
    if (last != entries_.rend()) entries_.erase(std::next(last).base());
  }
  void operator()() {
    std::erase_if(entries_, [](const Entry& entry) { return !entry.owner; });
    const std::vector<Entry> entries = entries_;
    for (const Entry& entry : entries) {
      if (entry.owner) entry.call(*entry.owner);
    }
  }

 private:
  struct Entry {
    Ref<Component> owner{};
    void (*call)(Component&) = nullptr;
    bool operator==(const Entry&) const = default;
  };
  template <auto Handler, class Owner>
  static void Call(Component& owner) {
    (static_cast<Owner&>(owner).*Handler)();
  }
  std::vector<Entry> entries_;
};
