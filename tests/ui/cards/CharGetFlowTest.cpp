/*
 * Plays the show for a newly received card and checks its order: the card appears, the copies and
 * the player arrive together with a fanfare, then the details follow and the way out opens.
 * Present starts the show on a sample card, and the tests either let time pass or tap to jump
 * ahead. The music and the closing callback are checked as well, since both reach beyond the show
 * itself.
 */
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/character/CharacterManager.h"
#include "samples/cards/SampleCard.h"
#include "tables/cards/CardTables.h"
#include "tests/support/LobbyTest.h"
#include "tests/support/LongRun.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/CharGetFlow.h"
#include "ui/cards/UIModelView.h"

namespace {

class CharGetFlowTest : public LobbyTest {
 protected:
  // Reads the data of the card widget, not the card given to Present, because the two differ until
  // the fanfare.
  int ShownCopies() const { return player.Find<CardUI>("playerCard")->playerData->count; }
  Ref<CharacterManager> Character() const { return player.Find<UIModelView>("modelView")->GetCharacterManager(); }
  auto Fanfares() const { return std::ranges::count(heard, "Effect_CardLevelUpComplete"); }
  void TapAnywhere() { player.TapAt({20, 20}); }
};

TEST_F(CharGetFlowTest, TheCardArrivesThenThePlayerThenTheWayOut) {
  const Ref<UserPlayerData> card = SampleCard(100050, {.count = 4});
  // The figure must appear without this costume, yet the caller's card must keep it, so the show
  // may not clear it on the card it was given.
  card->equippedCostume = 1000501;
  bool closed = false;
  const Ref<CharGetFlow> flow = CharGetFlow::Present(*card, {Nobody, [&] { closed = true; }});

  RunSeconds(1);
  EXPECT_EQ(ShownCopies(), 0);
  EXPECT_THAT(heard, testing::Contains("Effect_CardOpen"));
  // Too early to leave: the reference would turn false if Back had closed the show.
  player.Back();
  ASSERT_TRUE(flow);
  ASSERT_TRUE(RunUntil([&] { return Fanfares() == 1; }, 1));
  EXPECT_EQ(ShownCopies(), 4);
  EXPECT_TRUE(Character()->anim->IsIn("Stay"));
  EXPECT_EQ(Character()->figure->Worn().costume, "") << "he arrives in the team's uniform";
  EXPECT_EQ(card->equippedCostume, 1000501);

  RunSeconds(3);
  EXPECT_TRUE(player.Sees("Goliath Pruitt"));
  EXPECT_TRUE(player.Sees("Ability"));
  EXPECT_TRUE(AudioManager::Instance()->IsBGMPlaying("Sound/BGM/KX_BGM_09"));
  player.Back();
  RunSeconds(3);
  EXPECT_TRUE(closed);
  EXPECT_TRUE(AudioManager::Instance()->IsBGMPlaying("Sound/KX_BGM_01"));
}

TEST_F(CharGetFlowTest, WheneverItIsTappedTheTurningPointComesOnce) {
  // One very early tap and then seven frames in a row, so that a tap is tried at frame precision
  // around the moment when the show turns by itself. The second tap follows in the same frame and
  // must not bring another fanfare.
  for (int frames : {2, 66, 67, 68, 69, 70, 71, 72}) {
    heard.clear();
    CharGetFlow::Present(*SampleCard(200001));
    RunFrames(frames);
    TapAnywhere();
    TapAnywhere();
    EXPECT_EQ(ShownCopies(), 1) << frames;
    RunSeconds(frames == 2 ? 0.3f : 1.5f);
    EXPECT_EQ(Fanfares(), 1) << frames;
    player.Tap("btn_Close");
    EXPECT_EQ(UI().GetPopupCount(), 0);
  }
}

TEST_F(CharGetFlowTest, ACardWithoutAnAbilityShowsNone) {
  const Ref<UserPlayerData> card = SampleCard(200036);
  // Without a skill the whole "Ability" part has to stay away, while the pitcher's own stats still
  // appear.
  card->uniqueSkillID = 0;
  CharGetFlow::Present(*card);
  RunSeconds(5);
  EXPECT_TRUE(player.Sees("Velocity"));
  EXPECT_FALSE(player.Sees("Contact"));
  EXPECT_FALSE(player.Sees("Ability"));
}

TEST_F(CharGetFlowTest, TheLobbysMusicDoesNotFollowItIntoAnotherScene) {
  const Ref<CharGetFlow> flow = CharGetFlow::Present(*SampleCard(100001));
  RunSeconds(3);
  // The scene ends while the show is open. Closing normally brings the lobby's track back, which
  // must not happen here.
  Scenes::Current().End({flow->object});
  RunSeconds(3);
  EXPECT_FALSE(AudioManager::Instance()->IsBGMPlaying("Sound/KX_BGM_01"));
}

// Every name, story, ability and pitch has to fit, and every figure to be dressed.
TEST_F(CharGetFlowTest, EveryCardHasItsShow) {
  std::vector<int> ids;
  for (const auto& row : Tables().batterBasicTable.All()) ids.push_back(row->BatterBasicId);
  for (const auto& row : Tables().pitcherBasicTable.All()) ids.push_back(row->PitcherBasicId);
  for (int run : Runs(12, static_cast<int>(ids.size()))) {
    // Steps of 11 wrap round the list. Consecutive runs still meet each card once, as long as the
    // number of cards is not a multiple of 11.
    const size_t i = run * 11 % ids.size();  // The short form too meets every rarity.
    const Ref<CharGetFlow> flow = CharGetFlow::Present(*SampleCard(ids[i]));
    // The tap jumps to the fanfare, so a little over half a second is enough before btn_Close
    // works.
    TapAnywhere();
    RunSeconds(0.6f);
    player.Tap("btn_Close");
    ASSERT_FALSE(flow) << ids[i];
  }
}

}  // namespace
