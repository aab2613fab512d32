/*
 * Closes the course: it books the XP earned for the player, then shows the totals and the pupil's
 * card. An answer must be present in the lesson data, since its record is read without a test.
 * Closing, by button or back key, leads to the lobby's game modes.
 */
#include "ui/lessons/LessonSeasonEnd.h"

#include "app/lobby/LobbyController.h"
#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/modes/LessonMessages.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/UIModelView.h"
#include "ui/lessons/LessonPupil.h"

SCREEN(LessonSeasonEnd, Screen,
  WIDGETS(xp, gold, totalXP, totalXP2, totalGold, totalGold2, getCard, cardName, card, getCardBg, modelview, toggle)
  EVENTS(OnClickClose))
SCREEN_PATH(LessonSeasonEnd, "UI/Prefabs/lessons/PrivateLessonEndUI")

void LessonSeasonEnd::OnCreate() {
  AudioManager::Instance()->PlayBGM("Sound/BGM/KX_BGM_11");
  toggle->Init();
  toggle->SetTap(0);
  // Runs before the card is filled, so that the card is set after the new XP has been booked.
  TakeXp();
  const auto total = UserData::Instance()->myLessonData->res->TotalRecord;
  ShowLessonRecord(total, xp, gold);
  totalXP->text = totalXP2->text = Format("+{0}", TotalXp(total));
  totalGold->text = totalGold2->text = Format("+{0}", TotalGold(total));

  const auto pupil = ShowPupil(modelview);
  // The totals are already on the screen by now; only the card, its name and its background depend
  // on the pupil.
  if (!pupil) return;
  card->Setting(pupil);
  cardName->text = pupil->name();
  getCardBg->Load("Texture/CardThumbnail/CardTexture_" + ToText(pupil->rarity));
}

void LessonSeasonEnd::TakeXp() {
  UserData& user = *UserData::Instance();
  const Ref<Zez::PlayerXp> earned = user.myLessonData->res->PlayerXp;
  getCard->text = "+0";
  if (!earned) return;
  // The old count must be read before SetPlayerXp, because the answer holds the new total and not
  // the gain. From 40 to 55, the label shows +15.
  const int before = user.team->GetPlayerData(earned->BasicId)->count;
  user.SetPlayerXp(*earned);
  getCard->text = Format("+{0}", earned->Count - before);
}

bool LessonSeasonEnd::OnBackKey() {
  OnClickClose();
  return true;
}

void LessonSeasonEnd::OnClickClose() {
  AudioManager::Instance()->PlayUINormalClk();
  *LobbyController::startingPage = LobbyController::Page::GameMode;
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}
