#include "core/ui/DefaultPopupUI.h"

#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "core/settings/ResourceManager.h"
#include "core/text/TextManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TouchArea.h"
#include "tables/SysMessageTable.h"

SCREEN(DefaultPopupUI, Screen,
  WIDGETS(title, explain, OKBtn, CancelBtn, OKBtnLbl, CancelBtnLbl, BuyBtn)
  OPTIONAL(CloseBtn)
  EVENTS(OnClickOK, OnClickCancel, OnClickClose))
SCREEN_PATH(DefaultPopupUI, "UI/Prefabs/DefaultPopup")

Ref<DefaultPopupUI> CreateDefaultPopup(const MessageBox& box) {
  const auto popup = Open<DefaultPopupUI>({.back = box.back, .onBack = box.onBack, .closed = box.closed});
  popup->Setting(box);
  return popup;
}

void DefaultPopupUI::OnStart() { AudioManager::Instance()->PlaySFX("Sound/FX/UI_Common_DefaultPopup"); }

void DefaultPopupUI::Setting(const MessageBox& box) {
  const std::string heading = box.title ? *box.title : TextOf(SysMessageType::Common_Notice);
  if (!heading.empty()) title->text = heading;
  explain->text = box.text;
  SetButtonType(box.buttons);
  if (!box.okText.empty()) OKBtnLbl->text = box.okText;
  if (!box.cancelText.empty()) CancelBtnLbl->text = box.cancelText;
  if (box.warns) {
    OKBtn->Get<Sprite>()->image = "Btn_Red";
    OKBtnLbl->color = CancelBtnLbl->color;
    OKBtnLbl->effectColor = CancelBtnLbl->effectColor;
  }
  onClickOK = box.ok;
  onClickCancel = box.cancel;
}

void DefaultPopupUI::SetButtonType(ButtonType type) {
  using namespace Vastel::TextManager;
  btnType = type;
  bool yesNo = type == ButtonType::YesNo;
  OKBtnLbl->text = GetString(yesNo ? StringTag::Yes : StringTag::Okay);
  CancelBtnLbl->text = GetString(yesNo ? StringTag::No : StringTag::Cancel);
  if (type != ButtonType::OK) return;
  OKBtn->position.x = 0;
  TouchArea::Of(OKBtn)->takesEnter = true;  // A notice only: a question is not answered by a stray key.
  CancelBtn->Hide();
}

Ref<SceneObject> DefaultPopupUI::SetChargeButton() {
  OKBtn->Hide();
  const Ref<SceneObject> button = ResourceManager::CreateSceneObject("UI/Prefabs/common/Buy", BuyBtn, false);
  Common::ClickEvent(button, {this, &DefaultPopupUI::OnClickOK});
  return button;
}

void DefaultPopupUI::OnClickOK() {
  OnClickClose();
  onClickOK();
}

void DefaultPopupUI::OnClickCancel() {
  OnClickClose();
  onClickCancel();
}

void DefaultPopupUI::OnClickClose() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!noDestroy) object->Destroy();
}

void DefaultPopupUI::SetExplainColor(Color color) { explain->color = color; }

void DefaultPopupUI::DisableClose() {
  if (CloseBtn) CloseBtn->Hide();
}

void DefaultPopupUI::EnableClose() {
  if (CloseBtn) CloseBtn->Show();
}
