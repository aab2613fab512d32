#include "core/CameraManager.h"
#include "engine/render/Camera.h"
#include "engine/widgets/Sprite.h"
#include "match/character/CharacterManager.h"
#include "match/hud/skills/InGameSkillAlert.h"
#include "match/hud/skills/SkillLooks.h"
#include "match/hud/skills/UISkillTexts.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "samples/match/hud/SkilledCards.h"
#include "tests/match/hud/HudTest.h"
#include "tests/support/MatchSkills.h"

namespace {

class SkillDisplaysTest : public HudTest {
 protected:
  using Role = InGameSkillManager::PlayerType;

  // Kinds of skills. The first five are abilities.
  static constexpr int OfBatter = 102, OfRunner = 126, OfFielder = 136, OfPitcher = 147, ForInfield = 164;
  static constexpr int SweetSpot = 202, InTheGroove = 401, MoundPresence = 405;

  static Row<QuintaroTable::Skill> RowOf(int kind) { return Tables().skillTable[SkillOfKind(kind)]; }
  static Ref<InGameSkill> BattersSkill(const Row<QuintaroTable::Skill>& row) {
    return New<InGameSkill>(InGameSkill{Ref<UserPlayerData>(Game().GetNowHitter()), row});
  }
  static void Tell(int kind, Role role = Role::Batter) {
    Hud().skillTexts->SetSkillText(BattersSkill(RowOf(kind)), role, 0);
  }

