// What the world league's screens share. They all work on the league that the player has picked on its page.
#pragma once

#include <string>

#include "app/requests/Quintaro2WebClient.h"
#include "engine/base/Records.h"
#include "model/team/WorldLeagueData.h"
#include "tables/Table.h"

class Label;
class ProgressBar;
class SceneObject;
class Texture;

namespace QuintaroTable {
struct WorldLeagueBasic;
struct WorldLeagueTeam;
}  // namespace QuintaroTable

namespace Abroad {

Ref<WorldLeagueData> League();
Row<QuintaroTable::WorldLeagueBasic> RowOf(const WorldLeagueData& league);
Row<QuintaroTable::WorldLeagueTeam> TeamRow(int teamId);
std::string TeamName(int teamId);
void ShowLogo(int teamId, const Ref<Texture>& logo);

// For the requests that only name the league.
template <class Req>
void Ask(Quintaro2WebClient::Handler<Req> then) {
  const auto message = New<Req>();
  message->WorldLeagueBasicId = League()->info->BasicId;
  Quintaro2WebClient::Request(message, true, std::move(then));
}

// The sum of the ratings that were sent, against what earns the whole reward.
struct RatingGauge {
  void Show(int sum, int teamId) const;

  const Ref<ProgressBar>& bar;
  const Ref<Label>& text;
  const Ref<SceneObject>& full;
};

// Whether an award is held by a card that the player has sent to that league.
bool IsOwn(const WorldLeagueData& league, const Zez::WorldLeagueAwardPlayer& award);
// A copy of that card, or the computer's. Absent for one that no table knows.
Ref<UserPlayerData> HolderOf(const WorldLeagueData& league, const Zez::WorldLeagueAwardPlayer& award);
void ShowTrophy(Zez::WorldLeagueAwardType award, const Ref<Texture>& trophy);
// "Home Runs"
std::string AwardName(Zez::WorldLeagueAwardType award);

}  // namespace Abroad
