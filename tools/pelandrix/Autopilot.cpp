/*
 * Plays the game by looking at the screen and tapping as a finger would. Co_Play is the main loop:
 * it looks for the first row of Stops that offers a button, lets the screen come to rest, and has
 * Co_Pass take a picture and tap. CurrentErrand decides from the games played and the boxes at
 * hand what to go for, and so which rows count. Beside it, one Co_Watch for each row of Moments
 * takes pictures of what passes without a tap. The run ends when nothing is left to do at home, or
 * through GiveUp after a logged error or too long a wait; only the first sets arrived.
 */
#include "tools/pelandrix/Autopilot.h"

#include <cstdio>
#include <filesystem>

#include "app/global/Global.h"
#include "app/lobby/LobbyController.h"
#include "core/common/UserIds.h"
#include "core/ui/UIManager.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/Input.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchRouter.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/link/BattleNetwork.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "net/web/WebClient.h"
#include "samples/match/trials/Person.h"
#include "ui/boxes/Deliveries.h"

// A screen and the way on from it. It is the current stop while at least one of its buttons can be
// tapped and its errand, if it has one, is the present one.
struct Autopilot::Stop {
  const char* screen;
  std::vector<const char*> buttons;  // Those that are there are tapped, in this order. {0} is the slot of the box.
  const char *picture, *what;        // Shown the first time, if there is one.
  std::optional<Errand> onlyFor;
};

// It passes without a tap.
struct Autopilot::Moment {
  // A plain function pointer, so the lambdas in Moments cannot capture anything.
  bool (*hasCome)();
  float seconds;  // From then to the picture.
  const char *picture, *what;
};

