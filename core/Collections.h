// Shuffling, drawing and copying. Searching, inserting and removing are List's and Map's own.
#pragma once

#include <algorithm>
#include <span>
#include <utility>
#include <vector>

#include "core/common/Chance.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Records.h"

// For a List, a std::vector or a std::array.
namespace ListExtensions {

template <class Items>
void Swap(Items& items, size_t a, size_t b) {
  if (std::max(a, b) >= items.size()) FailIndex(std::max(a, b), items.size());
  std::swap(items[a], items[b]);
}

// In place, by a hundred swaps among the positions from `min` to before `max`.
template <class Items>
void Shuffle(Items& items, int min, int max) {
  constexpr int Swaps = 100;
  if (items.size() < 2) return;
  for (int swap = 0; swap < Swaps; ++swap) {
    const int a = Common::Rand(min, max);
    const int b = Common::Rand(min, max);
    Swap(items, a, b);
  }
}

template <class Items>
void Shuffle(Items& items) {
  Shuffle(items, 0, int(items.size()));
}

// Throws when there is nothing to draw.
template <class Items>
typename Items::value_type Select(const Items& items) {
  if (items.empty()) Fail("There is nothing to select");
  return items[Common::Rand(0, int(items.size()))];
}

// Whole copies of the first so many items; of all for -1.
template <class T>
List<T> CloneList(const List<T>& items, int count = -1) {
  auto copies = List<T>::Empty();
  for (int i = 0; i < (count == -1 ? items.Count() : count); ++i) copies.Add(::Clone(items[i]));
  return copies;
}

// Takes out one item for each of the unwanted.
template <class T, class Items>
void Remove(List<T>& items, const Items& unwanted) {
  for (const T& item : unwanted) items.Remove(item);
}

}  // namespace ListExtensions

namespace ArrayExtensions {

// Shuffles a copy.
template <class T>
[[nodiscard]] std::vector<T> Shuffle(std::vector<T> items) {
  ListExtensions::Shuffle(items);
  return items;
}

}  // namespace ArrayExtensions

namespace DictionaryExtensions {

// A map of the same entries in a random order.
template <class K, class V>
[[nodiscard]] Map<K, V> Shuffle(const Map<K, V>& map) {
  auto entries = List<std::pair<K, V>>::From(map);
  for (int left = entries.Count(); left > 1; --left) ListExtensions::Swap(entries, left - 1, Common::Rand(0, left));
  return Map<K, V>::FromEntries(entries);
}

template <class K, class V>
std::pair<K, V> Select(const Map<K, V>& map) {
  return ListExtensions::Select(map.Entries());
}

}  // namespace DictionaryExtensions
