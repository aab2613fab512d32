/*
 * Drives the local game server from the client's side and checks both what it answers and what it
 * keeps. ServerTest cases send requests through the signed-in caller `phone`, then look at the
 * account behind it with MyAccount(). Some swap in a handler, a table or a clock time first, so
 * that one rule shows by itself. ServerOnDiskTest cases enter an App of their own before they
 * start a server, because they are about folders, failing writes, killed processes and real
 * sockets. Where a case restarts the server, sessions end but accounts must come back from the
 * file.
 */
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

#include "core/text/TextManager.h"
#include "engine/base/Log.h"
#include "engine/base/MessagePack.h"
#include "engine/base/Records.h"
#include "engine/base/Strings.h"
#include "engine/base/Zlib.h"
#include "engine/device/LocalFiles.h"
#include "engine/transport/RealCarrier.h"
#include "localserver/Feature.h"
#include "localserver/Start.h"
#include "localserver/features/account/Upkeep.h"
#include "localserver/features/player/Profile.h"
#include "protocol/account/AccountMessages.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/economy/ConsumableMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "tests/localserver/Caller.h"

namespace {

using LocalServer::DatabaseFile;
using LocalServer::Profile;
using ServerTest = SignedInTest;

// The sample of a request that changes an account: whether it ran can be told from Country,
// CountryChanges and the gems it cost.
CountryChangeReq MoveTo(const char* code) { return With(&CountryChangeReq::CountryCode, code); }

// Find's result is used unchecked, so `kind` must be one of the union's Tags(), as it is in both
// loops that call this.
Ref<Protocol> BlankRequest(int32_t kind) {
  Ref<Protocol> request;
  Union::Of<Protocol>().Find(kind)->make(&request);
  return request;
}

TEST_F(ServerTest, AnswersEveryKindWithItsOwnKind) {
  MyAccount()->AgeCheck = AgeCheckState::Checked;  // Or the blank confirmation would make it a child's.
  Caller atGate(server->GateUrl());
  // Walks the union itself, so a newly added kind is tested without a change here. Kinds below
  // Error go to the gate, the others to the signed-in phone.
  for (int32_t kind : Union::Of<Protocol>().Tags()) {
    if (ProtocolId(kind) == ProtocolId::VastelIdEmail) continue;  // Refuses a blank address with an ErrorRes.
    Caller& caller = kind < +ProtocolId::Error ? atGate : phone;
    EXPECT_EQ(+caller.Send(caller.Envelope(BlankRequest(kind)))->ProtocolId, kind);
  }
}

TEST_F(ServerTest, APlainAnswerHasEmptyListsAndTheRealWallet) {
  MyAccount()->Wallet->FreeGold = 77;
  const auto sale = phone.Ask(ConsumableItemSaleInfoGetReq());
  EXPECT_EQ(sale->Result, Result::OK);
  EXPECT_FALSE(sale->ConsumableItemSlots.IsAbsent());
  EXPECT_FALSE(sale->CurrentEventRemainTime);

  // With a handler that does nothing, whatever the answer holds was filled in around it: Money
  // shows the 77 gold, while Item stays null.
  server->Instead<ConsumableItemBuyReq>([](auto&, const auto&, auto&) {});
  const auto bought = phone.Ask(ConsumableItemBuyReq());
  EXPECT_EQ(bought->Money->AllGold(), 77);
  EXPECT_FALSE(bought->Item);
}

TEST_F(ServerTest, RefusesWhoeverIsNotTheSession) {
  Caller other(server->GameUrl());
  other.SignIn();
  // The expected result tells which check stops each forgery. A changed hash finds no session;
  // another's hash finds one whose key does not fit; the right hash and key with another's suid
  // get as far as the user check.
  const struct {
    const char* what;
    std::function<void(Caller&)> forge;
    Result expected;
  } cases[] = {
      {"unknown session", [](Caller& c) { c.hash ^= 1; }, Result::AuthenticationExpired},
      {"wrong key", [](Caller& c) { c.keys.session.SetKey(); }, Result::DecryptionFailed},
      {"another's session", [&](Caller& c) { c.hash = other.hash; }, Result::DecryptionFailed},
      {"another's user id", [&](Caller& c) { c.suid = other.suid; }, Result::InvalidUser},
      {"at the gate", [&](Caller& c) { c.url = server->GateUrl(); }, Result::UnknownProtocol},
  };
  for (const auto& test : cases) {
    // Forges a copy, so that `phone` still has a valid session for the next case and for the
    // envelope below.
    Caller forger = phone;
    test.forge(forger);
    EXPECT_EQ(forger.ResultOf(MoveTo("KR")), test.expected) << test.what;
  }

  // Under a lower level's key, also when the request's own member claims a kind of that level.
  ProtocolReq envelope = phone.Envelope(New<CountryChangeReq>(MoveTo("KR")));
  for (ProtocolId claimed : {ProtocolId::KeyCount, ProtocolId::Auth}) {
    envelope.Protocol->ProtocolId = claimed;
    EXPECT_EQ(phone.Send(envelope)->Result, Result::EncryptionLevelError);
  }
  // A refusal must come before the handler runs, so neither the phone's account nor the other
  // caller's may count a change.
  for (const auto& account : server->accounts.All()) EXPECT_EQ(account->Kept<Profile>()->CountryChanges, 0);
}

TEST_F(ServerTest, ASignInElsewhereEndsTheSession) {
  Caller second(server->GameUrl());
  second.accountId = phone.accountId;
  // The same accountId leads to the same Suid, so both callers are one account, and the later
  // sign-in takes the session over.
  EXPECT_EQ(second.SignIn()->Suid, phone.suid);
  EXPECT_EQ(phone.ResultOf(AliveReq()), Result::AuthenticationExpired);
  EXPECT_EQ(second.ResultOf(AliveReq()), Result::OK);
}

TEST_F(ServerTest, SpendsWhatTheTableAsksAndRefusesWhatTheAccountLacks) {
  // The first change costs 0 and the second 30, so 59 gems become 59 and then 29. The third has no
  // row of its own, yet it is not free: 29 gems are too few.
  GivenTable("ResetCost", "ResetType,ResetCount,PriceType,PriceValue\n2,1,Gem,0\n2,2,Gem,30\n");
  MyAccount()->Wallet->FreeGem = 59;
  EXPECT_EQ(phone.Ask(MoveTo("KR"))->Money->AllGem(), 59);
  EXPECT_EQ(phone.Ask(MoveTo("JP"))->Money->AllGem(), 29);
  EXPECT_EQ(phone.ResultOf(MoveTo("US")), Result::CountryChangeInsufficientPayment);
  // The gems are lacking here too, so this result shows that the country code is checked before
  // the price.
  EXPECT_EQ(phone.ResultOf(MoveTo("??")), Result::InvalidParameter);

  EXPECT_EQ(MyAccount()->Wallet->AllGem(), 29);
  EXPECT_EQ(MyAccount()->Kept<Profile>()->Country, "JP");
  EXPECT_EQ(MyAccount()->Kept<Profile>()->CountryChanges, 2);
}

TEST_F(ServerTest, AHandlerThatFailsLeavesNoTrace) {
  const auto account = MyAccount();
  // Changes an existing record and creates a new one before it fails, since undoing each of these
  // is a separate matter.
  server->Instead<AliveReq>([](LocalServer::Call& call, const AliveReq&, AliveRes&) {
    call.account->Wallet->FreeGold = 1000;
    call.server.accounts.Create();
    Fail("a slip");
  });
  ExpectError("a slip");
  EXPECT_EQ(phone.ResultOf(AliveReq()), Result::UnknownError);
  EXPECT_EQ(server->accounts.Count(), 1);
  EXPECT_EQ(account, MyAccount());
  // Read through the reference taken before the request, so the undo must also hold for code that
  // already had the account in hand.
  EXPECT_EQ(account->Wallet->AllGold(), 0);
}

TEST_F(ServerTest, AnswersARepeatedRequestFromStore) {
  MyAccount()->Wallet->FreeGem = 1000;
  phone.Ask(MoveTo("KR"));
  ProtocolReq purchase = phone.Envelope(New<CountryChangeReq>(MoveTo("JP")));
  const auto first = phone.Send(purchase);
  // Another change in between makes a second run of the purchase visible: it would cost gems again
  // and answer with a different balance.
  phone.Ask(MoveTo("US"));
  const int64_t gems = MyAccount()->Wallet->AllGem();
  // Retry is the loop's counter and goes out as 0 and then 1. In a session the stored answer comes
  // back with or without the mark of a retry, unlike for the sign-in further down.
  for (purchase.Retry = 0; purchase.Retry < 2; ++purchase.Retry) EXPECT_THAT(phone.Send(purchase), SameAs(first));
  EXPECT_EQ(MyAccount()->Wallet->AllGem(), gems);
}

TEST_F(ServerTest, AnOldRequestThatIsPlayedAgainIsRefused) {
  MyAccount()->Wallet->FreeGem = 1000;
  // Keeps the finished bytes, so that the later posts repeat this very body instead of enciphering
  // the request anew.
  const Bytes purchase = phone.BodyOf(phone.Envelope(New<CountryChangeReq>(MoveTo("JP"))));
  phone.Post(purchase);
  phone.Ask(MoveTo("US"));
  // Enough later requests to push the purchase's answer out of the store. Otherwise it would be
  // answered from there, and the check of its age would not be reached.
  for (int i = 0; i < 100; ++i) ASSERT_EQ(phone.ResultOf(AliveReq()), Result::OK);

  EXPECT_EQ(phone.Read(phone.Post(purchase))->Result, Result::InvalidTime);
  phone.SignIn();
  EXPECT_EQ(phone.Read(phone.Post(purchase))->Result, Result::AuthenticationExpired);
  EXPECT_EQ(MyAccount()->Kept<Profile>()->Country, "US");
}

TEST_F(ServerTest, AResentSignInMakesNoSecondAccountButATwinPhoneGetsItsOwn) {
  auto request = New<AuthReq>();
  request->AccountPass = Vastel::ProjectSettings::accountIdToCreate();
  ProtocolReq envelope = phone.Envelope(request);
  const auto first = phone.Send(envelope);
  // Handshakes are answered as well, but they must not displace the stored sign-in that the retry
  // below needs.
  for (int i = 0; i < 100; ++i) phone.ShakeHands();
  envelope.Retry = 1;
  EXPECT_THAT(phone.Send(envelope), SameAs(first));
  // The same envelope not marked as a retry counts as another phone that happens to send the same
  // thing, so it gets a new account.
  envelope.Retry = 0;
  EXPECT_NE(phone.Send(envelope).As<AuthRes>()->Suid, first.As<AuthRes>()->Suid);
}

TEST_F(ServerTest, OneStrangerCannotPushOutAnothersAnswers) {
  // An address different from the noisy caller's, so that the answers kept for each are told
  // apart.
  phone.address = "10.0.0.2";
  ProtocolReq envelope = phone.Envelope(New<VastelIdEmailReq>(With(&VastelIdEmailReq::Email, "ada@example.org")));
  phone.Send(envelope);
  Caller noisy(server->GameUrl());
  for (int i = 0; i < 100; ++i) noisy.ShakeHands();
  envelope.Retry = 1;
  phone.Send(envelope);
  // The request was sent twice, but the second was answered from the store and its handler did not
  // send another mail.
  EXPECT_THAT(mails, SizeIs(1));
}

TEST_F(ServerTest, APlayerWhoComesBackFindsTheirThingsAndNoKeyIsInTheFile) {
  MyAccount()->Wallet->AddMoney(5000, 100, 0);
  phone.Ask(With(&CouponReq::Coupon, "PLAY-BALL"));
  phone.Ask(MoveTo("KR"));
  phone.Ask(With(&KeyCountReq::Key, "Android.AppExecuted"));
  const int64_t suid = phone.suid, gold = MyAccount()->Wallet->AllGold();
  const Bytes file = *LocalFiles::Current().Read(DatabaseFile::Name);
  // Looks for each value in the form MessagePack would give it. For the keys, the first word
  // stands for the whole.
  for (uint32_t secret : {phone.hash, phone.keys.handshake.Key()->at(0), phone.keys.session.Key()->at(0)}) {
    EXPECT_FALSE(Contains(AsText(file), AsText(MessagePack::Pack(secret))));
  }

  RestartServer();
  EXPECT_EQ(phone.ResultOf(AliveReq()), Result::AuthenticationExpired);
  EXPECT_EQ(phone.SignIn()->Suid, suid);
  // Without this, the comparison after the restart would also pass if both amounts were zero.
  EXPECT_GT(gold, 0);
  EXPECT_EQ(MyAccount()->Wallet->AllGold(), gold);
  EXPECT_EQ(phone.ResultOf(With(&CouponReq::Coupon, "PLAY-BALL")), Result::CouponUserUsed);
  EXPECT_EQ(server->accounts.Kept<LocalServer::KeyCounts>()->ByKey.Find("Android.AppExecuted"), 1);

  // Records that this run has not looked at are saved again with the rest.
  phone.Ask(With(&CouponReq::Coupon, "LUCKY-BOUNCE"));
  RestartServer();
  EXPECT_EQ(MyAccount()->Kept<Profile>()->Country, "KR");
}

// It comes in the middle of a match, whose picture would stop for a slow disk.
TEST_F(ServerTest, AKeepAliveWritesNothing) {
  const auto file = [] { return LocalFiles::Current().Read(DatabaseFile::Name); };
  const auto before = file();
  // Moves the time on, so that a server that noted when the player was last seen would have
  // something new to write.
  app.clock.utc += TimeSpan::FromMinutes(5);
  EXPECT_EQ(phone.ResultOf(AliveReq()), Result::OK);
  // Compared inside EXPECT_TRUE, so a failure does not print two whole database files.
  EXPECT_TRUE(file() == before);
}

// Bytes are spoilt before they are enciphered too, so that the damage reaches the decoder and the handlers.
TEST_F(ServerTest, SurvivesHostileBodies) {
  // A fixed seed makes a failing body come up again on the next run.
  Random random(3);
  // Overwrites one to three bytes, then in about one case of five cuts the end off. The cut comes
  // last because it may leave nothing to overwrite; for the same reason `bytes` must not be empty.
  auto spoil = [&](Bytes bytes) {
    for (int left = random.Range(1, 4); left > 0; --left) bytes[random.Range(0, int(bytes.size()))] = random.Next();
    if (random.Value() < 0.2f) bytes.resize(random.Range(0, int(bytes.size())));
    return bytes;
  };
  for (int32_t kind : Union::Of<Protocol>().Tags()) {
    const ProtocolReq envelope = phone.Envelope(BlankRequest(kind));
    const Bytes good = phone.BodyOf(envelope);
    // Which result comes back does not matter, only that the server still gives a readable answer.
    EXPECT_TRUE(phone.Read(phone.Post(spoil(good))));
    for (int round = 0; good[0] != Vastel::Body::Plain && round < 4; ++round) {
      const auto& cipher = good[0] == Vastel::Body::HandshakeLevel ? phone.keys.handshake : phone.keys.session;
      Bytes body = *cipher.Encrypt(spoil(MessagePack::Pack(envelope)));
      // The ciphertext gets the undamaged first five bytes of the good body, the level among them,
      // so the server picks the matching key and deciphering succeeds.
      body.insert(body.begin(), good.begin(), good.begin() + 5);
      EXPECT_TRUE(phone.Read(phone.Post(body)));
    }
  }
  EXPECT_EQ(phone.Read(phone.Post({}))->Result, Result::ProtocolFormatError);
  EXPECT_EQ(phone.Post(Bytes(1 << 20)).response.status, 413);
  EXPECT_EQ(phone.ResultOf(AliveReq()), Result::OK);
}

TEST_F(ServerTest, ServesAnEmptyPatchListPagesAndNothingElse) {
  auto get = [&](const char* path) { return Caller::Exchange(HttpRequest::Get(server->UrlOf(path))).response; };
  // Undoes the layers in reverse: the list is compressed first and enciphered second. value()
  // throws if deciphering fails, which fails the test.
  const auto list = G::Util::XXTea(Settings::Get("downloadKey")).Decrypt(get("/Files/Android/Patch.bin?token=1").body);
  EXPECT_THAT(Zlib::Decompress(list.value(), 100), testing::IsEmpty());

  server->files["Android/logo"] = {1, 2};
  EXPECT_EQ(get("/Files/Android/logo").body, (Bytes{1, 2}));
  EXPECT_THAT(std::string(AsText(get("/Terms/2").body)), testing::StartsWith("Privacy Policy"));
  // The last path tries to climb out of /Files/ to the accounts. /Game is there for posts, but a
  // Get finds nothing.
  for (const char* path : {"/", "/Game", "/Terms/0", "/Terms/x", "/Files/../server/accounts.db"}) {
    EXPECT_EQ(get(path).status, 404) << path;
  }
}

// While it lives, no file can be written.
class NoWriting {
 public:
  // Lowers only the soft limit. The hard one stays as it was, because a process without privileges
  // could not raise it again in the destructor.
  NoWriting() {
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit none{0, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
  }
  // A copy's destructor would lift the limit while the original still counts on it.
  NoWriting(const NoWriting&) = delete;
  ~NoWriting() {
    // The limit goes first: if the old handler came back while it was still zero, a write in
    // between could end the process.
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);
  }

