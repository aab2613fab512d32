/*
 * Runs the habits and finds the way between pages. Do books a habit's time, performs it, walks
 * home and checks the account there; if anything throws, it restarts the game and signs in again.
 * GoHome and BackTo share AnswerTopPopup, which clears whatever is in the way one tap at a time.
 * Try, Reachable and TapAll are what habits tap with, and they wait for the answer before going
 * on. WakeUp must come before any habit, because it sets the audit that the check reads.
 */
#include "tests/app/month/Regular.h"

#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/LoadingManager.h"
#include "engine/base/Format.h"
#include "engine/device/Display.h"
#include "localserver/rules/Calendar.h"
#include "match/control/InGameController.h"
#include "net/web/WebClient.h"
#include "tables/SysMessageTable.h"
#include "ui/lobby/LobbyHomeUI.h"

namespace {

constexpr float SecondsBetweenTaps = 0.5f;
// In GoHome, where a lap takes half a second, 150 laps are 75 seconds on the way before it gives
// up.
constexpr int MostTapsHome = 150;

// What a sensible person answers to what comes up by itself.
constexpr std::pair<const char*, const char*> Answers[] = {
    {"TutorialRepresentativePickUI", "btn_Select"},
    {"DailyPickPopupUI", "lineupPlayers"},
    {"DailyPickPlayerPopupUI", "btn_Select"},
    {"WinGoldCFBoost", "btnDouble"},
};

// Else they look for a way out, and take the first of these.
constexpr const char* WaysOut[] = {
    "btnClose", "Close",   "btn_Close", "CloseBtn", "CancelBtn", "btn_Skip",   "btnGameOut",      "btn_Exit",
    "exitBtn",  "btnExit", "btnNext",   "btn_Back", "btn_Ok",    "btn_OK",     "btnOk",           "okBtn",
    "OKBtn",    "tap",     "touch",     "tapBack",  "btnTab",    "btnDisable", "btn_ResultClose", "eventListener"};

// Goes on below a match as well, so nested objects of one name are all found, parents before
// children. The starting object itself is not compared.
void CollectNamed(const SceneObject& below, std::string_view name, std::vector<Ref<SceneObject>>& found) {
  for (const auto& child : below.Children()) {
    if (child->name == name) found.push_back(child);
    CollectNamed(*child, name, found);
  }
}

}  // namespace

// Run once a day from top to bottom, so gifts and claims are in hand before the habits that spend
// them.
const std::vector<Regular::Habit> Regular::Daily = {
    {"TakeMail", &Regular::TakeMail},
    {"WatchAdverts", &Regular::WatchAdverts},
    {"TakeTheTimedGift", &Regular::TakeTheTimedGift},
    {"TakeTheWelcomePrize", &Regular::TakeTheWelcomePrize},
    {"ClimbTheTrophyRoad", &Regular::ClimbTheTrophyRoad},
    {"ClaimAchievements", &Regular::ClaimAchievements},
    {"ClaimMissions", &Regular::ClaimMissions},
    {"ClaimThePass", &Regular::ClaimThePass},
    {"TakeWhatIsStored", &Regular::TakeWhatIsStored},
    {"ChooseTheLineUp", &Regular::ChooseTheLineUp},
    {"GrowCards", &Regular::GrowCards},
    {"TeachSkills", &Regular::TeachSkills},
    {"SpendTickets", &Regular::SpendTickets},
    {"TrainWithSpareCards", &Regular::TrainWithSpareCards},
    {"TakeTheMembersGift", &Regular::TakeTheMembersGift},
    {"ClimbTheLadder", &Regular::ClimbTheLadder},
    {"BuyDailyDeals", &Regular::BuyDailyDeals},
    {"GoShopping", &Regular::GoShopping},
    {"BuyMatchItems", &Regular::BuyMatchItems},
    {"SendPlayersAbroad", &Regular::SendPlayersAbroad},
    {"BeginASurvivalRun", &Regular::BeginASurvivalRun},
    {"JoinAClub", &Regular::JoinAClub},
    {"CheckInAtTheClub", &Regular::CheckInAtTheClub},
};