namespace {

using Errand = Autopilot::Errand;

constexpr float SecondsOfSplash = 1, SecondsBetweenGlances = 0.5f, SecondsToLook = 4;
constexpr float SecondsOfPatience = 900;  // For each match, with the way to it.
constexpr float SecondsToALateHeartbeat = 3;
constexpr int MostGames = 4;  // So many lost ones fill a star box.
constexpr int UserIdGroup = 4;
constexpr char PictureFolder[] = "out/stages";

// The first row that fits wins, so order matters. A screen may have several rows, told apart by
// the button on offer: RewardBoxInfoPopupUI shows btnUnlock, btnAd or btnOpen as its box gets on.
// The rows are also known by their addresses, in the set of those shown and when Co_Play compares
// two looks, so they must stay in one fixed table.
const Autopilot::Stop Stops[] = {
    {"UpdatePopupUI", {"btnNext"}, "update", "An update: not now"},
    {"EULAPopupUI", {"check_age", "ConfirmAllButton", "ConfirmButton"}, "terms", "The terms: agreeing"},
    {"LoginPopupUI", {"btnGuestLogin"}, "sign-in", "The ways to sign in: as a guest"},
    {"TutorialStartUI", {"btn_Skip"}, "welcome", "The welcome"},
    {"TeamSetting", {"btn_Select"}, "founding", "Founding the team, as it is offered"},
    {"TeamSettingResult", {"btn_Back"}, "team", "The team"},
    {"TutorialVideoPop", {"btn_Ok"}, "film", "A film"},
    {"TutorialRepresentativePickUI", {"btn_Select"}, "key-players", "The key players: the first"},
    {"CharGet", {"btn_Close"}, "new-card", "A new card"},
    {"TutorialRepresentativePickUI", {"tapBack"}, "captain", "The captain"},
    {"AttendancePopupUI", {"btn_Ok"}, "attendance", "The week's gifts"},
    {"AttendanceRewardPopupUI", {"btn_Ok"}, "gift", "A gift"},
    {"LongTimeAttendancePopupUI", {"Close"}, "calendar", "The calendar"},
    {"DailyPickPopupUI", {"Close"}, "daily-pick", "The daily pick: later"},
    {"TimeGiftPopupUI", {"Close"}, "timed-gift", "The timed gift: in an hour"},
    {"DefaultPopup", {"CancelBtn"}, "question", "A question: later"},

    {"BottomUI", {"btn_Crestmark"}, "home", "The home page: to the league", Errand::LeagueGame},
    {"TrainingCenterPopupUI", {"btnCrestmark"}, "camp", "Spring Camp: later"},
    {"CrestmarkHelp", {"btn_OK"}, "help", "How the league works"},
    {"LobbyCrestmark", {"btnPlayball"}, "league", "The league: play"},
    {"TeamManagePopUpUI", {"btn_Charge"}, "stamina", "A tired starter: restoring the stamina"},
    {"BattleGameEndUI", {"btnGameOut"}, "result", "The result"},
    {"XpAcheivePopUpUI", {"tap"}, "xp", "The players' XP"},
    {"WinGoldCFBoost", {"btnExit"}, "gold", "The gold of a win"},
    {"ClassUp", {"touch"}, "promotion", "A promotion"},

    {"LobbyHomeUI", {"btn_CrestmarkBox"}, "stars", "Enough stars for their box", Errand::StarBox},
    {"LobbyHomeUI", {"rewardBoxBtn"}, "won-box", "A box waits", Errand::Delivery},
    {"QuickDeliveryOpenUI", {"btn_Ok"}},
    {"FirstTruck", {"Slot{0}"}, "trucks", "The trucks", Errand::Delivery},
    {"RewardBoxInfoPopupUI", {"btnUnlock"}, "box", "The box: sending it off"},
    {"RewardBoxInfoPopupUI", {"btnAd"}, "delivery", "On its way: an advert shortens the wait"},
    {"RewardBoxInfoPopupUI", {"btnOpen"}},
    {"UnBoxingUI", {"btn_Skip"}, "opening", "Opening the box"},
    {"BoxOpenResultUI", {"btn_Skip"}},
    {"BoxOpenResultUI", {"btn_Ok"}, "contents", "What was inside"},
    {"DeliverPopUpUI", {"Close"}, nullptr, nullptr, Errand::None},
};

Ref<SceneObject> TopPopup() {
  return UIManager::IsValidInstance() ? UIManager::Instance()->GetCurrentPopup() : nullptr;
}

Vec2 PixelOf(const SceneObject& button) { return Canvas::Of(button)->ToPixel(button.WorldPosition()); }

// One that has arrived, or that the day's adverts can bring in. Absent if there is none.
Ref<UserRewardBox> BoxInReach() {
  using enum Zez::RewardBoxState;
  UserRewardBoxesData& trucks = Deliveries::Boxes();
  for (const Ref<UserRewardBox>& box : Deliveries::BoxesOn(RewardBoxCoreType::Normal)) {
    // A box that can be opened needs no adverts, so it is taken at once.
    if (box->State() == Openable) return box;
    // Another box is already on its way, so this one cannot be sent off now.
    if (box->State() == Locked && Deliveries::IsOnTheRoad(RewardBoxCoreType::Normal)) continue;
    // A locked box has its whole journey ahead, one on the road only what remains.
    const TimeSpan way =
        box->State() == Locked ? TimeSpan::FromSeconds(box->Kind()->OpenCoolTime) : box->RemainTime->Time();
    // Both the box and the account limit the adverts, and the smaller number counts. If 3 are left
    // and each saves 30 minutes, a box 80 minutes away is in reach and one 100 minutes away is
    // not.
    const int adverts = std::min(box->info->AdViewableCount, trucks.AdViewableCount());
    if (way <= TimeSpan::FromMinutes(adverts * trucks.info->AdDecreaseMinute)) return box;
  }
  return nullptr;
}

// Absent unless a finger can reach it.
Ref<SceneObject> Offered(const Autopilot::Stop& stop, const char* name) {
  const Ref<SceneObject> shown = Scenes::Current().Find(stop.screen);
  if (!shown) return nullptr;
  // SlotIndex counts from 0 and the buttons from 1, so index 2 gives "Slot3". A row for
  // Errand::Delivery may be asked about only while BoxInReach finds a box. CurrentStop sees to
  // that, as it skips rows of other errands before it gets here.
  const int slot = stop.onlyFor == Errand::Delivery ? BoxInReach()->info->SlotIndex + 1 : 0;
  const Ref<SceneObject> button = shown->FindBelow(Format(name, slot));
  // Asks the router who would get a touch at the button's place. If that is neither the button nor
  // something inside it, such as a popup lying over it, the button is not on offer.
  const Ref<TouchArea> taker = button && button->IsShown() ? TouchRouter::Pick(PixelOf(*button)) : nullptr;
  return taker && taker->object->IsWithin(*button) ? button : nullptr;
}

bool IsHeartbeatLate() {
  // Without a connection, or after it was cut, no heartbeat is due and nothing is worth waiting
  // for.
  if (!Global::Instance()->tcpClient || BattleNetwork::Instance()->tcpClient->GetDisconnect()) return false;
  return Clock::Current().realTime - BattleNetwork::Instance()->lastHeartbeat > Clock::Span(SecondsToALateHeartbeat);
}

// The controller is tested first, so Game() is asked only while there is a match.
bool IsPlaying(GameMode mode) { return InGameController::Instance() && Game().GameMode == mode; }

bool IsPitchInTheAir(GameMode mode) {
  return IsPlaying(mode) && InGame().IsAtThePlate() && Defence().m_pitchingBallShow;
}

bool IsTitleShown() {
  if (!IsPlaying(GameMode::TutorialMode) || InGame().m_state != InGameController::State::TeamPreview) return false;
  const Ref<SceneObject> logo = Scenes::Current().Find("logoObj");
  return logo && logo->IsShown();
}

constexpr float SecondsOfFlight = 0.3f;

// Each row has its own coroutine, which ends after one picture, so a moment that comes again is
// not taken twice.
const Autopilot::Moment Moments[] = {
    {IsTitleShown, 0.5f, "title", "The first match"},
    {[] { return IsPitchInTheAir(GameMode::TutorialMode) && Game().IsMyAttack(); }, SecondsOfFlight, "batting",
     "Learning to bat"},
    {[] { return IsPitchInTheAir(GameMode::TutorialMode) && Game().IsMyDefence(); }, SecondsOfFlight, "pitching",
     "Learning to pitch"},
    {[] { return IsPlaying(GameMode::TutorialMode) && InGame().m_state == InGameController::State::GameResult; }, 2,
     "first-result", "The end of the first match"},
    {[] { return TopPopup() && TopPopup()->name == "BattleMatchUI"; }, 2, "search", "The search for an opponent"},
    {[] { return IsPitchInTheAir(GameMode::PVP); }, SecondsOfFlight, "match", "The league game"},
};

bool IsAtHome() {
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // The page alone is not enough: a popup, or an answer still to come that may open one, means
  // that the lobby has not settled.
  return lobby && lobby->currentPage == LobbyController::Page::Home && !TopPopup() && !Autopilot::WaitsForServer();
}

std::string TextOf(const SceneObject& popup) {
  std::vector<std::string> texts;
  for (const Ref<Label>& label : popup.GetAllBelow<Label>(SceneObject::Hidden::Skip)) {
    // Line breaks become spaces, to keep the report on one line.
    texts.push_back(Replace(label->PrintedText(), "\n", " "));
  }
  return Join(texts, " / ");
}

}  // namespace

