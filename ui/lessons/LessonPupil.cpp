#include "ui/lessons/LessonPupil.h"

#include "match/character/CharacterManager.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "ui/cards/UIModelView.h"

Ref<UserPlayerData> ShowPupil(const Ref<UIModelView>& view, bool isGlad) {
  const UserData& user = *UserData::Instance();
  const auto pupil = user.team->GetPlayerData(user.myLessonData->data->SelectedBatterBasicId);
  view->Init(UIModelView::E_DEPTH::DEPTH1);
  if (!pupil) return {};
  view->ModelSet(pupil);
  if (isGlad) {
    view->GetCharacterManager()->SuccessAniStart();
  } else {
    view->GetCharacterManager()->FailAniStart();
  }
  return pupil;
}
