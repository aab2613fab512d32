// What every popup has on its root: it decides what the back key and a tap on the dim cover do to it.
#pragma once

#include "core/RemainTime.h"
#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"

class PopupBase : public Component {
 public:
  //                  back key in title and lobby   back key in a match      tap on the cover
  // Destory          closes                        the action, and closes   closes
  // Callback         the action                    the action, and closes
  // OnlyBackDestroy                                the action, and closes
  // OnlyClickDestroy                                                        closes
  ENUM_IN_CLASS(BackKeyAction, int32_t, Destory, Callback, OnlyBackDestroy, OnlyClickDestroy, None)

  void SetBackKeyAction(BackKeyAction type, Action<> callback = {});
  // Runs however the popup dies, unless the whole application is ending.
  void SetDestroyCallback(Action<> callback) { destroyAction = std::move(callback); }
  void SetPopupBackAlpha(float alpha);

  // The UI manager's call, when this is the top popup and none of its screens has used the key.
  void OnClickBack();

  BackKeyAction backKeyActionType = BackKeyAction::Destory;
  Ref<SceneObject> popupBack;  // The dim cover, if it has one.

 private:
  void OnStart() override;
  void OnHide() override;
  void OnDestroy() override;
  void Release() override;

  Sequence ActivObject(float delay);
  void TakeCoverBack();
  void OnClickPopupBack();

  Pending<> backKeyAction, destroyAction;
  RemainTime clickBackAbleTime;
  bool hasStarted = false;
};
