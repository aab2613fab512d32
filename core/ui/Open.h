// How every popup and page is opened:
//
//   Open<MovePopup>()->SetPopup("NZ");
//   Open<MovePopup>({.back = BackKeyAction::None, .closed = {this, &Home::Refresh}});
//   Open<ShopUI>({.layer = UIPanelName::Default});
#pragma once

#include <string_view>

#include "core/ui/PopupBase.h"
#include "engine/scene/Layout.h"

ENUM(UIPanelName, int32_t, Default, Popup, Effect)

struct Opening {
  std::string_view path;  // Of the layout, in place of the first SCREEN_PATH of the screen's class.
  UIPanelName layer = UIPanelName::Popup;

  // Of a popup. What is always so, its layout says instead: see PopupBase.h.
  bool cover = true;
  std::optional<BackKeyAction> back;
  Action<> onBack;  // With this, `back` is Callback unless it is given.
  Action<> closed;  // Runs however it closes.
};

// For a layout without a screen of its own. Throws without a layout; absent if it closed itself on being shown.
Ref<SceneObject> Open(const Opening& how);

template <class T>
Ref<T> Open(Opening how = {}) {
  if (how.path.empty()) how.path = ComponentKinds::PathOf(typeid(T));
  const Ref<SceneObject> made = Open(how);
  return made ? made->Get<T>() : nullptr;
}
