#include "tests/support/restless/RestlessPlayer.h"

#include <unistd.h>

#include "app/global/Global.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/LoadingManager.h"
#include "core/text/TextManager.h"
#include "engine/device/Display.h"
#include "engine/scene/Finally.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Chance.h"
#include "net/web/WebClient.h"

namespace {

constexpr int LongestOuting = 60;  // Acts between two ways home.
constexpr size_t ActsInJournal = 40;
constexpr float WayBackWeight = 4;  // So much rarer while it roams, and so much likelier on the way home.

// On the way home. The first is far longer than a request takes to be given up, the second than a match.
constexpr int TapsWithNothingNew = 200, MostTapsHome = 20'000;
constexpr int TapsAmongLies = 2'000;  // A forged list may open a hundred boxes that look alike, one after the other.
constexpr float SecondsBetweenTaps = 0.5f;
constexpr float SecondsOfRest = 1.5f;
constexpr float SecondsToCatchUp = 10;  // The client may hold a reward back until it has shown it.

constexpr int SecondsOfAHang = 300;  // Of the machine's time, which may be busy.

constexpr float Pauses[] = {0, 0, 0.1f, 0.3f, 0.6f, 0.6f, 1, 2};
constexpr TimeSpan PauseAfterWrongCodes{10 * TimeSpan::TicksPerMinute};
constexpr char Address[] = "fan@example.org";
constexpr const char* OddTexts[] = {"",
                                    " ",
                                    "A",
                                    "Otters",
                                    "PLAY-BALL",
                                    "0",
                                    "-1",
                                    "{0",
                                    "[c][ff",
                                    "<b>&amp;%s",
                                    "수달 야구단",
                                    "⚾🙂",
                                    "a\nb",
                                    "99999999999999999999",
                                    "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};

// Roughly how many steps it is from the home page.
int DistanceFromHome() {
  constexpr int OutsideLobby = 10;
  const Ref<LobbyController> lobby = LobbyController::Instance();
  const Ref<SceneObject> dialogs = Global::Instance()->canvas;
  return (lobby ? lobby->currentPage != LobbyController::Page::Home : OutsideLobby) +
         (UIManager::IsValidInstance() ? UIManager::Instance()->GetPopupCount() : 0) +
         (dialogs ? dialogs->ChildCount() : 0);
}

}  // namespace

RestlessPlayer::RestlessPlayer(Options given) : options(std::move(given)), chance(options.seed) {
  DateTime now = Clock().utc + SomeHours();
  // On a weekend, when there is the survival contest to play and soon its end.
  if (options.account == Stage::Account::Veteran) {
    App calendars;
    App::Enter in(calendars);
    now = LocalServer::Period::At(LocalServer::Cycle::Week, now).End() - TimeSpan::FromHours(chance.Range(1, 48));
  }
  Start(std::make_shared<LocalFiles::Memory>(), now);
}

RestlessPlayer::~RestlessPlayer() { alarm(0); }  // The next test may take its time.

std::string RestlessPlayer::Play(int acts) {
  try {
    while (acts > 0) {
      for (int left = chance.Range(1, LongestOuting); left > 0 && acts > 0; --left, --acts) Roam();
      GoHome();
    }
    return {};
  } catch (const Complaint& complaint) {
    return Report(complaint);
  }
}

// Roaming.

void RestlessPlayer::Roam() {
  struct Habit {
    void (RestlessPlayer::*act)();
    int weight;
    bool calm = true;
  };
  static constexpr Habit Habits[] = {
      {&RestlessPlayer::Tap, 620},
      {&RestlessPlayer::TapTwice, 60},
      {&RestlessPlayer::TapWithTwoFingers, 40},
      {&RestlessPlayer::Hold, 20},
      {&RestlessPlayer::Drag, 90},
      {&RestlessPlayer::PressBack, 80},
      {&RestlessPlayer::Linger, 40},
      {&RestlessPlayer::UpsetServer, 30, false},
      {&RestlessPlayer::StayForHours, 8, false},
      {&RestlessPlayer::LeaveForHours, 8, false},
      {&RestlessPlayer::Restart, 4, false},
  };
  std::vector<const Habit*> lots;
  for (const Habit& habit : Habits) lots.insert(lots.end(), habit.calm || !options.calm ? habit.weight : 0, &habit);

  if (chance.Value() < 0.8f) WaitForAButton();
  const bool types = Input::Current().wantsText && chance.Value() < 0.5f;
  if (types) {
    TypeAnything();
  } else {
    (this->*Drawn(lots, chance)->act)();
  }
  Wait(0);
  if (IsHome()) CheckAtHome();
}

// Else most acts would be spent on splashes, fades and the wait indicator.
void RestlessPlayer::WaitForAButton() {
  constexpr int MostLooks = 10;
  for (int looks = 0; looks < MostLooks && !SeesAButton(); ++looks) Wait(SecondsBetweenTaps);
}

void RestlessPlayer::Tap() {
  const Aim aim = ChooseSeldomTouched();
  TapAt(aim, Drawn(Pauses, chance));
}

// Faster than any answer or animation.
void RestlessPlayer::TapTwice() {
  const Aim aim = ChooseSeldomTouched();
  Note("taps twice on " + aim.name);
  run->hand.TapAt(aim.pixel);
  run->hand.TapAt(aim.pixel);
  Wait(Drawn(Pauses, chance));
}

// Both lift in the same frame.
void RestlessPlayer::TapWithTwoFingers() {
  const Aim first = ChooseSeldomTouched(), second = ChooseSeldomTouched();
  Note("taps with two fingers on " + first.name + " and " + second.name);
  for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
    Input::Current().Report(Touch{0, stage, first.pixel});
    Input::Current().Report(Touch{1, stage, second.pixel});
    run->game.app.Frame();
  }
  Wait(Drawn(Pauses, chance));
}

