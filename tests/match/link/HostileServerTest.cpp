// A battle server may send anything, at any moment. The game may log errors, but it neither crashes nor keeps the
// player.
#include "engine/base/Type.h"
#include "engine/transport/Socket.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/trials/Person.h"
#include "tests/match/link/ScriptedBattle.h"
#include "tests/support/Homebound.h"
#include "tests/support/LongRun.h"

namespace HostileServerTests {

using namespace ZezBattle;
using Kind = ZezBattle::ProtocolId;
using Message = ScriptedBattle::Message;

class Vandal {
 public:
  Vandal(ScriptedBattle& battle, int seed) : battle(battle), random(seed) {}

  bool Happens(float chance) { return random.Value() < chance; }
  template <class T>
  T OneOf(std::initializer_list<T> choices) {
    return choices.begin()[Below(choices.size())];
  }

  // One member, at any depth, becomes absurd.
  void Spoil(const Message& message) {
    Protocol& body = *message;
    const Type& type = Union::Of<Protocol>().Require(typeid(body)).record();
    if (type.fields.size() < 2) return;
    const Field& field = type.fields[1 + Below(type.fields.size() - 1)];
    Spoil(field.type(), field.In(dynamic_cast<void*>(&body)));
  }

  // False keeps it back.
  bool Maltreat(const Message& message) {
    switch (Below(8)) {
      case 0: return false;
      case 1: return battle.SayAsItIs(message), true;
      case 2: return battle.SayBytes(Garbled(Messages.Pack(message))), false;
      case 3: return battle.wire->Send(Garbled({9, 0, 0, 0x92, 0x65, 0x92, 0x66, 0xC0, 0})), true;
      default: return Spoil(message), true;
    }
  }

  // A message out of its turn: one that was said before, or one that might be said some time.
  void Interrupt() {
    const Message message = Messages.Unpack(Messages.Pack(Happens(0.5f) ? said[Below(said.size())] : Invented()));
    if (Happens(0.3f)) Spoil(message);
    battle.SayAsItIs(message);
  }

  // Anywhere within what a client lets pass.
  Ref<HittingDataA> Swing() {
    const auto swing = battle.Made<HittingDataA>(&HittingDataA::IsBunt, Happens(0.3f));
    swing->BallData = {
        random.Range(-180, 361),      random.Range(-90, 121),       OneOf({0.0f, 100.0f, random.Range(0.0f, 60.0f)}),
        OneOf<double>({0, 0, -5, 5}), OneOf<double>({1, 1, -5, 5}), OneOf<double>({1, 1, -5, 20})};
    swing->SwingTiming = Zez::SwingTiming::Good;
    swing->HitSpot = Zez::HitSpot(Below(8));
    return swing;
  }

  std::vector<Message> said{New<AliveA>()};

 private:
  size_t Below(size_t limit) { return random.Next() % limit; }

  Bytes Garbled(Bytes bytes) {
    const auto at = bytes.begin() + Below(bytes.size());
    if (Happens(0.7f)) {
      *at = uint8_t(random.Next());
    } else {
      bytes.erase(at, bytes.end());
    }
    return bytes;
  }

  void Spoil(const Type& type, void* value) {
    if (type.kind == TypeKind::Record && !type.fields.empty()) {
      const Field& field = type.fields[Below(type.fields.size())];
      Spoil(field.type(), field.In(value));
    } else if (type.IsHolder()) {
      const Contents held = type.contents(value);
      if (held.count == 0 || !type.element || Happens(0.1f)) return Clear(type, value);
      Spoil(type.element(), type.At(held.first, Below(held.count)));
    } else if (type.IsInteger()) {
      const int64_t old = GetInteger(type, value);
      while (!SetInteger(type, value,
                         OneOf<int64_t>({old + 1, old - 1, 0, -1, 2, 3, 9, 23, 127, 900, -900, INT16_MAX, INT32_MAX,
                                         INT32_MIN, INT64_MAX, INT64_MIN}))) {
      }
    } else if (type.kind == TypeKind::Float || type.kind == TypeKind::Double) {
      const double number = OneOf<double>({0, -1, 0.001, 4.9, -4.9, 19, 99, 1e30, INFINITY, NAN});
      if (type.kind == TypeKind::Float) {
        *static_cast<float*>(value) = number;
      } else {
        *static_cast<double*>(value) = number;
      }
    } else if (type.kind == TypeKind::Text) {
      *static_cast<Text*>(value) = OneOf<std::string>({"", "{0}{9}[", "../..", "PicId:-1", std::string(3000, 'W')});
    } else if (type.kind == TypeKind::Bool) {
      *static_cast<bool*>(value) ^= true;
    }
  }

