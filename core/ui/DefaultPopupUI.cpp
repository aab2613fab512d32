#include "core/ui/DefaultPopupUI.h"

#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "core/text/TextManager.h"
#include "engine/widgets/Label.h"

SCREEN(DefaultPopupUI, Screen,
  WIDGETS(title, explain, OKBtn, CancelBtn, OKBtnLbl, CancelBtnLbl)
  OPTIONAL(CloseBtn))

void DefaultPopupUI::OnStart() {
  Common::ClickEvent(OKBtn, {this, [this] { Answer(onClickOK); }});
  Common::ClickEvent(CancelBtn, {this, [this] { Answer(onClickCancel); }});
  Common::ClickEvent(CloseBtn, {this, [this] { Answer({}); }});
  AudioManager::Instance()->PlaySFX("Sound/FX/UI_Common_DefaultPopup");
}

void DefaultPopupUI::Release() { SetCallback({}, {}); }

void DefaultPopupUI::Answer(Pending<> action) {
  AudioManager::Instance()->PlayUINormalClk();
  if (!noDestroy) object->Destroy();
  action();
}

void DefaultPopupUI::SetButtonType(ButtonType type) {
  using namespace Vastel::TextManager;
  btnType = type;
  bool yesNo = type == ButtonType::YesNo;
  SetOkButtonText(GetString(yesNo ? StringTag::Yes : StringTag::Okay));
  SetCancelButtonText(GetString(yesNo ? StringTag::No : StringTag::Cancel));
  if (type != ButtonType::OK) return;
  OKBtn->position.x = 0;
  CancelBtn->Hide();
}

void DefaultPopupUI::SetTitle(std::string_view text) { title->text = text; }
void DefaultPopupUI::SetExplain(std::string_view text) { explain->text = text; }
void DefaultPopupUI::SetExplainColor(Color color) { explain->color = color; }
void DefaultPopupUI::SetOkButtonText(std::string_view text) { OKBtnLbl->text = text; }
void DefaultPopupUI::SetCancelButtonText(std::string_view text) { CancelBtnLbl->text = text; }

void DefaultPopupUI::SetCallback(Action<> ok, Action<> cancel) {
  onClickOK = std::move(ok);
  onClickCancel = std::move(cancel);
}

void DefaultPopupUI::DisableClose() {
  if (CloseBtn) CloseBtn->Hide();
}

void DefaultPopupUI::EnableClose() {
  if (CloseBtn) CloseBtn->Show();
}
