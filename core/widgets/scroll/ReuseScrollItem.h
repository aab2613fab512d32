// The base of the cells of a ReuseScrollView, and their link to the screen that has the data.
#pragma once

#include <functional>

#include "engine/scene/Screen.h"

namespace CustomReuseScroll {

struct ScrollItemLink {
  explicit ScrollItemLink(Action<int> clkCall = {}) : clkCall(std::move(clkCall)) {}
  virtual ~ScrollItemLink() = default;

  Action<int> clkCall;  // Hears the item of a cell that was tapped.
};

template <class T>
struct ScrollItemLinkData : ScrollItemLink {
  explicit ScrollItemLinkData(std::function<T(int)> dataCall, Action<int> clkCall = {})
      : ScrollItemLink(std::move(clkCall)), dataCall(std::move(dataCall)) {}

  std::function<T(int)> dataCall;
};

class ReuseScrollItem : public Screen {
 public:
  // The cell now shows that item. A derived one calls this first, then fills its widgets from Data().
  virtual void UpdateItem(int idx, const Ref<ScrollItemLink>& interaction);

  int ItemIdx = -1;
  bool isClkItem = true;

 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void Release() override { itemLink = {}; }

  // T is that of the screen's link.
  template <class T>
  T Data() const {
    return itemLink.As<ScrollItemLinkData<T>>()->dataCall(ItemIdx);
  }

  // Tells the screen. A cell with a button of its own binds that to it.
  void ItemClk();

  Ref<ScrollItemLink> itemLink;
};

}  // namespace CustomReuseScroll
