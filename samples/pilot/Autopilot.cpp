#include "samples/pilot/Autopilot.h"

#include "app/global/LiveBattle.h"
#include "app/global/PhoneDialogs.h"
#include "app/lobby/LobbyController.h"
#include "core/common/UserIds.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/Input.h"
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
#include "samples/pilot/Sight.h"
#include "ui/boxes/Deliveries.h"

struct Autopilot::Stop {
  const char* screen;
  std::vector<const char*> buttons;  // Those that are there are tapped, in this order. {0} is the slot of the box.
  const char *picture, *what;        // Shown the first time, if there is one.
  std::optional<Errand> onlyFor;
};

// It passes without a tap.
struct Autopilot::Moment {
  bool (*hasCome)();
  float seconds;  // From then to the picture.
  const char *picture, *what;
};

namespace {

using Errand = Autopilot::Errand;

constexpr float SecondsOfSplash = 1, SecondsBetweenGlances = 0.5f, SecondsToLook = 4;
constexpr float SecondsOfPatience = 900;  // For each match, with the way to it.
constexpr float SecondsToALateHeartbeat = 3;
constexpr int MostGames = 4;   // So many lost ones fill a star box.
constexpr int MostSteps = 30;  // An errand that takes more leads nowhere today: the gems for it may be spent.
constexpr int UserIdGroup = 4;

const Autopilot::Stop Stops[] = {
    {"UpdatePopupUI", {"btnNext"}, "update", "An update: not now"},
    {"EULAPopupUI", {"check_age", "ConfirmAllButton", "ConfirmButton"}, "terms", "The terms: agreeing"},
    {"LoginPopupUI", {"btnGuestLogin"}, "sign-in", "The ways to sign in: as a guest"},
    {"TutorialStartUI", {"btn_Skip"}, "welcome", "The welcome"},
    {"TeamSetting", {"btn_Select"}, "founding", "Founding the team, as it is offered"},
    {"TeamSettingResult", {"btn_Back"}, "team", "The team"},
    {"TutorialRepresentativePickUI", {"btn_Select"}, "key-players", "The key players: the first"},

    {"BottomUI", {"btn_Crestmark"}, "home", "The home page: to the league", Errand::LeagueGame},
    {"TrainingCenterPopupUI", {"btnCrestmark"}, "camp", "Spring Camp: later", Errand::LeagueGame},
    {"LobbyCrestmark", {"btnPlayball"}, "league", "The league: play", Errand::LeagueGame},
    {"TeamManagePopUpUI", {"btn_Charge"}, "stamina", "A tired starter: restoring the stamina", Errand::LeagueGame},
    {"BattleGameEndUI", {"btnGameOut"}, "result", "The result"},

    {"LobbyHomeUI", {"btn_CrestmarkBox"}, "stars", "Enough stars for their box", Errand::StarBox},
    {"LobbyHomeUI", {"rewardBoxBtn"}, "won-box", "A box waits", Errand::Delivery},
    {"FirstTruck", {"Slot{0}"}, "trucks", "The trucks", Errand::Delivery},
    {"RewardBoxInfoPopupUI", {"btnUnlock"}, "box", "The box: sending it off", Errand::Delivery},
    {"RewardBoxInfoPopupUI", {"btnAd"}, "delivery", "On its way: an advert shortens the wait", Errand::Delivery},
    {"RewardBoxInfoPopupUI", {"btnOpen"}, nullptr, nullptr, Errand::Delivery},
    {"UnBoxingUI", {"btn_Skip"}, "opening", "Opening the box"},

    {"TopUI", {"btn_Home"}, nullptr, nullptr, Errand::None},
};

constexpr std::string_view Search = "BattleMatchUI";

Ref<SceneObject> TopPopup() {
  return UIManager::IsValidInstance() ? UIManager::Instance()->GetCurrentPopup() : nullptr;
}

// What has come up between the player and the rest: a popup, or a dialog of the phone's services. The search for an
// opponent goes on by itself.
Ref<SceneObject> Obstacle() {
  const Ref<SceneObject> dialogs = PhoneDialogs::Current().canvas, popup = TopPopup();
  if (dialogs && dialogs->ChildCount() > 0) return dialogs->Children().back();
  return popup && popup->name != Search ? popup : nullptr;
}

Vec2 PixelOf(const SceneObject& button) { return Canvas::Of(button)->ToPixel(button.WorldPosition()); }

// One that has arrived, or that the day's adverts can bring in. Absent if there is none.
Ref<UserRewardBox> BoxInReach() {
  using enum Zez::RewardBoxState;
  UserRewardBoxesData& trucks = Deliveries::Boxes();
  for (const Ref<UserRewardBox>& box : Deliveries::BoxesOn(RewardBoxCoreType::Normal)) {
    if (box->State() == Openable) return box;
    if (box->State() == Locked && Deliveries::IsOnTheRoad(RewardBoxCoreType::Normal)) continue;
    const TimeSpan way =
        box->State() == Locked ? TimeSpan::FromSeconds(box->Kind()->OpenCoolTime) : box->RemainTime->Time();
    const int adverts = std::min(box->info->AdViewableCount, trucks.AdViewableCount());
    if (way <= TimeSpan::FromMinutes(adverts * trucks.info->AdDecreaseMinute)) return box;
  }
  return nullptr;
}

// Absent unless a finger can reach it.
Ref<SceneObject> Offered(const Autopilot::Stop& stop, const char* name) {
  const Ref<SceneObject> shown = Scenes::Current().Find(stop.screen);
  if (!shown) return nullptr;
  const int slot = stop.onlyFor == Errand::Delivery ? BoxInReach()->info->SlotIndex + 1 : 0;
  const Ref<SceneObject> button = shown->FindBelow(Format(name, slot));
  const Ref<TouchArea> taker = button && button->IsShown() ? TouchRouter::Pick(PixelOf(*button)) : nullptr;
  return taker && taker->object->IsWithin(*button) ? button : nullptr;
}

bool IsHeartbeatLate() {
  if (!LiveBattle::Current().tcpClient || BattleNetwork::Instance()->tcpClient->GetDisconnect()) return false;
  return Clock::Current().realTime - BattleNetwork::Instance()->lastHeartbeat > Clock::Span(SecondsToALateHeartbeat);
}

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

const Autopilot::Moment Moments[] = {
    {IsTitleShown, 0.5f, "title", "The first match"},
    {[] { return IsPitchInTheAir(GameMode::TutorialMode) && Game().IsMyAttack(); }, SecondsOfFlight, "batting",
     "Learning to bat"},
    {[] { return IsPitchInTheAir(GameMode::TutorialMode) && Game().IsMyDefence(); }, SecondsOfFlight, "pitching",
     "Learning to pitch"},
    {[] { return IsPlaying(GameMode::TutorialMode) && InGame().m_state == InGameController::State::GameResult; }, 2,
     "first-result", "The end of the first match"},
    {[] { return TopPopup() && TopPopup()->name == Search; }, 2, "search", "The search for an opponent"},
    {[] { return IsPitchInTheAir(GameMode::PVP); }, SecondsOfFlight, "match", "The league game"},
};

bool IsAtHome() {
  const Ref<LobbyController> lobby = LobbyController::Instance();
  return lobby && lobby->currentPage == LobbyController::Page::Home && !TopPopup() && !Autopilot::WaitsForServer();
}

std::string WordsOn(const SceneObject& popup) {
  std::vector<std::string> texts;
  for (const Ref<Label>& label : popup.GetAllBelow<Label>(SceneObject::Hidden::Skip)) {
    if (!label->text.empty()) texts.push_back(Replace(label->PrintedText(), "\n", " "));
  }
  return Join(texts, " / ");
}

// Its largest words and its longest.
std::string Headline(const SceneObject& popup) {
  const auto labels = popup.GetAllBelow<Label>(SceneObject::Hidden::Skip);
  if (labels.empty()) return popup.name;
  const auto size = [](const Ref<Label>& label) { return label->text.empty() ? 0 : label->fontSize; };
  const auto length = [](const Ref<Label>& label) { return label->PrintedText().size(); };
  const Ref<Label> largest = *std::ranges::max_element(labels, {}, size);
  const Ref<Label> longest = *std::ranges::max_element(labels, {}, length);
  const std::string title = largest->PrintedText();
  return Replace(largest == longest ? title : title + " - " + longest->PrintedText(), "\n", " ");
}

Sequence Tap(Vec2 pixel) {
  for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
    Input::Current().Report(Touch{0, stage, pixel});
    co_await Frames(2);
  }
}

}  // namespace

