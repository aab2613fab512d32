/*
 * Plays the matches of the regular player's days and runs the errands around them, in the league,
 * the challenge modes, the world league and the shop. An errand goes to its mode, gives up quietly
 * if that is closed, and otherwise presses its start button through StartMatch. PlayOut then seats
 * a simulated person with given habits and runs the clock until IsMatchOver. The player's own data
 * decides which stage, team or card is chosen.
 */
#include "app/scenes/LoadingManager.h"
#include "engine/base/Format.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserRecordData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserConsumableData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/ModeTeams.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "protocol/records/User.h"
#include "tables/TableManager.h"
#include "tables/modes/StageTables.h"
#include "tests/app/month/Regular.h"
#include "ui/cards/CardUI.h"
#include "ui/lobby/ModeScrollIPageUI.h"
#include "ui/worldleague/WorldLeaguePlayerSlot.h"

namespace {

constexpr float LongestMatch = 1800;  // Seconds.

// On a good evening they try everything that a match offers. On a bad one they watch television as well.
constexpr Person::Habits Attentive{.timingError = 0.035f,
                                   .aimError = 0.06f,
                                   .swingsAtStrikes = 0.85f,
                                   .swingsAtBalls = 0.25f,
                                   .pitchesOut = 0.75f,
                                   .aims = 0.2f,
                                   .steals = 0.1f,
                                   .picksOff = 0.05f,
                                   .shifts = 0.1f,
                                   .usesItems = 0.3f};
constexpr Person::Habits Distracted{.timingError = 0.12f,
                                    .aimError = 0.15f,
                                    .swingsAtStrikes = 0.6f,
                                    .swingsAtBalls = 0.5f,
                                    .pitchesOut = 0,
                                    .usesItems = 0.3f};

bool IsStageOpen(int stage) {
  const UserPieceOfMemoryData& book = *UserData::Instance()->pieceOfMemoryData;
  // Stages and chapters both count from 1. With ten stages to a chapter, stage 10 gives 9 / 10 + 1
  // = 1 and stage 11 gives 2. The table lookup turns down a number after the last stage.
  const int chapter = (stage - 1) / book.StageCount + 1;
  return Tables().stageModeTable[stage] && book.IsChapterOpened(chapter);
}

// The next stage. While its chapter asks for more stars, or after the last, the one that has the fewest.
int StageToPlay() {
  const UserPieceOfMemoryData& book = *UserData::Instance()->pieceOfMemoryData;
  int next = 1;
  while (book.IsStageClear(next)) ++next;
  if (IsStageOpen(next)) return next;
  // The cleared stages are 1 to next - 1. The smallest number of stars wins, and the earliest
  // stage on a tie: with 3, 1, 2, 1 stars it is stage 2. The list must not be empty, so stage 1
  // has to be open to a new account.
  std::vector<int> played;
  for (int stage = 1; stage < next; ++stage) played.push_back(stage);
  return std::ranges::min(played, {},
                          [&](int stage) { return std::ranges::count(book.GetStageData(stage)->Stars, true); });
}

}  // namespace

// Over means that the controller is gone, that the result is reached, or that an exit button is
// offered. Calling it also has an effect, as it taps away the tutorial's video popups, which would
// otherwise hold up the match.
bool Regular::IsMatchOver() {
  const Ref<InGameController>& match = InGameController::Instance();
  if (!match || match->m_state == InGameController::State::GameResult) return true;
  // The popup is looked at only on every sixteenth frame, since this runs again and again through
  // a long match. The cheap checks above are made each time.
  if (game->app.clock.frame % 16 > 0 || !game->TopPopup()) return false;
  if (game->TopPopup()->name == "TutorialVideoPop") game->TapIfOffered("btn_Ok");
  return game->Offered("exitBtn") || game->Offered("btn_Exit");
}

// Returns once the match is over but does not leave its result screen; callers that need to do so
// wait for btnGameOut.
void Regular::PlayOut(const Person::Habits& skill) {
  Watch(
      "match", [] { return InGameController::Instance() && !LoadingManager::Instance()->IsLoading(); }, 60);
  // The count goes up with each match, so no two matches give Sit the same number.
  const Ref<Person> person = Person::Sit(skill, ++matches);
  game->frameSeconds = MatchFrame;
  Watch(
      "end of the match", [&] { return IsMatchOver(); }, LongestMatch);
  // The person has to go before the lobby is walked again, or it would still be there beside the
  // walk's own taps.
  person->object->Destroy();
  game->frameSeconds = LobbyFrame;
}

