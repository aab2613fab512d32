// The faces of the match's HUD. Each stops the match's clock once it is there.
#include "app/global/LiveBattle.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/fielding/Fielder.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/hud/buttons/StolenBase.h"
#include "match/hud/calls/InGameAlertUI.h"
#include "match/hud/emoticons/EmoticonUI.h"
#include "match/hud/players/InGamePlayerStatUI.h"
#include "match/hud/score/GameInfo.h"
#include "match/pitch/BtnPitcher.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserData.h"
#include "model/baseball/Bases.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "samples/Stage.h"
#include "samples/match/hud/HudStage.h"
#include "samples/match/lesson/LessonStage.h"
#include "tables/SysMessageTable.h"

SAMPLE(HudBatting) {
  EnterWithRunners({.outs = 1});
  Stage::RunToNextTurn();
  Hud().object->FindBelow("BatterInfo")->Send("OnClickSkillIcon", "0");
  Defence().ClickStealRunner(FirstBase);
  Game().m_data.m_ballCount = 2;
  Hud().SetInfo();
  DefenceHud().ActiveBallCountBuffUI();
  HoldAfter(0.8f);
}

// A tired pitcher, against a club whose player has a poor connection.
SAMPLE(HudPitching) {
  EnterWithRunners({.mySide = HomeAway::Home});
  Game().GetNowPitcher()->pitchAbleCount = 3;
  Stage::RunToNextTurn();
  Stage::RunUntil("the pitches' buttons", [] { return Hud().btnPitcher->IsLive(); });
  Hud().object->FindBelow("PitcherInfo")->Send("OnClickAbilityIcon");
  DefenceHud().SetPauseEnable(true);
  HoldAfter(0.5f);
  Game().GameMode = GameMode::PVP;
  Game().PvPMode = E_PVPMODE::CLUB;
  Game().SetConnectState(GameManager::E_CONNECT::UNSTABLE);
  Hud().score->Init();
  Hud().ScoreShow(true);
}

// In a co-op week that bars steals and two kinds of pitches.
SAMPLE(HudStealsBarred) {
  EnterWithRunners({.mySide = HomeAway::Home});
  Stage::RunToNextTurn();
  Stage::RunUntil("the bases' buttons", [] { return Hud().stolenBase->IsLive(); });
  Game().GameMode = GameMode::ClubCooperation;
  Game().clubCooperationInGame.noRule = {ClubCooperationNoRule::StolenBase};
  Game().clubCooperationInGame.banBallTypes = {+PitchingBallType::FourseamFastball,
                                               InGame().pitcher->GetBallData(2)->PitchingBallType};
  Hud().btnPitcher->Show(true);
  Hud().SetInfo();
  HoldAfter(0.5f);
}

SAMPLE(HudEmoticons) {
  EnterWithRunners();
  Stage::RunToNextTurn();
  HoldAfter(0.5f);
  Game().GameMode = GameMode::PVP;
  LiveBattle::Current().battleExistOpponent = true;
  Game().GetMyTeam()->EmoticonIds = {1, 2, 3, 4};
  EmoticonUI& panel = *DefenceHud().emoticonUI;
  panel.Setting(EmoticonAnimation::ArrowDirection::Top);
  panel.EmoticonView(UserData::Instance()->Suid, 3);
  panel.EmoticonView(UserData::Instance()->Suid + 1, 4);
}

SAMPLE(HudLesson) {
  Stage::StartInLobby();
  Stage::EnterLesson();
  Stage::RunToNextTurn();
  Hud().InfoSetActive(false);
  Hud().StolenBaseShow(false);
  Hud().BatterEnterShow(true);
  HoldAfter(0.8f);
}

SAMPLE(HudBall) {
  EnterWithRunners();
  Stage::TakePitch(false);
  HoldAfter(0.6f);
}

SAMPLE(HudStrikeOut) {
  EnterWithRunners();
  for (int strike = 0; strike < 3; ++strike) Stage::TakePitch(true);
  HoldAfter(1.3f);
}

SAMPLE(HudPlay) {
  EnterWithRunners({.outs = 1});
  Stage::BatBall(105, -5, 26);
  Stage::RunUntil("the catch", [] { return !Fielders().catchFlow.empty(); });
  HoldAfter(0.3f);
}

SAMPLE(HudHomeRun) {
  EnterWithRunners();
  Stage::BatBall(100, 32, 38);
  Stage::RunUntil("the banner", [] { return DefenceHud().HomerunUI->IsActive(); });
  HoldAfter(1.6f);
}

SAMPLE(HudContact) {
  EnterWithRunners();
  Stage::BatBall(90, 20, 32);
  TheSwing().hitSpot = HitSpot::Critical;
  Hud().ShowHitJudgment();
  HoldAfter(0.22f);
}

SAMPLE(HudRunLimit) {
  EnterWithRunners();
  Stage::RunToNextTurn();
  Hud().TootaHide();
  Game().AddScore(Game().MAX_SCORE);
  DefenceHud().ShowScore(0, 0, 2);
  DefenceHud().ShowMaxScoreChange();
  HoldAfter(1);
}

SAMPLE(HudHints) {
  EnterWithRunners();
  Stage::RunToNextTurn();
  Hud().TutorialUILoad();
  Hud().TutorialHittingEnable(true);
  Open<InGameAlertUI>({.layer = UIPanelName::Default})->Setting(TextOf(SysMessageType::Ingame_PickoffLimit));
  Open<InGamePlayerStatUI>({.layer = UIPanelName::Default})->Setting(StatusType::Power, *Game().GetNowHitter());
  HoldAfter(0.4f);
}
