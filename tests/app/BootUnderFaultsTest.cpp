// Whatever the server does, a player who presses what is offered ends signed in, or at the box that belongs to the
// case.
#include "app/requests/Indicator.h"
#include "app/requests/Quintaro2WebClient.h"
#include "engine/device/phone/Links.h"
#include "model/account/UserData.h"
#include "net/account/Account.h"
#include "protocol/account/SignInMessages.h"
#include "protocol/economy/AdvertMessages.h"
#include "tests/support/Launch.h"

using LocalServer::Trouble;
using ZezGame::ProtocolId;

namespace {

constexpr float SecondsOfPatience = 900;  // Far beyond a dozen time-outs.

constexpr Trouble PassingTroubles[] = {
    Trouble::Silence, Trouble::HttpError, Trouble::BadResult, Trouble::LostAnswer, Trouble::Slow,
    Trouble::Cut,     Trouble::Garbage,   Trouble::Twice,     Trouble::OutOfDate,  Trouble::OptionalUpdate};

constexpr std::array Kinds{ProtocolId::MaintenanceCheck,
                           ProtocolId::KeyCount,
                           ProtocolId::Handshake2,
                           ProtocolId::TermsListAll,
                           ProtocolId::Auth,
                           ProtocolId::TermsList,
                           ProtocolId::TermsConfirm,
                           ProtocolId::Alive,
                           ProtocolId::UpdateAdid,
                           ProtocolId::Coupon,
                           ProtocolId::EventPopupCheck,
                           ProtocolId::GraphicsOptionGet,
                           ProtocolId::SuperPassStateGet,
                           ProtocolId::UserDataLoad,
                           ProtocolId::GameReconnect};

class Trial {
 public:
  Trial(int seed, const Launch::Files& phone) : game(phone), chance(seed) {
    game.frameSeconds = seed % 7 == 0 ? 0.05f : 0.25f;
    if (game.server->accounts.Count() > 0) ownSuid = game.NewestAccount().Suid;
    game.server->heard.Add({Nobody, [this](const ZezGame::ProtocolReq& request) {
                              if (request.Protocol->ProtocolId != ProtocolId::Handshake2) return;
                              dealtBeforeHandshake = game.server->faults.dealt.size();
                            }});
    TouchRouter::Current().pressed.Add({Nobody, [this] { Read(); }});
    PlanFaults(seed);
    if (seed % 5 == 0) Phone::Links::Current().TapUrl("pelandrix://open?coupon_id=PLAY-BALL");
  }

  // How it has ended, in words.
  std::string Play() {
    if (!game.RunUntil([&] { return Press(), IsOver(); }, SecondsOfPatience)) return Wrong("It hangs");
    if (game.app.quitRequested) return JudgeQuitting();
    if (IsAtRequiredUpdate())
      return GameServerDealt(Trouble::RequiredUpdate) ? "at the update" : Wrong("It wants an update");
    return JudgeSignIn();
  }

 private:
  void PlanFaults(int seed) {
    LocalServer::Faults& faults = game.server->faults;
    auto anyKind = [&] { return Kinds[chance.Range(0, int(Kinds.size()))]; };
    LocalServer::FaultPlan plan{.seed = uint64_t(seed),
                                .chance = chance.Range(0.15f, 0.7f),
                                .count = chance.Range(1, 13),
                                .troubles = {std::begin(PassingTroubles), std::end(PassingTroubles)}};
    // Most trials go without the faults that end a start for good. They must end signed in.
    bool harsh = chance.Value() < 0.3f;
    if (harsh) plan.troubles.insert(plan.troubles.end(), {Trouble::Maintenance, Trouble::RequiredUpdate});
    faults.Plan(plan);
    if (harsh && chance.Value() < 0.15f) faults.Add({.trouble = Trouble::RequiredUpdate});

    // Not left to the plan, whose choice of result would excuse a client that loses its session by itself.
    if (harsh && chance.Value() < 0.4f) generalError = Zez::Result::AuthenticationExpired;
    for (int count = chance.Range(0, 4); count > 0; --count) {
      faults.Add({.trouble = Trouble::ErrorAnswer, .kind = anyKind(), .times = 1, .result = generalError});
    }
    // Runs of one fault are what makes the client give a request up; chance alone seldom deals them.
    if (seed % 3 != 0) return;
    faults.Add({.trouble = seed % 2 ? Trouble::Silence : Trouble::LostAnswer,
                .kind = anyKind(),
                .times = chance.Range(4, 10)});
  }

  bool IsAtRequiredUpdate() const { return game.Offered("btnUpdate") && !game.Offered("btnNext"); }
  bool IsOver() const {
    return game.app.quitRequested || IsAtRequiredUpdate() || (game.IsSignedIn() && !game.TopPopup());
  }

