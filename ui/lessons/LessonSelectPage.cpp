/*
 * Shows the chosen batter with the course's XP and gold, and switches between two panels on one
 * page, the stadium choice and the team choice. The cleared team id in MyLessonData decides which
 * panel opens first and where going back leads. The stadium panel calls SetTeamPage once a stadium
 * is picked. OnShow needs SelectedBatterBasicId to be set already, since it looks the batter up by
 * it.
 */
#include "ui/lessons/LessonSelectPage.h"

#include "app/common/Grades.h"
#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/LessonTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/lessons/LessonRecordPopup.h"
#include "ui/lessons/LessonSelectStadium.h"
#include "ui/lessons/LessonSelectTeam.h"

SCREEN(LessonSelectPage, LobbyBaseUI,
  WIDGETS(SelectStadium, SelectTeam, ClassBg, ClassName, CharName, totalXP, totalGold, Ovr, btnDetail, modelView)
  EVENTS(OnClickDetail, OnClickBack))

void LessonSelectPage::OnCreate() {
  HearBackKey(BackKeyLevel::Page);
  modelView->Init(UIModelView::E_DEPTH::DEPTH5);
  const MyLessonData& lessons = *UserData::Instance()->myLessonData;
  totalXP->text = "+" + Common::GetNumberFormat(lessons.data->RewardXp);
  totalGold->text = "+" + Common::GetNumberFormat(lessons.data->RewardGold);
  // A cleared team means that the course is under way, so the stadium choice is skipped.
  if (lessons.ClearedTeamId() > 0) {
    SetTeamPage();
  } else {
    SetStadiumPage();
  }
}

void LessonSelectPage::OnShow() {
  const UserData& user = *UserData::Instance();
  const auto batter = user.team->GetPlayerData(user.myLessonData->data->SelectedBatterBasicId);
  ClassBg->Load("Texture/ThumbnailEtc/Class_TextBar_" + ToText(batter->rarity));
  // The grade names must follow Rarity in the same order without gaps: a rarity one above Normal
  // takes the message one after Grade_Normal.
  ClassName->text = TextOf(SysMessageType::Grade_Normal + (+batter->rarity - +Rarity::Normal));
  CharName->text = batter->name();
  Common::SetOvrNumberUI(Ovr, batter->OVR());
  modelView->ModelSet(batter);
  modelView->GetCharacterManager()->SetLobbyAni("Wait");
}

// Comes with two sources for the stadium. In a running course it is read back from the cleared
// team's table row; otherwise LessonSelectStadium has just written selectLessonBasicId. Either way
// the id must be in place before the team panel is shown, because that panel's OnShow loads its
// teams by it.
void LessonSelectPage::SetTeamPage() {
  MyLessonData& lessons = *UserData::Instance()->myLessonData;
  if (lessons.ClearedTeamId() > 0) {
    lessons.SelectTeamId = lessons.ClearedTeamId();
    lessons.selectLessonBasicId = Tables().lessonTeamTable.Get(lessons.SelectTeamId)->LessonBasicId;
  }
  SelectStadium->object->Hide();
  SelectTeam->object->Show();
}

void LessonSelectPage::SetStadiumPage() {
  SelectTeam->object->Hide();
  SelectStadium->object->Show();
}

// Steps back by one choice: from the stadiums to the batter, and from the teams to the stadiums
// while no team is cleared. After the first cleared team neither choice may be changed, so the way
// back leads out to the game modes.
void LessonSelectPage::GoBack() {
  using Page = LobbyController::Page;
  if (SelectStadium->object->IsActive()) return LobbyController::Instance()->ChangePage(Page::LessonBatterSelect);
  if (UserData::Instance()->myLessonData->ClearedTeamId() < 1) return SetStadiumPage();
  LobbyController::Instance()->ChangePage(Page::GameMode);
}

bool LessonSelectPage::OnBackKey() {
  GoBack();
  return true;
}

void LessonSelectPage::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  GoBack();
}

void LessonSelectPage::OnClickDetail() {
  AudioManager::Instance()->PlaySFX("Sound/FX/UI_Common_Sliding");
  // The button stays away while the popup is open and comes back through its closed callback.
  btnDetail->Hide();
  Open<LessonRecordPopup>({.closed = {this, [this] { btnDetail->Show(); }}});
}