Ref<Autopilot> Autopilot::Sit(Teller tell) {
  const Ref<SceneObject> seat = SceneObject::Make("Autopilot");
  seat->KeepAcrossScenes();
  const Ref<Autopilot> pilot = seat->Add<Autopilot>();
  pilot->tell = std::move(tell);
  Person::Sit(Person::Practised, 1);
  pilot->Start(pilot->Co_Play());
  for (const Moment& moment : Moments) pilot->Start(pilot->Co_Watch(&moment));
  pilot->GetOn();
  return pilot;
}

bool Autopilot::IsConnected() {
  return LiveBattle::Current().tcpClient && !BattleNetwork::Instance()->tcpClient->GetDisconnect();
}

bool Autopilot::WaitsForServer() {
  const auto isAsking = [](const auto& web) { return !web->client->IsIdle(); };
  return std::ranges::any_of(Scenes::Current().FindAll<Vastel::WebClient>(), isAsking) || IsHeartbeatLate();
}

void Autopilot::OnFrame() {
  if (Log::ErrorCount() > errorsBefore) GiveUp("An error was logged");
}

// Only a win brings a box, so it may take several games. It is asked in the lobby, where the account is whole.
Errand Autopilot::CurrentErrand() const {
  const auto canBeDone = [this](Errand errand) { return !steps.contains(errand) || steps.at(errand) < MostSteps; };
  const bool canPlay = canBeDone(Errand::LeagueGame);
  if (!LobbyController::Instance() || (games == 0 && canPlay)) return Errand::LeagueGame;
  if (hasOpenedABox) return Errand::None;
  if (canBeDone(Errand::Delivery) && BoxInReach()) return Errand::Delivery;
  const CrestmarkBoxData& stars = *UserData::Instance()->crestmarkBoxData;
  const bool isFull = stars.GetCurrentStar() >= CrestmarkBoxData::OpenNeedStar;
  if (isFull && canBeDone(Errand::StarBox)) return Errand::StarBox;
  return canPlay && games < MostGames && stars.opendBox < CrestmarkBoxData::MaxOpen ? Errand::LeagueGame : Errand::None;
}