void RestlessPlayer::Hold() {
  const Aim aim = ChooseSeldomTouched();
  Note("holds " + aim.name);
  run->hand.PressAt(aim.pixel);
  run->game.Run(chance.Range(0.5f, 3.f));
  run->hand.Release();
}

void RestlessPlayer::Drag() {
  constexpr int Steps = 4;
  const Aim aim = Choose([&](auto&) { return chance.Value(); });
  const Vec2 way = Display::Current().Size() * Vec2{chance.Range(-0.5f, 0.5f), chance.Range(-0.5f, 0.5f)};
  Note(Format("drags {0} by {1:0}, {2:0}", aim.name, way.x, way.y));
  run->hand.PressAt(aim.pixel);
  for (int step = 0; step < Steps; ++step) run->hand.MoveBy(way / Steps);
  if (chance.Value() < 0.5f) run->game.Run(0.2f);  // Else it is a flick.
  run->hand.Release();
  Wait(Drawn(Pauses, chance));
}

void RestlessPlayer::PressBack() {
  Note("presses the back key");
  run->hand.Back();
  Wait(Drawn(Pauses, chance));
}

// What a form wants, what it does not expect, or what stands on the screen, as when it asks for a word to be copied.
void RestlessPlayer::TypeAnything() {
  const float kind = chance.Value();
  if (kind < 0.35f) return TypeAnAnswer();
  const std::string text = kind < 0.85f || Look().texts.empty() ? Drawn(OddTexts, chance) : Drawn(Look().texts, chance);
  Enter(text, chance.Value() < 0.5f);
}

void RestlessPlayer::Linger() {
  const float seconds = chance.Range(1.f, 10.f);
  Note(Format("waits for {0:F1} s", seconds));
  Wait(seconds);
}

void RestlessPlayer::StayForHours() {
  const TimeSpan span = SomeHours();
  Note(Format("leaves the game open for {0:F2} hours", span.TotalHours()));
  run->game.app.Frame(span);
}

void RestlessPlayer::LeaveForHours() {
  const TimeSpan span = SomeHours();
  Note(Format("puts the game in the background for {0:F2} hours", span.TotalHours()));
  run->game.app.SetPaused(true);
  run->game.app.Frame({});
  run->game.app.clock.utc += span;
  run->game.app.SetPaused(false);
}

void RestlessPlayer::Restart() {
  const TimeSpan span = SomeHours();
  Note(Format("starts the game again after {0:F2} hours", span.TotalHours()));
  const DateTime then = run->game.app.clock.utc + span;
  const Launch::Files files = run->game.Quit();
  Start(files, then);
}

// From a required update no tap leads anywhere, and none should.
void RestlessPlayer::UpsetServer() {
  using LocalServer::Trouble;
  const Trouble trouble = Trouble(chance.Range(+Trouble::Silence, +Trouble::RequiredUpdate));
  const int count = chance.Range(1, 6);
  Note(Format("meets a server with {0} times {1}", count, trouble));
  const float often = chance.Value() < 0.5f ? 1 : 0.3f;  // Only a run of faults makes the client give up.
  run->game.server->faults.Plan({.seed = chance.Next(), .chance = often, .count = count, .troubles = {trouble}});
}

