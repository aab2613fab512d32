/*
 * Leads a test through the lobby as a player would, with the local server answering. Enter signs
 * in and empties the records; taps then go through the player and end in Settle, which runs frames
 * until the wait indicator has gone.
 */
#include "tests/support/LobbyTest.h"

template class WithLocalServer<ClientTest>;

namespace {

void CollectNamed(const SceneObject& below, std::string_view name, std::vector<Ref<SceneObject>>& found) {
  for (const auto& child : below.Children()) {
    if (child->name == name) found.push_back(child);
    CollectNamed(*child, name, found);
  }
}

}  // namespace

LobbyTest::LobbyTest(Stage::Account account, Stage::Arrival arrival) { Enter(account, arrival); }

LobbyTest::~LobbyTest() = default;

void LobbyTest::OnServer(const std::function<void(LocalServer::Call&)>& change) { Stage::OnServer(*server, change); }

void LobbyTest::Settle() {
  EXPECT_TRUE(RunUntil([] { return !Quintaro2WebClient::IsIndicator(); }));
  RunSeconds(0.5f);
}

void LobbyTest::Tap(const Player::Target& target) {
  player.Tap(target);
  Settle();
}

void LobbyTest::TapText(std::string_view text) {
  player.TapText(text);
  Settle();
}

void LobbyTest::Agree(const Player::Target& target) {
  player.Tap(target);
  RunFrames();
  // Looked at before Settle, which runs on until the answer is in, when the cover may be gone.
  EXPECT_TRUE(player.Find("lastCover")->IsShown());
  Settle();
}

// Counts from 0, a parent before what lies below it. Past the last match, at() throws.
Ref<SceneObject> LobbyTest::Nth(std::string_view name, int n) {
  std::vector<Ref<SceneObject>> found;
  CollectNamed(*UI().GetCurrentPopup(), name, found);
  return found.at(n);
}

void LobbyTest::LetPass(TimeSpan time) {
  const int popups = UI().GetPopupCount();
  app.clock.utc += time;
  RunSeconds(1);
  Settle();
  // Popups from before the wait stay: with 1 then and 3 now, the top two go.
  for (; UI().GetPopupCount() > popups; RunFrames(2)) UI().GetCurrentPopup()->Destroy();
}

void LobbyTest::RestartGame(Stage::Arrival arrival) {
  Store::Current().Save();
  server->archive->Save();
  // A copy, so nothing written while the old App goes down reaches it.
  const auto files = std::make_shared<LocalFiles::Memory>(*LocalFiles::Current().memory);
  const DateTime now = app.clock.utc;
  server = nullptr;
  std::destroy_at(&app);
  // Built in the same place, so the player's reference to app still holds.
  std::construct_at(&app);

  app.clock.utc = now;
  LocalFiles::Current().memory = files;
  LoadShippedTables();
  StartClient();
  Network::Current().Use(carrier);
  RestartServer();
  Enter(Stage::Account::AsItIs, arrival);
}

void LobbyTest::Enter(Stage::Account account, Stage::Arrival arrival) {
  Stage::EnterLobby(*server, account, arrival);
  requests.clear();
  heard.clear();
}
