// The tutorial: one inning against a copy of the player's team. A film opens each half, the pitches are fastballs down
// the middle that wait for the player's swing, and a script says what becomes of the first swings of both sides.
#pragma once

#include "match/rules/SingleModeRule.h"

class TutorialRule : public SingleModeRule {
 public:
  // What is shown next.
  ENUM_IN_CLASS(E_VIDEOSTEP, int32_t, NONE, PREVIEW, HITTING, PITCHING, END)

  static void TutorialDataSetting();
  // Throws in any other match.
  static TutorialRule& Current();

  // The account has never finished it. Otherwise it is a replay, without the title and with a way out.
  static bool IsFirstMatch();
  // Tells the server that it now has.
  static void Complete();
  // "tutorial_away" and its like, for the statistics.
  static void ReportMilestone(const std::string& name);

  TutorialRule() : SingleModeRule(BotDifficulty::VeryEasy) {}

  std::vector<Action<>> GetLoadActions() override;
  void InGameStart() override;
  void PitchingStart(bool isUserPlay) override;
  bool TakesSwing() override;
  void HitBall() override;
  void DecideComputersSwing() override;

  bool HasUserPitched() const { return userPitches > 0; }

  // Goes on to the next, if that step is due.
  bool PassVideoStep(E_VIDEOSTEP step);

  E_VIDEOSTEP guidType = E_VIDEOSTEP::HITTING;

 private:
  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;
  Ref<InGameStateBase> GetPreview() override;
  Ref<InGameStateBase> GetResultView() override;
  void ChooseComputersPitch() override;

  Sequence Co_HelpToHit();

  size_t userContacts = 0, userPitches = 0;
  bool isHelping = false, hasTapped = false;  // The user, at this pitch.
};
