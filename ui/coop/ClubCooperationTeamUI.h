// One of the event's teams: who they are, what is left of their phase, and the chance that the club has against them.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Label;
class NumberUI;
class Sprite;
class Texture;

namespace Zez {
struct ClubCooperationTeam;
}

class ClubCooperationTeamUI : public Screen {
 public:
  // A team that can be played. A tap calls back with the index.
  void Set(const Zez::ClubCooperationTeam& team, int cardIndex, Action<int> chosen);
  // While the event rests.
  void Set();
  // Only who they are.
  void Set(const Zez::ClubCooperationTeam& team);
  void SetPhase(int phase);
  void SetGauge(int current, int most);

  void SetSelect(bool isSelected) { cursor->SetActive(isSelected); }
  bool IsChance() const { return check->IsActive(); }

  int phaseStep = 0;

 private:
  void Fill(Layout& layout) override;

  void OnClickCheck() { check->SetActive(!IsChance()); }
  void OnClickTeam() { onClick(index); }

  Ref<SceneObject> playable, idle, cursor, chanceObj, check;
  Ref<Label> lb_Phase, lb_TeamName, lb_Gauge, lb_ChanceMultiple, lb_ChanceCount;
  Ref<NumberUI> ovr;
  Ref<Texture> teamTexture;
  Ref<Sprite> gauge;
  int gaugeSize = 382;  // Its length when it is full.

  Action<int> onClick;
  int index = 0;
};
