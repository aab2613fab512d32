// Naming the team and its cards.
#include "app/common/Prices.h"
#include "engine/widgets/InputField.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tests/support/LobbyTest.h"
#include "ui/founding/FittingModel.h"
#include "ui/founding/NicknamePopupUI.h"

using ZezGame::ProtocolId;

namespace {

// Types names into the naming popup and checks which are refused, what they cost and what is kept.
// Confirm enters a name and presses a button; ExpectRefusal looks for the message that should then
// lie over the popup and closes it, so the next name can be tried in the same popup. The fixture
// is a template so that the same steps run with an ordinary and with a rich account. As its base
// depends on the parameter, inherited members need this-> to be found.
template <class Fixture>
class Naming : public Fixture {
 protected:
  void Confirm(const std::string& name, const char* button) {
    this->Settle();
    this->player.template Find<InputField>("inputField")->SetText(name);
    this->player.Tap(button);
    this->Settle();
  }
  void ExpectRefusal(SysMessageType why) {
    // Two popups are the naming popup and the message over it. Without the message, the lines
    // below would read and tap the wrong one.
    ASSERT_EQ(this->UI().GetPopupCount(), 2);
    EXPECT_THAT(this->player.Texts(this->UI().GetCurrentPopup()), testing::Contains(TextOf(why)));
    this->player.Tap("OKBtn");
  }
};

using NicknameTest = Naming<LobbyTest>;
using RichNicknameTest = Naming<RichLobbyTest>;

TEST_F(RichNicknameTest, ABadTeamNameIsRefusedAndAGoodOneIsPaidFor) {
  using enum SysMessageType;
  // Length is counted in letters as seen: e with a combining accent is two code points but one
  // letter, so it is as short as A. Thirteen letters are one too many, as the good name below has
  // twelve. The others have a fitting length but hold a space, an emoji, a colour tag or another
  // sign that is not allowed.
  const std::pair<const char*, SysMessageType> badNames[] = {
      {"A", Login_InfoNickName},
      {"e\u0301", Login_InfoNickName},
      {"ThirteenChars", Login_InfoNickName},
      {"ab cd", Login_Nickname_Prohibition},
      {"ab\U0001F600", Login_Nickname_Prohibition},
      {"\u26BE\u2600", Login_Nickname_Prohibition},
      {"ab\u3000cd", Login_Nickname_Prohibition},
      {"[ff0000]Reds", Login_Nickname_Prohibition},
      {"ab\U00013000", Login_Nickname_Prohibition},
  };
  const int64_t gems = User().money->GetTotalGem();
  NicknamePopupUI::CreateNickNameChangePopup();
  for (const auto& [name, why] : badNames) {
    SCOPED_TRACE(name);
    Confirm(name, "btnDia");
    ExpectRefusal(why);
  }
  // The phone refuses these names itself, without asking the server.
  EXPECT_EQ(TimesHeard(ProtocolId::NicknameChange), 0);

  Confirm("Ace★+Cash$^~", "btnDia");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_EQ(User().NickName, "Ace★+Cash$^~");
  EXPECT_EQ(User().money->GetTotalGem(), gems - 100);
  NicknamePopupUI::CreateNickNameChangePopup();
  // The price rises with the number of changes: 100 for this one, 300 for the next.
  EXPECT_EQ(player.Find<Label>("lb_Price")->text, "300");
}

TEST_F(RichNicknameTest, APriceWithAFractionIsPaidRoundedAsItIsShown) {
  // 0.9 must become 1 both on the label and in the wallet. Cutting off the fraction would give the
  // name away for 0.
  GivenTable("ResetCost", "ResetType,ResetCount,PriceType,PriceValue\n1,1,Gem,0.9\n");
  const int64_t gems = User().money->GetTotalGem();
  NicknamePopupUI::CreateNickNameChangePopup();
  EXPECT_EQ(player.Find<Label>("lb_Price")->text, "1");
  Confirm("Herons", "btnDia");
  EXPECT_EQ(User().money->GetTotalGem(), gems - 1);
}

TEST_F(RichNicknameTest, EnterPaysNothingButConfirmsAFreeNameAndTypingGoesOnAfterARefusal) {
  NicknamePopupUI::CreateNickNameChangePopup();
  Settle();
  player.Type("Aces");
  // While the name has a price, Enter must not spend gems; only the button does. At a price of 0,
  // further down, Enter confirms.
  player.PressKey(Key::Enter);
  Settle();
  EXPECT_EQ(TimesHeard(ProtocolId::NicknameChange), 0);
  player.Back();

  GivenTable("ResetCost", "ResetType,ResetCount,PriceType,PriceValue\n1,1,Gem,0\n");
  NicknamePopupUI::CreateNickNameChangePopup();
  Settle();
  player.Type("A");
  player.PressKey(Key::Enter);
  Settle();
  ExpectRefusal(SysMessageType::Login_InfoNickName);
  // Only the rest is typed, without touching the field again. It becomes Aces because the refused
  // A and the focus are still there.
  player.Type("ces");
  player.PressKey(Key::Enter);
  Settle();
  EXPECT_EQ(User().NickName, "Aces");
}

TEST_F(NicknameTest, APriceBeyondTheWalletIsRedAndOffersTheShop) {
  // The first price is 100, so the test has a meaning only if the wallet holds less.
  ASSERT_LT(User().money->GetTotalGem(), 100);
  NicknamePopupUI::CreateNickNameChangePopup();
  EXPECT_EQ(player.Find<Label>("lb_Price")->color, Common::GetMoneyNeedsColor());
  Confirm("Herons", "btnDia");
  EXPECT_EQ(UI().GetPopupCount(), 2);
  EXPECT_EQ(TimesHeard(ProtocolId::NicknameChange), 0);
}

TEST_F(NicknameTest, ACardIsRenamedForGoodAndGetsItsOwnNameBack) {
  // With the name left unchanged, both buttons simply close the popup.
  for (const char* button : {"btn_PlayerNickConfirm", "btn_DefaultNick"}) {
    NicknamePopupUI::PlayerNickPop(TutorialPlayer());
    Settle();
    player.Tap(button);
    EXPECT_EQ(UI().GetPopupCount(), 0) << button;
  }

  std::string told;
  NicknamePopupUI::PlayerNickPop(TutorialPlayer(), {Nobody, [&](Ref<UserPlayerData> card) { told = card->name(); }});
  // One letter, blanks alone and an emoji are refused with the same message. Unlike a team's name,
  // a card's may contain spaces, and the good one below keeps even its last.
  for (const char* bad : {"J", "    ", "\u3000\u3000", "Jo\U0001F600"}) {
    Confirm(bad, "btn_PlayerNickConfirm");
    ExpectRefusal(SysMessageType::Card_NameChange_Caution2);
  }
  EXPECT_EQ(TimesHeard(ProtocolId::PlayerNickChange), 0);
  Confirm("鈴木　一朗 ", "btn_PlayerNickConfirm");
  // The callback is given the card after the change, so it already reads the new name.
  EXPECT_EQ(told, "鈴木　一朗 ");

  RestartGame();
  EXPECT_EQ(TutorialPlayer()->name(), "鈴木　一朗 ");
  NicknamePopupUI::PlayerNickPop(TutorialPlayer());
  Confirm("", "btn_DefaultNick");
  EXPECT_EQ(TutorialPlayer()->name(), "Josie Maplewood");
}

}  // namespace
