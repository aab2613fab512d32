// What players have done for their cards between matches is there in the next one.
#include "protocol/player/SkillMessages.h"
#include "tests/localserver/battle/BattleTest.h"

namespace Scripted {
namespace {

// The level is written straight into the account, but the skill is equipped by a request, as a
// player would do it, and before either of the two enters.
TEST_F(BattleTest, AnEquippedSkillComesToBothPhones) {
  constexpr int Hitter = 100001;
  const Ref<Peer> owner = NewPeer(), other = NewPeer();
  Kept<LocalServer::Collection>(owner)->Find(Hitter)->Level = 11;
  PlayerSkillEquipReq request;
  request.PlayerBasicId = Hitter;
  request.SkillSlotIndex = 1;
  const int skill = owner->phone.Ask(request)->SkillId;

  owner->Enter();
  other->Enter();
  for (const Ref<Peer>& peer : {owner, other}) {
    const auto match = peer->Await<BattleMatch>(1.2f);
    ASSERT_TRUE(match);
    // Chosen by the owner's side for both phones, so the other player's copy of the match is
    // checked for the same card.
    const auto& team = owner->side == HomeAway::Home ? match->HomeTeam : match->AwayTeam;
    const auto card = team->BattleTeam->Batters.Find([](const auto& batter) { return batter->BasicId == Hitter; });
    EXPECT_EQ(card->PlayerSkillIds[1], skill);
  }
}

}  // namespace
}  // namespace Scripted
