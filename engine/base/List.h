// The list of records. It is a handle: copying shares it, Clone() copies it.
//
// A list that was never given (`= {}`) reads as empty but travels as nil; Empty() is given. An index out of range
// throws. A loop walks by position, so its body may change the list.
#pragma once

#include <algorithm>
#include <cstddef>
#include <initializer_list>
#include <iterator>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

template <class T>
class List {
  // Wrapped, so that a list of bool holds real bools.
  struct Cell {
    T value;
  };
  using Cells = std::vector<Cell>;

 public:
  class iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = T;
    using difference_type = ptrdiff_t;
    using pointer = T*;
    using reference = T&;

    iterator() = default;
    explicit iterator(Ref<Cells> cells) : cells(std::move(cells)) {}
    T& operator*() const { return (*cells)[index].value; }
    T* operator->() const { return &**this; }
    iterator& operator++() {
      ++index;
      return *this;
    }
    iterator operator++(int) {
      iterator before = *this;
      ++index;
      return before;
    }
    bool operator==(const iterator& other) const {
      return AtEnd() ? other.AtEnd() : !other.AtEnd() && index == other.index;
    }

   private:
    bool AtEnd() const { return !cells || index >= cells->size(); }
    Ref<Cells> cells;
    size_t index = 0;
  };
  using const_iterator = iterator;
  using value_type = T;

  List() = default;
  List(std::initializer_list<T> values) : List(From(values)) {}

  static List Empty() { return OfSize(0); }
  static List OfSize(size_t size) {
    List list;
    list.cells = New<Cells>(size);
    return list;
  }
  template <class Range>
  static List From(const Range& values) {
    List list = Empty();
    for (const auto& value : values) list.Add(value);
    return list;
  }

  bool IsAbsent() const { return !cells; }
  bool empty() const { return size() == 0; }
  size_t size() const { return cells ? cells->size() : 0; }
  int Count() const { return static_cast<int>(size()); }
  iterator begin() const { return iterator(cells); }
  iterator end() const { return {}; }
  T* data() const { return empty() ? nullptr : &cells->front().value; }

  T& operator[](size_t index) const {
    if (index >= size()) FailIndex(index, size());
    return (*cells)[index].value;
  }
  T& Last() const { return (*this)[size() - 1]; }

  void Add(T value) { Given().push_back({std::move(value)}); }
  void Insert(size_t index, T value) {
    if (index > size()) FailIndex(index, size());
    Cells& given = Given();
    given.insert(given.begin() + index, {std::move(value)});
  }
  void RemoveAt(size_t index) {
    if (index >= size()) FailIndex(index, size());
    cells->erase(cells->begin() + index);
  }
  // Removes the first equal element; false if there is none.
  bool Remove(const T& value) {
    int index = IndexOf(value);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  // Like Sort it works on a copy, so that a test that throws loses no element.
  template <class Test>
  void RemoveIf(Test test) {
    if (!cells) return;
    Cells kept = *cells;
    std::erase_if(kept, [&](Cell& cell) { return test(cell.value); });
    cells->swap(kept);
  }
  void Clear() {
    if (cells) cells->clear();
  }

  // Always stable.
  template <class Before>
  void Sort(Before before) {
    if (!cells) return;
    Cells sorted = *cells;
    std::stable_sort(sorted.begin(), sorted.end(),
                     [&](const Cell& a, const Cell& b) { return before(a.value, b.value); });
    cells->swap(sorted);
  }

  // -1 if there is none.
  template <class Test>
  int IndexWhere(Test test) const {
    for (int i = 0; i < Count(); ++i) {
      if (test((*cells)[i].value)) return i;
    }
    return -1;
  }
  int IndexOf(const T& value) const {
    return IndexWhere([&](const T& element) { return element == value; });
  }
  bool Contains(const T& value) const { return IndexOf(value) >= 0; }

  // The first element that passes; absent (or zero) if there is none.
  template <class Test>
  T Find(Test test) const {
    int index = IndexWhere(test);
    return index >= 0 ? (*this)[index] : T{};
  }
  template <class Test>
  List FindAll(Test test) const {
    List found = Empty();
    for (const T& element : *this) {
      if (test(element)) found.Add(element);
    }
    return found;
  }

  // A list of its own with the same elements; records behind Refs stay shared.
  List Clone() const { return IsAbsent() ? List() : From(*this); }
  std::vector<T> ToVector() const { return std::vector<T>(data(), data() + size()); }

 private:
  Cells& Given() {
    if (!cells) cells = New<Cells>();
    return *cells;
  }

  Ref<Cells> cells;
};
