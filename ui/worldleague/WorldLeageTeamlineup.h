// A computer team from C to DH, with its pitchers. It can only be looked at.
#pragma once

#include <array>
#include <string>

#include "engine/scene/Screen.h"

class CardUI;
class Label;
class POMTeamData;
class UserPlayerData;
class UserTeamData;
class WorldLeagueTeamData;

namespace QuintaroTable {
struct StageMode;
}

class WorldLeageTeamlineup : public Screen {
 public:
  // Marks the cards that the player has lent to it, and says by how much they raise its rating.
  void Setting(const WorldLeagueTeamData& team);
  void Setting(const QuintaroTable::StageMode& stage, const POMTeamData& team);

 private:
  void Fill(Layout& layout) override;

  void ShowTeam(const UserTeamData& team, std::string name, int rating);
  static void ShowCard(const Ref<CardUI>& widget, const Ref<UserPlayerData>& card);

  Ref<Label> teamName, Ovr, AddOvr;
  std::array<Ref<CardUI>, 9> batters;  // By position, from C.
  std::array<Ref<CardUI>, 3> startPitchers, relayPitchers;
  std::array<Ref<SceneObject>, 9> me_batters;
  std::array<Ref<SceneObject>, 3> me_startPitchers, me_relayPitchers;
};
