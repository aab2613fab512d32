/*
 * Brings up the client for a sample in one of three ways: in front of a ballpark, as a lone layout
 * on a canvas, or signed in to a server in memory and standing in the lobby. StartClient is the
 * base of all three. The way into the lobby signs in, prepares the account on the server, loads
 * the start-up data and opens the lobby, in that order, since each step needs what the one before
 * it left. RunUntil does the waiting by running the App's frames itself, so these calls return
 * only when their step is done, or fail.
 */
#include "samples/Stage.h"

#include "app/common/Flight.h"
#include "app/global/Global.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/start/AppStarter.h"
#include "app/title/StartUpData.h"
#include "core/settings/LanguageSettings.h"
#include "core/settings/ResourceManager.h"
#include "core/text/TextManager.h"
#include "engine/base/Assets.h"
#include "engine/base/Format.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/transport/MemoryCarrier.h"
#include "engine/transport/Network.h"
#include "localserver/Server.h"
#include "localserver/features/player/FirstSteps.h"
#include "model/account/UserData.h"
#include "net/web/WebClient.h"
#include "samples/Accounts.h"
#include "tables/TableManager.h"
#include "ui/lobby/LobbyHomeUI.h"

namespace {

// Looks at the node itself first, then down through its children, and stops at the first match.
bool HasElement(const XmlNode& node, std::string_view tag) {
  return node.tag == tag ||
         std::ranges::any_of(node.children, [&](const XmlNode& child) { return HasElement(child, tag); });
}

// Keeps the server alive after StartInLobby has returned, since its caller gets only a reference.
PerApp<Ref<LocalServer::Server>> sampleServer;

// Asks before each frame, so nothing runs if the condition already holds. After 1000 frames
// without success it fails and names the step that hung.
void RunUntil(std::string_view what, const std::function<bool()>& done) {
  constexpr int FramesOfPatience = 1000;
  for (int frame = 0; !done(); ++frame) {
    if (frame == FramesOfPatience) Fail(Format("On the way into the lobby, {0} did not end", what));
    App::Current().Frame();
  }
}

int64_t SignInAsGuest(const LocalServer::Server& server) {
  Global::Instance()->maintenanceUrl = server.GateUrl();
  // The inner assignment gives Global and the web client the same address in one line. Both
  // addresses are set before the handshake begins.
  Quintaro2WebClient::SetUrl(Global::Instance()->gameServerUrl = server.GameUrl());
  // The sign-in is requested from the handshake's callback, and so not before that has called
  // back. Suid is read only after the login has finished.
  Global::Handshake({Nobody, [] { Vastel::WebClient::GetInstance()->RequestAuth({}); }});
  RunUntil("the sign-in", [] { return Vastel::WebClient::GetInstance()->IsLoginFinished(); });
  Quintaro2WebClient::SetAliveConfig();
  return Vastel::WebClient::GetInstance()->Suid();
}

void LoadStartUpData() {
  const auto data = New<StartUpData>();
  const Running loading = Global::Instance()->Start(data->Load());
  // A load that ends with failed set does not count as done. Unless the flag is cleared, the wait
  // runs out of frames and fails.
  RunUntil("the start-up data", [&] { return loading.IsDone() && !data->failed; });
  Global::Instance()->userDataLoad = true;
}

void OpenLobby() {
  // A reference, so the assignment below changes the page the lobby starts on. A page that a
  // sample has already chosen is kept, even for a player without a team.
  LobbyController::Page& first = *LobbyController::startingPage;
  if (first == LobbyController::Page::None && !UserData::Instance()->IsTeamCreated())
    first = LobbyController::Page::TutorialStart;
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
  // The lobby's controller may not exist for some frames after the change of state, so it is
  // checked before its flag is read.
  RunUntil("the fade", [] { return LobbyController::Instance() && LobbyController::Instance()->fadeInCallbackFlag; });
}

// Popups are most of what an entry costs. A page that is left at the first of them drops the rest of its news, and
// only makes up for the calendar's check-in.
void DismissNews() {
  const auto home = LobbyController::Instance()->PageOf(LobbyController::Page::Home).As<LobbyHomeUI>();
  // With another page in front, or with the key player still to be chosen, the news are left as
  // they are.
  if (!home || UserData::Instance()->TutorialStep == +LocalServer::TutorialStage::KeyPlayer) return;
  const Ref<UIManager> ui = UIManager::Instance();
  // Ends at the first popup or at the end of the entry, whichever comes first, so an entry without
  // news does not hang here.
  RunUntil("the lobby's entry", [&] { return ui->GetPopupCount() > 0 || !home->IsEntering(); });
  home->object->Hide();
  home->ShowDirect();
  // Popups are cleared at each check, as closing one may let the next come. The wait ends only
  // when the entry is over and no request is showing its indicator.
  RunUntil("the home page's news", [&] {
    ui->ClearPopup();
    return !home->IsEntering() && !Quintaro2WebClient::IsIndicator();
  });
  // The last ClearPopup came after the latest frame, so one more frame runs before the caller goes
  // on.
  App::Current().Frame();
}

}  // namespace

