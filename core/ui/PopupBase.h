// What every popup has on its root: it decides what the back key and a tap on the dim cover do to it.
// A layout that always wants the same says so:  <ReviewPopup is="panel PopupBase" back="Callback"
// onBack="OnClickLater">
#pragma once

#include "core/ui/TapGuard.h"
#include "engine/base/Enum.h"
#include "engine/scene/Held.h"
#include "engine/scene/SceneObject.h"

//                  back key in title and lobby   back key in a match      tap on the cover
// Destory          closes                        the action, and closes   closes
// Callback         the action                    the action, and closes
// OnlyBackDestroy                                the action, and closes
// OnlyClickDestroy                                                        closes
ENUM(BackKeyAction, int32_t, Destory, Callback, OnlyBackDestroy, OnlyClickDestroy, None)

class PopupBase : public Component {
 public:
  void SetBackKeyAction(BackKeyAction type, Action<> callback = {});
  // Runs however the popup dies, unless the whole application is ending.
  void SetDestroyCallback(Action<> callback) { destroyAction = std::move(callback); }
  void SetPopupBackAlpha(float alpha);

  // The UI manager's call, when this is the top popup and none of its screens has used the key.
  void OnClickBack();

  BackKeyAction backKeyActionType = BackKeyAction::Destory;
  Ref<SceneObject> popupBack;  // The dim cover, if it has one.

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;
  void OnHide() override;
  void OnDestroy() override;

  Sequence ActivObject(float delay);
  void TakeCoverBack();
  void OnClickPopupBack();

  Held<> backKeyAction{this}, destroyAction{this};
  Action<> layoutEvent;
  TapGuard coverGuard;  // The second tap must not close what the first opened.
  bool hasStarted = false;
};