 private:
  // Passing the limit raises SIGXFSZ, which by default kills the process; ignored, it lets the
  // write fail with an error. As a member initializer this runs before the constructor's body sets
  // the limit.
  void (*const handler)(int) = std::signal(SIGXFSZ, SIG_IGN);
  rlimit usual;
};

TEST(ServerOnDiskTest, DoesNotStartWhereItCanOnlyRead) {
  ScratchFolder folder;
  App app({folder.path});
  App::Enter in(app);
  (void)LocalServer::Server::Start();
  const NoWriting here;
  EXPECT_THAT([] { (void)LocalServer::Server::Start(); },
              testing::ThrowsMessage<Failure>(HasSubstr("Cannot keep accounts in " + folder.path)));
}

TEST(ServerOnDiskTest, AChangeThatCannotBeSavedIsNotConfirmed) {
  ScratchFolder folder;
  App app({folder.path});
  App::Enter in(app);
  const auto server = LocalServer::Server::Start();
  ExpectError("disk");
  ExpectError("The local server failed at Auth");
  // A lambda, so that the limit is lifted again before the expectations and the second sign-in,
  // which must succeed on the same server.
  const auto answer = [&] {
    const NoWriting here;
    return Caller(server->GameUrl()).SignIn();
  }();

  EXPECT_FALSE(answer);
  EXPECT_EQ(server->accounts.Count(), 0);
  EXPECT_EQ(Caller(server->GameUrl()).SignIn()->Result, Result::OK);
}

TEST(ServerOnDiskTest, AFullDiskIsToldOnceEachTimeThatItFills) {
  ScratchFolder folder;
  App app({folder.path});
  App::Enter in(app);
  // The expected message is compared word for word, so the language has to be fixed.
  Vastel::TextManager::Initialize("English");
  const auto server = LocalServer::Server::Start();
  std::vector<std::string> told;
  const auto tell = [&](const LocalServer::Mail& mail) { told.push_back(mail.to + ": " + mail.subject); };
  server->post.delivered.Add({Nobody, tell});
  server->post.usedUp.Add({Nobody, [&](const std::string&) { told.push_back("room again"); }});
  Caller phone(server->GameUrl());
  // roomToSave is the space the server wants free, not the space there is. UINTMAX_MAX thus means
  // a full disk and 0 one with room: the first value tells, the second stays silent, 0 reports
  // room again, and the last tells anew.
  for (const uintmax_t room : {UINTMAX_MAX, UINTMAX_MAX, uintmax_t(0), UINTMAX_MAX}) {
    server->roomToSave = room;
    phone.ShakeHands();
  }
  const std::string message = folder.path + ": The disk is full. Free some space, then try again.";
  EXPECT_THAT(told, ElementsAre(message, "room again", message));
}

// A process of its own counts keys, and reports each answer through a pipe until it is killed.
TEST(ServerOnDiskTest, NoAnsweredChangeIsLostToAKill) {
  ScratchFolder folder;
  // The folder is shared by all rounds and the count in it goes on, so each round is measured from
  // the total before it.
  int counted = 0;
  for (int round = 0; round < 8; ++round) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    App app({folder.path});
    App::Enter in(app);
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) {
      // Ends the child by itself if the parent gives up before it kills it.
      alarm(60);
      Guard([&] {
        const auto server = LocalServer::Server::Start();
        Caller phone(server->GameUrl());
        phone.ShakeHands();
        // The mark is written only after an OK answer, so the parent never counts a change that
        // was not confirmed.
        while (phone.ResultOf(With(&KeyCountReq::Key, "key")) == Result::OK && write(ends[1], "+", 1) == 1) {
        }
      });
      // Leaves without the exit handlers and the remaining tests, which belong to the parent.
      _exit(1);
    }
    // While the parent held a writing end itself, read would not report the end after the child's
    // death.
    close(ends[1]);
    int answered = 0;
    for (char mark; read(ends[0], &mark, 1) == 1;) {
      // Strikes once, at the third mark, but keeps reading: marks already in the pipe are answered
      // changes too and must be counted.
      if (++answered != 3) continue;
      EXPECT_THAT([] { (void)LocalServer::Server::Start(); },
                  testing::ThrowsMessage<Failure>(HasSubstr("already running")));
      std::this_thread::sleep_for(std::chrono::microseconds(300 * round));  // To strike in another part of a write.
      kill(child, SIGKILL);
    }
    close(ends[0]);
    // The child must be gone before the next Start(), which would otherwise find the folder still
    // in use.
    waitpid(child, nullptr, 0);
    ASSERT_GE(answered, 3);

