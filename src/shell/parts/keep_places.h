// For a list whose rows act: while its window is open, none slides under the pointer because
// another has changed or gone up. `places` is kept by the window, and emptied when it shall sort
// anew.
//   KeepPlaces(buildings, places_, [](const auto& it) { return it.AutoID; });
#pragma once
#include <algorithm>
#include <functional>
#include <vector>

template <class Entry, class Key, class KeyOf = std::identity>
void KeepPlaces(std::vector<Entry>& entries, std::vector<Key>& places, KeyOf key_of = {}) {
  std::ranges::stable_sort(entries, {}, [&](const Entry& entry) {
    return std::ranges::find(places, key_of(entry)) - places.begin();
  });
  places.clear();
  std::ranges::transform(entries, std::back_inserter(places), key_of);
}
