// Somebody who plays every day, by touches alone and with common sense. They look at the screen and at the account to
// decide, and change nothing there but by a finger. Each habit leads from the home page back to it, and does nothing
// while its part of the game is closed or has nothing to offer. A new part of the game is one more habit.
#pragma once

#include "samples/match/trials/Person.h"
#include "tests/app/Story.h"
#include "tests/app/month/Ledger.h"
#include "tests/support/restless/Audit.h"
#include "tests/support/restless/Census.h"

class UserPlayerData;

class Regular : public Story {
 protected:
  struct Habit {
    const char* name;
    void (Regular::*act)();
  };
  static const std::vector<Habit> Daily, BetweenGames, Modes;

  // A habit that fails, or does not come home, is told of, and the game started again.
  void Do(const Habit& habit);
  void CheckAtHome();
  void WakeUp();
  void Sleep();

  // The first day (FirstSteps.cpp).
  void FoundTheTeam();
  void PlayTheTutorial();
  void TrainInCamp();

  // What is handed out (Gifts.cpp).
  void TakeMail();
  void WatchAdverts();
  void TakeTheTimedGift();
  void TakeTheWelcomePrize();
  void ClimbTheTrophyRoad();
  void ClaimAchievements();
  void ClaimMissions();
  void ClaimThePass();
  void OpenBoxes();
  void OpenTheStarBox();

  // The team (Team.cpp).
  void ChooseTheLineUp();
  void GrowCards();
  void TeachSkills();
  void SpendTickets();
  void TrainWithSpareCards();

  // The money (Shopping.cpp).
  void GoShopping();
  void BuyDailyDeals();
  void ClimbTheLadder();
  void TakeTheMembersGift();
  void BuyMatchItems();
  void TakeWhatIsStored();

  // Games (Games.cpp).
  void PlayALeagueGame();
  void PlayTheScrapbook();
  void PlayTheDrills();
  void TakeALesson();
  void SendPlayersAbroad();
  void BeginASurvivalRun();

  // The club (ClubLife.cpp).
  void JoinAClub();
  void CheckInAtTheClub();
  void PlayForTheClub();
  void PlayTheClubLeague();

  static UserData& User() { return *UserData::Instance(); }

  // From the home page. False while a challenge is closed.
  void OpenCard(const UserPlayerData& cardOfTheLineUp);
  void EnterShop(const char* tab);
  bool EnterChallenge(const char* tile);
  Ref<SceneObject> EnterClub();

  // Parts of the habits.
  static std::vector<Ref<UserPlayerData>> LineUp();
  void Grow(const UserPlayerData& card);
  Ref<SceneObject> SkillSlot(int slot);
  void OpenCardOfRow(const char* row, int card);
  void ClaimStars();
  void SendTheBench();

  // Getting about.
  bool IsHome();
  // Answers whatever comes up on the way.
  void GoHome();
  // The same, until that popup is on top again.
  void BackTo(const Ref<SceneObject>& popup);
  bool AnswerTopPopup();
  void LeavePage();
  void LeaveMatch();
  // The match that is about to begin, to its end.
  void PlayOut(const Person::Habits& skill);
  // If that button leads to one.
  void StartMatch(const char* button);
  bool IsMatchOver();

  static Ref<SceneObject> ChildNamed(const Ref<SceneObject>& parent, std::string_view name, int place);
  bool Shows(const char* path) { return Hand().Find(path) && Hand().Find(path)->IsShown(); }
  // Only if a finger reaches it just now.
  bool Try(const Player::Target& target);
  // The first of that name that a finger reaches.
  Ref<SceneObject> Reachable(std::string_view name);
  // Each of that name, and what it brings.
  void TapAll(std::string_view name);
  void Settle();

  static constexpr float LobbyFrame = 0.1f, MatchFrame = 1 / 30.0f;
  double MinutesToday() const { return game->app.clock.realTime.TotalMinutes(); }

  int day = 1, matches = 0;
  std::vector<int> leads;    // Before each league game: the wins less the losses.
  double minutesBefore = 0;  // On the days before.
  Ref<Audit> audit;
  Census census;
  Ledger ledger;
};