  // At once or after a while, and now and then with the back key.
  void Press() {
    if (!game.TopPopup() || chance.Value() < 0.7f) return;
    if (chance.Value() < 0.2f) {
      Read();
      return game.player.Back();
    }
    if (game.TapIfOffered("OKBtn") || game.TapIfOffered("btnOK") || game.TapIfOffered("btnNext")) return;
    game.AnswerAsNewPlayer();
  }

  // As the finger comes down: a box that has just come up under it may close as it lifts.
  void Read() {
    if (!game.TopPopup()) return;
    Ref<SceneObject> message = game.TopPopup()->FindBelow("explain");
    lastRead = message ? message->Get<Label>()->text : game.TopPopup()->name;
  }

  // The gate's troubles all pass.
  bool GameServerDealt(Trouble trouble) const {
    return std::ranges::any_of(game.server->faults.dealt, [&](const LocalServer::Faults::Dealt& fault) {
      return fault.trouble == trouble && fault.kind != ProtocolId::MaintenanceCheck;
    });
  }

  // By the last handshake, unless an earlier answer has come a second time in place of its own.
  bool WasToldToUpdate() const {
    const auto& dealt = game.server->faults.dealt;
    bool displaced = dealtBeforeHandshake > 0 && dealt[dealtBeforeHandshake - 1].trouble == Trouble::Twice;
    return !displaced && dealtBeforeHandshake < dealt.size() &&
           dealt[dealtBeforeHandshake].trouble == Trouble::RequiredUpdate;
  }

  // An old answer to a new sign-in names the session which that sign-in has just ended.
  bool GotAnOldSession() const {
    return game.Heard<ZezGame::AuthReq>().size() > 1 &&
           std::ranges::any_of(game.server->faults.dealt, [](const LocalServer::Faults::Dealt& fault) {
             return fault.trouble == Trouble::OutOfDate && fault.kind == ProtocolId::Auth;
           });
  }

  // A box that came up under the back key is still there.
  std::string JudgeQuitting() const {
    const std::string read = lastRead + Join(game.player.Texts(), "");
    bool readOfMaintenance = Contains(read, "The game has been updated") || Contains(read, "closed for maintenance");
    if (readOfMaintenance && GameServerDealt(Trouble::Maintenance)) return "quit for maintenance";
    bool wasReplaced = generalError == Zez::Result::AuthenticationExpired && GameServerDealt(Trouble::ErrorAnswer);
    if (Contains(read, "signed in on another") && (wasReplaced || GotAnOldSession())) return "quit for another phone";
    return Wrong("It has quit at \"" + lastRead + "\"");
  }

  std::string JudgeSignIn() {
    if (WasToldToUpdate()) return Wrong("It has passed a required update");
    int64_t suid = UserData::Instance()->Suid;
    Ref<LocalServer::Account> account = game.server->accounts.BySuid(suid);
    bool isThePhones = account && account == game.server->accounts.ByAccountId(Vastel::Account::GetAccountId());
    if (!isThePhones || suid != ownSuid.value_or(suid)) return Wrong("It is not the phone's account");
    if (!UserData::Instance()->myLessonData || !UserData::Instance()->record) return Wrong("Its data are missing");
    if (Indicator::IsVisible()) return Wrong("The wait indicator stays");
    return GetsAnAnswer() || HasFaultsUnderWay() ? "signed in" : Wrong("Its session does not work");
  }

  bool GetsAnAnswer() {
    game.server->faults.Clear();
    game.frameSeconds = Clock::FixedStepSeconds;  // So that it comes before the lobby does.
    Quintaro2WebClient::Request(New<ZezGame::AdCheckReq>(), false,
                                {Nobody, [this](Ref<ZezGame::AdCheckRes>) { answered = true; }});
    return game.RunUntil([&] { return answered; }, 60);
  }

  // The last request's fault may strike only after the title is done.
  bool HasFaultsUnderWay() const {
    const auto& dealt = game.server->faults.dealt;
    return !dealt.empty() && dealt.back().trouble == Trouble::Twice;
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
  std::optional<int64_t> ownSuid;  // Of a phone that has signed in before.
  Zez::Result generalError = Zez::Result::UnknownError;
  size_t dealtBeforeHandshake = 0;
  bool answered = false;
};

TEST(BootUnderFaults, NothingHangs) {
  const auto newPhone = std::make_shared<LocalFiles::Memory>();
  const Launch::Files usedPhone = [] {
    Launch first;
    EXPECT_TRUE(first.PlayIn());
    return first.Quit();
  }();

  std::map<std::string, int> endings;
  for (int seed : Runs(250, 3000)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    ++endings[Trial(seed, seed % 4 == 0 ? usedPhone : newPhone).Play()];
  }
  for (const auto& [ending, count] : endings) RecordProperty(ending, count);
  EXPECT_EQ(endings.size(), 4) << "Every ending is to be tried";
}

}  // namespace
