#include "app/common/LobbyModels.h"
#include "engine/base/Format.h"
#include "engine/scene/Layers.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "match/character/CharacterManager.h"
#include "samples/cards/SampleCard.h"
#include "tests/support/ClientTest.h"

namespace {

class CharacterTest : public ClientTest {
 protected:
  using Role = CharacterLoadType;

  static Ref<CharacterManager> Load(const Ref<UserPlayerData>& card, DefencePosition position, Role role) {
    const auto model = CharacterLoader::LoadCharacter(position, *card, Zez::HomeAway::Home, 1, true);
    const auto character = model->Get<CharacterManager>();
    character->SetCharacter(card, role, role, position);
    return character;
  }
};

TEST_F(CharacterTest, ARoleShowsItsShareOfThePositionsGear) {
  struct Case {
    int card;
    DefencePosition position;
    Role role;
    const char* parts;
    bool leftHanded;
    const char* renderLayer;
  };
  using enum DefencePosition;
  // 100051 bats left and throws right, and has both guards; so has 100066, who wears a one-piece costume.
  const Case cases[] = {
      {100051, B3, Role::Batter, "Cap Helmet BattingGlove ArmGuard FootGuard Bat", true, "Batter"},
      {100051, B3, Role::BatterRunner, "Cap Helmet BattingGlove ArmGuard FootGuard", true, "Runner"},
      {100051, B3, Role::Runner, "Cap Helmet BattingGlove", true, "Runner"},
      {100051, B3, Role::Fielder, "Cap Glove", false, "IF"},
      {100051, CF, Role::Fielder, "Cap Glove", false, "OF"},
      {100051, DH, Role::Fielder, "Cap", false, "IF"},
      {100066, B1, Role::Batter, "Cap BattingGlove Bat", false, "Batter"},
      {100009, C, Role::Batter, "Cap Helmet BattingGlove FootGuard Bat", false, "Batter"},
      {100009, C, Role::Catcher, "Cap Mask Protect GloveC", false, "Catcher"},
      {100009, C, Role::Fielder, "Cap GloveC", false, "IF"},
      {200002, P, Role::Pitcher, "Cap Glove", true, "Pitcher"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(Format("{0} at {1} as {2}", one.card, one.position, one.role));
    const Ref<CharacterManager> character = Load(SampleCard(one.card), one.position, one.role);
    EXPECT_EQ(Join(character->figure->Worn().parts, " "), one.parts);
    EXPECT_EQ(character->figure->IsLeftHanded(), one.leftHanded);
    EXPECT_EQ(character->figure->Bone("Bip001 Head")->layer, Layers::Named(one.renderLayer));
  }
}

TEST_F(CharacterTest, OnlyTheRolesLayerPlays) {
  const Ref<UserPlayerData> card = SampleCard(100051);
  const Ref<CharacterManager> character = Load(card, DefencePosition::B3, Role::Batter);
  Animator& anim = *character->anim;
  auto weightOf = [&](const char* layer) { return anim.LayerWeight(anim.LayerIndex(layer)); };

  character->SetCharacter(card, Role::Runner, Role::Runner);
  EXPECT_EQ(weightOf("Batter"), 0);
  EXPECT_EQ(weightOf("Runner"), 1);
  EXPECT_TRUE(anim.IsIn("Empty"));

  character->figure->ShowPart("Ball");
  character->object->Hide();
  character->SetCharacter(card, Role::Runner, Role::Runner);
  EXPECT_TRUE(character->object->IsShown());
  EXPECT_TRUE(character->figure->IsPartShown("Ball")) << "the same role is not dressed again";

  character->SetAnimatorLayer("");
  EXPECT_EQ(weightOf("Runner"), 0);
  EXPECT_TRUE(anim.IsIn("Idle"));
}

TEST_F(CharacterTest, AnotherUniformChangesNothingElse) {
  const Ref<UserPlayerData> card = SampleCard(200036);
  card->equippedCostume = 0;  // A one-piece player without the costume.
  const Ref<SceneObject> model = Common::CreateLobbyPlayerHomeModel(card, Zez::HomeAway::Home, 1);
  CharacterLoader::SetUniform(model, Zez::HomeAway::Away, 3);
  const Dress expected{"200036", "Fat", "Skin02", "Badgers", true, "", 75, {"Cap", "Glove"}};
  EXPECT_TRUE(model->Get<Figure>()->Worn() == expected);
}

TEST_F(CharacterTest, TheLobbyLoopGoesThroughFourPosesInOneOrder) {
  const auto character =
      Common::CreateLobbyPlayerModel(SampleCard(100009), Zez::HomeAway::Home, 1)->Get<CharacterManager>();
  EXPECT_FALSE(character->figure->IsPartShown("Helmet"));
  character->LobbyLoopAniStart();
  character->LobbyLoopAniStart();

  std::vector<std::string> poses{character->anim->StateName()};
  while (poses.size() < 8) {
    ASSERT_TRUE(RunUntil([&] { return character->anim->StateName() != poses.back(); }, 6));
    poses.push_back(character->anim->StateName());
  }
  const std::vector first(poses.begin(), poses.begin() + 4), second(poses.begin() + 4, poses.end());
  EXPECT_THAT(first, testing::UnorderedElementsAre("Idle", "ProvokeRight", "Win", "Lose"));
  EXPECT_EQ(first, second);
}

}  // namespace
