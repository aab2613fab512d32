// From the first scene to the end of the title, and what may stand in the way.
#include "app/global/LobbyHandover.h"
#include "app/global/ProgressReports.h"
#include "app/requests/Indicator.h"
#include "core/settings/GameConfig.h"
#include "core/settings/Settings.h"
#include "engine/base/Assets.h"
#include "engine/base/Fingerprint.h"
#include "engine/base/Xml.h"
#include "engine/device/phone/AssetPacks.h"
#include "engine/device/phone/Links.h"
#include "engine/widgets/Widget.h"
#include "localserver/Start.h"
#include "localserver/rules/Belongings.h"
#include "model/account/UserData.h"
#include "net/account/Account.h"
#include "net/web/WebClient.h"
#include "protocol/account/HandshakeMessages.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/account/SignInMessages.h"
#include "samples/Stage.h"
#include "tests/support/Launch.h"

using namespace ZezGame;
using LocalServer::Trouble;

namespace {

// A phone that has signed in before.
const Launch::Files& UsedPhone() {
  // The static runs this first start once, at the first call, and every later caller gets the same
  // files. The checks inside are EXPECT and not ASSERT, because a fatal assertion returns without
  // a value and the lambda has to return the files.
  static const Launch::Files files = [] {
    Launch first;
    EXPECT_TRUE(first.PlayIn());
    return first.Quit();
  }();
  return files;
}

// Keeps the order in which the server heard the keys, and keeps duplicates, so a key counted twice
// appears twice.
std::vector<std::string> CountedKeys(const Launch& game) {
  std::vector<std::string> keys;
  for (const auto& request : game.Heard<KeyCountReq>()) keys.push_back(request->Key);
  return keys;
}

TEST(Boot, ANewPlayerAcceptsTheTermsAndBecomesAGuest) {
  Launch game;
  // Both values must be set before the first frames run, as the gate is told a server name made of
  // them: Real and {1, 4, 2, 0} are expected as "Production.Android.1.4.2.0".
  GameConfig::Current().buildType = BuildType::Real;
  GameConfig::Current().clientVersion = {1, 4, 2, 0};
  game.Run(2);
  EXPECT_THAT(game.heard, IsEmpty()) << "during the splash";

  ASSERT_TRUE(game.PlayIn());
  EXPECT_EQ(game.Heard<MaintenanceCheckReq>().at(0)->ServerName, "Production.Android.1.4.2.0");
  EXPECT_EQ(UserData::Instance()->Suid, game.NewestAccount().Suid);
  EXPECT_EQ(game.NewestAccount().AgeCheck, Zez::AgeCheckState::Checked);
  // ElementsAre with a single matcher demands that the version is the only text left on the
  // screen, so a box or a label that stayed behind fails here.
  EXPECT_THAT(game.player.Texts(), ElementsAre(StartsWith("version.")));
  EXPECT_FALSE(Indicator::IsVisible());
  // Other keys may be counted as well and the order is free; only these four have to be among
  // them.
  EXPECT_THAT(CountedKeys(game), IsSupersetOf({"Android.AppExecuted", "Android.AppExecuted.Test phone",
                                               "Android.LoadingEnd", "Android.complete_registration"}));
  EXPECT_THAT(Phone::Asked("Reports.Analytics"),
              Contains(ElementsAre("fi_complete_registration", "fi_registration_method=guest")));

  // Keep-alives may already have been sent on the way in, so only the difference counts. Two more
  // within 61 seconds fits one every 30 seconds, with a second to spare.
  size_t keepAlives = game.Heard<AliveReq>().size();
  game.Run(61);
  EXPECT_EQ(game.Heard<AliveReq>().size(), keepAlives + 2);
  EXPECT_FALSE(WasLogged("lacks"));
}

TEST(Boot, TheSecondStartSignsTheSameAccountInWithoutAsking) {
  Launch game(UsedPhone());
  // A popup ends the wait too, so a start that asks something fails at the next check instead of
  // running into the time limit.
  ASSERT_TRUE(game.RunUntil([&] { return game.IsSignedIn() || game.TopPopup(); }));
  EXPECT_FALSE(game.TopPopup());
  // Still one account: the sign-in must have found the old one and not made a second.
  EXPECT_EQ(game.server->accounts.Count(), 1);
  EXPECT_EQ(UserData::Instance()->Suid, game.NewestAccount().Suid);
  // What the first start counts, such as Android.AppExecuted, must not be counted again on a phone
  // that has been used.
  EXPECT_THAT(CountedKeys(game), IsEmpty());
}

TEST(Boot, AGuestWhomThePhoneHasLostIsFoundInTheGamesOwnServerOnly) {
  int64_t suid = 0;
  const Launch::Files files = [&] {
    Launch first;
    EXPECT_TRUE(first.PlayIn());
    suid = first.NewestAccount().Suid;
    // This has to come before Quit, since the files it returns are all that the later launches
    // receive.
    Stage::Prepare(*first.server, suid, Stage::Account::New);
    return first.Quit();
  }();
  // Both must go. With the copy still there the settings would be restored from it, as
  // ADamagedSaveCostsNoTeamAndThePlayerIsTold shows, and the phone would not have lost its guest.
  for (const char* lost : {"settings.txt", "settings.copy"}) files->erase(lost);

  for (bool isOwn : {false, true}) {
    Launch game(files);
    if (isOwn) {
      // From here on this launch talks to the server started for the app, so nothing below may use
      // game.server.
      game.server = nullptr;
      Addresses::Current().maintenanceUrl = LocalServer::StartForThisApp();
      ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
      EXPECT_TRUE(game.player.Sees("Otters"));
      game.player.TapText("Yes");
    }
    ASSERT_TRUE(game.PlayIn());
    // One check serves both passes: the account must be the old one with the game's own server,
    // and must be a different one otherwise.
    EXPECT_EQ(UserData::Instance()->Suid == suid, isOwn);
  }
}

TEST(Boot, TheFloodlightsOfTheTitleComeOn) {
  Launch game;
  ASSERT_TRUE(game.RunUntil([] { return bool(TitleController::Instance()); }));
  // The dusk has this one second to fade. Its alpha must then be exactly 0, so a slower fade would
  // fail.
  game.Run(1);
  EXPECT_EQ(game.player.Find<Widget>("Dusk")->alpha, 0);
}

TEST(Boot, TheBackKeyOnTheSplashAsksWhetherToQuit) {
  Launch game;
  game.Run(0.3f);
  // The whole test lasts 0.3 + 2 * (0.4 + 0.1) = 1.3 seconds, which stays within the 2 seconds
  // that the first test counts as splash. The check at the top of the second pass is what proves
  // that "No" has not quit.
  for (const char* answer : {"No", "Yes"}) {
    EXPECT_FALSE(game.app.quitRequested);
    game.player.Back();
    game.Run(0.4f);
    game.player.TapText(answer);
    game.Run(0.1f);
  }
  EXPECT_TRUE(game.app.quitRequested);
}

TEST(Boot, MaintenanceHoldsThePlayerUntilTheServiceIsBack) {
  Launch game(UsedPhone());
  // The notice must also come when the gate could not be reached at first.
  game.server->faults.Add({.trouble = Trouble::HttpError, .times = 1});
  // Together with the error above, the gate fails three times and answers properly at the fourth
  // request.
  game.server->faults.Add({.trouble = Trouble::Maintenance, .times = 2});
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  EXPECT_TRUE(game.player.Sees("cannot be reached"));
  game.player.Back();

  // The first request went to the HTTP error, so the notices belong to requests 2 and 3. Since
  // heard holds requests of every kind, its size also shows that nothing else was sent meanwhile.
  for (int asked = 2; asked <= 3; ++asked) {
    ASSERT_TRUE(game.PlayUntilOffered("btnOK"));
    // The back key must not close the notice: the text is still there afterwards, in one popup and
    // not two.
    game.player.Back();
    EXPECT_TRUE(game.player.Sees("working on the field"));
    EXPECT_EQ(UIManager::Instance()->GetPopupCount(), 1);
    EXPECT_THAT(game.heard, SizeIs(asked));
    game.player.Tap("btnOK");
    // The button has to be gone right after the tap, before an answer arrives, or a second tap
    // could send a second request.
    EXPECT_FALSE(game.Offered("btnOK")) << "while the gate is being asked";
  }
  EXPECT_TRUE(game.PlayIn());
  EXPECT_FALSE(game.TopPopup());
}

TEST(Boot, AMaintenanceNoticeAboveAnErrorBoxCanAlwaysAskAgain) {
  Launch game(UsedPhone());
  for (Trouble trouble : {Trouble::HttpError, Trouble::Maintenance, Trouble::HttpError})
    game.server->faults.Add({.trouble = trouble, .times = 1});
  // Nobody closes the first error box here. The notice comes at request 2; its button sends
  // request 3, which fails, and the notice must offer its button again. The tap after that reaches
  // a gate without faults.
  for (int asked = 2; asked <= 3; ++asked) {
    ASSERT_TRUE(game.RunUntil([&] { return bool(game.Offered("btnOK")); }));
    EXPECT_THAT(game.heard, SizeIs(asked));
    game.player.Tap("btnOK");
  }
  EXPECT_TRUE(game.PlayIn());
}

TEST(Boot, AnOptionalUpdateCanBePutOff) {
  Launch game(UsedPhone());
  game.server->faults.Add({.trouble = Trouble::OptionalUpdate});
  ASSERT_TRUE(game.PlayUntilOffered("btnNext"));
  // One string across the line breaks, so the notes must appear in this order, each on a line of
  // its own.
  EXPECT_TRUE(game.player.Sees("ready.\nSmoother fielding.\nBug fixes"));
  game.player.Tap("btnNext");
  EXPECT_TRUE(game.PlayIn());
}

TEST(Boot, ARequiredUpdateLeadsOnlyToTheStore) {
  Launch game(UsedPhone());
  game.server->faults.Add({.trouble = Trouble::RequiredUpdate});
  ASSERT_TRUE(game.PlayUntilOffered("btnUpdate"));
  game.Run(1);
  // Neither the back key nor a tap beside the box may close it; that btnUpdate is still offered at
  // the end shows it.
  game.player.Back();
  game.player.TapAt({10, 10});
  game.player.Tap("btnUpdate");
  game.Run(10);
  // Exactly two openings are expected, although the button is tapped once. Each address must end
  // in the app's id and a reload number that is a decimal fraction, such as 0.4137.
  EXPECT_THAT(Phone::Asked("System.OpenUrl"),
              AllOf(SizeIs(2), Each(ElementsAre(ContainsRegex("\\?id=com.vastel.pelandrix&reload=0\\.[0-9]+$")))));
  EXPECT_TRUE(game.Offered("btnUpdate"));
  EXPECT_FALSE(game.Offered("btnNext"));
  EXPECT_THAT(game.Heard<AuthReq>(), IsEmpty());
}

TEST(Boot, ASuspendedPlayerIsToldWhyAndCanOnlyQuit) {
  struct Case {
    Zez::BlockType type;
    // Empty for a block without an end, which is stored below as DateTime::Max() and shown as
    // "Permanent".
    std::optional<TimeSpan> length;
    const char *reason, *term;
  };
  // 51.5 hours are 2 days, 3 hours and 30 minutes, and the minutes are dropped in "2d 03h". The
  // spare half hour keeps the shown hour the same while the start takes its time.
  for (const Case& block : {Case{Zez::BlockType::Abusing, TimeSpan::FromHours(51.5), "Manipulating", "2d 03h"},
                            Case{Zez::BlockType::UnauthorizedProgram, {}, "unauthorized software", "Permanent"},
                            Case{Zez::BlockType::InvalidPurchaseUnderMinor, {}, "Irregular payments", "Permanent"}}) {
    Launch game(UsedPhone());
    // The account is changed directly on the server before the first frame runs, so the sign-in
    // already meets the block.
    game.NewestAccount().BlockType = block.type;
    game.NewestAccount().BlockedUntil = block.length ? game.app.clock.utc + *block.length : DateTime::Max();
    ASSERT_TRUE(game.PlayUntilOffered("btn"));
    std::string id = Vastel::Account::SuidToString(game.NewestAccount().Suid, 4);
    // The reason may be part of a longer text, but the term and the id must each be a whole text
    // of their own.
    EXPECT_THAT(game.player.Texts(), AllOf(Contains(HasSubstr(block.reason)), Contains(block.term), Contains(id)));
    // Both ways out are covered: the button for the block that ends, the back key for the
    // permanent ones. Either must quit.
    if (block.length) {
      game.player.Tap("btn");
    } else {
      game.player.Back();
    }
    EXPECT_TRUE(game.app.quitRequested);
  }
}

TEST(Boot, AnAccountThatIsBeingDeletedCanBeRestored) {
  Launch game(UsedPhone());
  // A time still to come means that the deletion is pending; the next test sets one in the past
  // for an account already gone. 73.5 hours are 3 days, 1 hour and 30 minutes, shown as "3d 01h".
  game.NewestAccount().WithdrawnAt = game.app.clock.utc + TimeSpan::FromHours(73.5);
  // Restoring is sent as a Withdraw request too. The single error meets the first attempt, so the
  // second one succeeds.
  game.server->faults.Add({.trouble = Trouble::ErrorAnswer, .kind = ProtocolId::Withdraw, .times = 1});
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  EXPECT_TRUE(game.player.Sees("3d 01h"));
  game.Run(200);
  EXPECT_GT(game.Heard<AliveReq>().size(), 5u) << "what keeps the session that the restoration needs";
  game.player.TapText("Restore Account");

  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  EXPECT_TRUE(game.player.Sees("could not be restored"));
  // Closing the failure must lead back to the question and not into the game, so the same box is
  // awaited again.
  game.player.Back();

  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  game.player.TapText("Restore Account");
  ASSERT_TRUE(game.PlayIn());
  EXPECT_FALSE(game.NewestAccount().WithdrawnAt);
  EXPECT_EQ(UserData::Instance()->Suid, game.NewestAccount().Suid);
}

TEST(Boot, ThePlayerOfADeletedAccountStartsAnew) {
  Launch game(UsedPhone());
  int64_t deleted = game.NewestAccount().Suid;
  game.NewestAccount().WithdrawnAt = game.app.clock.utc - TimeSpan::FromDays(1);
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  game.player.TapText("New Account");
  ASSERT_TRUE(game.PlayIn());
  // NewestAccount() is asked again here because it now means the account just made, no longer the
  // one stored in deleted.
  EXPECT_THAT(UserData::Instance()->Suid, AllOf(Ne(deleted), Eq(game.NewestAccount().Suid)));
}

TEST(Boot, AChildWaitsForAParentsCode) {
  Launch game;
  ASSERT_TRUE(game.PlayUntilOffered("ConfirmButton"));
  game.player.Tap("ConfirmButton");
  game.Enter("parent@home.org");
  ASSERT_TRUE(game.PlayUntilOffered("btnGuestLogin"));
  game.player.Tap("btnGuestLogin");

  // A wrong code. It must end in a message and then in the same question again, not in a dead end.
  game.Enter("000");
  ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
  EXPECT_TRUE(game.player.Sees("couldn't complete the verification"));
  game.player.Tap("OKBtn");

  // A mail that can't be asked for leads back to the question, too.
  ASSERT_TRUE(game.RunUntil([&] { return game.player.Sees("Send Again"); }));
  // A hundred silences are meant to outlast the client's own repeats, so that it gives the request
  // up. Only the request for the mail is hit; everything else is still answered.
  game.server->faults.Add({.trouble = Trouble::Silence, .kind = ProtocolId::AgeCheckConfirmMail, .times = 100});
  game.player.TapText("Send Again");
  game.Enter("parent@home.org");
  EXPECT_FALSE(game.player.Sees("Send Again"));
  // The comma operator makes one step of two: each look first taps OKBtn if it is there, and the
  // result is whether the question is back.
  ASSERT_TRUE(game.RunUntil([&] { return game.TapIfOffered("OKBtn"), game.player.Sees("Send Again"); }));

  // The second mail failed, and the player must still get in with the code that has been mailed.
  game.Enter(game.mailedCode);
  EXPECT_TRUE(game.PlayIn());
}

TEST(Boot, AProviderThatIsNotThereLeavesTheChoiceOpen) {
  for (const char* provider : {"btnGoogleLogin", "btnFacebookLogin"}) {
    Launch game;
    ASSERT_TRUE(game.PlayUntilOffered(provider));
    game.player.Tap(provider);
    ASSERT_TRUE(game.PlayUntilOffered("OKBtn")) << provider;
    EXPECT_TRUE(game.player.Sees("isn't available on this computer"));
    game.player.Tap("OKBtn");
    // Half a second for the box to close, since the provider's button can only be tapped once
    // nothing covers it.
    game.Run(0.5f);
    EXPECT_TRUE(game.player.CanTap(provider));
    EXPECT_TRUE(game.PlayIn()) << provider;
  }
}

TEST(Boot, ALinkIsActedOnAfterTheSignIn) {
  struct Case {
    const char *query, *told;
    int mails;
  };
  // The valid coupon brings two mails; the expired one only a message. For the invitation told is
  // null, which means that no box is awaited and the sign-in goes straight through.
  for (const Case& link : {Case{"coupon_id=PLAY-BALL", "Coupon Redeemed", 2},
                           Case{"coupon_id=LAST-SEASON", "has expired", 0}, Case{"invite_token=abc", nullptr, 0}}) {
    Launch game(UsedPhone());
    // The link is tapped before the first frame, so the client has to keep it until there is an
    // account to use it for.
    Phone::Links::Current().TapUrl(Settings::Get("urlScheme") + "open?" + link.query);
    if (link.told) {
      ASSERT_TRUE(game.PlayUntilOffered("OKBtn")) << link.query;
      // Ten seconds with the box open show that the start really waits for the player and is not
      // just slow.
      game.Run(10);
      EXPECT_TRUE(game.player.Sees(link.told));
      EXPECT_FALSE(game.IsSignedIn()) << "while its box is open";
      game.player.Back();
    }
    EXPECT_TRUE(game.PlayIn()) << link.query;
    EXPECT_EQ(game.NewestAccount().Kept<LocalServer::Inbox>()->Mails.All.Count(), link.mails);
    // The link must not be left in the handover, or the lobby would find one that has already been
    // dealt with.
    EXPECT_EQ(LobbyHandover::Current().dynamicLinkUrl, "");
  }
}

TEST(Boot, ADamagedTableIsNamedAndCanBeTriedAgain) {
  ExpectError("The table Emoticon cannot be loaded");
  for (bool mended : {true, false}) {
    Launch game(UsedPhone());
    // An optional, so that reset() can mend the table in the middle of a launch. In the other pass
    // the damage lasts until the end of the pass.
    std::optional<Assets::Temporary> damage(std::in_place, "Data/Table/Emoticon.bytes", "not a table");
    ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
    EXPECT_TRUE(game.player.Sees("The table Emoticon"));
    if (mended) damage.reset();
    game.player.TapText("Try Again");
    if (mended) {
      EXPECT_TRUE(game.PlayIn());
      continue;
    }
    // With the table still damaged, "Try Again" has to bring the box back, and this time the
    // player quits. No AuthReq may have been sent by then: the sign-in must not begin without the
    // tables.
    ASSERT_TRUE(game.PlayUntilOffered("CancelBtn"));
    game.player.TapText("Quit");
    EXPECT_TRUE(game.app.quitRequested);
    EXPECT_THAT(game.Heard<AuthReq>(), IsEmpty());
  }
}

TEST(Boot, APackThatFailsIsAskedForUntilItComes) {
  ExpectError("BundleRequest Error");
  Launch game(UsedPhone());
  // The error stays until errors is cleared below, so the pack cannot arrive during the eight
  // seconds, whatever the client does.
  Phone::AssetPacks::Current().errors["scene"] = Phone::PackError::Network;
  game.Run(8);
  EXPECT_TRUE(game.player.Sees("Loading..."));
  EXPECT_THAT(game.Heard<AuthReq>(), IsEmpty());
  Phone::AssetPacks::Current().errors.clear();
  EXPECT_TRUE(game.PlayIn());
  // Exactly one Retrieve may name "bundlefile" alone, even though another pack failed for a while.
  EXPECT_THAT(Phone::Asked("AssetPacks.Retrieve"), Contains(ElementsAre("bundlefile")).Times(1));
}

TEST(Boot, ADamagedSaveCostsNoTeamAndThePlayerIsTold) {
  Launch::Files sound;
  {
    Launch first;
    ASSERT_TRUE(first.PlayIn());
    sound = first.Quit();
  }
  const char* database = LocalServer::DatabaseFile::Name;
  // A database cut to half its size, settings that are empty, and settings that are missing
  // altogether.
  const std::function<void(LocalFiles::Memory&)> damages[] = {
      [&](auto& files) { files[database].resize(files[database].size() / 2); },
      [](auto& files) { files["settings.txt"].clear(); },
      [](auto& files) { files.erase("settings.txt"); },
  };
  for (const auto& damage : damages) {
    SCOPED_TRACE(&damage - damages);
    // Each damage gets a fresh copy of the sound files, because it edits them in place and would
    // otherwise add to the one before.
    const auto files = std::make_shared<LocalFiles::Memory>(*sound);
    damage(*files);
    Launch game(files);
    // Read before the client starts, so the check at the end compares with the account that the
    // server found in the damaged files.
    const int64_t suid = game.NewestAccount().Suid;
    ASSERT_TRUE(game.PlayUntilOffered("OKBtn"));
    EXPECT_TRUE(game.player.Sees("Damaged Data"));
    EXPECT_TRUE(game.player.Sees("restored from a copy"));
    game.TapIfOffered("OKBtn");
    ASSERT_TRUE(game.PlayIn());
    EXPECT_EQ(UserData::Instance()->Suid, suid);
  }
}

TEST(Boot, NoSecretIsLeftInTheClear) {
  Launch game;
  // One unreadable answer, so that the search also covers what gets logged when an answer cannot
  // be used.
  game.server->faults.Add({.trouble = Trouble::Garbage, .kind = ProtocolId::TermsList, .times = 1});
  ASSERT_TRUE(game.RunUntil([&] { return game.TapIfOffered("OKBtn"), game.AnswerAsNewPlayer(), game.IsSignedIn(); }));
  ProgressReports::RequestKeyCount("team_uniform");
  game.Run(1);

  std::string accountId = Vastel::Account::GetAccountId();
  // The id is searched for as it is, in Base64 and in hexadecimal, as a plain search would miss an
  // encoded copy.
  std::vector<std::string> secrets{accountId, ToBase64(AsBytes(accountId)), ToHex(AsBytes(accountId))};
  // Goes by the name, so a new setting that ends in "Key" is covered without a change here.
  // Settings without a name are passed over.
  for (const XmlNode& setting : Assets::BuiltIn(AssetKind::Layout, "Settings").Xml().children) {
    const std::string* name = setting.Find("name");
    if (name && name->ends_with("Key")) secrets.push_back(Settings::Get(*name));
  }
  std::vector<uint32_t> numbers{Vastel::WebClient::GetInstance()->client->Hash};
  // Each word of the handshake key is looked for both bare and combined with the client's hash,
  // which is the front of the list. The hash must therefore stay the first number.
  for (uint32_t word : *game.server->sessions.strangers->keys.handshake.Key()) {
    numbers.insert(numbers.end(), {word, word ^ numbers.front()});
  }
  for (uint32_t number : numbers) {
    // Decimal and hexadecimal in both cases: 255 would be sought as "255", "ff" and "FF".
    secrets.insert(secrets.end(), {std::to_string(number), Format("{0:x}", number), Format("{0:X}", number)});
  }

  std::map<std::string, std::string> places{{"the log", Join(LoggedLines(), "\n")},
                                            {"the phone's record", Join(Phone::WholeRecord(), "\n")}};
  // Quit comes last, after the secrets have been read from the running client. Its files join the
  // log and the phone's record under their own names.
  for (const auto& [name, bytes] : *game.Quit()) places[name].assign(bytes.begin(), bytes.end());
  // That its fingerprint is found shows that the search works.
  EXPECT_TRUE(Contains(places[LocalServer::DatabaseFile::Name], Fingerprint(AsBytes(accountId))));

  // The log, the phone's record and at least two files. Without this, a launch that saved nothing
  // would pass for want of anything to search.
  ASSERT_GE(places.size(), 4);
  for (const auto& [place, contents] : places) {
    for (const std::string& secret : secrets) EXPECT_FALSE(Contains(contents, secret)) << secret << " in " << place;
  }
}

}  // namespace