// The way home.

// By taps alone, for not every phone has a back key: what has led back before, else what has been tried least.
void RestlessPlayer::GoHome() {
  Note("sets out for home");
  isRoaming = false;
  Finally roamAgain([this] { isRoaming = true; });
  const std::deque<std::string> wayHere = journal;
  const int patience = options.isDeceived ? TapsAmongLies : TapsWithNothingNew;
  std::map<std::string, int> tries;
  std::set<size_t> seen;
  for (int taps = 0, idle = 0; !RestsAtHome(SecondsOfRest); ++taps, ++idle) {
    run->game.server->faults.Clear();
    if (seen.insert(Look().fingerprint).second) idle = 0;
    if (idle > patience || taps > MostTapsHome) {
      journal = wayHere;  // It says more than the taps that have led nowhere.
      throw Complaint{"No tap leads home from " + Look().targets.back().name};
    }

    if (Input::Current().wantsText && chance.Value() < 0.5f) TypeAnAnswer();
    const Aim aim = Choose([&](const std::string& name) {
      return (1 + tries[name] + chance.Value()) / (waysBack.contains(name) ? WayBackWeight : 1);
    });
    ++tries[aim.name];
    TapAt(aim, SecondsBetweenTaps);
  }
  CheckAtHome();
}

// On the home page with nothing under way, and nothing between the finger and its buttons.
bool RestlessPlayer::IsHome() {
  if (DistanceFromHome() > 0 || !ControllerManager::Instance()->IsSceneLoad()) return false;
  if (LoadingManager::Instance()->IsLoading() || !ScreenFadeManager::Instance()->IsFadeEnd()) return false;
  if (!Quintaro2WebClient::IsRequestAble() || !Vastel::WebClient::GetInstance()->client->IsIdle()) return false;
  return SeesAButton();
}

bool RestlessPlayer::RestsAtHome(float seconds) {
  if (!IsHome()) return false;
  Wait(seconds);
  return IsHome();
}

void RestlessPlayer::CheckAtHome() {
  if (options.isDeceived) return;
  if (const std::string kind = run->census.Take(); !kind.empty()) throw Complaint{"Objects keep growing: " + kind};
  if (run->audit->Differences().empty() || !RestsAtHome(SecondsToCatchUp)) return;
  const std::vector<std::string> differences = run->audit->Differences();
  if (!differences.empty())
    throw Complaint{"The account differs from the server's in " + Join(differences, "\n  and ")};
}

// Where a code is asked for, the one that came by mail. After too many wrong ones the mail names none, but a time to
// wait.
void RestlessPlayer::TypeAnAnswer() {
  const std::string codeField = Vastel::TextManager::GetString(Vastel::StringTag::VastelIDCode);
  if (std::ranges::count(Look().texts, codeField) == 0)
    return Enter(chance.Value() < 0.5f ? Format("Club{0}", chance.Range(100, 1000)) : Address, true);

  if (run->game.mailedCode.empty()) run->game.app.Frame(PauseAfterWrongCodes);
  Enter(run->game.mailedCode, true);
}

// Eyes and hands.

void RestlessPlayer::Start(const Launch::Files& files, DateTime now) {
  sight = {};
  frameOfSight = -1;
  run.emplace(files);
  run->game.app.clock.utc = now;
  run->game.app.random = Random(chance.Next());
  run->game.server->heard.Add({Nobody, [this](const ZezGame::ProtocolReq& request) {
                                 PrepareAccount(request);
                                 UpsetFirstTimes(request.Protocol->ProtocolId);
                               }});
  if (options.isDeceived) {
    run->game.server->forge = [this](const auto& answer) { return isRoaming ? forger.Forge(answer) : answer; };
  }
  if (options.atEachStart) options.atEachStart(run->game);
  run->game.app.Frame();
}

void RestlessPlayer::PrepareAccount(const ZezGame::ProtocolReq& request) {
  LocalServer::Server& server = *run->game.server;
  const Ref<LocalServer::Account> account = server.accounts.BySuid(request.Suid);
  if (!account || request.Protocol->ProtocolId != ZezGame::ProtocolId::EventPopupCheck) return;  // The first of play.
  account->Kept<LocalServer::Luck>()->Seed = options.seed;

  Stage::Prepare(server, account->Suid, std::exchange(options.account, Stage::Account::AsItIs));
}

