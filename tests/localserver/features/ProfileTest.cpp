/*
 * Changes what an account shows of itself: its nickname, the names of its cards, photo, stadium,
 * uniform, logo, emoticons and country. Each test first sends values that must be refused, then
 * valid ones. The tests of the nickname and of the choices then restart the server and load the
 * account to see that the changes were kept.
 */
#include "localserver/rules/Belongings.h"
#include "protocol/player/CardGrowthMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

using ServerProfileTest = SettledPlayerTest;

NicknameChangeReq Naming(std::string name) { return With(&NicknameChangeReq::Nickname, name); }

TEST_F(ServerProfileTest, ANicknameIsCheckedPaidForAndFreesTheOldOne) {
  std::string piledUp = "ab";
  // Each turn adds a combining accent, so the text still shows two letters but is 402 bytes long.
  for (int i = 0; i < 200; ++i) piledUp += "\u0301";
  // Refused are an empty name, one of a single letter, one of 13, a wide space, a control
  // character, a byte that is not UTF-8, bare symbols and invisible characters. The list holds
  // char pointers, hence c_str() for the last.
  for (const std::string name : {"", "A", "ThirteenChars", "CPU Ann", "a\u3000b", "a\x01z", "a\xFFz", "\u26BE\u2600",
                                 "\u2060\u2060", piledUp.c_str()}) {
    EXPECT_EQ(phone.ResultOf(Naming(name)), Result::NicknameChangeFailed) << name;
  }
  EXPECT_EQ(phone.ResultOf(Naming("Otters")), Result::NicknameNotChanged);
  EXPECT_EQ(phone.ResultOf(Naming("Herons")), Result::NicknameChangeInsufficientPayment);

  Give({LocalServer::Gems(60)});
  // Ten syllables and two signs make 12 characters in 32 bytes, so the length is counted in
  // characters: 13 were refused above.
  const auto renamed = phone.Ask(Naming("야구야구야구야구야구^$"));
  EXPECT_EQ(renamed->NicknameChangeCount, 2);
  EXPECT_EQ(renamed->Money->AllGem(), 10);
  Restart();
  EXPECT_EQ(Load()->Nickname, "야구야구야구야구야구^$");
  // Names are looked up in lower case, and 0 means that nobody holds one. The old name is free
  // again, and the attempt that could not be paid has reserved nothing.
  EXPECT_EQ(server->archive->names.Owner("nickname", "otters"), 0);
  EXPECT_EQ(server->archive->names.Owner("nickname", "herons"), 0);
}

TEST_F(ServerProfileTest, OnlyAnOwnedCardTakesANameAndOnlyAProperOne) {
  auto name = [&](int card, std::string text) {
    PlayerNickChangeReq request;
    request.PlayerBasicId = card;
    request.Nickname = text;
    return phone.ResultOf(request);
  };
  EXPECT_EQ(name(100054, "Slugger"), Result::PlayerNotOwned);
  for (const std::string bad : {"J", "ThirteenChars", "  ", "\u3000 ", "a\nz", "a\xFFz"}) {
    EXPECT_EQ(name(100009, bad), Result::NicknameChangeFailed) << bad;
  }
  // Cards are treated more mildly than accounts: spaces at the ends, a wide space inside and even
  // an empty name are accepted.
  for (const std::string good : {" Big Jo ", "鈴木　一朗", ""}) EXPECT_EQ(name(100009, good), Result::OK) << good;
}

TEST_F(ServerProfileTest, OnlyWhatIsOwnedOrOpenCanBeChosenAndItIsKept) {
  auto photo = [&](const char* text) { return phone.ResultOf(With(&PhotoChangeReq::Photo, text)); };
  auto home = [&](int id) { return phone.ResultOf(With(&HomeStadiumChangeReq::StadiumBasicId, id)); };
  auto wear = [&](int id) { return phone.ResultOf(With(&UniformEquipReq::UniformId, id)); };
  auto logo = [&](int id) { return phone.ResultOf(With(&UniformLogoChangeReq::UniformLogoId, id)); };
  auto emote = [&](List<int32_t> ids) { return phone.ResultOf(With(&EmoticonIdsChangeReq::EmoticonIds, ids)); };

  EXPECT_EQ(photo("http://127.0.0.1/me.png"), Result::InvalidParameter);
  EXPECT_EQ(photo("PicId:100054"), Result::PlayerNotOwned);
  EXPECT_EQ(home(0), Result::StadiumNotExists);
  // Stadium 4 exists but is not open yet; raising the class below opens it.
  EXPECT_EQ(home(4), Result::InvalidParameter);
  EXPECT_EQ(wear(0), Result::UniformNotExists);
  EXPECT_EQ(wear(7), Result::UniformNotOwned);
  EXPECT_EQ(logo(8), Result::UniformNotOwned);
  // Exactly four emoticons are wanted, all different and all known.
  EXPECT_EQ(emote({1, 2, 3}), Result::InvalidParameter);
  EXPECT_EQ(emote({1, 2, 3, 3}), Result::InvalidItem);
  EXPECT_EQ(emote({1, 2, 3, 99}), Result::InvalidItem);

  Give({{ItemType::Uniform, 7}, {ItemType::Uniform, 8}});
  MyAccount()->Kept<LocalServer::Career>()->Class = UserClass::Single1;
  // Braces evaluate their elements from left to right, so the changes are sent in the order
  // written.
  EXPECT_THAT((std::vector{photo("PicId:100051"), home(4), wear(7), logo(8), emote({5, 2, 4, 3}),
                           phone.ResultOf(With(&CountryChangeReq::CountryCode, "NZ"))}),
              testing::Each(Result::OK));
  Restart();
  const auto kept = Load();
  EXPECT_EQ(kept->CurrentPhoto, "PicId:100051");
  EXPECT_EQ(kept->StadiumBasicId, 4);
  EXPECT_EQ(kept->CurrentUniformId, 7);
  EXPECT_EQ(kept->CurrentUniformLogoId, 8);
  // The order of the emoticons is kept too, not just the set.
  EXPECT_THAT(kept->EquippedEmoticonIds, testing::ElementsAre(5, 2, 4, 3));
  EXPECT_EQ(kept->CountryCode, "NZ");
  EXPECT_EQ(kept->CountryChangeCount, 1);
}

}  // namespace