  Message Invented() {
    const int64_t anybody = OneOf({UserData::Instance()->Suid, ScriptedBattle::Opponent});
    switch (Below(8)) {
      case 0: return Swing();
      case 1: return battle.Made<ChangePitcherSelectedA>(&ChangePitcherSelectedA::PitcherId, 200004 + Below(3));
      case 2: return battle.Made<ChangeShiftA>(&Shift::ShiftId, OneOf({1, 2, 3, 20, 25}));
      case 3: {
        const auto click = battle.Made<ClickBaseA>(&ClickBaseA::IsAllowed, true);
        click->HomeAway = HomeAway(Below(2));
        click->Base = Zez::Base(1 + Below(3));
        return click;
      }
      case 4:
        return OneOf<Message>({battle.Made<Disconnected>(&Disconnected::DisconnectedId, anybody), battle.saved,
                               battle.Made<BuntA>(&BuntA::IsActive, true), battle.End(), Rematch()});
      default: break;
    }
    const std::vector<int32_t> kinds = Union::Of<Protocol>().Tags();
    Message message;
    Union::Of<Protocol>().Find(kinds[Below(kinds.size())])->make(&message);
    if (const auto about = message.As<AboutPlayer>()) about->Suid = anybody;
    return message;
  }

  Message Rematch() const {
    const auto rematch = battle.Made<RematchAll>(&RematchAll::BattleStatusOption, battle.terms->BattleStatusOption);
    rematch->HomeTeam = battle.terms->AwayTeam;
    rematch->AwayTeam = battle.terms->HomeTeam;
    return rematch;
  }

  ScriptedBattle& battle;
  Random random;
};

class HostileServerTest : public ScriptedBattleTest {
 protected:
  // For half a minute or so, from some moment of a match; and always to one kind.
  void Suffer(int seed) {
    app.random = Random(seed);
    Vandal vandal(*battle, seed);
    const Kind hated = vandal.OneOf({Kind::None, Kind::None, Kind::BattleMatch, Kind::BattleMatch, Kind::GameEnd,
                                     Kind::TurnEndAll, Kind::PitchingStartA, Kind::ReconnectGameStart});
    const float rage = vandal.OneOf({0.0f, 0.03f, 0.15f}), interruptions = vandal.OneOf({0.0f, 0.03f, 0.15f});
    const TimeSpan begin = app.clock.realTime + Clock::Span(app.random.Range(0.0f, 50.0f));
    const TimeSpan end = begin + Clock::Span(30);
    const auto isRaging = [&] { return app.clock.realTime > begin && app.clock.realTime < end; };

    battle->terms->IsAiMatch = vandal.Happens(0.3f);
    if (vandal.Happens(0.5f)) std::swap(battle->terms->HomeTeam, battle->terms->AwayTeam);
    battle->rejoins = vandal.Happens(0.5f);
    battle->tamper = [&](const Message& message) {
      if (!message.As<AliveA>()) vandal.said.push_back(message);
      if (message.As<TurnStartAll>()) battle->swing = vandal.Happens(0.6f) ? vandal.Swing() : nullptr;
      if (const auto turn = message.As<TurnEndAll>()) {
        battle->saved->BattleTurnInfo = battle->lastSummary;
        turn->IsWrong = hated == Kind::TurnEndAll;
      }
      if (message->ProtocolId == hated) vandal.Spoil(message);
      return !isRaging() || !vandal.Happens(rage) || vandal.Maltreat(message);
    };

    Onlooker::Attend()->excuses = true;
    Person::Habits habits = Person::Practised;
    habits.bunts = habits.steals = habits.picksOff = 0.2f;
    Person::Sit(habits, seed);
    if (hated == Kind::ReconnectGameStart) {
      StartRejoin();
    } else {
      Search();
    }
    Homebound::Sit();
    battle->endsWithThisTurn = vandal.Happens(0.2f);
    (void)Await(
        [&] {
          if (isRaging() && vandal.Happens(interruptions)) vandal.Interrupt();
          return app.clock.realTime > end || Homebound::IsHome();
        },
        100);
    battle->endsWithThisTurn = true;
    ExpectToGetHome(600);
    battle->tamper = [](const Message&) { return true; };
  }
};

TEST_F(HostileServerTest, NothingThatItSendsKeepsThePlayerFromTheLobby) {
  AllowError("");
  for (int seed : Runs(6, 2000)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    Suffer(seed);
    battle = nullptr;
    RestartGame();
    Prepare();
  }
}

}  // namespace HostileServerTests
