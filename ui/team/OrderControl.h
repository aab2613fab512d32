// An order of players in the making: one who is picked changes places with the next one.
#pragma once

#include <algorithm>
#include <array>
#include <utility>

template <size_t Places>
class OrderControl {
 public:
  using Order = std::array<int, Places>;

  OrderControl() = default;
  explicit OrderControl(const Order& order) : current(order), original(order) {}

  // A second pick of the same one lets go of it. Gives true when two have changed places.
  bool Pick(int index) {
    if (!CardSelected()) {
      selectedIndex = index;
      return false;
    }
    const int other = std::exchange(selectedIndex, -1);
    std::swap(current.at(other), current.at(index));
    return other != index;
  }
  void SelectCancle() { selectedIndex = -1; }
  bool CardSelected() const { return selectedIndex >= 0; }
  int SelectedCardIndex() const { return selectedIndex; }  // -1 for none.

  int At(int index) const { return current.at(index); }
  const Order& GetCurrentOrder() const { return current; }
  bool OrderChanged() const { return current != original; }

 private:
  Order current{}, original{};
  int selectedIndex = -1;
};
