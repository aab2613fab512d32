// What the tests of Spring Camp share: the ways in and out of a drill, and a player's hands.
#pragma once

#include "app/lobby/EnterMatch.h"
#include "app/scenes/LoadingManager.h"
#include "engine/base/Format.h"
#include "engine/device/Display.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/opening/OpeningRule.h"
#include "match/pitch/BtnPitcher.h"
#include "match/pitch/PitcherGauge.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/play/DefenceManager.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/progress/UserTimeGiftData.h"
#include "protocol/modes/BeginnerMessages.h"
#include "samples/match/MatchStage.h"
#include "tests/ui/lobby/HomeTest.h"

class CampTest : public HomeTest {
 protected:
  // Or the timed gift would open first, when the player comes back.
  CampTest() { User().timeGiftData->SetViewCheck(true); }

  static constexpr TimeSpan Frame = TimeSpan(TimeSpan::TicksPerSecond / 30);

  // Shares of the gauge's length.
  static constexpr float PlainRelease = 0.5f;
  static float BestRelease() {
    const GaugeBands& bands = Hud().pitcherGauge->bands;
    return 1 - (bands.badRange + bands.perfectRange + bands.criticalRange) / 2.0f / bands.basicStep;
  }

  static UserOpeningMissionData& Camp() { return *User().openingMissionData; }
  static int Successes() { return OpeningRule::Current().missionProgress; }

  static void Await(const char* what, const std::function<bool()>& done) { Stage::RunUntil(what, done, Frame); }
  bool IsOffered(const std::string& path) const { return player.Find(path) && player.CanTap(path); }
  void AwaitButton(const std::string& path) {
    Await(path.c_str(), [&] { return IsOffered(path); });
    RunSeconds(0.5f);
  }
  void Tap(const std::string& path) {
    AwaitButton(path);
    player.Tap(path);
  }
  void AwaitList() { AwaitButton("OpeningMission/Close"); }

  // As if that many had been played.
  void ClearDrills(int count) {
    OnServer([&](LocalServer::Call& call) {
      ZezGame::OpeningMissionClearReq clear;
      for (clear.MissionId = 1; clear.MissionId <= count; ++clear.MissionId) call.Ask(clear);
      Camp().Missions = call.Ask<ZezGame::OpeningMissionGetReq>()->Missions;
    });
  }
  void BeginDrill(int id) {
    ClearDrills(id - 1);
    EnterOpeningMission(id);
    Tap("btn_Start");
  }

  // A tap as the ball comes to the plate, or so many seconds after. It returns when the pitch has had its verdict.
  void Swing(float late) {
    constexpr float MeetsTheBallAt = 1;  // Metres before the plate.
    Await("a pitch", [] { return Defence().m_pitchingBallShow && ThePitch().IsBallMove(); });
    Await("the ball", [&] {
      return !Defence().m_pitchingBallShow ||
             InGame().pitchingBall->GetBallZ(1 - late / Clock::FixedStepSeconds) < MeetsTheBallAt;
    });
    player.TapAt(Display::Current().Size() / 2);
    AwaitVerdict();
  }

  // Drags the aim by so many pixels, and lets go at that place of the gauge, or so many seconds after.
  void Pitch(Vec2 aim, const std::function<float()>& place, float late = 0) {
    Await("the pitches", [] { return Hud().btnPitcher->IsLive(); });
    Tap("Btn1");
    const Ref<PitcherGauge> gauge = Hud().pitcherGauge;
    Await("the gauge", [&] { return gauge->IsSweeping(); });
    player.PressAt(Display::Current().Size() / 2);
    player.MoveBy(aim);
    const float lead = (float(Frame.TotalSeconds()) - late) / Tuning(GMPitching::PitchingBallTimingBar_BasicTime);
    Await("the needle",
          [&] { return !gauge->IsSweeping() || gauge->CursorPlace() + lead >= std::min(place(), 1 + lead); });
    player.Release();
    AwaitVerdict();
  }

  void AwaitVerdict() {
    const Ref<SceneObject> success = player.Find("successObj"), failure = player.Find("failObj");
    Await("a verdict", [&] { return success->IsShown() || failure->IsShown() || Stage::IsTurnOpen(); });
  }
};