    const int kept = LocalServer::Server::Start()->accounts.Kept<LocalServer::KeyCounts>()->ByKey.Find("key");
    // One more is allowed, as the kill can fall between saving a change and reporting it. From 0
    // with 5 marks, 5 or 6 may be kept, but not 4.
    EXPECT_THAT(kept - counted, testing::AnyOf(answered, answered + 1));
    EXPECT_EQ(LocalFiles::Current().TakeLoss(), DataLoss::None);
    counted = kept;
  }
}

TEST(ServerOnDiskTest, TheGateNamesTheAddressByWhichItsCallerCame) {
  App app;
  App::Enter in(app);
  Network::Current().Use(std::make_shared<RealCarrier>());
  app.During(Phase::Frame, {Nobody, [] { std::this_thread::sleep_for(std::chrono::milliseconds(10)); }});
  const auto server = LocalServer::Server::Start();
  Caller phone(server->GateUrl());
  for (std::string scheme : {"http", "https"}) {
    auto request = HttpRequest::Post(phone.url, Vastel::Body::ContentType,
                                     phone.BodyOf(phone.Envelope(New<MaintenanceCheckReq>())));
    request.headers.lines.emplace_back("Host", "dugout.example:8123");
    // A proxy that ends https in front of the server tells the original scheme in this header;
    // without it the address is given as http.
    if (scheme == "https") request.headers.lines.emplace_back("X-Forwarded-Proto", scheme);
    const auto answer = phone.Read(Caller::Exchange(request)).As<MaintenanceCheckRes>();
    EXPECT_EQ(answer->ServerUrl, scheme + "://dugout.example:8123/Game");
    EXPECT_EQ(answer->PatchUrl, scheme + "://dugout.example:8123/Files/");
  }
}

