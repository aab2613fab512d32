/*
 * Presents one card in full and offers what can be done with it. SetInfo stores the card, its side
 * and whether it belongs to a club's roster; the Show methods then read these three fields, and
 * the last of them settles the buttons. Presses are not handled here but passed with the side to
 * the callback from SetCallBack. Apart from that, SetPositionTap replaces the name with tabs until
 * SetPositionTapOff brings it back, and ClearData drops the card and the callbacks.
 */
#include "ui/players/PlayerInfoUI.h"

#include "app/common/Cards.h"
#include "app/common/Emblems.h"
#include "app/common/Grades.h"
#include "core/AudioManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/numbers/NumberUI.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/widgets/CenterOnChild.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Tweens.h"
#include "engine/widgets/WidgetTable.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardGauge.h"
#include "ui/cards/UIModelView.h"
#include "ui/clubleague/ConfrontationLineUpUI.h"
#include "ui/common/StarGradeUI.h"
#include "ui/players/PitcherBallCountUI.h"
#include "ui/players/PlayerInfoBaseUI.h"
#include "ui/players/PlayerInfoStatUI.h"

using UIModelDepth = UIModelView::E_DEPTH;

SCREEN(PlayerInfoUI, Screen,
  WIDGETS(scaleAni, btn_Close, lb_Title, lb_TapTitle, nickEdit, positionTap, lb_tgOn, lb_tgOff)
  WIDGETS(modelView, teamLogo, tx_Rarity, aura, ovr, lb_Rarity, starGrade, cardBar, xpObj, xpBar, lb_Xp, ballCount)
  WIDGETS(dispatchObj, captainBtn, captainOn, captainOff)
  WIDGETS(forms, lb_Position, lb_Form, lb_PitchingStyle, lb_Style, teamIcon, baseInfo)
  WIDGETS(infoScroll, infoCenter, Info, Story, statObj, storyObj, circleObjs, batterInfo, pitcherInfo, lb_Story)
  WIDGETS(buttons, UpBtn, ChangeBtn, CostumeBtn, growthNew)
  WIDGETS(confrontationObj, cautionObj, lb_Owner, lb_Caution, grades)
  EVENTS(OnClickButton, OnClickClose, OnClickStat, OnClickStory))

void PlayerInfoUI::OnCreate() {
  modelView->Init(UIModelDepth::DEPTH1);
  infoCenter->centering = {this, &PlayerInfoUI::OnCenter};
  positionTap->Init({this, &PlayerInfoUI::TapPosition});
}

void PlayerInfoUI::OnShow() { modelView->GetModelViewTrans()->Show(); }

void PlayerInfoUI::OnHide() {
  // The stage can be missing by the time the screen hides, hence the check.
  if (const auto stage = modelView->GetModelViewTrans()) stage->Hide();
}

void PlayerInfoUI::SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos, bool confrontation) {
  uiPos = pos;
  playerData = card;
  isConfrontation = confrontation;
  // A null card is stored, but the widgets keep what they showed last.
  if (!card) return;
  // This changes the shared card itself, not a copy, and is done before the steps below read the
  // card.
  if (confrontation) card->currentTeam = ConfrontationTeamManager::UserTeam();
  ShowWho();
  ShowGrowth();
  ShowFigure();
  ShowPages();
  ShowButtons();
}

bool PlayerInfoUI::IsInLineUp() const {
  // A club's roster is searched by suid and basicId together, one's own deck by basicId and the
  // type of player.
  if (isConfrontation) return ConfrontationTeamManager::IsEquippedPlayer(playerData->suid, playerData->basicId);
  const Ref<UserDeckInfo> deck = UserData::Instance()->team->GetCurrentDeck();
  return deck->IsEquippedPlayer(playerData->basicId, playerData->GetPlayerType());
}

void PlayerInfoUI::ShowWho() {
  const UserPlayerData& card = *playerData;
  lb_Title->text = lb_TapTitle->text = card.name();
  lb_Position->text = SysMessageTableHelper::GetDefencePositionPlayer(card);
  lb_Form->text = SysMessageTableHelper::GetHandForm(card);
  lb_Style->text = SysMessageTableHelper::GetStyleType(card);
  // Null for a batter, which leaves the pitching style empty and takes the story from the batters'
  // table instead.
  const auto pitcher = card.IsPitcher() ? Tables().pitcherBasicTable[card.basicId] : nullptr;
  lb_PitchingStyle->text = pitcher ? TextOf(pitcher->PitchingStyleTxtId) : "";
  lb_Story->text = TextOf(pitcher ? pitcher->Story : Tables().batterBasicTable[card.basicId]->Story);
  forms->Reposition();
  teamIcon->SetActive(0, IsInLineUp());
  // Hands back the state it already has, so a new card does not switch the edit mark on or off
  // here. That is up to SetPositionTap and SetPositionTapOff.
  nickEdit->SetActive(0, nickEdit->activeObjs[0]->IsActive());  // It follows the name.
}