// Null between stops.
const Autopilot::Stop* Autopilot::CurrentStop() const {
  const Errand errand = CurrentErrand();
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
  tell("splash", "The splash");
  while (!arrived) {
    while (!CurrentStop() && !Obstacle() && !isDone()) co_await RealSeconds(SecondsBetweenGlances);
    const Stop* stop = CurrentStop();
    const Ref<SceneObject> obstacle = Obstacle();
    co_await RealSeconds(SecondsToLook);
    if (stop != CurrentStop() || obstacle != Obstacle()) continue;
    if (stop) {
      co_await Co_Pass(stop);
    } else if (obstacle) {
      co_await Co_GetPast(obstacle);
    } else {
      arrived = isDone();
    }
  }
  const Ref<UserData> user = UserData::Instance();
  tell("home-again", Format("At home as {0}, {1}{2}", user->NickName, Common::SuidToString(user->Suid, UserIdGroup),
                            hasOpenedABox ? "" : "; no more boxes can be opened today without gems"));
  App::Current().Quit();
}

Sequence Autopilot::Co_Watch(const Moment* moment) {
  co_await While([moment] { return !moment->hasCome(); });
  co_await Seconds(moment->seconds);
  tell(moment->picture, moment->what);
}

Sequence Autopilot::Co_LosePatience() {
  co_await RealSeconds(SecondsOfPatience);
  GiveUp(TopPopup() ? "Stopped at \"" + WordsOn(*TopPopup()) + "\"" : "Nothing more happens");
}

Sequence Autopilot::Co_Pass(const Stop* stop) {
  if (stop->picture && told.insert(stop->what).second) tell(stop->picture, stop->what);
  if (stop->onlyFor) ++steps[*stop->onlyFor];
  if (stop->screen == std::string_view("UnBoxingUI")) hasOpenedABox = true;
  const bool opensABox = stop->screen == std::string_view("UnBoxingUI");
  const bool endsAGame = stop->screen == std::string_view("BattleGameEndUI");
  hasOpenedABox |= opensABox;
  games += endsAGame;
  if (opensABox || endsAGame) GetOn();
  for (const char* name : stop->buttons) {
    if (const Ref<SceneObject> button = Offered(*stop, name)) co_await Tap(PixelOf(*button));
  }
}

Sequence Autopilot::Co_GetPast(Ref<SceneObject> obstacle) {
  if (facing != obstacle) {
    facing = obstacle;
    wayPast.Forget();
    if (const std::string what = Headline(*obstacle); told.insert(what).second) tell(obstacle->name, what);
  }
  co_await Tap(wayPast.Next(Sight::Take()));
}

void Autopilot::GetOn() {
  steps.clear();
  Restart(patience, Co_LosePatience());
}

void Autopilot::GiveUp(std::string_view why) {
  tell("stopped", why);
  App::Current().Quit();
}
