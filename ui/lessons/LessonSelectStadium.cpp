/*
 * Lets the player scroll through the lesson stadiums and pick one that his best class has opened.
 * OnCreate makes one card for each lesson row, so an index from the scroll row is also an index
 * into lessons. Whenever a card reaches the middle, OnCentre refreshes the name, rewards, button
 * and background. The next button stores the lesson id in MyLessonData and has the page above
 * switch to its teams.
 */
#include "ui/lessons/LessonSelectStadium.h"

#include "app/common/Emblems.h"
#include "app/common/Texts.h"
#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "engine/base/Strings.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/LessonTables.h"
#include "ui/lessons/LessonSelectPage.h"

SCREEN(LessonStadiumItem, ModeScrollItem, WIDGETS(texture))
SCREEN(LessonSelectStadium, ModeScrollIPageUI,
  WIDGETS(item, stadiumName, xp, winGold, defeatGold, btnNext, anim, deco, StadiumBgIn, StadiumBgOut)
  EVENTS(OnClickNext, OnFaded))

void LessonSelectStadium::OnCreate() {
  lessons = Tables().lessonBasicTable.All();
  for (int i = 0; i < lessons.Count(); ++i) {
    const auto made = Make<LessonStadiumItem>(item, grid->object);
    const auto stadium = Tables().stadiumBasicTable.GetDataFromBasicID(lessons[i]->StadiumBasicId);
    made->texture->picture = Common::GetStadiumLogo(*stadium);
    made->Setting(IsLock(i));
  }
  onCenterCall = {this, &LessonSelectStadium::OnCentre};
  InitScroll();
}

void LessonSelectStadium::OnShow() {
  ModeScrollIPageUI::OnShow();
  // The starting place is chosen on the first showing only, so later showings do not move the
  // player away from where he left the row.
  if (saveIndexSet) return;
  saveIndexSet = true;
  // The next to open, or the one that has just opened.
  const int next = lessons.IndexWhere(
      [](const auto& lesson) { return lesson->ClassIdLessonOpen >= UserData::Instance()->BestClassId; });
  // With stadiums that open at classes 1, 3 and 5, class 3 starts at index 1, which has just
  // opened, and class 4 at index 2, still locked. Class 6 finds no match, so the last stadium is
  // taken.
  SetAutoScrollIndex(next < 0 ? lessons.Count() - 1 : next);
}

bool LessonSelectStadium::IsLock(int index) {
  // Reaching the opening class itself is enough: only a lower best class keeps the stadium locked.
  return UserData::Instance()->BestClassId < lessons[index]->ClassIdLessonOpen;
}

void LessonSelectStadium::OnCentre(int index) {
  const QuintaroTable::LessonBasic& lesson = *lessons[index];
  const auto stadium = Tables().stadiumBasicTable.GetDataFromBasicID(lesson.StadiumBasicId);
  stadiumName->text = TextOf(stadium->StaduimNameId);
  xp->text = Common::GetNumberFormat(lesson.GetXpMin) + "~";
  winGold->text = "+" + Common::GetNumberFormat(lesson.GetGoldWin);
  defeatGold->text = "+" + Common::GetNumberFormat(lesson.GetGoldLoss);
  btnNext->SetActive(!IsLock(index));
  anim->Play("PrivateLessonStadiumAni");
  // The animation is named after the icon: an icon "Thu_X" plays "PrivateLessonX". A stadium's
  // icon name and its animation must therefore be kept in step.
  deco->Play(Replace(stadium->StadiumIcon, "Thu_", "PrivateLesson"));
  ShowBack(Common::GetStadiumImage(*stadium, "Main"));
}

// The old picture has to move to StadiumBgOut before StadiumBgIn takes the new one, or both would
// show the same. The first call has no old picture to fade from, so it leaves StadiumBgOut hidden
// and starts no tween.
void LessonSelectStadium::ShowBack(const Ref<Picture>& picture) {
  StadiumBgOut->object->SetActive(setBack);
  StadiumBgOut->picture = StadiumBgIn->picture;
  StadiumBgIn->picture = picture;
  if (!setBack) {
    setBack = true;
    return;
  }
  Common::TweenActive(StadiumBgOut->object);
  Common::TweenActive(StadiumBgIn->object);
}

// The old picture is only needed during the change; ShowBack turns its object on again for the
// next one.
void LessonSelectStadium::OnFaded() { StadiumBgOut->object->Hide(); }

void LessonSelectStadium::OnClickNext() {
  AudioManager::Instance()->PlaySFX("Sound/FX/03_effect_start");
  // Checked here as well as in OnCentre, which only sets the button when a card comes to the
  // middle.
  if (IsLock(currentIndex)) return;
  // Must come before SetTeamPage, since the team panel loads by this id.
  UserData::Instance()->myLessonData->selectLessonBasicId = lessons[currentIndex]->LessonBasicId;
  object->GetAbove<LessonSelectPage>()->SetTeamPage();
}
