#include "ui/lessons/LessonSeasonEnd.h"

#include "app/lobby/LobbyController.h"
#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/modes/LessonMessages.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/UIModelView.h"

SCREEN(LessonSeasonEnd, Screen,
  WIDGETS(xp, gold, totalXP, totalXP2, totalGold, totalGold2, getCard, cardName, card, getCardBg, modelview, toggle)
  EVENTS(OnClickClose))
SCREEN_PATH(LessonSeasonEnd, "UI/Prefabs/lessons/PrivateLessonEndUI")

void LessonSeasonEnd::OnCreate() {
  AudioManager::Instance()->PlayBGM("Sound/BGM/KX_BGM_11");
  toggle->Init();
  toggle->SetTap(0);
  TakeXp();

  const UserData& user = *UserData::Instance();
  const auto total = user.myLessonData->res->TotalRecord;
  ShowLessonRecord(total, xp, gold);
  totalXP->text = totalXP2->text = Format("+{0}", TotalXp(total));
  totalGold->text = totalGold2->text = Format("+{0}", TotalGold(total));

  const auto batter = user.team->GetPlayerData(user.myLessonData->data->SelectedBatterBasicId);
  card->Setting(batter);
  getCardBg->Load("Texture/CardThumbnail/CardTexture_" + ToText(batter->rarity));
  modelview->Init(UIModelView::E_DEPTH::DEPTH1);
  modelview->ModelSet(batter);
  modelview->GetCharacterManager()->SuccessAniStart();
}

void LessonSeasonEnd::TakeXp() {
  UserData& user = *UserData::Instance();
  const Ref<Zez::PlayerXp> earned = user.myLessonData->res->PlayerXp;
  getCard->text = "+0";
  if (!earned) return;
  const auto before = user.team->GetPlayerData(earned->BasicId)->Clone();
  user.SetPlayerXp(*earned);
  getCard->text = Format("+{0}", earned->Count - before->count);
  cardName->text = before->name();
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