void PlayerInfoUI::ShowGrowth() {
  const UserPlayerData& card = *playerData;
  Common::SetOvrNumberUI(ovr, card.OVR());
  lb_Rarity->text = SysMessageTableHelper::GetRarity(card.rarity);
  tx_Rarity->Load("Texture/ThumbnailEtc/Class_TextBar_" + ToText(card.rarity));
  aura->color = Common::GetRarityColor(card.rarity);
  starGrade->SetStar(card.star);

  cardBar->object->SetActive(!isConfrontation);
  xpObj->SetActive(!isConfrontation);
  confrontationObj->SetActive(isConfrontation);
  dispatchObj->SetActive(!isConfrontation && card.IsDispatching());
  if (isConfrontation) {
    // A suid of 0 stands for a card without an owner, which gets the default text instead of a
    // nickname.
    lb_Owner->text = card.suid ? card.userNickname : TextOf(SysMessageType::Club_Confrontation_Default);
    ConfrontationLineUpUI::SetGrade(grades, card.clubPositionType);
    // The card bar and the experience are hidden for a club's card, so there is no need to fill
    // them.
    return;
  }
  cardBar->SetCardBar(card);
  const int maxXp = Tables().playerXpTable.GetMaxXP(+card.rarity);
  // The casts keep the fraction: 30 of 120 gives 0.25, where whole numbers would give 0. A maximum
  // of 0 shows a full bar and avoids the division.
  xpBar->SetValue(maxXp > 0 ? static_cast<float>(card.xp) / static_cast<float>(maxXp) : 1);
  lb_Xp->text = Format("{0}/{1}", card.xp, maxXp);
}

void PlayerInfoUI::ShowFigure() {
  const int uniform =
      isConfrontation ? *ConfrontationTeamManager::currentUniformId : UserData::Instance()->EquippedUniformID;
  teamLogo->picture = Common::GetLogoTexture(uniform);
  // Each side has its own depth, so two panels side by side do not put their figures at the same
  // one.
  modelView->SetWorldPositionDepth(uiPos == E_UIPOS::LEFT ? UIModelDepth::DEPTHM1 : UIModelDepth::DEPTHM3);
  modelView->ModelSet(playerData, uniform);
  // Follows ModelSet, so that the animation starts on the figure of this card.
  modelView->GetCharacterManager()->MyPositionAniStart(*playerData);
}

void PlayerInfoUI::ShowPages() {
  const Ref<UserPitcherData> pitcher = playerData.As<UserPitcherData>();
  batterInfo->object->SetActive(!pitcher);
  pitcherInfo->object->SetActive(bool(pitcher));
  (pitcher ? pitcherInfo : batterInfo)->SetInfo(playerData, uiPos);
  baseInfo->SetInfo(playerData, uiPos);
  // A pitcher of one's own who is dispatched shows no stamina; a club's pitcher shows it either
  // way.
  const bool showsStamina = pitcher && (isConfrontation || !pitcher->IsDispatching());
  ballCount->object->SetActive(showsStamina);
  if (showsStamina) ballCount->SetUI(pitcher);
}

void PlayerInfoUI::ShowButtons() {
  // Everything starts hidden because the branches below turn on just what applies, and
  // ShowClubButtons may return without touching any. The grid is laid out last, when it is settled
  // which buttons remain.
  for (const auto& button : {UpBtn, ChangeBtn, CostumeBtn, captainBtn, cautionObj}) button->Hide();
  if (isConfrontation) {
    ShowClubButtons();
  } else {
    ShowOwnButtons();
  }
  buttons->Reposition();
}

void PlayerInfoUI::ShowOwnButtons() {
  const UserPlayerData& card = *playerData;
  const bool isHere = !card.IsDispatching();
  // An own card that is not dispatched can grow on either side but be exchanged only on the right.
  // The costume depends on rarity and presence, not on IsOwn.
  UpBtn->SetActive(isHere && card.IsOwn());
  ChangeBtn->SetActive(isHere && card.IsOwn() && uiPos == E_UIPOS::RIGHT);
  CostumeBtn->SetActive(isHere && card.rarity >= Rarity::AllStar);
  growthNew->SetActive(card.NextLevelUpCardAble() || card.IsUpgradeStat() || card.PromoteAbleCheck(true));

  // The button is for cards in the current deck. Which of its two faces shows depends on whether
  // the deck names this basicId as captain.
  captainBtn->SetActive(IsInLineUp());
  const bool isCaptain = UserData::Instance()->team->GetCurrentDeck()->CaptainPlayerBasicID == card.basicId;
  captainOn->SetActive(isCaptain);
  captainOff->SetActive(!isCaptain);
}

