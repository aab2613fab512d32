// What the owner changes of the club, by touches.
#include "core/ui/Open.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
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

  Ref<Zez::ClubInfo> told;
};

TEST_F(ClubEditTest, ANewNameIsAnotherOfTwoToTwelveUnits) {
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

}  // namespace
