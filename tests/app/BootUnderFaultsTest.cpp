// Whatever the server does, a player who presses what is offered ends signed in, or at the box that belongs to the
// case.
#include "engine/device/phone/Links.h"
#include "model/UserData.h"
#include "net/Indicator.h"
#include "tests/support/Launch.h"

using LocalServer::Trouble;

namespace {

constexpr float SecondsOfPatience = 900;  // Far beyond a dozen time-outs.

constexpr Trouble PassingTroubles[] = {Trouble::Silence,   Trouble::HttpError,     Trouble::ErrorAnswer,
                                       Trouble::BadResult, Trouble::LostAnswer,    Trouble::Slow,
                                       Trouble::Cut,       Trouble::Garbage,       Trouble::Twice,
                                       Trouble::OutOfDate, Trouble::OptionalUpdate};

// The boxes from which there is no way on, and the fault without which they must not appear.
struct LastWord {
  const char* text;
  Trouble cause;
};

constexpr LastWord LastWords[] = {
    {"The game has been updated", Trouble::Maintenance},
    {"closed for maintenance", Trouble::Maintenance},
    {"signed in on another", Trouble::ErrorAnswer},
};

class Trial {
 public:
  Trial(int seed, const Launch::Files& phone) : game(phone), chance(seed) {
    game.frameSeconds = seed % 7 == 0 ? 0.05f : 0.25f;
    LocalServer::FaultPlan plan{
        .seed = uint64_t(seed), .chance = chance.Range(0.15f, 0.7f), .count = chance.Range(1, 13)};
    // Most trials go without the faults that end a start for good, so that they come to its later steps.
    if (chance.Value() < 0.7f) plan.troubles.assign(std::begin(PassingTroubles), std::end(PassingTroubles));
    game.server->faults.Plan(plan);
    // Runs of one fault are what makes the client give a request up; chance alone seldom deals them.
    if (seed % 3 == 0) {
      using enum ZezGame::ProtocolId;
      constexpr std::array Kinds{MaintenanceCheck, KeyCount,     Handshake2, TermsListAll, Auth,
                                 TermsList,        TermsConfirm, Alive,      UpdateAdid,   Coupon};
      game.server->faults.Add({.trouble = seed % 2 ? Trouble::Silence : Trouble::LostAnswer,
                               .kind = Kinds[chance.Range(0, int(Kinds.size()))],
                               .times = chance.Range(4, 10)});
    }
    if (seed % 5 == 0) Phone::Links::Current().TapUrl("pelandrix://open?coupon_id=PLAY-BALL");
  }

  // How it has ended, in words.
  std::string Play() {
    if (!game.RunUntil([&] { return Press(), IsOver(); }, SecondsOfPatience)) return Wrong("It hangs");
    if (game.app.quitRequested) return JudgeQuitting();
    if (IsAtRequiredUpdate()) return WasDealt(Trouble::RequiredUpdate) ? "at the update" : Wrong("It wants an update");

    int64_t suid = UserData::Instance()->Suid;
    Ref<LocalServer::Account> account = game.server->accounts.BySuid(suid);
    if (!account || account->AccountId != Vastel::Account::GetAccountId())
      return Wrong("It is not the phone's account");
    if (Indicator::IsVisible()) return Wrong("The wait indicator stays");
    return "signed in";
  }

 private:
  bool IsAtRequiredUpdate() const { return game.Offered("btnUpdate") && !game.Offered("btnNext"); }
  bool IsOver() const {
    return game.app.quitRequested || IsAtRequiredUpdate() || (game.IsSignedIn() && !game.TopPopup());
  }

  // At once or after a while, and now and then with the back key.
  void Press() {
    if (!game.TopPopup() || chance.Value() < 0.7f) return;
    Ref<SceneObject> message = game.TopPopup()->FindBelow("explain");
    lastRead = message ? message->Get<Label>()->text : game.TopPopup()->name;
    if (chance.Value() < 0.2f) return game.player.Back();
    if (game.TapIfOffered("OKBtn") || game.TapIfOffered("btnOK") || game.TapIfOffered("btnNext")) return;
    game.AnswerAsNewPlayer();
  }

  bool WasDealt(Trouble trouble) const {
    return std::ranges::count(game.server->faults.dealt, trouble, &LocalServer::Faults::Dealt::trouble) > 0;
  }

  std::string JudgeQuitting() const {
    for (const LastWord& word : LastWords) {
      if (Contains(lastRead, word.text) && WasDealt(word.cause)) return Format("quit after {0}", word.cause);
    }
    return Wrong("It has quit at \"" + lastRead + "\"");
  }

  std::string Wrong(const std::string& what) const {
    Ref<TitleController> title = TitleController::Instance();
    std::vector<std::string> kinds;
    for (const auto& request : game.heard) kinds.push_back(ToText(request->ProtocolId));
    ADD_FAILURE() << what << " at the step " << (title ? ToText(title->step) : "before the title") << ", showing "
                  << testing::PrintToString(game.player.Texts()) << (Indicator::IsVisible() ? " and the indicator" : "")
                  << ", after " << game.server->faults.Story() << "\nThe server has heard " << Join(kinds, " ");
    return "wrong";
  }

  Launch game;
  Random chance;
  std::string lastRead;
};

TEST(BootUnderFaults, NothingHangs) {
  const auto newPhone = std::make_shared<LocalFiles::Memory>();
  const Launch::Files usedPhone = [] {
    Launch first;
    EXPECT_TRUE(first.PlayIn());
    return first.Quit();
  }();

  const int seeds = LongRun() ? 3000 : 250;
  std::map<std::string, int> endings;
  for (int seed = 1; seed <= seeds; ++seed) {
    SCOPED_TRACE(Format("seed {0}", seed));
    ++endings[Trial(seed, seed % 4 == 0 ? usedPhone : newPhone).Play()];
  }
  for (const auto& [ending, count] : endings) RecordProperty(ending, count);
  EXPECT_GT(endings["signed in"], seeds / 2);
}

}  // namespace