void Stage::StartClient() {
  for (const char* name : {ResourceManager::MainPack, ResourceManager::ScenePack}) {
    ResourceManager::Instance()->aabBundles.Set(name, New<AssetBundle>(AssetBundle{name}));
  }
  LanguageSettings::Initialize();
  // Needs the language that the line above has set up.
  Vastel::TextManager::Initialize(ToText(LanguageSettings::Current()));
  AppStarter::AppStart();
  TableManager::Instance()->Load();
  Common::Init();
}

UIManager& Stage::Start() {
  StartClient();
  (*Samples::startedUp)();
  // The stage is made after startedUp has run, while StartInLobby runs it only once the lobby is
  // open.
  Make(Template::Named("Samples/Stage"));
  return *UIManager::Instance();
}

LocalServer::Server& Stage::StartInLobby(Account account, Arrival arrival) {
  StartClient();
  // The carrier is in place before the first request, so the client's traffic stays in this
  // process.
  Network::Current().Use(std::make_shared<MemoryCarrier>());
  LocalServer::Server& server = *(*sampleServer = LocalServer::Server::Start());
  EnterLobby(server, account, arrival);
  (*Samples::startedUp)();
  return server;
}

void Stage::EnterLobby(LocalServer::Server& server, Account account, Arrival arrival) {
  // The id is kept in UserData as well, because OnServer finds the player's account by it.
  const int64_t suid = UserData::Instance()->Suid = SignInAsGuest(server);
  // Comes after the sign-in, which gives the id, and before the start-up data, so that the client
  // loads the account as changed.
  Prepare(server, suid, account);
  LoadStartUpData();
  OpenLobby();
  if (arrival == Arrival::Quiet) DismissNews();
  Global::Instance()->MakeEffectPools();  // Not before, or the day's gifts would fly over what is opened next.
}

void Stage::Prepare(LocalServer::Server& server, int64_t suid, Account account) {
  const auto tutorial = server.accounts.BySuid(suid)->Kept<LocalServer::Tutorial>();
  if (tutorial->Step > LocalServer::TutorialStage::FirstMatch) return;  // It was, on an earlier day.
  if (account == Account::New) SettleAccount(server, suid);
  if (account == Account::Rich) EnrichAccount(server, suid);
  if (account == Account::Veteran) MakeVeteran(server, suid);
  if (account == Account::Regular) MakeRegular(server, suid);
}

void Stage::OnServer(LocalServer::Server& server, const std::function<void(LocalServer::Call&)>& change) {
  // If the change throws, Commit is never reached.
  LocalServer::Transaction step(*server.archive);
  LocalServer::Call call{server, server.Now(), server.accounts.BySuid(UserData::Instance()->Suid)};
  change(call);
  step.Commit();
}

void Stage::OpenLayout(const std::string& name) {
  StartClient();
  (*Samples::startedUp)();
  // The inner Make runs first and gives the canvas that the layout is then placed in.
  Make(Template::Named(name), Make(Template::Parse("<canvas/>")));
}

bool Stage::IsScenery(const std::string& scene) {
  const XmlNode& root = Assets::Find(AssetKind::Scene, scene).Xml();
  return HasElement(root, "mesh") && !HasElement(root, "camera");
}

void Stage::OpenScenery(const std::string& scene) {
  // Loaded beside what is already open, and given a camera of its own, since scenery has none.
  Scenes::Current().Load(scene, LoadSceneMode::Additive);
  Make(Template::Parse("<camera at='0 9 -14' turn='3 0 0' fieldOfView='54' nearest='0.3'/>"));
}
