// The message box: a title, a text, and one or two buttons. UIManager::CreateDefaultPopup makes it.
#pragma once

#include <string_view>

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

class Label;

class DefaultPopupUI : public Screen {
 public:
  ENUM_IN_CLASS(ButtonType, int32_t, OK, OKCancel, YesNo)
  // All of them look alike.
  ENUM_IN_CLASS(Style, int32_t, Information, Question, Warning, Error, None)

  void SetButtonType(ButtonType type);
  void SetTitle(std::string_view text);
  void SetExplain(std::string_view text);
  void SetExplainColor(Color color);
  void SetCallback(Action<> ok, Action<> cancel);
  // After SetButtonType, which sets both.
  void SetOkButtonText(std::string_view text);
  void SetCancelButtonText(std::string_view text);
  // The buttons no longer close it: its owner must.
  void SetNotDestroy() { noDestroy = true; }
  void DisableClose();
  void EnableClose();

  ButtonType btnType = ButtonType::OK;

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;
  void Release() override;

  void Answer(Pending<> action);

  Ref<Label> title, explain, OKBtnLbl, CancelBtnLbl;
  Ref<SceneObject> OKBtn, CancelBtn, CloseBtn;
  Pending<> onClickOK, onClickCancel;
  bool noDestroy = false;
};