bool Autopilot::WaitsForServer() {
  const auto isAsking = [](const auto& web) { return !web->client->IsIdle(); };
  return std::ranges::any_of(Scenes::Current().FindAll<Vastel::WebClient>(), isAsking) || IsHeartbeatLate();
}

void Autopilot::OnCreate() {
  // The way leads through several scenes, and the coroutines started here must outlive each
  // change.
  object->KeepAcrossScenes();
  std::filesystem::remove_all(PictureFolder);  // Those of an earlier run.
  std::puts("There is no display, so the game plays by itself: to the home page, a league game and a box.");
  Person::Sit(Person::Practised, 1);
  Start(Co_Play());
  for (const Moment& moment : Moments) Start(Co_Watch(&moment));
  // The first wait also covers the way to the first match; Co_Pass starts it anew after every
  // match.
  Restart(patience, Co_LosePatience());
}

void Autopilot::OnFrame() {
  if (Log::ErrorCount() > 0) GiveUp("An error was logged");
}

// Only a win brings a box, so it may take several games. It is asked in the lobby, where the account is whole.
Errand Autopilot::CurrentErrand() const {
  // Away from the lobby the errand is always a game, so Co_Play cannot take itself for done there.
  // The first game is played even if a box is waiting already.
  if (!LobbyController::Instance() || games == 0) return Errand::LeagueGame;
  if (hasOpenedABox) return Errand::None;
  // A box at hand goes before the star box, and both before another game.
  if (BoxInReach()) return Errand::Delivery;
  const CrestmarkBoxData& stars = *UserData::Instance()->crestmarkBoxData;
  if (stars.GetCurrentStar() >= CrestmarkBoxData::OpenNeedStar) return Errand::StarBox;
  // Ends the search after MostGames games, or when no more star boxes may be opened.
  return games < MostGames && stars.opendBox < CrestmarkBoxData::MaxOpen ? Errand::LeagueGame : Errand::None;
}

