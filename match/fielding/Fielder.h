// The nine fielders: their state, and what the rest of the match asks of them. What they decide and do stands beside
// this file, in the namespace Fielding.
#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "match/fielding/FielderData.h"
#include "tables/cards/SkillEnums.h"

class FielderAniManager;
class SceneObject;
class UserPlayerData;

// One of the nine.
struct FieldPlayer : stFielder {
  void SetJob(FielderJob next);
  void ShowSkills(AppearTimingType timing) const;

  DefencePosition part{};
  Ref<UserPlayerData> card;
  Ref<SceneObject> model;
  Ref<FielderAniManager> ani;
};

class Fielder : public Object {
 public:
  Fielder();

  // Throws for DH and NONE.
  FieldPlayer& operator[](DefencePosition part) { return m_stFielder.at(+part); }
  std::array<FieldPlayer, FIELDER_NUM>& All() { return m_stFielder; }

  // Before a pitch.
  void InningStart();
  void TurnStart();
  // The first finds his card and figure; the second also makes the figure a fielder.
  void BindFielder(DefencePosition part);
  void FielderSetting(DefencePosition part);
  void SetFielder(DefencePosition part);
  void TakeTheField();  // Both, for all but the battery, whose roles at the plate come first.
  void SetAllFielderPos();
  void TakeFormation();  // All but the battery.
  void FielderReady();
  void StandAtEase();
  void SetSpeeds();

  // A play.
  void InitValue();
  void SetHittingFielder();
  void UpdateFielder();
  void SetState(FielderState state);
  void SetJob(DefencePosition part, FielderJob job);
  void SetAllNoneJob();
  // The plan that will take the batted ball, and whether that is before it bounces.
  stCatchAniInfo CheckCatchInfo() const;
  bool IsFlyOut();
  Vec3 WhereTheBallIs();  // Or he who holds it.
  void AddOut(int runnerSlot, bool threeBuntFlag = false);

  // Its end.
  void SetSceneChange(SceneChangeType type, int frames);
  void EndDefenceView();
  void SetNextView();
  // The picture cuts to somebody who leaves: they have all turned that way meanwhile.
  void FaceTheDugout();

  FielderData m_data;
  std::vector<DefencePosition> catchFlow;  // Who has handled the ball.
  Vec3 dockOutPos;
  bool fadeOutWait = false;  // They walk off while the half fades out.

 private:
  void ForgetPlay();
  void SetInitCatcherWaitingFrame();
  void SendToDugout();

  std::array<FieldPlayer, FIELDER_NUM> m_stFielder;
};
