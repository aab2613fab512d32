#include "localserver/features/club/Club.h"
#include "protocol/club/ClubRecords.h"
#include "tests/localserver/features/PlayerTest.h"

using namespace LocalServer;

namespace {

class ClubsTest : public SettledPlayerTest {};

TEST_F(ClubsTest, TheComputersClubsAreFullOfRivalsAndEachRivalIsInOne) {
  Behind([&](Call& call) {
    std::set<int64_t> members;
    for (const int64_t seq : AllClubs(call)) {
      const auto club = FindClub(call, seq);
      EXPECT_TRUE(club->Master());
      for (const auto& mate : club->Mates) {
        EXPECT_TRUE(members.insert(mate->Suid).second) << mate->Suid;
        EXPECT_EQ(ClubNumberOf(call, mate->Suid), seq);
      }
      const auto shown = SummaryOf(call, *club);
      EXPECT_LT(shown->MemberCount, shown->MemberMaxCount);
    }
    EXPECT_GT(members.size(), 1200);
    EXPECT_LT(members.size(), RivalCount);
    EXPECT_EQ(FindClub(call, 100)->TrophyLimit, 0);
  });
}

TEST_F(ClubsTest, AClubKnowsItsMembersAndTheyKnowIt) {
  int64_t own = 0;
  Behind([&](Call& call) {
    own = FoundClub(call, "Owls")->Seq;
    JoinClub(call, own, 12);
    JoinClub(call, own, 3);
  });
  Restart();
  Behind([&](Call& call) {
    EXPECT_EQ(ClubOf(call)->Mates.Count(), 3);
    EXPECT_EQ(ClubNameOf(call, 12), "Owls");
    LeaveClub(call, *ClubOf(call), 12);
    EXPECT_EQ(ClubNumberOf(call, 12), 0);
    DissolveClub(call, *ClubOf(call));
    EXPECT_FALSE(ClubOf(call));
    EXPECT_FALSE(FindClub(call, own));
    EXPECT_EQ(ClubNumberOf(call, 3), 0);
  });
}

}  // namespace