// Null between stops.
const Autopilot::Stop* Autopilot::CurrentStop() const {
  const Errand errand = CurrentErrand();
  // The errand is compared before the buttons are looked for, and Offered relies on that for
  // deliveries.
  for (const Stop& stop : Stops) {
    if (stop.onlyFor && stop.onlyFor != errand) continue;
    if (std::ranges::any_of(stop.buttons, [&](const char* name) { return bool(Offered(stop, name)); })) return &stop;
  }
  return nullptr;
}

// What is still the same after a look has come to rest.
Sequence Autopilot::Co_Play() {
  const auto isDone = [this] { return CurrentErrand() == Errand::None && IsAtHome(); };
  co_await RealSeconds(SecondsOfSplash);
  Show("splash", "The splash");
  while (!arrived) {
    while (!CurrentStop() && !isDone()) co_await RealSeconds(SecondsBetweenGlances);
    // Null if the wait ended because everything is done.
    const Stop* stop = CurrentStop();
    co_await RealSeconds(SecondsToLook);
    // Taps only if the same row still fits after the look. A screen that was just closing or being
    // covered is left alone, and the loop looks again.
    if (stop && stop == CurrentStop()) co_await Co_Pass(stop);
    // Being done must also outlast the look, since a popup may open late on the home page.
    arrived = !stop && isDone();
  }
  if (!hasOpenedABox) std::puts("  No more boxes can be opened today without gems");
  const Ref<UserData> user = UserData::Instance();
  Show("home-again", Format("At home as {0}, {1}", user->NickName, Common::SuidToString(user->Suid, UserIdGroup)));
  App::Current().Quit();
}

Sequence Autopilot::Co_Watch(const Moment* moment) {
  // hasCome is not asked again after the delay, so the delay must be shorter than what it shows.
  co_await While([moment] { return !moment->hasCome(); });
  co_await Seconds(moment->seconds);
  Show(moment->picture, moment->what);
}

Sequence Autopilot::Co_LosePatience() {
  co_await RealSeconds(SecondsOfPatience);
  // Names the popup in the way by its visible text, as it may be one that Stops has no row for.
  GiveUp(TopPopup() ? "Stopped at \"" + TextOf(*TopPopup()) + "\"" : "Nothing more happens");
}

Sequence Autopilot::Co_Pass(const Stop* stop) {
  // insert tells whether the row is new, so a screen that comes back is passed without a second
  // picture.
  if (stop->picture && shown.insert(stop).second) Show(stop->picture, stop->what);
  // Set as soon as the box is being opened. From then on the errand is None in the lobby, which
  // lets the last row of Stops close the trucks. The string_view makes this compare text and not
  // addresses.
  if (stop->screen == std::string_view("UnBoxingUI")) hasOpenedABox = true;
  if (stop->screen == std::string_view("BattleGameEndUI")) {
    ++games;
    // Every finished match gives the next one the full SecondsOfPatience.
    Restart(patience, Co_LosePatience());
  }
  for (const char* name : stop->buttons) {
    // Looked up again for each button, since the tap before may have changed the screen or brought
    // this button in.
    const Ref<SceneObject> button = Offered(*stop, name);
    if (!button) continue;
    // Kept for both stages, so the finger lifts where it came down even if the button moves
    // meanwhile.
    const Vec2 pixel = PixelOf(*button);
    for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
      Input::Current().Report(Touch{0, stage, pixel});
      // Gives the game frames to see the touch begin before it ends, and to act on it before the
      // next button.
      co_await Frames(2);
    }
  }
}

void Autopilot::Show(std::string_view picture, std::string_view what) {
  // The number is padded to two digits, so the files sort in the order they were taken: a first
  // picture "splash" becomes out/stages/01-splash.png.
  std::string file = Format("{0}/{1:D2}-{2}.png", PictureFolder, ++pictures, picture);
  Files::Write(file, Renderer::CaptureScreen().EncodePng());
  std::puts(Format("  {0} ({1})", what, file).c_str());
}

void Autopilot::GiveUp(std::string_view why) {
  // Takes the picture before quitting, to show where the run stood. It leaves arrived as it is,
  // which tells this end from a finished run.
  Show("stopped", why);
  App::Current().Quit();
}
