// The root of what is drawn over the duel at the plate. It decides nothing: the play states say what shows when.
#pragma once

#include "match/MatchEvents.h"
#include "match/control/InGameMember.h"

class BallSpec;
class BatterEnterUI;
class BatterInfo;
class BtnHit;
class BtnPitcher;
class GameInfo;
class HitJudgment;
class InGameChangePitcherUI;
class InGameOperation;
class InGamePitchingCountUI;
class InGameShiftUI;
class InGameSkillAlert;
class Judgment;
class OpeningInGameResult;
class OpeningInGameTop;
class PieceOfMemoryInGameMission;
class PitcherCountdown;
class PitcherGauge;
class PitcherInfo;
class PitchingResult;
class SituationBottom;
class StolenBase;
class TimingGauge;
class TutorialHittingGuide;
class TutorialUI;
class UISkillTexts;
enum class PitchingResultType : int32_t;

class UIInGame : public InGameMember {
 public:
  void BaseUILoad();
  void TutorialUILoad();
  void OpeningUILoad();
  void SituationUILoad();
  void POMUILoad();
  void Init() override;

  // The controls. Those of a side that the computer plays stay hidden.
  void BtnPitcherShow(bool show);
  void BtnHitShow(bool show);
  void PitcherGaugeShow(bool show);
  void PitcherGaugeHide();
  void PitcherCountdownShow();
  void PitcherCountdownHide();
  void StolenBaseShow(bool show);
  void ShiftShow(bool show);
  void ChangePitcherShow(bool show);

  // The panels of batter and pitcher, and the scoreboard.
  void InfoSetActive(bool active);
  void InfoShow();
  void InfoHide();
  void InfoSetUpdate();
  void SituationShow(bool show);
  void BatterEnterShow(bool show);
  void PitchingCountShow(bool show);
  void ScoreShow(bool show);
  void SetInfo();

  // The calls.
  void JudgmentHide();  // Before the next batter, whom it is not about.
  void PlayResultShow(PitchingResultType type);
  void SetJudgment(JUDGMENTTYPE type, bool threeBuntFlag = false);
  void BallSpecShow(bool show);
  void TimingGaugeShow();
  void TimingGaugeHide();
  void ShowHitJudgment();

  // The missions of a scrapbook stage. In other modes it does nothing.
  void POMMissionShow(bool show);

  // The tutorial's hint.
  void TutorialHittingSet(bool hit);
  void TutorialHittingEnable(bool enable);

  void TootaHide();

  Ref<InGameOperation> inGameOperation;
  Ref<PitcherGauge> pitcherGauge;
  Ref<PitcherCountdown> pitcherCountdown;
  Ref<BtnPitcher> btnPitcher;
  Ref<BtnHit> btnHit;
  Ref<StolenBase> stolenBase;
  Ref<GameInfo> score;
  Ref<TutorialUI> tutorialUI;  // Only in the tutorial.
  Ref<InGameShiftUI> inGameShiftUI;
  Ref<InGameSkillAlert> skillAlert;
  Ref<UISkillTexts> skillTexts;
  // Only in a drill of Spring Camp.
  Ref<OpeningInGameTop> openingTop;
  Ref<OpeningInGameResult> openingResult;
  // Only in a daily drill.
  Ref<SituationBottom> situationBottom;

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> top, topLeft, center, bottom, bottomLeft, bottomRight;

  Ref<PitcherInfo> pitcherInfo;
  Ref<BatterInfo> batterInfo;
  Ref<BatterEnterUI> batterEnterUI;
  Ref<InGamePitchingCountUI> pitchingCountUI;
  Ref<InGameChangePitcherUI> changePitcherUI;

  Ref<PitchingResult> playResult;
  Ref<Judgment> judgment;
  Ref<HitJudgment> hitJudgment;
  Ref<BallSpec> ballSpec;
  Ref<TimingGauge> timingGauge;

  // Absent outside the tutorial, and outside the scrapbook.
  Ref<TutorialHittingGuide> tutorialHittingGuide;
  Ref<PieceOfMemoryInGameMission> pomMission;
};
