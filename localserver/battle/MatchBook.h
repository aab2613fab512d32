// What the server keeps of a match from its pairing to its settlement. It is saved at the end of every turn.
#pragma once

#include <optional>

#include "localserver/Feature.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/club/ConfrontationRecords.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/modes/SuperSevenRecords.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"

namespace LocalServer {

inline constexpr HomeAway AwayAndHome[] = {HomeAway::Away, HomeAway::Home};
inline HomeAway Opposite(HomeAway side) { return side == HomeAway::Home ? HomeAway::Away : HomeAway::Home; }

// How each half begins: from empty bases most matches would be drawn.
inline const BattleStatusOption BasesLoaded{.Base1Runner = 9, .Base2Runner = 8, .Base3Runner = 7, .StartHitNum = 1};

template <class T>
struct BySide {
  T& operator[](HomeAway side) { return values.at(+side); }
  const T& operator[](HomeAway side) const { return values.at(+side); }

  std::array<T, 2> values{};
};

struct SideBook {
  // With the pitchers and the skills of its line-up.
  static SideBook Of(Ref<UserSlimInfo> team);

  bool IsRival() const;
  bool NeedsReliever() const;
  List<Ref<PitcherPitchingCount>> PitchingCounts() const;
  // For the pitcher on the mound. They never rise.
  void LowerPitchesTo(int left);
  // Takes from the sender's three lists what one turn can have brought.
  void NoteProgress(const ZezBattle::BattleTurnInfo& summary);

  Ref<UserSlimInfo> Team;  // As it was at the pairing.
  int32_t PitcherId{};
  List<int32_t> Relievers;
  Map<int32_t, int32_t> PitchesLeft;
  List<int32_t> HavePitched;
  Map<AchievementType, int32_t> Feats;
  Map<MissionType, int32_t> Missions;
  Map<int32_t, int32_t> CardMissions;
  List<int32_t> Skills;
  FIELDS(Team, PitcherId, Relievers, PitchesLeft, HavePitched, Feats, Missions, CardMissions, Skills)
};

struct MatchBook {
  static constexpr char KeptAs[] = "Match";

  SideBook& operator[](HomeAway side) { return side == HomeAway::Home ? Home : Away; }
  const SideBook& operator[](HomeAway side) const { return side == HomeAway::Home ? Home : Away; }
  HomeAway SideOf(int64_t suid) const { return Home.Team->Suid == suid ? HomeAway::Home : HomeAway::Away; }
  HomeAway Fielding() const { return FieldingIn(*Situation); }
  static HomeAway FieldingIn(const ZezBattle::BattleTurnInfo& summary);
  bool HasRival() const { return Away.IsRival() || Home.IsRival(); }
  bool HasRunnerOn(Base base) const;

  // Puts the Situation at the first pitch, by Start.
  void Begin();
  // Whether a client that is given this summary would find its way on from the Situation.
  bool CanGoOnFrom(const ZezBattle::BattleTurnInfo& summary) const;
  // Moves the Situation on. False, and it stays, when a walk or a change of sides is still to be played and told.
  bool Follow(const ZezBattle::BattleTurnInfo& summary);

  int32_t Id{};
  BattleMode Mode{};
  int64_t Seed{};
  BotDifficulty Difficulty{};
  Ref<BattleStatusOption> Start;
  SideBook Away, Home;
  Ref<ZezBattle::BattleTurnInfo> Situation;  // Always one from which a turn can start.
  int32_t ShiftId{};
  int32_t PickOffs{};
  int32_t Turns{};
  DateTime LastPlayed;
  DateTime Opened;
  FIELDS(Id, Mode, Seed, Difficulty, Start, Away, Home, Situation, ShiftId, PickOffs, Turns, LastPlayed, Opened)
};

// An account's place in a match.
struct Seat {
  static constexpr char KeptAs[] = "Seat";

  int32_t MatchId{};  // 0 once it is settled.
  BattleMode Mode{};
  List<uint8_t> UntoldEnd;  // The message GameEnd, until the client has it or has loaded the account anew.
  bool HasUntoldStars{};    // They are loaded apart from the rest, and earlier.
  FIELDS(MatchId, Mode, UntoldEnd, HasUntoldStars)
};

}  // namespace LocalServer
