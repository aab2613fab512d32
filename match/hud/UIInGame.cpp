#include "match/hud/UIInGame.h"

#include "core/settings/ResourceManager.h"
#include "match/Match.h"
#include "match/batting/BtnHit.h"
#include "match/batting/InGameOperation.h"
#include "match/batting/SwingModel.h"
#include "match/batting/TimingGauge.h"
#include "match/control/InGameString.h"
#include "match/field/Ball.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/buttons/StolenBase.h"
#include "match/hud/calls/BallSpec.h"
#include "match/hud/calls/Calls.h"
#include "match/hud/calls/TutorialHittingGuide.h"
#include "match/hud/pitchers/InGameChangePitcherUI.h"
#include "match/hud/players/BatterEnterUI.h"
#include "match/hud/players/InGamePitchingCountUI.h"
#include "match/hud/players/PlayerPanels.h"
#include "match/hud/score/GameInfo.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "match/hud/skills/InGameSkillAlert.h"
#include "match/hud/skills/UISkillTexts.h"
#include "match/opening/OpeningInGameResult.h"
#include "match/opening/OpeningInGameTop.h"
#include "match/pitch/BtnPitcher.h"
#include "match/pitch/PitcherCountdown.h"
#include "match/pitch/PitcherGauge.h"
#include "match/tutorial/TutorialUI.h"
#include "ui/drills/SituationBottom.h"
#include "ui/scrapbook/PieceOfMemoryInGameMission.h"

namespace {

template <class T>
void LoadWidget(Ref<T>& widget, std::string_view path, const Ref<SceneObject>& anchor) {
  widget = ResourceManager::CreateSceneObject(path, anchor, false)->Get<T>();
}

}  // namespace

SCREEN(UIInGame, InGameMember,
  WIDGETS(top, topLeft, center, bottom, bottomLeft, bottomRight, inGameOperation, pitchingCountUI)
  WIDGETS(inGameShiftUI, changePitcherUI, skillAlert, skillTexts))

void UIInGame::BaseUILoad() {
  const bool isLesson = Game().GameMode == GameMode::Lesson;
  LoadWidget(btnPitcher, InGameString::Btn_Pitcher, bottomRight);
  LoadWidget(pitcherGauge, InGameString::GaugeBar, center);
  LoadWidget(pitcherInfo, InGameString::PitcherInfo, bottomLeft);
  LoadWidget(batterInfo, InGameString::BatterInfo, bottomRight);
  LoadWidget(stolenBase, InGameString::StolenBases, bottomRight);
  LoadWidget(score, isLesson ? InGameString::GameInfoLesson : InGameString::GameInfo, isLesson ? topLeft : top);
  LoadWidget(playResult, InGameString::PitchingResult, center);
  LoadWidget(btnHit, InGameString::Btn_Hit, object);
  LoadWidget(judgment, InGameString::Judgment, center);
  LoadWidget(ballSpec, InGameString::BallSpec, center);
  LoadWidget(timingGauge, InGameString::TimingGauge, bottom);
  LoadWidget(pitcherCountdown, InGameString::Countdown, center);
  LoadWidget(hitJudgment, InGameString::HitJudgment, center);
  LoadWidget(batterEnterUI, InGameString::BatterEnter, object);
  PitcherCountdownHide();  // It would run out while the other player is still loading.
}

void UIInGame::TutorialUILoad() {
  LoadWidget(tutorialUI, InGameString::TutorialUI, object);
  tutorialUI->object->Hide();
  LoadWidget(tutorialHittingGuide, InGameString::TutorialHttingGuide, bottom);
  TutorialHittingEnable(false);
  TutorialHittingSet(false);
}

void UIInGame::OpeningUILoad() {
  LoadWidget(openingTop, InGameString::OpeningTop, top);
  LoadWidget(openingResult, InGameString::OpeningResult, center);
}

void UIInGame::SituationUILoad() {
  LoadWidget(situationBottom, InGameString::SituationBottom, top);
  SituationShow(false);
}

void UIInGame::POMUILoad() {
  LoadWidget(pomMission, ComponentKinds::PathOf(typeid(PieceOfMemoryInGameMission)), topLeft);
  pomMission->Show(false, true);
}

