/*
 * Walks the regular player through what a club offers: joining one, checking in, the co-op match
 * and the league. Each errand returns quietly when there is no club or its button is not to be
 * had, so it can be called on any day. EnterClub brings the later errands to the same starting
 * point.
 */
#include "tests/app/month/Regular.h"

void Regular::JoinAClub() {
  if (!User().AbleClubContent() || User().myClub) return;
  Tap("btn_Club");
  if (!Try("joinClanBtn")) return;
  Hand().TapText("Suggested");
  Settle();
  const Ref<SceneObject> search = game->TopPopup();
  constexpr int MostLooks = 5;
  for (int row = 0; row < MostLooks && !User().myClub; ++row) {
    std::vector<std::string> clubs = Hand().Texts("Recommended/clubList");
    // The row shows other texts as well; only those beginning with "CPU " are taken for clubs.
    std::erase_if(clubs, [](const std::string& text) { return !text.starts_with("CPU "); });
    if (row >= std::ssize(clubs)) return;
    Hand().TapText(clubs[row]);
    Settle();
    Try("clubJoinBtn");
    // Not accepted, so the popups over the search are closed and the next row can be tapped.
    if (!User().myClub) BackTo(search);
  }
}

void Regular::CheckInAtTheClub() {
  if (!User().myClub || !User().myClubAttend) return;
  EnterClub();
  Try("attendBtn");
  game->Run(4);
}

void Regular::PlayForTheClub() {
  if (!User().myClub) return;
  EnterClub();
  Hand().TapText("Club Co-op");
  Settle();
  game->Run(1);
  if (!Shows("startOff")) StartMatch("btn_Start");
}

// Its season is announced first.
void Regular::PlayTheClubLeague() {
  if (!User().myClub) return;
  const Ref<SceneObject> club = EnterClub();
  Hand().TapText("Club League");
  Settle();
  game->Run(1);
  BackTo(club);
  if (Try("managementBtn")) return;
  // Without this popup no match is coming, and PlayOut would wait for one until it failed the
  // test.
  if (!Try("btnStart") || !game->TopPopup() || game->TopPopup()->name != "BattleMatchClubUI") return;
  PlayOut(Person::Practised);
  AwaitButton("btnGameOut");
}

Ref<SceneObject> Regular::EnterClub() {
  Tap("btn_Club");
  game->Run(1);
  // Found before BackTo closes what lies over it, and returned so that a caller can come back to
  // it.
  const Ref<SceneObject> club = Hand().Find("ClubPopupUI");
  BackTo(club);
  return club;
}
