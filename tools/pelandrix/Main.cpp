// The game's program: plays in a window, plays by itself where there is no display, or takes a picture.
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "app/global/Addresses.h"
#include "app/start/SceneOBBController.h"
#include "app/start/StartOrExplain.h"
#include "core/ui/PhoneAdvert.h"
#include "core/ui/PhoneReminders.h"
#include "core/ui/PhoneToast.h"
#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/Device.h"
#include "engine/device/Display.h"
#include "engine/device/Locale.h"
#include "engine/device/Speaker.h"
#include "engine/device/Window.h"
#include "engine/device/phone/System.h"
#include "engine/render/Renderer.h"
#include "engine/scene/App.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/transport/Network.h"
#include "engine/transport/RealCarrier.h"
#include "engine/widgets/Inspection.h"
#include "localserver/Start.h"
#include "net/account/Account.h"
#include "samples/Stage.h"
#include "samples/match/Onlooker.h"
#include "samples/pilot/Autopilot.h"
#include "tools/pelandrix/Arguments.h"

namespace {

constexpr char Title[] = "Pelandrix";
constexpr float TapSeconds = 0.06f;
constexpr float SecondsWithoutDisplay = 3;

void ListScreens() {
  for (std::string_view name : Samples::Names()) std::printf("sample  %s\n", std::string(name).c_str());
  for (const Asset& scene : Assets::All(AssetKind::Scene)) std::printf("scene   %s\n", scene.Path().c_str());
  for (const Asset& layout : Assets::All(AssetKind::Layout)) {
    const std::string& tag = layout.Xml().tag;
    if (tag == "object" || ComponentKinds::Find(tag)) std::printf("layout  %s\n", layout.Path().c_str());
  }
}

void OpenScene(const std::string& name) {
  if (Stage::IsScenery(name)) return Stage::OpenScenery(name);
  StartOrExplain({Nobody, [name] {
                    std::string& gate = Addresses::Current().maintenanceUrl;
                    if (gate.empty()) gate = LocalServer::StartForThisApp();
                    Scenes::Current().Load(name);
                  }});
}

void Open(const std::string& name) {
  if (name.empty()) return OpenScene(SceneOBBController::SceneName);
  if (Samples::Opener sample = Samples::Find(name)) return sample();
  if (Assets::Find(AssetKind::Scene, name)) return OpenScene(name);
  if (!Assets::Find(AssetKind::Layout, name) && !Template::Fallback(name)) {
    Fail("There is no sample, scene or layout \"" + name + "\"; --list names them");
  }
  Stage::OpenLayout(name);
}

void Plan(Arguments::Tap tap) {
  auto report = [tap](Touch::Stage stage, float delay) {
    App::Current().After(Clock::Span(tap.seconds + delay),
                         {Nobody, [tap, stage] {
                            Vec2 position{tap.place.x, Display::Current().Size().y - tap.place.y};
                            Input::Current().Report(Touch{0, stage, position});
                          }});
  };
  report(Touch::Stage::Began, 0);
  report(Touch::Stage::Ended, TapSeconds);
}

void Begin(Window& window, const Arguments& arguments) {
  window.Poll();
  Renderer::Start().drawsFrames = false;  // A sample may run frames to reach its screen.
  PhoneAdvert::Play();
  PhoneReminders::Play();
  PhoneToast::Play();
  if (!arguments.language.empty()) Locale::Current().Set(arguments.language);
  if (arguments.gate) Addresses::Current().maintenanceUrl = arguments.gate->text;
#if __has_feature(address_sanitizer)  // It looks for faults of every kind.
  if (arguments.screen.empty()) Onlooker::Attend();
#endif
  Open(arguments.screen);
  for (Arguments::Tap tap : arguments.taps) Plan(tap);
}

// In rows, as near to a square as they go.
Image SheetOf(const std::vector<Image>& pictures) {
  const int count = pictures.size(), width = pictures[0].width, height = pictures[0].height;
  int columns = 1;
  while (columns * columns < count) ++columns;
  Image sheet = Image::Blank(columns * width, (count + columns - 1) / columns * height);
  for (int i = 0; i < count; ++i) {
    for (int y = 0; y < height; ++y) {
      std::copy_n(pictures[i].At(0, y), width * 4, sheet.At(i % columns * width, i / columns * height + y));
    }
  }
  return sheet;
}

// On the virtual clock, and without drawing until the end: the same picture every time, and quickly.
void Shoot(const Arguments& arguments) {
  Window window({Title, arguments.size, true});
  App app;
  App::Enter in(app);
  app.clock.utc += TimeSpan::FromDays(arguments.days);
  Begin(window, arguments);

  float lastTap = 0;
  for (Arguments::Tap tap : arguments.taps) lastTap = std::max(lastTap, tap.seconds);
  TimeSpan due = app.clock.realTime + Clock::Span(arguments.after.value_or(lastTap + 1));
  std::vector<Image> pictures;
  // As a player sees it: what a frame closes is still in that frame's picture.
  app.During(Phase::Draw, {Nobody, [&] {
                             if (app.clock.realTime < due && !app.quitRequested) return;
                             pictures.push_back(Renderer::CaptureScreen());
                             due += Clock::Span(arguments.strip.seconds);
                           }});
  while (std::ssize(pictures) < arguments.strip.pictures) app.Frame();

  Files::Write(arguments.shot, SheetOf(pictures).EncodePng());
  Log::Info(std::to_string(Renderer::Start().DrawCalls()) + " draw calls");
  Inspection::Run();
}

// Empty, which keeps everything in memory, for a user without a home.
std::string DataFolder() {
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/pelandrix";
  if (const char* home = std::getenv("HOME"); home && *home) return std::string(home) + "/.local/share/pelandrix";
  return {};
}

// A guest of one server is unknown to the next, and its id is none of that one's business: each has its own settings.
std::string DataFolder(const Arguments& arguments) {
  if (Samples::Find(arguments.screen)) return arguments.data;  // It must not touch the player's account.
  const std::string folder = arguments.data.empty() ? DataFolder() : arguments.data;
  if (folder.empty() || !arguments.gate) return folder;
  const std::filesystem::path own =
      folder + "/gates/" + Url::Escape(arguments.gate->host) + "-" + std::to_string(arguments.gate->port);
  if (exists(own)) return own;
  std::error_code none;
  for (const auto& known : std::filesystem::directory_iterator(own.parent_path(), none)) {
    if (EqualsIgnoringCase(known.path().string(), own.string())) return known.path();
  }
  return own;
}

bool HoldsSignIn(const std::string& folder, bool ifUnreadable) {
  App app({.dataFolder = folder});
  App::Enter in(app);
  bool found = ifUnreadable;
  Guard([&] { found = !Vastel::Account::IsAccountCreationRequired(); });
  return found;
}

// A team's key lies with its gate's address, so after a move its player would be asked to found a new one.
void TellOfOtherGates(const std::filesystem::path& folder) {
  if (HoldsSignIn(folder, true)) return;
  const auto quoted = [](const std::string& path) { return "'" + Replace(path, "'", "'\\''") + "'"; };
  std::string ways;
  std::error_code none;
  for (const auto& known : std::filesystem::directory_iterator(folder.parent_path(), none)) {
    if (known.path().string().ends_with('~')) continue;  // A backup that such a move has left.
    if (HoldsSignIn(known.path(), false)) ways += Format("  mv -bT {0} {1}\n", quoted(known.path()), quoted(folder));
  }
  if (ways.empty()) return;
  std::puts("You are new to this server. If it has only moved, quit and rename the folder of its old address:");
  std::fputs(ways.c_str(), stdout);
}

// Below the checkout, wherever the game was started. Who can't write there has them with the data of this run, or, if
// that is only in memory, in a new folder.
std::string FolderForPictures(const Arguments& arguments) {
  const std::string out = std::filesystem::path(Assets::Folder()).replace_filename("out");
  if (access(out.c_str(), W_OK) == 0) return out;
  if (const std::string data = DataFolder(arguments); !data.empty()) return data;
  std::string folder = std::filesystem::temp_directory_path() / "pelandrix-XXXXXX";
  if (!mkdtemp(folder.data())) Fail("No folder can be made for pictures");
  return folder;
}

// Anew for each frame: the machine may have slept, its clock may have been set, or summer time have begun.
void ReadTime(const Arguments& arguments, TimeSpan elapsed = {}) {
  Locale::ReadTime();
  Clock::Current().utc += TimeSpan::FromDays(arguments.days) - elapsed;
}

// The phone is this machine: its language and its network. What a phone would open outside the game is named in the
// terminal, and in the game without what the page is told about the player.
void UseMachine(const Arguments& arguments) {
  Device::Current().ReadFromMachine(Renderer::Start().IsSoftware());
  Network::Current().Use(std::make_shared<RealCarrier>(arguments.gate ? arguments.gate->host : ""));
  Phone::System::Current().urlOpened.Add({Nobody, [](const std::string& url) {
                                            std::printf("A phone would open %s\n", url.c_str());
                                            Phone::System::Current().ShowToast(url.substr(0, url.find('?')));
                                          }});
}

void RunFrames(App& app, Window& window, const Arguments& arguments) {
  Renderer& renderer = Renderer::Start();
  TimeSpan elapsed;
  while (!app.quitRequested) {
    renderer.drawsFrames = !window.IsMinimised();
    ReadTime(arguments, elapsed);
    if (!window.IsMinimised() || Display::Current().runsInBackground) app.Frame(std::exchange(elapsed, {}));
    elapsed += window.Present();
    ReadTime(arguments);  // Who comes back is to know how long they were away.
    window.Poll();
  }
  Log::Info(std::to_string(Trunc(app.clock.frame / app.clock.realTime.TotalSeconds())) + " frames a second");
}

// As fast as frames go, except while a server answers, and in a match on another machine's, which has a clock of its
// own.
void RunFramesAlone(App& app, const Arguments& arguments) {
  using namespace std::chrono;
  constexpr duration<float> Step(Clock::FixedStepSeconds);
  for (auto last = steady_clock::now(); !app.quitRequested;) {
    const bool keepsTime = arguments.gate && Autopilot::IsConnected();
    if (keepsTime || Autopilot::WaitsForServer()) std::this_thread::sleep_for(Step);
    const auto now = steady_clock::now();
    const auto elapsed = duration<double>(now - std::exchange(last, now)).count();
    ReadTime(arguments);
    app.Frame(keepsTime ? TimeSpan::FromSeconds(elapsed) : Clock::FixedStep);
  }
}

// Until this process ends. False if another has it, or if it was never the game's.
bool Claim(const std::string& folder) {
  const std::string lock = folder + ".lock";
  if (std::filesystem::exists(folder) && !std::filesystem::exists(lock)) return false;
  const int file = open(lock.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
  close(file);
  return false;
}

// Several may play at once in one checkout.
std::string OwnFolderForPictures(const Arguments& arguments) {
  const std::string stages = FolderForPictures(arguments) + "/stages";
  std::string folder = stages;
  for (int number = 2; !Claim(folder); ++number) folder = Format("{0}-{1}", stages, number);
  std::filesystem::remove_all(folder);  // Those of an earlier run.
  std::filesystem::create_directory(folder);
  return folder;
}

// A success only if it comes home again and logs no error.
bool PlayAlone(App& app, const Arguments& arguments) {
  const std::string folder = OwnFolderForPictures(arguments);
  std::puts("There is no display, so the game plays by itself: to the home page, a league game and a box.");
  int pictures = 0;
  const Ref<Autopilot> pilot = Autopilot::Sit([&](std::string_view picture, std::string_view what) {
    const std::string file = Format("{0}/{1:D2}-{2}.png", folder, ++pictures, picture);
    Files::Write(file, Renderer::CaptureScreen().EncodePng());
    std::puts(Format("  {0} ({1})", what, file).c_str());
    std::fflush(stdout);
  });
  RunFramesAlone(app, arguments);
  return pilot->arrived && Log::ErrorCount() == 0;
}

bool Play(const Arguments& arguments, bool hasPlayer) {
  Window window({Title, arguments.size, !hasPlayer});
  const std::string data = DataFolder(arguments);
  if (arguments.gate && arguments.screen.empty()) TellOfOtherGates(data);
  App app({data, Random::Unpredictable()});
  App::Enter in(app);
  UseMachine(arguments);
  ReadTime(arguments);  // The machine's own has no days ahead, and a sample enters the lobby right away.
  Begin(window, arguments);
  if (arguments.after) app.After(Clock::Span(*arguments.after), {Nobody, [] { App::Current().Quit(); }});

  if (hasPlayer) {
    Speaker::Current().Open();
    window.ShareClipboard();
    RunFrames(app, window, arguments);
    return true;
  }
  return PlayAlone(app, arguments);
}

bool Run(Arguments arguments) {
  if (arguments.shot.empty()) {
    if (Window::HasDisplay() || arguments.screen.empty()) return Play(arguments, Window::HasDisplay());
    arguments.shot = FolderForPictures(arguments) + "/screen.png";
    arguments.after = arguments.after.value_or(SecondsWithoutDisplay);
    std::printf("There is no display: \"%s\" runs offscreen for %g seconds, and its picture goes to %s\n",
                arguments.screen.c_str(), *arguments.after, arguments.shot.c_str());
  }
  Shoot(arguments);
  return Log::ErrorCount() == 0;
}

}  // namespace

// For the build with sanitizers: the desktop's libraries keep memory to the end of the process.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libdbus\nleak:libX11\nleak:_dri.so\nleak:libEGL\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
// The leak checker now and then misreads where the driver's thread-local data lies, and crashes on looking there.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

int main(int count, char** words) {
  setenv("RES_OPTIONS", "timeout:3", false);  // By itself, a dead name server outlasts the wait for the gate.
  try {
    Arguments arguments = Arguments::Parse({words + 1, words + count});
    Log::SetVerbose(arguments.verbose);
    if (arguments.help) std::fputs(Arguments::Usage, stdout);
    if (arguments.list) ListScreens();
    return arguments.help || arguments.list || Run(arguments) ? EXIT_SUCCESS : EXIT_FAILURE;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return EXIT_FAILURE;
  }
}
