// Two phones play every ball out themselves. After each turn they must have come to the same end.
#include <set>

#include "app/global/LiveBattle.h"
#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "match/Match.h"
#include "match/link/BattleClient.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/team/BattleTeamData.h"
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
  using Turn = std::vector<Ref<ZezBattle::BattleTurnInfo>>;  // Its summaries.

  // Both callbacks hold this, so a Wiretap has to stay where it was built while the phone is in
  // use. The second one is registered inside phone.Do, so that it reaches the Onlooker of this
  // phone and not of the other.
  explicit Wiretap(TwoPhones::Phone& phone) : phone(phone) {
    phone.line->tapped = [this](ByteView bytes) { Hear(bytes); };
    phone.Do([this] {
      Onlooker::Attend()->turnEnded.Add(
          {Nobody, [this](const TurnRecord& turn) { lastSeen = Rulebook::Describe(turn); }});
    });
  }

  std::vector<Turn> turns;
  std::string lastSeen;
  std::set<std::string> tried;

 private:
  // Takes a run of whole frames apart. The first two bytes, low byte first, give the length with
  // the header included, the third names the key, and the rest is the payload. Bytes 44 and 1 mean
  // 300 bytes, 297 of them payload. A frame that does not decrypt is passed over.
  void Hear(ByteView frames) {
    const auto client = phone.Do([] { return LiveBattle::Current().tcpClient.As<ZezBattle::BattleClient>(); });
    for (size_t length = 0; !frames.empty(); frames = frames.subspan(length)) {
      length = frames[0] | frames[1] << 8;
      if (const auto payload = client->KeyChain.Decrypt(KeyIndex(frames[2]), frames.subspan(3, length - 3)))
        Note(ZezBattle::Messages.Unpack(*payload));
    }
  }

  void Note(const Ref<ZezBattle::Protocol>& message) {
    using namespace ZezBattle;
    tried.insert(ToText(message->ProtocolId));
    // A turn opens with TurnStartQ, and both kinds of end add their summary to the newest turn.
    // The start has to be heard first, since turns.back() needs an entry.
    if (const auto start = message.As<TurnStartQ>()) {
      turns.emplace_back();
      if (!start->ApplySkills.empty()) tried.insert("a skill");
    }
    if (const auto end = message.As<TurnEndQ>(); end && !end->UsedConsumableItems.empty()) tried.insert("an item");
    if (const auto click = message.As<ClickBaseQ>()) tried.insert(click->SkipReady ? "a pick-off" : "a steal");
    if (const auto end = message.As<TurnEndQ>()) turns.back().push_back(end->BattleTurnInfo);
    if (const auto end = message.As<TurnEnd2Q>()) turns.back().push_back(end->BattleTurnInfo);
  }

  TwoPhones::Phone& phone;
};

bool Agree(const Wiretap::Turn& one, const Wiretap::Turn& other) {
  // Compares the contents, as the two phones hold separate objects. Turns with different numbers
  // of summaries do not agree.
  return std::ranges::equal(one, other, [](auto& a, auto& b) { return a->Equals(*b); });
}

std::string Told(const Wiretap::Turn& turn) {
  std::string told;
  for (const auto& summary : turn) told += "\n" + Print(summary);
  return told;
}

// A starter may not begin tired, and few halves are long enough to tire him.
void TireTheStarters(TwoPhones& world) {
  ASSERT_TRUE(world.RunUntil([&] { return world.Both([] { return bool(InGameController::Instance()); }); }));
  // Drawn once and given to both phones and both sides. Two separate draws would make the phones
  // disagree by themselves.
  const int pitchesLeft = world.lot.Range(1, 16);
  world.Both([=] {
    for (HomeAway side : BothSides) Game().GetTeam(side)->GetCurrentPitcher()->pitchAbleCount = pitchesLeft;
    return true;
  });
}

void PlayToTheEnd(TwoPhones& world) {
  ASSERT_TRUE(world.RunUntil([&] { return world.Both(TwoPhones::IsAtTheResult); }));
  // A match that the computer has taken over would say nothing about two phones agreeing, so it
  // counts as a failure.
  ASSERT_TRUE(world.Both([] { return !Game().IsAiPlay && !Game().IsBotPlay; }));
  const auto score = [] { return Game().m_data.m_score; };
  EXPECT_EQ(world.phones[0]->Do(score), world.phones[1]->Do(score));
}

TEST(Agreement, TwoPhonesComeToTheSameEndOfEveryTurn) {
  std::set<std::string> tried;
  for (int seed : Runs(2, 1000)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    TwoPhones world(seed, Stage::Account::Rich);
    // The names do not rank the phones: both get a random delay of their own below.
    Wiretap slow(*world.phones[0]), fast(*world.phones[1]);
    for (const auto& phone : world.phones) {
      phone->line->delay = world.lot.Range(0.0f, phone->line->longestDelay);
      phone->line->changeInASecond = 0.3f;
    }
    // One seed in four plays in the club league, and the weeks go round: seed 6 gives week 1, and
    // seed 242 gives 60 % 60 = 0 again.
    if (seed % 4 == 2) {
      constexpr int Weeks = 60;  // Enough for every rule of the league, and within the calendar.
      world.SearchInTheClubLeague(seed / 4 % Weeks);
    } else {
      world.Search();
    }
    TireTheStarters(world);
    // A fatal assertion leaves only the helper it stands in; this wrapper makes it end the test as
    // well.
    ASSERT_NO_FATAL_FAILURE(PlayToTheEnd(world)) << slow.lastSeen << fast.lastSeen;

    // Has to stop the test when it fails, because the loop uses the turn count of one phone to
    // index both lists.
    ASSERT_EQ(slow.turns.size(), fast.turns.size());
    for (size_t turn = 0; turn < slow.turns.size(); ++turn) {
      const Wiretap::Turn &one = slow.turns[turn], &other = fast.turns[turn];
      EXPECT_TRUE(Agree(one, other)) << "Turn " << turn << Told(one) << Told(other);
    }
    // Only the first phone's deeds are gathered, over the matches of the run.
    tried.merge(slow.tried);
  }
  // A short run plays too few matches to demand that each of these deeds turned up.
  if (!LongRun()) return;
  EXPECT_THAT(tried, testing::IsSupersetOf({"a skill", "an item", "a steal", "a pick-off", "BuntQ", "ChangeShiftQ",
                                            "ChangePitcherSelectedQ"}));
}

TEST(Agreement, WhenBothAskForARematchTheyPlayAgain) {
  TwoPhones world(3);
  Wiretap one(*world.phones[0]), other(*world.phones[1]);
  world.Search();
  ASSERT_NO_FATAL_FAILURE(PlayToTheEnd(world)) << one.lastSeen << other.lastSeen;
  world.RunSeconds(8);
  for (const auto& phone : world.phones) phone->player.Tap("btnRematch");
  // Leaving the result screen shows that the rematch has begun. Without this wait PlayToTheEnd
  // could take the old result for the new one.
  ASSERT_TRUE(world.RunUntil([&] { return world.Both([] { return !TwoPhones::IsAtTheResult(); }); }, 30));
  ASSERT_NO_FATAL_FAILURE(PlayToTheEnd(world)) << one.lastSeen << other.lastSeen;
  // Two games in the record prove that the second match was counted as one of its own.
  EXPECT_TRUE(world.Both([] { return UserData::Instance()->record->GameCount() == 2; }));
}

}  // namespace