void Regular::StartMatch(const char* button) {
  if (!Try(button)) return;
  // Several modes ask for a ticket first, each in a popup whose name ends alike. Once the ticket
  // is used the button has to be pressed again.
  if (game->TopPopup() && game->TopPopup()->name.ends_with("TicketUsePopupUI") && Try("btn")) Try(button);
  // The match is played only if one is really on its way. A start that was refused returns here
  // instead of waiting for a match.
  if (ControllerManager::Instance()->reserveState == GameState::InGame) PlayOut(Attentive);
}

// Good days and bad days make half of the games wins: whoever has won more than lost of the last ten has a bad one.
void Regular::PlayALeagueGame() {
  constexpr int GamesRemembered = 10;
  const Zez::UserRecord& record = *User().record->Data;
  leads.push_back(record.Win - record.Lose);
  // The lead of ten games ago, or the first one known while there are fewer. With 12 leads the
  // index is 12 - 1 - 10 = 1, with 3 it is 0. A lead that rose from 2 to 3 over that span makes
  // the evening a bad one; an equal lead, as in the first game, does not. The signed size keeps
  // the subtraction from wrapping around.
  const int before = leads[std::max<int>(std::ssize(leads) - 1 - GamesRemembered, 0)];
  Tap("btn_Crestmark");
  if (game->TopPopup()) BackTo({});
  // Closing a popup may have left the lobby on another page, so the button is tapped again if need
  // be.
  if (CurrentPage() != Page::Crestmark) Tap("btn_Crestmark");
  Tap("btnPlayball");
  if (Try("btn_Charge")) Tap("btnPlayball");
  PlayOut(leads.back() > before ? Distracted : Attentive);
  AwaitButton("btnGameOut");
}

bool Regular::EnterChallenge(const char* tile) {
  if (Shows("btn_ChallengeLock")) return false;
  Tap("btn_Challenge");
  game->Run(1);
  if (game->TopPopup()) BackTo({});
  if (CurrentPage() != Page::GameMode) Tap("btn_Challenge");
  game->Run(1);
  if (!Try(tile)) return false;
  game->Run(1);
  // The tile counts as entered only if the page has changed and nothing has popped up over it. A
  // caller that gets false must not look for the mode's widgets.
  return !game->TopPopup() && CurrentPage() != Page::GameMode;
}

// Only the card in the middle opens.
void Regular::OpenCardOfRow(const char* row, int card) {
  const Ref<ModeScrollIPageUI> cards = Hand().Find<ModeScrollIPageUI>(row);
  // Moves one card at a time: from 0 to 2 is the right arrow twice. The second's wait lets
  // currentIndex catch up before it is compared again. A card beyond the end stops the test at
  // Tap, once the arrow is no longer offered.
  while (cards->currentIndex != card) {
    Tap(Format("{0}/{1}", row, cards->currentIndex < card ? "rightArrow" : "leftArrow"));
    game->Run(1);
  }
  Tap(Format("{0}/{1}", row, card));
  game->Run(1);
}

void Regular::PlayTheScrapbook() {
  if (!EnterChallenge("btn_POM")) return;
  const UserPieceOfMemoryData& book = *User().pieceOfMemoryData;
  const int stage = StageToPlay();
  // Cards count from 0, unlike chapters: with ten stages to a chapter, stage 11 is on card 1.
  OpenCardOfRow("MemoryStageLobby", (stage - 1) / book.StageCount);
  // Comes before the stage is opened, because ClaimStars closes the popups.
  ClaimStars();
  const int place = book.IndexInChapter(stage);
  // The last stage of a chapter has a widget of its own and is not among the numbered ones.
  if (place == book.StageCount - 1) {
    Tap("lastStageUI");
  } else {
    Try(ChildNamed(Hand().Find("MemoryStageInfo"), "normalStageUI_Arr", place));
  }
  StartMatch("btn_Start");
}

void Regular::ClaimStars() {
  for (int step = 0; step < 3; ++step) {
    Try(ChildNamed(Hand().Find("MemoryStageInfo/Prizes"), "Prize", step)->FindBelow("Item"));
    BackTo({});
  }
}

// Against the best team that is open.
void Regular::PlayTheDrills() {
  const auto& drills = User().situationTrainingData;
  if (!EnterChallenge("btn_Situation")) return;
  const auto locked = std::ranges::find_if(drills->teams, [](const auto& team) { return team->info->IsLocked; });
  // The teams open in order, so the best is the one before the first locked: locked at index 3
  // gives 2. With none locked, find_if returns the end and the last team is taken.
  const int best = int(locked - drills->teams.begin()) - 1;
  Try(ChildNamed(Hand().Find("SituationTraining/enableToggles")->Parent(), "enableToggles", best));
  StartMatch("btnGameStart");
}