// Left to the plans of UpsetServer, faults strike what is often asked for, as at each start, and hardly ever the rest.
void RestlessPlayer::UpsetFirstTimes(ZezGame::ProtocolId kind) {
  using enum LocalServer::Trouble;
  constexpr LocalServer::Trouble Troubles[] = {Silence, HttpError, ErrorAnswer, BadResult, LostAnswer, Slow, Cut};
  if (options.calm || !isRoaming || !Global::Instance()->userDataLoad) return;
  if (chance.Value() > 0.3f || !upset.insert(kind).second) return;
  run->game.server->faults.Add({.trouble = Drawn(Troubles, chance), .kind = kind, .times = chance.Range(1, 6)});
}

// Inspecting takes longer than playing, so each sight has it once.
const Sight& RestlessPlayer::Look() {
  if (frameOfSight == run->game.app.clock.frame) return sight;
  frameOfSight = run->game.app.clock.frame;
  sight = Sight::Take();
  if (!options.isDeceived && inspected.insert(sight.fingerprint).second) Inspection::Run();
  CheckLog();
  return sight;
}

bool RestlessPlayer::SeesAButton() {
  return std::ranges::any_of(Look().targets, [&](const auto& one) { return !one.fillsScreen && one.Aim(chance); });
}

RestlessPlayer::Aim RestlessPlayer::Choose(const std::function<float(const std::string&)>& rank) {
  std::multimap<float, const Sight::Target*> ranked;
  for (const Sight::Target& target : Look().targets) ranked.emplace(rank(target.name), &target);
  for (const auto& [place, target] : ranked) {
    if (const std::optional<Vec2> pixel = target->Aim(chance)) return {target->name, *pixel};
  }
  Fail("Not even the screen can be touched");
}

// That, and being slow to turn back, takes it into the corners of the game.
RestlessPlayer::Aim RestlessPlayer::ChooseSeldomTouched() {
  const Aim aim = Choose([&](const std::string& name) {
    return (1 + touched[name]) * chance.Value() * (waysBack.contains(name) ? WayBackWeight : 1);
  });
  ++touched[aim.name];
  return aim;
}

void RestlessPlayer::TapAt(const Aim& aim, float pause) {
  Note(Format("taps {0} at {1:0}, {2:0}, and waits {3} s", aim.name, aim.pixel.x, aim.pixel.y, pause));
  const int distance = DistanceFromHome();
  run->hand.TapAt(aim.pixel);
  Wait(pause);
  if (DistanceFromHome() < distance) waysBack.insert(aim.name);
}

// In place of what the field holds.
void RestlessPlayer::Enter(const std::string& text, bool submit) {
  constexpr int LongestText = 100;
  Note(Format("types \"{0}\"{1}", text, submit ? " and Enter" : ""));
  Input::Current().Report(Key::End);
  for (int letter = 0; letter < LongestText; ++letter) Input::Current().Report(Key::Backspace);
  run->hand.Type(text);
  if (submit) run->hand.PressKey(Key::Enter);
}

// A game that has quit is started again.
void RestlessPlayer::Wait(float seconds) {
  const bool hasQuit = run->game.RunUntil([&] { return run->game.app.quitRequested; }, seconds);
  CheckLog();
  if (hasQuit) Restart();
}

// From a minute to a few weeks, each order of magnitude as often as the next.
TimeSpan RestlessPlayer::SomeHours() { return TimeSpan::FromSeconds(Trunc(60 * Pow(10, chance.Range(0.f, 4.5f)))); }

// What it tells.

void RestlessPlayer::Note(const std::string& act) {
  alarm(options.isDeceived ? SecondsOfAHang : 0);  // It ends the process.
  journal.push_back(act);
  if (journal.size() > ActsInJournal) journal.pop_front();
}

void RestlessPlayer::CheckLog() const {
  if (!options.isDeceived && Log::ErrorCount() > errorsBefore) throw Complaint{"An error was logged."};
}

std::string RestlessPlayer::Report(const Complaint& complaint) {
  std::vector<std::string> kinds;
  for (const auto& request : run->game.heard) kinds.push_back(ToText(request->ProtocolId));
  kinds.erase(kinds.begin(), kinds.end() - std::min(kinds.size(), ActsInJournal));
  return Format("{0}\nThe seed is {1}. Last of all the player\n  {2}\n", complaint.text, options.seed,
                Join({journal.begin(), journal.end()}, "\n  ")) +
         Format("The screen reads: {0}\nThe server last heard: {1}\nSince the start it has dealt: {2}\n",
                Join(Sight::Take().texts, " / "), Join(kinds, " "), run->game.server->faults.Story());
}