// Gone through again and again while time is left and matches are still being played.
const std::vector<Regular::Habit> Regular::Modes = {
    {"PlayTheScrapbook", &Regular::PlayTheScrapbook}, {"PlayTheDrills", &Regular::PlayTheDrills},
    {"PlayForTheClub", &Regular::PlayForTheClub},     {"PlayTheClubLeague", &Regular::PlayTheClubLeague},
    {"TakeALesson", &Regular::TakeALesson},
};

const std::vector<Regular::Habit> Regular::BetweenGames = {
    {"OpenBoxes", &Regular::OpenBoxes},
    {"OpenTheStarBox", &Regular::OpenTheStarBox},
};

// The ledger turns first, so the way home is booked to the habit too. The handler puts back the
// lobby's frame time, which a broken-off match may have left changed, and drops the old audit
// before the restart. Whatever is thrown inside the handler leaves Do.
void Regular::Do(const Habit& habit) {
  try {
    ledger.TurnTo(habit.name);
    (this->*habit.act)();
    GoHome();
    CheckAtHome();
  } catch (...) {
    Log::CaughtException(Format("On day {0}, {1}: ", day, habit.name));
    game->frameSeconds = LobbyFrame;
    audit = nullptr;
    Restart();
    WakeUp();
    GoHome();
  }
}

// Called on the home page, so that object counts from different moments can be compared, and only
// while there is an audit.
void Regular::CheckAtHome() {
  const std::string growing = census.Take();
  if (!growing.empty()) Fail("Objects keep growing: " + growing);
  const std::vector<std::string> differences = audit->Differences();
  if (!differences.empty()) Fail("The account differs from the server's in " + Join(differences, "\n  and "));
}

void Regular::WakeUp() {
  audit = Audit::Of(game->server);
  if (!game->PlayIn()) Fail("The title does not let the player in");
  // The habit is named before the book opens, so signing in is booked as Arriving. Opening waits
  // for PlayIn, because Look reads the account in every frame.
  ledger.TurnTo("Arriving");
  ledger.Open();
}

void Regular::Sleep() {
  minutesBefore += MinutesToday();
  audit = nullptr;
  census = {};
  DateTime& now = game->app.clock.utc;
  // Counts from the end of the server's day, however long today's play took. If that day ends at
  // midnight, the next visit is at 18:00, so daily things have been renewed.
  now = LocalServer::Period::At(LocalServer::Cycle::Day, now).End() + TimeSpan::FromHours(18);
  Restart();
}

// Getting about.

bool Regular::IsHome() {
  // The order matters: the lobby is tested before its page is read, and the page is asked whether
  // it is still entering only once nothing is loading, fading or waiting for an answer.
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby || lobby->currentPage != Page::Home || game->TopPopup()) return false;
  if (!ControllerManager::Instance()->IsSceneLoad() || LoadingManager::Instance()->IsLoading()) return false;
  if (!ScreenFadeManager::Instance()->IsFadeEnd() || !Quintaro2WebClient::IsRequestAble()) return false;
  if (!Vastel::WebClient::GetInstance()->client->IsIdle()) return false;
  return !lobby->PageOf(Page::Home).As<LobbyHomeUI>()->IsEntering() && Offers("btn_Crestmark");
}

void Regular::GoHome() {
  // Home has to hold for three looks in a row, as a popup may still come up after the page looks
  // ready. Anything else starts the count over, but the taps go on adding up.
  for (int taps = 0, rest = 0; rest < 3; game->Run(SecondsBetweenTaps)) {
    if (IsHome()) {
      ++rest;
      continue;
    }
    rest = 0;
    if (++taps > MostTapsHome) {
      Fail(Format("No way home from {0} among {1}", game->TopPopup() ? game->TopPopup()->name : "a page",
                  testing::PrintToString(Hand().Texts())));
    }
    // Waiting comes before leaving, since a page may still be loading. Without a popup it leaves
    // at taps 3, 7, 11 and so on; with one that has no answer, only at 19, 39, 59.
    if (InGameController::Instance()) {
      LeaveMatch();
    } else if (game->TopPopup() ? !AnswerTopPopup() && taps % 20 == 19 : taps % 4 == 3) {
      LeavePage();
    }
  }
}