void Regular::TakeALesson() {
  if (!EnterChallenge("btn_Lesson")) return;
  // This page comes before a batter has been picked. The first on the board is taken, then the
  // stadiums are turned until one offers btnNext.
  if (CurrentPage() == Page::LessonBatterSelect) {
    Hand().Tap(Hand().Find("PrivateLessonPickPlayer/Board")->Child(0));
    game->Run(1);
    while (!Shows("btnNext")) {
      Tap("SelectStadium/leftArrow");
      game->Run(1);
    }
    Tap("btnNext");
  }
  // A special ticket goes first and is confirmed in its own popup. If its button cannot be
  // pressed, an ordinary ticket is tried.
  if (User().myLessonData->SpecialTicketCount() > 0 && Try("btnSpecialStart")) {
    StartMatch("LessonSpecialTicketUsePopupUI/btnStart");
  } else if (User().myLessonData->LessonTicket() > 0) {
    StartMatch("btnStart");
  }
}

// Who has come home is fetched first.
void Regular::SendPlayersAbroad() {
  for (size_t league = 0; league < User().worldLeagueList.size(); ++league) {
    if (User().worldLeagueList[league]->State() == Zez::WorldLeagueState::Rewardable) {
      if (!EnterChallenge("btn_WorldLeague")) return;
      OpenCardOfRow("WorldLeagueLobby", int(league));
      GoHome();
    }
    // The state is read again and not remembered, so a league whose players were just fetched can
    // be sent out in the same round.
    if (User().worldLeagueList[league]->State() != Zez::WorldLeagueState::Ready) continue;
    if (!EnterChallenge("btn_WorldLeague")) return;
    OpenCardOfRow("WorldLeagueLobby", int(league));
    SendTheBench();
    GoHome();
  }
}

// To the first team that needs somebody.
void Regular::SendTheBench() {
  for (const auto& area : Scenes::Current().FindAll<TouchArea>()) {
    // An area counts only if it is named "btn" and its help sign is shown; the first that can be
    // tapped ends the search.
    const Ref<SceneObject> help = area->object->name == "btn" ? area->object->FindBelow("help") : nullptr;
    if (help && help->IsShown() && Try(area->object)) break;
  }
  const Ref<SceneObject> team = game->TopPopup();
  if (!team) return;
  for (const auto& slot : team->GetAllBelow<WorldLeaguePlayerSlot>(SceneObject::Hidden::Skip)) {
    Try(slot->object);
    // The tap opened no list over the team, so there is nobody to choose for this slot.
    if (game->TopPopup() == team) continue;
    Ref<CardUI> best;
    for (const auto& cell : Hand().Find("listUI")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip)) {
      if (!cell->playerData || !cell->playerData->IsOwn() || !Hand().CanTap(cell)) continue;
      // Only a higher rating replaces the choice, so the first card stays on a tie.
      if (!best || cell->playerData->OVR() > best->playerData->OVR()) best = cell;
    }
    if (best) Try(best->object);
    // Needed whether or not somebody was chosen, since the next slot lies under the list.
    BackTo(team);
  }
  Try("btnDispatch");
}

void Regular::BeginASurvivalRun() {
  constexpr int GemsToSpare = 130;
  if (!Shows("survivalRun/btnRetry") || Gems() < GemsToSpare) return;
  Tap("survivalRun/btnRetry");
  Try("SuperSurvivalPopUpUI/btnRetry");
}

// A dozen of what has run out.
void Regular::BuyMatchItems() {
  constexpr int GoldToKeep = 4000;
  for (const auto& slot : User().consumableData->slots) {
    // The gold is read anew for each slot, so the buying stops once a purchase has taken it below
    // 4000. The check comes before the purchase, which may itself go below that.
    if (slot->Count() > 0 || Gold() < GoldToKeep) continue;
    Tap("btn_Crestmark");
    for (const std::string& button :
         {Format("LobbyCrestmark/Slot{0}", slot->Index), std::string("Goods2/btnBuy"), std::string("goodsUI/btnBuy")})
      Try(button);
    // The next slot starts again from btn_Crestmark, whichever of the three buttons could be
    // pressed.
    GoHome();
  }
}
