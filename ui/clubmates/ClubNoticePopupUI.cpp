#include "ui/clubmates/ClubNoticePopupUI.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "protocol/club/ClubSettingMessages.h"

SCREEN(ClubNoticePopupUI, Screen,
  WIDGETS(input, countLabel, okBtn)
  EVENTS(OnClickOk))
SCREEN_PATH(ClubNoticePopupUI, "UI/Prefabs/clubmates/ClubNoticePopupUI")

void ClubNoticePopupUI::Setting(const std::string& notice, Action<std::string> newCallback) {
  input->SetText(notice);
  callback = std::move(newCallback);
}

void ClubNoticePopupUI::OnLateFrame() {
  countLabel->text = Format("{0}/{1}", Unicode::TextElementCount(input->Text()), input->limit);
  okBtn->interactable = !input->Text().empty();
}

void ClubNoticePopupUI::OnClickOk() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubNoticeEditReq>();
  message->Content = input->Text();
  Quintaro2WebClient::Request(message, true, {this, &ClubNoticePopupUI::ChangeCallback});
}

void ClubNoticePopupUI::ChangeCallback(Ref<ZezGame::ClubNoticeEditReq> request, Ref<ZezGame::ClubNoticeEditRes>) {
  callback(request->Content);
  object->Destroy();
}
