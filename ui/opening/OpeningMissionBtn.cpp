#include "ui/opening/OpeningMissionBtn.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "model/account/UserData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "ui/opening/OpeningMissionPopupUI.h"

SCREEN(OpeningMissionBtn, Screen, WIDGETS(notice, effectTouch) EVENTS(OnClickBtn))

void OpeningMissionBtn::Setting() {
  object->SetActive(UserData::Instance()->openingMissionData->Enable());
  notice->Show();
  effectTouch->SetActive(!UserData::openingMissionPopupOpen.Get());
}

void OpeningMissionBtn::OnClickBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<OpeningMissionPopupUI>()->Setting();
}
