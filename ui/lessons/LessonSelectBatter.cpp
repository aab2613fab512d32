/*
 * Starts a new lesson course and lets the player choose who takes it. Creating the page wipes the
 * shared LessonData, and each showing fills the nine cards and the batting list from the current
 * team. A click on a card writes that batter's id and position into the same LessonData and moves
 * on to the stadium page, which reads them from there.
 */
#include "ui/lessons/LessonSelectBatter.h"

#include "app/common/Emblems.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/CardUI.h"

SCREEN(LessonSelectBatter, LobbyBaseUI,
  WIDGETS(cards, bars, Logo, LogoName)
  EVENTS(OnClickCard, OnClickBack))

void LessonSelectBatter::Card::Fill(Layout& layout) { WIDGETS(cardUI, hitNum) }

// It can be reached only between two courses, and begins the next.
void LessonSelectBatter::OnCreate() {
  Zez::LessonData& course = *UserData::Instance()->myLessonData->data;
  course.LessonRecord = New<Zez::LessonRecord>();
  course.RewardXp = course.RewardGold = 0;
  course.LessonTeamId = course.SelectedBatterBasicId = 0;
  course.SelectedBatterPositionType = Zez::PositionType::None;
}

void LessonSelectBatter::OnShow() {
  const UserTeamData& team = *UserData::Instance()->team;
  // One pass fills two different orders: cards[i] is the player at DefencePosition(i + 1), while
  // bars[i] is the hitter at place i of the batting order. The two filled in the same round are
  // therefore often different players.
  for (int i = 0; i < std::ssize(cards); ++i) {
    const auto batter = team.CurrentHitterDefence(DefencePosition(i + 1));
    cards[i].cardUI->Setting(batter);
    // The order counts from zero, so the leadoff hitter's 0 is shown as 1.
    cards[i].hitNum->text = ToText(team.GetCurrentDeck()->GetHitterOrderFromID(batter->basicId) + 1);
    bars[i]->text = team.GetHitterData(i)->name();
  }
  const auto uniform = Tables().uniformTable.Get(UserData::Instance()->CurrentLogoID);
  Logo->picture = Common::GetLogoTexture(uniform);
  LogoName->text = TextOf(uniform->UniformNameId);
}

void LessonSelectBatter::OnClickCard(int index) {
  Zez::LessonData& course = *UserData::Instance()->myLessonData->data;
  course.SelectedBatterBasicId = cards.at(index).cardUI->playerData->basicId;
  // Relies on the card order set in OnShow: card 0 was filled from DefencePosition 1 and is stored
  // as PositionType 1, so both enums must number the fielding places alike.
  course.SelectedBatterPositionType = Zez::PositionType(index + 1);
  AudioManager::Instance()->PlaySFX("Sound/FX/03_effect_start");
  LobbyController::Instance()->ChangePage(LobbyController::Page::LessonStadiumSelect);
}

void LessonSelectBatter::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}
