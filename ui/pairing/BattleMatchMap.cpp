/*
 * Plays the flight across the map and then hands over to the match through `endCallback`. Both
 * Setting overloads store that callback and start Journey, which picks the pin of the match's
 * stadium, sets it up and sends one plane or two towards it. The co-op overload fills in the match
 * data first, because Journey reads the stadium and the teams from it. Each plane then moves
 * itself: its clip drives `flown`, and every late frame turns that share into a place and a
 * heading.
 */
#include "ui/pairing/BattleMatchMap.h"

#include "app/lobby/EnterMatch.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/modes/ClubCooperationModeRule.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "ui/common/PhotoUI.h"
#include "ui/pairing/MatchFacts.h"

namespace {

constexpr float JourneySeconds = 4;

}  // namespace

SCREEN(BattleMatchStadium, Screen, WIDGETS(photo, ani, homeBuff, homeBuffPer, stadiumName) SETTINGS(StadiumBasicId))

void BattleMatchStadium::Setting() {
  const std::array teams{Game().GetMyTeam(), Game().GetOpponentTeam()};
  for (size_t side = 0; side < teams.size(); ++side) {
    const bool isAtHome = teams[side]->HomeBasicStadiumID == StadiumBasicId;
    photo[side]->object->SetActive(isAtHome);
    // Only a side whose home this is gets its photo loaded; both do when they share the stadium.
    // The bonus below looks at the player's side alone.
    if (isAtHome) photo[side]->Setting(*teams[side]);
  }
  homeBuff->SetActive(teams[0]->HomeBasicStadiumID == StadiumBasicId);
  homeBuffPer->text = HomeBonusText(SysMessageType::Crestmak_WinGold);
  stadiumName->text = TextOf(StadiumOfMatch()->StaduimNameId);
  ani->Play("MatchStadiumIconAni");
}

KNOWN_TO_LAYOUTS(BattleMatchClubCooperation)

SCREEN(BattleMatchAirplane, Screen, WIDGETS(photo, ani, craft) SETTINGS(flown, arc))

void BattleMatchAirplane::Setting(const BattleTeamData& team, Vec3 destination) {
  // Read before the clip starts, since the late frame overwrites the object's position from then
  // on.
  from = object->position;
  to = destination;
  photo->Setting(team);
  object->Show();
  ani->Play("Flight");
}

Vec3 BattleMatchAirplane::PlaceAt(float share) const {
  // The lift is a parabola that is 0 at both ends and `arc` halfway. With an arc of 100, a share
  // of 0.25 gives 4 * 100 * 0.25 * 0.75 = 75.
  return from + (to - from) * share + Vec3::Up * (4 * arc * share * (1 - share));
}

void BattleMatchAirplane::OnLateFrame() {
  object->position = PlaceAt(flown);
  // The heading comes from a point one hundredth further on. At the end of the way that point lies
  // just past the destination, so there is still a direction to turn to.
  const Vec3 ahead = PlaceAt(flown + 0.01f) - object->position;
  craft->rotation = Quat::Euler({0, 0, Atan2(ahead.y, ahead.x) * RadiansToDegrees});
}

SCREEN(BattleMatchMap, Screen, WIDGETS(stadiums, airplane))
SCREEN_PATH(BattleMatchMap, "UI/Prefabs/pairing/BattleMatchMap")

void BattleMatchMap::Setting(Action<> goInGame) {
  endCallback = std::move(goInGame);
  Start(Journey(true));
}

void BattleMatchMap::Setting(const ZezGame::ClubCooperationEnterRes& answer) {
  ClubCooperationModeRule::ClubCooperationDataSetting(answer);
  endCallback = {Nobody, ChangeToMatch};
  Start(Journey(false));
}

Ref<BattleMatchStadium> BattleMatchMap::MarkerOfMatch() const {
  const int id = StadiumOfMatch()->StadiumBasicId;
  const auto marker = std::ranges::find_if(stadiums, [id](const auto& each) { return each->StadiumBasicId == id; });
  // Null when no pin carries the stadium's id; Journey uses the result only inside its guard.
  return marker == stadiums.end() ? nullptr : *marker;
}

Sequence BattleMatchMap::Journey(bool withOpponent) {
  // Whatever the map lacks, the match is entered.
  Guard([&] {
    const Ref<BattleMatchStadium> marker = MarkerOfMatch();
    marker->Setting();
    airplane[0]->Setting(*Game().GetMyTeam(), marker->object->position);
    if (withOpponent) {
      airplane[1]->Setting(*Game().GetOpponentTeam(), marker->object->position);
    } else {
      marker->object->GetBelow<BattleMatchClubCooperation>()->Setting();
    }
  });
  PlayEffect("Effect_MatchPlane");
  // The wait and the callback stand outside the guard, so they do not depend on a pin having been
  // found.
  co_await Seconds(JourneySeconds);
  endCallback();
}
