/*
 * Finds the selected batter in the user's team and sets up the view, which gets a model only if he
 * is there. Callers must test the result for null.
 */
#include "ui/lessons/LessonPupil.h"

#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "ui/cards/UIModelView.h"

Ref<UserPlayerData> ShowPupil(const Ref<UIModelView>& view) {
  const UserData& user = *UserData::Instance();
  const auto pupil = user.team->GetPlayerData(user.myLessonData->data->SelectedBatterBasicId);
  view->Init(UIModelView::E_DEPTH::DEPTH1);
  if (pupil) view->ModelSet(pupil);
  return pupil;
}
