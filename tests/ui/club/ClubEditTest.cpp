// What the owner changes of the club, by touches.
#include "core/ui/Open.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Sprite.h"
#include "localserver/features/club/Club.h"
#include "model/account/MoneyManage.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "samples/club/SampleClub.h"
#include "tests/support/LobbyTest.h"
#include "ui/club/ClubEditPopupUI.h"
#include "ui/club/ClubNameChangePopupUI.h"

using ZezGame::ProtocolId;

namespace {

class ClubEditTest : public RichLobbyTest {
 protected:
  ClubEditTest() { JoinSampleClub(*server); }

  // As the server has the club now.
  Ref<Zez::ClubInfo> Club() {
    // The callback writes to this local by reference, so Settle has to let the answer arrive
    // before the method returns. The request takes its Seq from myClub, so the player must still
    // be in a club when this is called.
    Ref<Zez::ClubInfo> club;
    const auto message = New<ZezGame::ClubInfoGetReq>();
    message->ClubSeq = User().myClub->Seq;
    Quintaro2WebClient::Request(message, true,
                                {Nobody, [&club](Ref<ZezGame::ClubInfoGetRes> answer) { club = answer->ClubInfo; }});
    Settle();
    return club;
  }

  void OpenSettings(const Ref<Zez::ClubInfo>& club) {
    Open<ClubEditPopupUI>()->Setting(club, {Nobody, [this](Ref<Zez::ClubInfo> changed) { told = changed; }});
  }

  // What the popup last reported back. It stays null until a change has gone through, so the tests
  // also use it to show that nothing was reported.
  Ref<Zez::ClubInfo> told;
};

TEST_F(ClubEditTest, SettingsAreSavedTogether) {
  OpenSettings(Club());
  TapText("By Approval");
  Tap("trophyLimitUpBtn");
  player.Find<InputField>("inputNotice")->SetText("부엉이 フクロウ 貓頭鷹");
  Tap("recommendBtn");
  // Edits stay in the popup until Apply, which sends them in one go.
  EXPECT_FALSE(told);
  TapText("Apply");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_EQ(told->ClubInfoBasic->JoinCondition, Zez::ClubJoinCondition::Approval);
  EXPECT_EQ(User().myClub->TrophyLimit, 100);

  const auto club = Club();
  EXPECT_EQ(club->Introduce, "부엉이 フクロウ 貓頭鷹");
  EXPECT_EQ(club->ClubRecommendState, Zez::ClubRecommendState::Recommending);
  OpenSettings(club);
  Tap("recommendBtn");  // It stays until its time is over.
  requests.clear();
  TapText("Apply");
  // The club is recommended already, so the tap must not ask for it again in the request.
  EXPECT_FALSE(requests.back().Protocol.As<ZezGame::ClubEditReq>()->ClubRecommend);

  // A text of 240 letters is put straight into the record handed to the popup. Applying without
  // touching the field must send it back whole rather than cut to the field's limit.
  club->Introduce = std::string(240, 'a');
  OpenSettings(club);
  TapText("Apply");
  EXPECT_EQ(Club()->Introduce, club->Introduce) << "longer than what may be typed here";
}

TEST_F(ClubEditTest, NameCountryAndSizeCostGemsAndChangeAtOnce) {
  const auto club = Club();
  const int64_t gems = User().money->GetTotalGem();
  OpenSettings(club);
  Tap("nation");
  TapText(" Uruguay");
  Tap("btn_Pay");
  EXPECT_EQ(told->ClubInfoBasic->Country, "UY");
  EXPECT_TRUE(player.Sees("Uruguay"));
  // The price is read from the club as it was fetched before the move, and later costs are counted
  // from this balance: 300 for the name, then 100 more for the places, 400 together.
  const int64_t afterMove = gems - club->ClubInfoBasic->CountryChangeCost;
  EXPECT_EQ(User().money->GetTotalGem(), afterMove);

  TapText("Rename Club");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  player.Find<InputField>("inputName")->SetText("Herons");
  // The button takes up the new text in a frame of its own, so a frame has to pass before the tap.
  RunFrames();
  Tap("changeBtn");
  EXPECT_EQ(told->ClubInfoBasic->Name, "Herons");
  EXPECT_EQ(User().money->GetTotalGem(), afterMove - 300);

  // The popup is opened on the club as last reported, which already has the new country and name.
  OpenSettings(told);
  TapText("Expand");
  Tap("btnBuy");
  EXPECT_EQ(told->ClubInfoBasic->MemberMaxCount, 22);
  EXPECT_EQ(User().money->GetTotalGem(), afterMove - 400);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  // One expansion to 22 uses up what the club may buy, so the server refuses more and the reopened
  // popup greys the button out.
  EXPECT_FALSE(Club()->CanUpgradeMember);
  OpenSettings(Club());
  EXPECT_FALSE(player.Find<Button>("expandMemberBtn")->interactable);
}

TEST_F(ClubEditTest, WhoHasBeenRemovedMeanwhileLearnsItAndIsFree) {
  OpenSettings(Club());
  // The removal happens on the server only. The client still believes in its club and learns the
  // truth from the refusal of Apply, which clears myClub and leaves a single popup to close.
  OnServer([](LocalServer::Call& call) { LeaveClub(call, *ClubOf(call), call.account->Suid, true); });
  TapText("Apply");
  EXPECT_FALSE(told);
  EXPECT_FALSE(User().myClub);
  EXPECT_EQ(UI().GetPopupCount(), 1);
  player.Back();
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("No Club"));
}

TEST_F(ClubEditTest, ANewNameIsAnotherOfTwoToTwelveUnits) {
  // An owl counts as two units, so six make 12 and are accepted while seven make 14 and are not.
  // Owls Nest would fit with its 9 units but is the name the club already has.
  const std::vector<std::pair<std::string, bool>> cases = {
      {"Owls Nest", false},     {"O", false},           {"Owls", true},           {"TwelveLetter", true},
      {"ThirteenChars", false}, {"🦉🦉🦉🦉🦉🦉", true}, {"🦉🦉🦉🦉🦉🦉🦉", false}};
  Open<ClubNameChangePopupUI>()->Setting("Owls Nest", {});
  for (const auto& [name, mayBe] : cases) {
    player.Find<InputField>("inputName")->SetText(name);
    RunFrames();
    EXPECT_EQ(player.Find<Button>("changeBtn")->interactable, mayBe) << name;
  }
}

TEST_F(ClubEditTest, AClubIsDissolvedOnlyOnASecondWord) {
  OpenSettings(Club());
  TapText("Disband Club");
  TapText("Cancel");
  // Cancelling the question must send nothing, so the club is still there for the second attempt.
  EXPECT_EQ(TimesHeard(ProtocolId::ClubDismiss), 0);
  TapText("Disband Club");
  EXPECT_EQ(player.Find<Sprite>("OKBtn")->image, "Btn_Red");
  TapText("OK");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_FALSE(User().myClub);
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("No Club"));
  // Having dissolved the club counts as leaving it, so the way to the clubs is answered with a
  // notice for now.
  Tap("btn_Club");
  EXPECT_TRUE(player.Sees("left a club recently"));
}

}  // namespace
