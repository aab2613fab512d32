// Signing in with an address and its mailed code.
#include "app/requests/Indicator.h"
#include "model/account/UserData.h"
#include "net/account/ID.h"
#include "net/account/ProjectSettings.h"
#include "protocol/account/SignInMessages.h"
#include "tests/support/Launch.h"

using LocalServer::Trouble;

namespace {

// The second test looks for popup texts that spell this address out, so they have to change
// together with it.
constexpr char Address[] = "ada@example.org";

// A player who gets a slow server, and taps wherever a finger is let through.
class Impatient : public Launch {
 public:
  using Launch::Launch;

  void ChooseEmail() {
    ASSERT_TRUE(PlayUntilOffered("btnVastelIdLogin"));
    player.Tap("btnVastelIdLogin");
    // Added only after the button is tapped, so the way to it runs at the server's usual speed and
    // only the sign-in itself is slowed.
    server->faults.Add({.trouble = Trouble::Slow, .delay = TimeSpan::FromSeconds(2)});
  }

  // False if the game did not ask for patience all the while.
  bool WaitFor(const std::function<bool()>& done) {
    bool isAsked = true;
    const bool isDone = RunUntil([&] {
      // Looked at first, so that the frame in which the wait ends needs no indicator any more.
      if (done()) return true;
      isAsked &= Indicator::IsVisible();
      // A finger that gets through here would begin a guest sign-in beside the one under way; the
      // count of accounts in the first test would then no longer be 1.
      TapIfOffered("btnGuestLogin");
      return false;
    });
    // Running out of time fails as well, even if the indicator was there throughout.
    return isDone && isAsked;
  }

  // The text alone is not enough: the field must also take a touch, or the code could not be typed
  // yet.
  bool IsAskedFor(std::string_view what) const { return player.Sees(what) && player.CanTap("InputField"); }
};

TEST(EmailSignIn, NoTapOnTheWayBeginsAnotherSignIn) {
  Impatient game;
  game.ChooseEmail();
  game.Enter(Address);
  EXPECT_TRUE(game.WaitFor([&] { return game.IsAskedFor("Enter the code"); }));
  game.Enter(game.mailedCode);
  EXPECT_TRUE(game.WaitFor([&] { return !game.TopPopup(); }));
  ASSERT_TRUE(game.PlayIn());
  EXPECT_EQ(game.server->accounts.Count(), 1);
  EXPECT_EQ(game.NewestAccount().Email, Address);
}

TEST(EmailSignIn, ARememberedAddressWhoseTeamHasChangedAsksForANewCode) {
  Impatient first;
  first.ChooseEmail();
  first.Enter(Address);
  first.Enter(first.mailedCode);
  ASSERT_TRUE(first.PlayIn());

  // Starts from what the first game left behind on quitting, which is how the address comes to be
  // remembered.
  Impatient second(first.Quit());
  Vastel::ID::Logout();
  Vastel::Account::SetAccountId(Vastel::ProjectSettings::accountIdToCreate(),
                                Vastel::Account::VastelAccountType::Guest);
  // The address moves from the first account to a new one. The old one is cleared before Create,
  // while it is still the newest.
  second.NewestAccount().Email = {};
  const auto other = second.server->accounts.Create();
  other->Email = Address;

  second.ChooseEmail();
  ASSERT_TRUE(second.RunUntil([&] { return second.player.Sees("Continue as ada@example.org"); }));
  second.Run(0.5f);
  second.player.TapText("Continue as ada@example.org");
  EXPECT_TRUE(second.WaitFor([&] { return second.IsAskedFor("Enter the code that we sent to ada@example.org"); }));
  // The remembered entry has to be gone once a new code is asked for.
  EXPECT_TRUE(Vastel::ID::GetIDInfo(Address).empty());
  second.Enter(second.mailedCode);
  ASSERT_TRUE(second.PlayIn());
  // The player must land in the account that holds the address now, not in the one that held it
  // when it was remembered.
  EXPECT_EQ(UserData::Instance()->Suid, other->Suid);
}

}  // namespace
