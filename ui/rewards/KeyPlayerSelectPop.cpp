/*
 * Lets the player choose one of the offered cards, with a preview, and stores the choice. SetPop
 * fills the slots and selects the first usable one; from then on ShowKeyPlayer keeps selectedIdx
 * and the preview in step. The answer to the selection brings the card, the deck and the tutorial
 * step, after which the lobby is told and the card is presented. Once that presentation has
 * closed, SelectEndFlow puts this screen into its final state, which a tap can end.
 */
#include "ui/rewards/KeyPlayerSelectPop.h"

#include "app/common/Cards.h"
#include "app/common/Grades.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/device/Phone.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/TouchArea.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/cards/CardAboutUI.h"
#include "ui/cards/CharGetFlow.h"
#include "ui/cards/UIModelView.h"

namespace {

constexpr int KeyPlayerStep = 2;  // Of the tutorial.
// Negative, so a drag of 100 pixels to the right turns the model by -50 degrees about the up axis.
constexpr float DegreesForAPixel = -0.5f;
constexpr SysMessageType KeyPlayerNotices[] = {SysMessageType::Tutorial_AllstarPick_Vorizi,
                                               SysMessageType::Tutorial_AllstarPick_RuvoVevevi,
                                               SysMessageType::Tutorial_AllstarPick_VORaz};

// Gives the chosen card.
Ref<UserPlayerData> TakeKeyPlayer(const ZezGame::KeyPlayerSelectRes& answer) {
  // The answer has to hold a batter or a pitcher, since the caller uses the result at once. If it
  // held both, both would join the team and the pitcher would be returned.
  UserData& user = *UserData::Instance();
  Ref<UserPlayerData> chosen;
  if (answer.Batter) user.team->Add(chosen = New<UserBatterData>(*answer.Batter));
  if (answer.Pitcher) user.team->Add(chosen = New<UserPitcherData>(*answer.Pitcher));
  user.TutorialStep = answer.TutorialStep;
  // Replaces the whole list, so the deck of the answer is the only one left.
  user.team->decks = {New<UserDeckInfo>(*answer.Deck)};
  return chosen;
}

}  // namespace

SCREEN(KeyPlayerSelectPop, Screen,
  WIDGETS(slots, modelViews, charEvent, about, sp_Position, ovrNumber)
  WIDGETS(noticeObj, lb_NoticeName, lb_Notice, bottomLeft, bottomRight, leftAni, rightAni, tapBack)
  EVENTS(OnClickKeyPlayer, OnClickSelect, OnClickTapBack))
SCREEN_PATH(KeyPlayerSelectPop, "UI/Prefabs/rewards/TutorialRepresentativePickUI")

void KeyPlayerSelectPop::Slot::Fill(Layout& layout) { WIDGETS(btn_Pick, charOn, charOff, tx_Char, lb_CharName) }

void KeyPlayerSelectPop::OnCreate() { charEvent->dragged.Add({this, &KeyPlayerSelectPop::OnCharacterDrag}); }

void KeyPlayerSelectPop::SetPop(const Ref<ZezGame::KeyPlayerListGetRes>& res) {
  // A missing answer counts as an empty list and takes the same way out as one without usable
  // cards.
  const List<Ref<Zez::Item>> offered = res ? res->KeyPlayers : List<Ref<Zez::Item>>();
  for (int i = 0; i < std::ssize(slots); ++i) {
    Slot& slot = slots[i];
    if (i < offered.Count() && offered[i]) slot.card = UserData::Instance()->team->GetPlayerData(offered[i]->BasicId);
    slot.btn_Pick->SetActive(bool(slot.card));
    if (!slot.card) continue;
    // All pictures and names of a slot are set here once; a later selection only switches charOn
    // and charOff.
    for (const auto& picture : slot.tx_Char) picture->Load("Texture/CardThumbnail/" + slot.card->playerTexture);
    for (const auto& name : slot.lb_CharName) name->text = slot.card->name();
  }

  // Not simply slot 0: if the first entry is null and the second has a card, the screen opens on
  // index 1. With no card anywhere it closes.
  const auto first = std::ranges::find_if(slots, [](const Slot& slot) { return bool(slot.card); });
  if (first == slots.end()) return object->Destroy();
  modelViews->Init(UIModelView::E_DEPTH::DEPTHM1);
  ShowKeyPlayer(static_cast<int>(first - slots.begin()));
}