void Regular::BackTo(const Ref<SceneObject>& popup) {
  // A null popup means the bare page. If a popup is wanted but none is up, this only waits, and
  // fails on lap 151.
  for (int taps = 0; game->TopPopup() != popup || !Quintaro2WebClient::IsRequestAble(); game->Run(SecondsBetweenTaps)) {
    if (++taps > MostTapsHome) Fail("No way back to " + (popup ? popup->name : std::string("the page")));
    if (game->TopPopup() && game->TopPopup() != popup && !AnswerTopPopup()) game->Run(SecondsBetweenTaps);
  }
}

// Needs a popup on top. The fixed answers go first, since such a popup may also have a way out
// that would lose the choice. Last comes a tap in the middle of the screen, if a visible label
// asks to continue. False means that nothing was tapped.
bool Regular::AnswerTopPopup() {
  const Ref<SceneObject> popup = game->TopPopup();
  for (const auto& [name, button] : Answers) {
    if (popup->name == name && game->TapIfOffered(button)) return true;
  }
  if (std::ranges::any_of(WaysOut, [&](const char* button) { return game->TapIfOffered(button); })) return true;
  const auto labels = popup->GetAllBelow<Label>(SceneObject::Hidden::Skip);
  if (std::ranges::count(labels, TextOf(SysMessageType::Common_Continue), &Label::text) == 0) return false;
  Hand().TapAt(Display::Current().Size() / 2);
  return true;
}

// Its end may be no popup.
void Regular::LeaveMatch() {
  if (game->TopPopup() && AnswerTopPopup()) return;
  for (const char* button : {"btn_Exit", "exitBtn", "btnExit", "btnNext"}) {
    if (Offers(button)) return Hand().Tap(button);
  }
}

void Regular::LeavePage() {
  if (!Try("btn_Home")) Hand().Back();
}

void Regular::Settle() {
  Watch("answer", [] { return Quintaro2WebClient::IsRequestAble(); });
  game->Run(0.5f);
}

bool Regular::Try(const Player::Target& target) {
  // A target given by path is looked up first, so a missing one returns false before CanTap is
  // asked.
  if (!target.path.empty() && !Hand().Find(target.path)) return false;
  if (!Hand().CanTap(target)) return false;
  Hand().Tap(target);
  Settle();
  return true;
}

// Hidden or covered objects of that name are collected too, and CanTap then picks among them.
Ref<SceneObject> Regular::Reachable(std::string_view name) {
  std::vector<Ref<SceneObject>> found;
  for (const Ref<SceneObject>& root : game->app.hierarchy->roots) CollectNamed(*root, name, found);
  const auto one = std::ranges::find_if(found, [&](const auto& object) { return Hand().CanTap(object); });
  return one == found.end() ? nullptr : *one;
}

Ref<SceneObject> Regular::ChildNamed(const Ref<SceneObject>& parent, std::string_view name, int place) {
  std::vector<Ref<SceneObject>> found = parent->Children();
  std::erase_if(found, [&](const auto& child) { return child->name != name; });
  // Places count from 0 among the children of that name, and one too high throws.
  return found.at(place);
}

void Regular::TapAll(std::string_view name) {
  constexpr int Most = 30;
  const Ref<SceneObject> here = game->TopPopup();
  // The button is looked for again on each lap, as the last tap may have removed or moved it. The
  // thirtieth tap ends in failure without another look, so a page may offer 29 at most.
  for (int taps = 0; taps < Most; ++taps) {
    const Ref<SceneObject> button = Reachable(name);
    if (!button) return;
    Try(button);
    BackTo(here);
    game->Run(1);
  }
  Fail(Format("{0} can be tapped for ever", name));
}
