/*
 * Shows the course's running record, read from the lesson data rather than from the last answer.
 * It is filled once, on creation; OnStart makes the backdrop almost clear, and closing plays a
 * sliding sound.
 */
#include "ui/lessons/LessonRecordPopup.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"

SCREEN(LessonRecordPopup, Screen, WIDGETS(xp, gold) EVENTS(OnClickCloseSound))
SCREEN_PATH(LessonRecordPopup, "UI/Prefabs/lessons/PrivateLessonRecordPopup")

void LessonRecordPopup::OnCreate() {
  ShowLessonRecord(UserData::Instance()->myLessonData->data->LessonRecord, xp, gold);
}

void LessonRecordPopup::OnStart() { object->Get<PopupBase>()->SetPopupBackAlpha(0.001f); }

void LessonRecordPopup::OnClickCloseSound() {
  AudioManager::Instance()->PlaySFX("Sound/FX/UI_Common_Sliding");
  object->Destroy();
}
