// The map of records. Like List it is a handle that may be absent; it keeps the order in which its entries came in.
// Keys are integers, enumerations or texts.
#pragma once

#include <bit>
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/List.h"

template <class K, class V>
class Map {
 public:
  using Entry = std::pair<K, V>;
  using value_type = Entry;
  using iterator = typename List<Entry>::iterator;
  using const_iterator = iterator;

  Map() = default;
  Map(std::initializer_list<Entry> entries) : Map(Empty()) {
    for (const Entry& entry : entries) Add(entry.first, entry.second);
  }
  static Map Empty() { return FromEntries(List<Entry>::Empty()); }
  // Takes the list over. Of a key that is repeated the first entry counts.
  static Map FromEntries(List<Entry> entries) {
    Map map;
    if (!entries.IsAbsent()) map.store = New<Store>(Store{std::move(entries)});
    return map;
  }

  bool IsAbsent() const { return !store; }
  bool empty() const { return size() == 0; }
  size_t size() const { return store ? store->entries.size() : 0; }
  int Count() const { return static_cast<int>(size()); }
  iterator begin() const { return Entries().begin(); }
  iterator end() const { return {}; }
  // The map's own list: values may be changed through it, keys and order may not.
  List<Entry> Entries() const { return store ? store->entries : List<Entry>(); }

  bool Contains(const K& key) const { return IndexOf(key) >= 0; }
  // Absent (or zero) for a missing key.
  V Find(const K& key) const {
    int index = IndexOf(key);
    return index >= 0 ? store->entries[index].second : V{};
  }
  // Throws for a missing key.
  V& operator[](const K& key) const {
    int index = IndexOf(key);
    if (index < 0) Fail("The key is not in the map");
    return store->entries[index].second;
  }

  // Throws for a key that is there already.
  void Add(K key, V value) {
    if (Contains(key)) Fail("The key is in the map already");
    Append(std::move(key), std::move(value));
  }
  // A key that is there already keeps its place.
  void Set(K key, V value) {
    int index = IndexOf(key);
    if (index < 0) return Append(std::move(key), std::move(value));
    store->entries[index].second = std::move(value);
  }
  bool Remove(const K& key) {
    int index = IndexOf(key);
    if (index < 0) return false;
    store->entries.RemoveAt(index);
    store->ForgetSlots();
    return true;
  }
  void Clear() {
    if (!store) return;
    store->entries.Clear();
    store->ForgetSlots();
  }

  List<K> Keys() const {
    auto keys = List<K>::Empty();
    for (const Entry& entry : *this) keys.Add(entry.first);
    return keys;
  }
  List<V> Values() const {
    auto values = List<V>::Empty();
    for (const Entry& entry : *this) values.Add(entry.second);
    return values;
  }
  Map Clone() const { return FromEntries(Entries().Clone()); }

  // The position of a key's entry, or -1.
  int IndexOf(const K& key) const {
    if (size() <= ShortEnoughToScan)
      return Entries().IndexWhere([&](const Entry& entry) { return entry.first == key; });
    store->CatchUp();
    return static_cast<int>(store->SlotFor(key)) - 1;
  }

 private:
  static constexpr size_t ShortEnoughToScan = 8;

  struct Store {
    List<Entry> entries;
    // An open hash table of positions + 1, filled when a look-up needs it.
    std::vector<uint32_t> slots;
    size_t slotted = 0;

    void ForgetSlots() {
      slots.clear();
      slotted = 0;
    }
    void CatchUp() {
      if (slots.size() < 2 * entries.size()) {
        slots.assign(std::bit_ceil(3 * entries.size()), 0);
        slotted = 0;
      }
      for (; slotted < entries.size(); ++slotted) {
        uint32_t& slot = SlotFor(entries[slotted].first);
        if (slot == 0) slot = static_cast<uint32_t>(slotted + 1);
      }
    }
    uint32_t& SlotFor(const K& key) {
      for (size_t at = Hash(key);; ++at) {
        uint32_t& slot = slots[at & (slots.size() - 1)];
        if (slot == 0 || entries[slot - 1].first == key) return slot;
      }
    }
  };

  static size_t Hash(const K& key) {
    if constexpr (std::is_convertible_v<const K&, std::string_view>) {
      return std::hash<std::string_view>()(key);
    } else {
      return (static_cast<uint64_t>(key) * 0x9E3779B97F4A7C15) >> 32;
    }
  }

  void Append(K key, V value) {
    if (!store) *this = Empty();
    store->entries.Add({std::move(key), std::move(value)});
  }

  Ref<Store> store;
};
