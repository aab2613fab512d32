// Not called by the game: SetExplainColor, EnableClose.
// The message box: a title, a text, and one or two buttons.
//
//   CreateDefaultPopup({.text = TextOf(Shop_BuyConfirm), .buttons = ButtonType::YesNo, .ok = {this, &Shop::Buy}});
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/ui/PopupBase.h"
#include "engine/scene/Screen.h"

class Label;

ENUM(ButtonType, int32_t, OK, OKCancel, YesNo)

struct MessageBox {
  std::optional<std::string> title;  // "Notice" unless it is given. An empty one leaves the layout's.
  std::string text;
  ButtonType buttons = ButtonType::OK;
  std::string okText, cancelText;  // In place of those that the buttons have.
  bool warns = false;              // OK is red: there is no way back.
  Action<> ok, cancel;

  // As for any popup: see Open.h.
  std::optional<BackKeyAction> back;
  Action<> onBack, closed;
};

class DefaultPopupUI : public Screen {
 public:
  void SetExplainColor(Color color);
  // The buttons no longer close it: its owner must.
  void SetNotDestroy() { noDestroy = true; }
  void DisableClose();
  void EnableClose();
  // Puts a price button in the place of OK, and gives it to be filled: see ui/common/ChargePopup.h.
  Ref<SceneObject> SetChargeButton();

  ButtonType btnType = ButtonType::OK;

 private:
  friend Ref<DefaultPopupUI> CreateDefaultPopup(const MessageBox& box);

  void Fill(Layout& layout) override;
  void OnStart() override;

  void Setting(const MessageBox& box);
  void SetButtonType(ButtonType type);
  void OnClickOK();
  void OnClickCancel();
  void OnClickClose();

  Ref<Label> title, explain, OKBtnLbl, CancelBtnLbl;
  Ref<SceneObject> OKBtn, CancelBtn, CloseBtn, BuyBtn;
  Held<> onClickOK{this}, onClickCancel{this};
  bool noDestroy = false;
};

Ref<DefaultPopupUI> CreateDefaultPopup(const MessageBox& box);