TEST(ServerOnDiskTest, ASecondServerStaysOutOfTheFolderUntilTheFirstHasEnded) {
  ScratchFolder folder;
  // Two spellings of one folder that does not exist yet, so comparing the paths as text would not
  // be enough to keep the second out.
  App first({folder.path + "/new"}), second({folder.path + "/new/."});
  auto startIn = [](App& app) {
    App::Enter in(app);
    return LocalServer::Server::Start();
  };
  auto running = startIn(first);
  EXPECT_THAT([&] { startIn(second); }, testing::ThrowsMessage<std::exception>(testing::HasSubstr("already running")));
  // Drops the reference to the first server, which ends it and frees the folder.
  running = nullptr;
  EXPECT_TRUE(startIn(second));
}

TEST(ServerOnDiskTest, SignsTheSameGuestInTwiceOverRealHttp) {
  ScratchFolder folder;
  std::string accountId;
  std::set<int64_t> suids;
  // Each pass has a new App and a new server over the same folder, as when the game is closed and
  // opened again.
  for (int start = 0; start < 2; ++start) {
    App app({folder.path});
    App::Enter in(app);
    Network::Current().Use(std::make_shared<RealCarrier>());
    // Keeps the virtual clock from running ahead of the machine's.
    app.During(Phase::Frame, {Nobody, [] { std::this_thread::sleep_for(std::chrono::milliseconds(10)); }});

    Caller phone(Caller(LocalServer::StartForThisApp()).Ask(MaintenanceCheckReq())->ServerUrl);
    // Only the accountId is carried over, so the same Suid and the used coupon must come from the
    // saved file.
    if (start > 0) phone.accountId = accountId;
    suids.insert(phone.SignIn()->Suid);
    accountId = phone.accountId;
    EXPECT_EQ(phone.ResultOf(With(&CouponReq::Coupon, "PLAY-BALL")), start == 0 ? Result::OK : Result::CouponUserUsed);
  }
  EXPECT_EQ(suids.size(), 1u);
}

}  // namespace
