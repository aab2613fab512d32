// The page of the daily drills: today's situation, the teams to play it against, and what beating them brings.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Sequence.h"
#include "ui/lobby/LobbyBaseUI.h"

class CommonItemUI;
class CustomToggleTap;
class Grid;
class Label;
class NumberUI;
class StarGradeUI;
class TouchArea;
class SituationTrainingTeamData;

class SituationTrainingUI : public LobbyBaseUI {
 private:
  // The tab of a team.
  struct SituationTeambar {
    void Fill(Layout& layout);
    void Setting(const SituationTrainingTeamData& opponent) const;

    // The On and Off labels hold the same text for the two looks of the tab.
    Ref<Label> ovrOn, ovrOff, difficultyOn, difficultyOff;
    Ref<SceneObject> lockObject;  // Optional.
    Ref<TouchArea> btn;
  };

  struct SituationRunnerUI {
    void Fill(Layout& layout);
    void Setting() const;

    Ref<NumberUI> awayScore, homeScore;
    Ref<SceneObject> awayMe, homeMe;
    // First, second and third base.
    std::array<Ref<SceneObject>, 3> runners;
    // Two are enough, as a third out would end the half-inning.
    std::array<Ref<SceneObject>, 2> outPoint;
    Ref<Label> outCount, desc;
  };

  struct SituationRewardInfo {
    void Fill(Layout& layout);
    void Setting(const SituationTrainingTeamData& opponent) const;

    // The lowest and the highest star for which the team gives a chance.
    Ref<StarGradeUI> startStarPiece, endStarPiece;
    Ref<Grid> itemsParent;
    // Each sits in a parent cell, which is hidden when the drill rewards fewer positions.
    std::vector<Ref<CommonItemUI>> items;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;

  void Setting();
  void SetPlayBtn();

  void OnClickTeamChange(int index);
  void OnClickGameStart();
  void OnClickTeam();
  void OnClickReward();
  void OnClickDay();
  void OnClickBack();

  Ref<CustomToggleTap> toggle;
  // In the order of the offer's teams and of the toggle's tabs.
  std::vector<SituationTeambar> team;
  SituationRunnerUI runner;
  SituationRewardInfo reward;
  Ref<Label> title, day, ticketCount, timeLabel;
  // The one at the chosen tab's index is shown.
  std::vector<Ref<SceneObject>> difficulty;
  Ref<SceneObject> btnGameStartMask;
  // The countdown to the next offer, restarted by each Setting.
  Running checkTime;
};