void UIInGame::Init() {
  const Ref<InGameMember> members[] = {inGameOperation, btnPitcher, pitcherGauge, stolenBase,
                                       score,           btnHit,     timingGauge,  pitcherCountdown};
  for (const Ref<InGameMember>& member : members) member->Init();
  InfoSetActive(false);
  BallSpecShow(false);

  MatchEvents& events = Events();
  events.pitchChosen.Add({this, [this] { StolenBaseShow(false); }});
  events.contact.Add({this, &UIInGame::ShowHitJudgment});
  events.judged.Add({this, &UIInGame::SetJudgment});
  events.swingHintShown.Add({this, &UIInGame::TutorialHittingEnable});
  events.swingHintTurns.Add({this, &UIInGame::TutorialHittingSet});
}

// The controls.

void UIInGame::BtnPitcherShow(bool show) {
  if (!show || !Game().IsAiPlayCheck(false)) btnPitcher->Show(show);
}

void UIInGame::BtnHitShow(bool show) {
  if (!show || !Game().IsAiPlayCheck(true)) btnHit->Show(show);
}

void UIInGame::PitcherGaugeShow(bool show) { pitcherGauge->Show(show); }
void UIInGame::PitcherGaugeHide() { pitcherGauge->Hide(); }
void UIInGame::PitcherCountdownShow() { pitcherCountdown->Show(); }
void UIInGame::PitcherCountdownHide() { pitcherCountdown->Hide(); }
void UIInGame::StolenBaseShow(bool show) { stolenBase->Show(show); }
void UIInGame::ShiftShow(bool show) { inGameShiftUI->Show(show); }
void UIInGame::ChangePitcherShow(bool show) { changePitcherUI->Show(show); }

// The panels and the scoreboard.

void UIInGame::InfoSetActive(bool active) {
  batterInfo->SetActive(active);
  pitcherInfo->SetActive(active);
  if (active) SituationShow(true);
  if (active) POMMissionShow(true);
}

void UIInGame::InfoShow() {
  batterInfo->Show();
  pitcherInfo->Show();
  ShiftShow(true);
  SituationShow(true);
  POMMissionShow(true);
}

void UIInGame::InfoHide() {
  batterInfo->Hide();
  pitcherInfo->Hide();
  ShiftShow(false);
}

void UIInGame::InfoSetUpdate() {
  batterInfo->SetInfo();
  pitcherInfo->SetInfo();
}

void UIInGame::SituationShow(bool show) {
  if (situationBottom) situationBottom->object->SetActive(show);
}

void UIInGame::BatterEnterShow(bool show) { batterEnterUI->Show(show); }
void UIInGame::PitchingCountShow(bool show) { pitchingCountUI->Show(show); }
void UIInGame::ScoreShow(bool show) { score->Show(show); }

void UIInGame::SetInfo() {
  stolenBase->SetInfo();
  score->SetInfo();
}

// The calls.

void UIInGame::PlayResultShow(PitchingResultType type) { playResult->Show(type); }
void UIInGame::BallSpecShow(bool show) { ballSpec->Show(show); }
void UIInGame::TimingGaugeShow() { timingGauge->Show(); }
void UIInGame::TimingGaugeHide() { timingGauge->Hide(); }

// A verdict takes the place of the pitch's call.
void UIInGame::SetJudgment(JUDGMENTTYPE type, bool threeBuntFlag) {
  playResult->Hide();
  judgment->SetJudgment(type, threeBuntFlag);
}

void UIInGame::JudgmentHide() { judgment->Hide(); }

void UIInGame::ShowHitJudgment() {
  if (!TheFlight().m_bFoulAngle) hitJudgment->PlayAnimation(TheSwing().hitSpot);
}

void UIInGame::POMMissionShow(bool show) {
  if (pomMission) pomMission->Show(show, false);
}

void UIInGame::TutorialHittingSet(bool hit) {
  if (tutorialHittingGuide) tutorialHittingGuide->SetHitting(hit);
}

void UIInGame::TutorialHittingEnable(bool enable) {
  if (tutorialHittingGuide) tutorialHittingGuide->object->SetActive(enable);
}

void UIInGame::TootaHide() {
  BtnPitcherShow(false);
  PitcherGaugeShow(false);
  InfoSetActive(false);
  StolenBaseShow(false);
  ScoreShow(false);
  BtnHitShow(false);
  BallSpecShow(false);
  PitcherCountdownHide();
  PitchingCountShow(false);
  TutorialHittingEnable(false);
  ShiftShow(false);
  // A battle server may end the match while a batter steps in, or while a reliever is being chosen.
  BatterEnterShow(false);
  changePitcherUI->object->Hide();
  DefenceHud().SetAutoEnable(false);
}
