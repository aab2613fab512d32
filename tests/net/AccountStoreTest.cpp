/*
 * Checks what the account code leaves in the device's Store and what it makes of those entries
 * when it reads them back. The account ID is kept in three copies, the email IDs as one list under
 * "VXIDM". Tests overwrite raw entries between calls, so key names and word order here must match
 * the stored format.
 */
#include "core/util/XXTea.h"
#include "engine/base/Strings.h"
#include "engine/device/Store.h"
#include "engine/device/phone/Adverts.h"
#include "net/account/ID.h"
#include "net/account/ProjectSettings.h"
#include "tests/support/AppTest.h"

using namespace Vastel;
using Account::VastelAccountType;

namespace {

class AccountStore : public AppTest {
 protected:
  void Start(std::string advertisingId) {
    Phone::Adverts::Current().advertisingId = {advertisingId, true};
    Account::Initialize("client");
    RunFrames(2);
  }

  Store& store = Store::Current();
};

TEST_F(AccountStore, IsEmptyAtFirstAndKeepsWhatIsSet) {
  Start("");
  EXPECT_TRUE(Account::IsAccountCreationRequired());
  Account::SetAccountId("secret", VastelAccountType::Facebook);
  EXPECT_FALSE(Account::IsAccountCreationRequired());
  EXPECT_EQ(store.GetText("GameServiceAccountType"), "Facebook");
  EXPECT_FALSE(store.HasKey("AccountId2"));

  Account::SetAccountId("", VastelAccountType::Facebook);
  Account::SetAccountInfoStore("Another1");
  EXPECT_EQ(Account::GetAccountId(), ProjectSettings::accountIdToCreate());
  Account::SetAccountInfoStore("");
  EXPECT_EQ(Account::GetAccountId(), "secret");
}

TEST_F(AccountStore, ACopyIsEncipheredWithTheFirstSixteenBytesOfItsKeyText) {
  Start("abcdefghijklmnop-and the rest");
  Account::SetAccountId("secret", VastelAccountType::Guest);
  // "abcd" read as a little-endian word is 0x64636261, so the four words hold a to p and the rest
  // of the text has no part in the key. c2VjcmV0 is "secret" in Base64.
  G::Util::XXTea cipher(std::array<uint32_t, 4>{0x64636261, 0x68676665, 0x6C6B6A69, 0x706F6E6D});
  EXPECT_EQ(store.GetText("AccountId2"), cipher.EncryptString("c2VjcmV0"));
}

TEST_F(AccountStore, RecoversFromAnyCopyAndWritesAllAgain) {
  Start("0123456789abcdef");
  // For each of the three copies: good, damaged (x) or missing (-).
  for (auto [copies, recovered] :
       {std::pair{"gxx", true}, {"xgx", true}, {"-g-", true}, {"xxg", true}, {"x-g", false}, {"xxx", false}}) {
    Account::SetAccountId("secret", VastelAccountType::Guest);
    const std::string first = store.GetText("AccountId0");
    for (int i = 0; i < 3; ++i) {
      std::string key = "AccountId" + std::to_string(i);
      // Sixteen letters A are valid Base64 for twelve zero bytes, so this damage shows only after
      // decoding, while the first copy fails as Base64 already.
      if (copies[i] == 'x') store.SetText(key, i == 0 ? "not Base64!" : "AAAAAAAAAAAAAAAA");
      if (copies[i] == '-') store.Delete(key);
    }
    EXPECT_EQ(Account::GetAccountId(), recovered ? "secret" : ProjectSettings::accountIdToCreate()) << copies;
    // Reading alone mends the store: after a recovery AccountId0 has its original text back.
    EXPECT_EQ(store.GetText("AccountId0") == first, recovered) << copies;
  }
}

TEST_F(AccountStore, RemembersTheFirstTwoEmailIdsAndTheLatest) {
  for (std::string name : {"a", "b", "c", "d"}) ID::SetCurrentIDInfo(name + "@mail", "account " + name);
  EXPECT_FALSE(Contains(store.GetText("VXIDM"), "@mail"));
  ID::LoadAllIDsInfo(true);
  EXPECT_EQ(ID::GetCurrentID(), "d@mail");
  EXPECT_THAT(ID::GetIDsExceptCurrent(), ElementsAre("a@mail", "b@mail"));

  // Setting a known ID again moves it to the end and replaces its info, so a, b, d becomes b, d,
  // a.
  ID::SetCurrentIDInfo("a@mail", "another");
  ID::Logout();
  ID::LoadAllIDsInfo(true);
  EXPECT_FALSE(ID::IsLoggedIn());
  EXPECT_THAT(ID::GetIDsExceptCurrent(), ElementsAre("b@mail", "d@mail", "a@mail"));
  EXPECT_EQ(ID::GetIDInfo("a@mail"), "another");
}

TEST_F(AccountStore, SkipsEmailIdsThatAreDamagedDoubledOrIncomplete) {
  ID::SetCurrentIDInfo("a@mail", "1");
  ID::SetCurrentIDInfo("b@mail", "2");
  std::vector<std::string> was = Split(store.GetText("VXIDM"), ' ');
  // The text is the current ID, then pairs of ID and info. Here a@mail is whole, b@mail has
  // damaged info, a@mail returns with b's info and b@mail ends without any, so just the first pair
  // counts.
  store.SetText("VXIDM", Join({was[0], was[1], was[2], was[3], "damaged", was[1], was[4], was[3]}, " "));
  ID::LoadAllIDsInfo(true);
  EXPECT_FALSE(ID::IsLoggedIn()) << "the current one is no longer in the list";
  EXPECT_THAT(ID::GetIDsExceptCurrent(), ElementsAre("a@mail"));
  EXPECT_EQ(ID::GetIDInfo("a@mail"), "1");
}

}  // namespace