void KeyPlayerSelectPop::OnClickKeyPlayer(int idx) {
  // Keeps a repeated tap from setting the same model again.
  if (idx == selectedIdx) return;
  AudioManager::Instance()->PlayUINormalClk();
  ShowKeyPlayer(idx);
}

void KeyPlayerSelectPop::ShowKeyPlayer(int idx) {
  selectedIdx = idx;
  for (int i = 0; i < std::ssize(slots); ++i) {
    slots[i].charOn->SetActive(i == idx);
    slots[i].charOff->SetActive(i != idx);
  }
  const Ref<UserPlayerData> card = slots.at(idx).card;
  modelViews->ModelSet(card);
  about->Setting(*card);
  Common::SetOvrNumberUI(ovrNumber, card->OVR());
  sp_Position->image = Common::GetPositionIcon(card->positionType);
  lb_NoticeName->text = card->name();
  // The text belongs to the slot and not to the card, so idx has to stay within the three notices
  // as well as within the slots.
  lb_Notice->text = TextOf(KeyPlayerNotices[idx]);
}

void KeyPlayerSelectPop::OnCharacterDrag(const Gesture& drag) {
  if (const Ref<SceneObject> model = modelViews->GetModelObj()) {
    // Multiplied onto the present rotation, so successive drags add up.
    model->rotation = model->rotation * Quat::About(Vec3::Up, DegreesForAPixel * drag.delta.x);
  }
}

void KeyPlayerSelectPop::OnClickSelect() {
  const auto message = New<ZezGame::KeyPlayerSelectReq>();
  message->BasicId = slots.at(selectedIdx).card->basicId;
  Quintaro2WebClient::Request(message, true, {this, &KeyPlayerSelectPop::RcvKeyPlayerSelect});
}

void KeyPlayerSelectPop::RcvKeyPlayerSelect(Ref<ZezGame::KeyPlayerSelectRes> answer) {
  const Ref<UserPlayerData> chosen = TakeKeyPlayer(*answer);
  Phone::Reports::Attribution("af_player_pick", {{"af_player", chosen->bodyModel()}});
  Phone::Reports::Analytics("fi_player_pick", {{"fi_player", chosen->bodyModel()}});

  const Ref<LobbyController> lobby = LobbyController::Instance();
  // The choice is already stored and reported here, so without a lobby only the notices and the
  // presentation are left out.
  if (!lobby) return;
  lobby->playerCardUpdate.Notify();
  lobby->deckUpdate.Notify();
  Start(Co_EndFlow(CharGetFlow::Present(*chosen)->object));
}

Sequence KeyPlayerSelectPop::Co_EndFlow(Ref<SceneObject> screen) {
  // The Ref turns false when the presentation's object is destroyed. It is passed by value because
  // the coroutine outlives the call that started it.
  co_await While([screen] { return bool(screen); });
  SelectEndFlow();
}

void KeyPlayerSelectPop::SelectEndFlow() {
  tapBack->Show();
  noticeObj->Show();
  bottomLeft->Hide();
  bottomRight->Hide();
  leftAni->Play("TutorialLeft_Out");
  rightAni->Play("TutorialRight_Out");
  // Undoes the player's dragging, so the success animation plays from the default direction.
  modelViews->GetModelObj()->rotation = {};
  modelViews->GetCharacterManager()->SuccessAniStart();
}

void KeyPlayerSelectPop::OnClickTapBack() {
  // TakeKeyPlayer has set TutorialStep from the answer, so a tap closes the screen only if that
  // answer moved it away from step 2.
  if (UserData::Instance()->TutorialStep != KeyPlayerStep) object->Destroy();
}