void PlayerInfoUI::ShowClubButtons() {
  // On the left the buttons stay hidden, as ShowButtons left them.
  if (uiPos == E_UIPOS::LEFT) return;
  // The text also decides the outcome: an empty one offers the exchange, any other shows the
  // caution in its place.
  lb_Caution->text = RosterObstacle();
  cautionObj->SetActive(!lb_Caution->text.empty());
  ChangeBtn->SetActive(lb_Caution->text.empty());
}

// Each member offers one card, and no player stands in a roster twice.
std::string PlayerInfoUI::RosterObstacle() const {
  using enum SysMessageType;
  // The suid is tested before the player, so when both are taken the first message wins. None
  // means that no place was found, and an empty result that nothing stands in the way.
  if (ConfrontationTeamManager::GetAlreadyCaution(playerData->suid) != PositionType::None) {
    return TextOf(Club_Confrontation_ReadyDay_Setup_Already_Caution);
  }
  if (ConfrontationTeamManager::ChcekBasicId(playerData->basicId) == PositionType::None) return "";
  return TextOf(Club_Confrontation_ReadyDay_Setup_Already_Caution2);
}

void PlayerInfoUI::SetPositionTapOff() {
  positionTap->object->Hide();
  lb_Title->object->Show();
  // Reads the card unless it is a club's, so SetInfo must have been given one before.
  nickEdit->SetActive(0, !isConfrontation && playerData->IsOwn());
}

void PlayerInfoUI::SetPositionTap(const UserPlayerData& target, Action<int> chosen, bool init) {
  lb_Title->object->Hide();
  nickEdit->SetActive(0, false);
  // Stored before the tabs are set up, because choosing a tab can lead to TapPosition, which calls
  // it.
  tapCall = std::move(chosen);
  positionTap->object->Show();
  // A pitcher can choose among three numbered places, a batter between the card's own position and
  // DH.
  const std::vector<std::string> names =
      target.IsPitcher()
          ? std::vector<std::string>{"1", "2", "3"}
          : std::vector{Common::GetPositionString(target.cardPosition), Common::GetPositionString(DefencePosition::DH)};
  for (int i = 0; i < positionTap->GetTapCount(); ++i) {
    // With three tabs and a batter's two names, tabs 0 and 1 are enabled and tab 2 is disabled,
    // its labels untouched.
    positionTap->EnableButtonSet(i, i < std::ssize(names));
    if (i < std::ssize(names)) lb_tgOn[i]->text = lb_tgOff[i]->text = names[i];
  }
  if (init) positionTap->SetTap(0);
}

void PlayerInfoUI::TapPosition(int index) {
  // Just a change is passed on: from tab 0, taps on 1, 1 and 0 call with 1 and then with 0.
  if (currentTapIdx != index) {
    currentTapIdx = index;
    tapCall(index);
  }
}

void PlayerInfoUI::OnClickStat() {
  AudioManager::Instance()->PlayUINormalClk();
  infoCenter->CenterOn(Info);
}

void PlayerInfoUI::OnClickStory() {
  AudioManager::Instance()->PlayUINormalClk();
  infoCenter->CenterOn(Story);
}

void PlayerInfoUI::OnCenter(const Ref<SceneObject>& page) {
  const bool isStory = page == Story;
  // The first dot stands for the stats, the second for the story. statObj and storyObj work the
  // other way round: each shows while the opposite page is in the centre.
  for (int i = 0; i < std::ssize(circleObjs); ++i) circleObjs[i]->SetActive(i == int(isStory));
  statObj->SetActive(isStory);
  storyObj->SetActive(!isStory);
}

void PlayerInfoUI::ScrollInit() {
  infoScroll->ResetPosition();
  infoCenter->CenterOn(Info);
}

void PlayerInfoUI::SetCloseBtn(bool enable, Action<> closed) {
  btn_Close->SetActive(enable);
  // Replaces the earlier callback even when none is given, so an old one cannot linger.
  closeCall = std::move(closed);
}

void PlayerInfoUI::SetScaleAni(bool enable) {
  scaleAni->SetEnabled(enable);
  if (enable) return scaleAni->Replay();
  // An animation stopped halfway would leave the panel at a size in between.
  scaleAni->object->scale = Vec3::One;
}

void PlayerInfoUI::ClearData() {
  // The click handlers and several methods read the card, so SetInfo has to supply a new one
  // before the screen is used again.
  playerData = {};
  buttonCall = {};
  tapCall = {};
  closeCall = {};
}