  // Their heights, from the lowest.
  static std::vector<float> Banners() {
    std::vector<float> heights;
    for (const Ref<UISkillText>& banner : Hud().skillTexts->object->GetAllBelow<UISkillText>(SceneObject::Hidden::Skip))
      heights.push_back(banner->object->position.y);
    std::ranges::sort(heights);
    return heights;
  }
  std::string IconOn(const std::string& layout) const {
    const Ref<Sprite> icon = player.Find<Sprite>(layout + "/skillIcon");
    return icon && icon->IsLive() ? icon->image : "";
  }
};

TEST_F(SkillDisplaysTest, BannersStartHalfASecondApartAndTheSameWaitsOnlyOnce) {
  Enter();
  for (int kind : {OfBatter, OfBatter, OfRunner, OfFielder}) Tell(kind);
  RunSeconds(0.4f);
  EXPECT_EQ(Banners(), std::vector<float>({0}));
  Tell(OfBatter);
  Tell(OfFielder);
  RunSeconds(0.9f);
  EXPECT_EQ(Banners(), std::vector<float>({0, 46, 92}));
  RunSeconds(1.2f);
  EXPECT_EQ(Banners(), std::vector<float>({0, 46, 92}));  // The first has gone, and has come again.
  RunSeconds(1.6f);
  EXPECT_TRUE(Banners().empty());
}

TEST_F(SkillDisplaysTest, ABannerNamesItsTargetAndIsColouredByItsKind) {
  const struct {
    int kind;
    Role role;
    const char *target, *backs;
  } cases[] = {{SweetSpot, Role::Batter, "Batter", "1000"},     {OfRunner, Role::Runner1B, "Runner on 1st", "1010"},
               {OfFielder, Role::SS, "Shortstop", "0001"},      {ForInfield, Role::B1, "Infielders", "1000"},
               {MoundPresence, Role::Batter, "Batter", "0100"}, {OfBatter, Role::DH, "", "1000"}};
  Enter();
  for (const auto& [kind, role, target, backs] : cases) {
    Tell(kind, role);
    RunSeconds(0.5f);
    EXPECT_EQ(Reads("skillTexts/targetLbl2"), target);
    std::string lit;
    for (const Ref<SceneObject>& part : player.Find("skillTexts/banner")->Children()) {
      if (part->name == "back") lit += part->IsShown() ? '1' : '0';
    }
    EXPECT_EQ(lit, backs) << kind;
    RunSeconds(2);
  }
}

TEST_F(SkillDisplaysTest, BoardsFollowEachOtherAndTheSameIsQueuedOnce) {
  Enter();
  for (int kind : {OfFielder, OfBatter, OfFielder}) Hud().skillAlert->Add(BattersSkill(RowOf(kind)), 1);
  RunSeconds(0.9f);
  EXPECT_TRUE(player.Texts("skillAlert").empty());
  RunSeconds(2);
  EXPECT_TRUE(Shows("GreenBoard"));
  EXPECT_EQ(Reads("skillAlert/skillName"), "Gap Patrol");
  RunSeconds(0.3f);
  EXPECT_FALSE(Shows("GreenBoard"));
  EXPECT_TRUE(Shows("RedBoard"));
  RunSeconds(2);
  EXPECT_TRUE(player.Texts("skillAlert").empty());
}

TEST_F(SkillDisplaysTest, TheUsersAbilityGetsTheBoardTheOpponentsABannerAndAPlainSkillAnIconToo) {
  const struct {
    int kind;
    bool isMine, board, banner, icon;
  } cases[] = {{OfBatter, true, true, false, false},
               {OfPitcher, false, false, true, false},
               {SweetSpot, true, false, true, true},
               {InTheGroove, false, false, true, true}};
  Enter({.prepare = [](BattleTeamData& mine, BattleTeamData&) {
    mine.GetHitterData(8)->playerSkillList = {SkillOfKind(SweetSpot)};
  }});
  for (const auto& [kind, isMine, board, banner, icon] : cases) {
    SCOPED_TRACE(kind);
    InGameSkillManager::ApplySkill(
        isMine ? InGameSkillManager::SkillOwner{Game().GetNowHitter(), HomeAway::Away, Role::Batter}
               : InGameSkillManager::SkillOwner{Game().GetNowPitcher(), HomeAway::Home, Role::Pitcher},
        RowOf(kind));
    InGameSkillManager::SkillDisplay(AppearTimingType::Appear_BatterSet);
    InGameSkillManager::InitSkill(isMine ? ApplyTimingType::AT_BatterTurn : ApplyTimingType::AT_PitcherTurn);
    RunSeconds(0.6f);
    EXPECT_EQ(!player.Texts("skillAlert").empty(), board);
    EXPECT_EQ(Banners().size(), banner);
    EXPECT_EQ(IconOn("IngameAbilityUI"), icon ? IconOfSkill(*RowOf(kind)) : "");
    EXPECT_EQ(player.Find<Sprite>("Facing/Icon")->image, IconOfSkill(*RowOf(kind)));
    RunSeconds(2.2f);
  }
}

TEST_F(SkillDisplaysTest, APenaltyIsMarkedOverWhomItWeakens) {
  Enter();
  InGameSkillManager::ApplySkill({Game().GetNowPitcher(), HomeAway::Home, Role::Pitcher}, RowOf(MoundPresence));
  InGameSkillManager::SkillDisplay(AppearTimingType::Appear_BatterSet);
  RunSeconds(0.6f);
  EXPECT_EQ(IconOn("IngameAbilityUI"), "");
  EXPECT_EQ(IconOn("Skillattack"), "Icon_SkillMoundPresence");
  const Vec3 head = InGame().GetNowBatterObject()->Get<CharacterManager>()->Head()->WorldPosition();
  EXPECT_NEAR(player.PixelOf("Skillattack").x, CameraManager::Instance()->mainCamera->WorldToScreen(head).x, 5);
}

TEST_F(SkillDisplaysTest, TheComputersPitcherShowsHisSkillsToANewBatterOnly) {
  Enter({.prepare = [](BattleTeamData&, BattleTeamData& other) {
    other.GetCurrentPitcher()->playerSkillList = {SkillOfKind(InTheGroove)};
  }});
  RunSeconds(0.6f);
  EXPECT_EQ(Banners().size(), 1);
  TakePitches("b");
  RunSeconds(0.6f);
  EXPECT_TRUE(Banners().empty());
}

TEST_F(SkillDisplaysTest, IconsOverAHeadTakeTurnsAndDoNotStallWhenHidden) {
  Enter();
  CharacterManager& batter = *InGame().GetNowBatterObject()->Get<CharacterManager>();
  for (int kind : {SweetSpot, OfRunner, SweetSpot}) batter.SetDebuffSkillIcon(SkillOfKind(kind));
  RunSeconds(1.4f);
  EXPECT_EQ(IconOn("Skillattack"), "Icon_SkillSweetSpot");
  RunSeconds(0.2f);
  EXPECT_EQ(IconOn("Skillattack"), "Icon_SkillPickpocket");
  RunSeconds(1.5f);
  EXPECT_EQ(IconOn("Skillattack"), "");

  batter.SetDebuffSkillIcon(SkillOfKind(SweetSpot));
  player.Find("Skillattack")->Hide();
  batter.SetDebuffSkillIcon(SkillOfKind(OfRunner));
  RunFrames(1);
  EXPECT_EQ(IconOn("Skillattack"), "Icon_SkillPickpocket");
  EXPECT_EQ(player.Find("Skillattack")->scale.x, 1);

  InGame().GetDefenderObject(DefencePosition::C)->Get<CharacterManager>()->SetSkillIcon(SkillOfKind(SweetSpot));
  RunFrames(1);
  EXPECT_EQ(player.Find("IngameAbilityUI")->scale.x, 0);  // The batter's shot leaves him out.
}

TEST_F(SkillDisplaysTest, TheWordsOfEveryKindFitTheBannerAndTheBoard) {
  Enter();
  const Ref<UISkillText> banner = player.Find<UISkillText>("poolTexts");
  const Ref<InGameSkillInfo> board = player.Find<InGameSkillInfo>("RedBoard");
  banner->object->Show();
  std::map<int, Row<QuintaroTable::Skill>> strongest;
  for (const auto& row : Tables().skillTable.All()) strongest[row->SkillBasicId] = row;
  for (const auto& [kind, row] : strongest) {
    banner->Setting(BattersSkill(row), Role(+Role::RunnerBatter + kind % 18));
    board->Setting(*BattersSkill(row));
    player.Inspect();
  }
}

TEST_F(SkillDisplaysTest, AMatchBetweenSkilledTeamsPlaysOut) {
  Enter({.first = true, .autoPlay = true, .prepare = [](BattleTeamData& mine, BattleTeamData& other) {
           TeachSkills(mine);
           TeachSkills(other);
         }});
  size_t mostBanners = 0;
  Stage::RunUntil("the result", [&] {
    mostBanners = std::max(mostBanners, Banners().size());
    return InGame().m_state == State::GameResult;
  });
  EXPECT_GE(mostBanners, 2);
  EXPECT_LE(mostBanners, 5);  // More would reach the board.
}

}  // namespace
