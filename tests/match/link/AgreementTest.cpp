// Two phones play every ball out themselves. After each turn they must have come to the same end.
#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "match/Match.h"
#include "match/link/BattleNetwork.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/modes/SuperSevenRecords.h"
#include "protocol/records/PlayerStatus.h"
#include "protocol/records/User.h"
#include "samples/match/Rulebook.h"
#include "tests/support/LongRun.h"
#include "tests/support/TwoPhones.h"

namespace {

// What a phone has told the server, turn by turn.
class Wiretap {
 public:
  struct Turn {
    std::vector<Ref<ZezBattle::BattleTurnInfo>> summaries;
    bool hasHit = false, hasCaught = false;
    std::string seen;  // By its onlooker.
  };

  explicit Wiretap(TwoPhones::Phone& phone) : phone(phone) {
    phone.line->tapped = [this](ByteView bytes) { Hear(bytes); };
    phone.Do([this] {
      Onlooker::Attend()->turnEnded.Add(
          {Nobody, [this](const TurnRecord& turn) { lastSeen = Rulebook::Describe(turn); }});
    });
  }

  std::vector<Turn> turns;
  std::string lastSeen;

 private:
  void Hear(ByteView frames) {
    const auto client = phone.Do([] { return BattleNetwork::Instance()->tcpClient; });
    for (size_t length = 0; !frames.empty(); frames = frames.subspan(length)) {
      length = frames[0] | frames[1] << 8;
      if (const auto payload = client->KeyChain.Decrypt(KeyIndex(frames[2]), frames.subspan(3, length - 3)))
        Note(ZezBattle::Messages.Unpack(*payload));
    }
  }

  void Note(const Ref<ZezBattle::Protocol>& message) {
    using namespace ZezBattle;
    if (message.As<TurnStartQ>()) turns.emplace_back();
    if (message.As<CatcherBallQ>()) turns.back().hasCaught = true;
    if (const auto swing = message.As<HittingDataQ>()) turns.back().hasHit = swing->BallData->V > 0;
    if (const auto end = message.As<TurnEndQ>()) turns.back().summaries.push_back(end->BattleTurnInfo);
    if (const auto end = message.As<TurnEnd2Q>()) turns.back().summaries.push_back(end->BattleTurnInfo);
  }

  TwoPhones::Phone& phone;
};

// The one disagreement that the protocol leaves room for: the line has grown so much slower during a pitch that the
// pitching phone's catcher has the ball before the swing arrives.
bool SwingCameTooLate(const Wiretap::Turn& one, const Wiretap::Turn& other) {
  return (one.hasHit && other.hasCaught) || (other.hasHit && one.hasCaught);
}

bool Agree(const Wiretap::Turn& one, const Wiretap::Turn& other) {
  return std::ranges::equal(one.summaries, other.summaries, [](auto& a, auto& b) { return a->Equals(*b); });
}

TEST(Agreement, TwoPhonesComeToTheSameEndOfEveryTurn) {
  int turns = 0, lateSwings = 0;
  for (int seed : Runs(2, 1000)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    TwoPhones world(seed, Stage::Account::Rich);
    Wiretap slow(*world.phones[0]), fast(*world.phones[1]);
    for (const auto& phone : world.phones) phone->line->longestDelay = 0.3f;
    world.Search();
    ASSERT_TRUE(world.RunUntil([&] { return world.Both(TwoPhones::IsAtTheResult); })) << slow.lastSeen << fast.lastSeen;

    ASSERT_FALSE(world.Both([] { return Game().IsAiPlay; }));
    ASSERT_EQ(slow.turns.size(), fast.turns.size());
    for (size_t turn = 0; turn < slow.turns.size(); ++turn, ++turns) {
      const Wiretap::Turn &one = slow.turns[turn], &other = fast.turns[turn];
      if (SwingCameTooLate(one, other)) {
        ++lateSwings;
      } else if (!Agree(one, other)) {
        std::string both;
        for (const auto* side : {&one, &other}) {
          for (const auto& summary : side->summaries) both += "\n" + Print(summary).substr(0, 420);
        }
        ADD_FAILURE() << "Turn " << turn << both;
      }
    }
    const auto score = [] { return Game().m_data.m_score; };
    EXPECT_EQ(world.phones[0]->Do(score), world.phones[1]->Do(score));
  }
  if (LongRun()) std::printf("Note: %d of %d turns had a swing that came too late\n", lateSwings, turns);
  EXPECT_LE(lateSwings, std::max(turns / 10, 3));
}

}  // namespace
