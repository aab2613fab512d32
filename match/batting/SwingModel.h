// The swing of this turn. It is judged once, by where the pitch is at that moment: its timing, its contact, and how the
// ball leaves the bat. A few steps later the bat meets the ball, and the rule takes it over.
#pragma once

#include <optional>

#include "engine/base/Geometry.h"
#include "engine/scene/Sequence.h"
#include "match/batting/Hitting.h"
#include "protocol/battle/BattleCommon.h"

class SwingModel : public Object {
 public:
  ENUM_IN_CLASS(InitSwingType, int32_t, Player, Opponent, Ai, TutorialAi)

  void BattingReady();  // Forgets the last pitch's.

  // Only the first on a pitch counts. An opponent's waits for his HittingData.
  void SetSwing(InitSwingType type);
  // One whose outcome a rule dictates. The ball leaves from the middle of the zone.
  void SetScriptedSwing(const Hitting::Outcome& outcome);
  // The opponent's bunt, by his HittingData.
  void MakeBuntBall();
  // The pitch calls these on its way.
  void InitBunt();
  void SetAiSwing();

  // Judged, and no miss: the bat is about to meet the ball.
  bool IsContactComing() const {
    return isSwing && initSwing && hitSpot != Zez::HitSpot::Miss && hitSpot != Zez::HitSpot::End;
  }
  // Flash, sound and grade of the contact.
  void SetHittingEff();

  // The tutorial's hint that now is the time.
  void SetTutorialHit(bool hit);
  void SetTutorialHitEnable(bool enable);

  InitSwingType swingType{};
  bool isSwing = false;                                      // A swing or bunt was made,
  bool initSwing = false;                                    // and has been judged.
  bool swingCheck = false;                                   // The bat is on its way.
  bool swingAniPlay = false;                                 // The batter is seen to swing.
  bool isAiCheck = false;                                    // The computer has made up its mind.
  std::optional<ZezBattleCommon::HittingDataA> HittingData;  // The opponent's, once it has arrived.

  Zez::HitSpot hitSpot = Zez::HitSpot::End;
  Zez::SwingTiming swingTiming = Zez::SwingTiming::End;
  int swingTimingInt = 0;  // From -75 (early) to 75 (late); beyond 80 it missed.
  float swingBallZ = 0;    // How far before the plate the pitch was.

  // The launch. 90 degrees is to centre field, and the foul lines lie at 45 and 135.
  int resultX = 0, resultY = 0;
  float resultV = 0;
  Vec3 startPos;

  bool isTutorialHit = false, TutorialHitEnable = false;

 private:
  Sequence HittingUpdate();
  void JudgeSwing();
  void InitSwing();
  void AiInitSwing();
  void SetHittingData();
  bool IsHitChecker();

  void Take(const Hitting::Outcome& outcome);
  void Take(const Hitting::Launch& launch);
  void SendHittingData(bool isBunt, bool isPower) const;

  Running hitting;
};
