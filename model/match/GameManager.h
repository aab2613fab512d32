// Not called by the game: ExchangeHitter, SetAddScore.
// The state of the one match in progress. A mode's set-up fills it before the match scene is entered, and it stays for
// the result screens until the next set-up.
#pragma once

#include "core/ActionNotify.h"
#include "core/Singleton.h"
#include "model/match/ClubCooperationInGame.h"
#include "model/match/PlayData.h"
#include "protocol/core/ClubEnums.h"
#include "tables/CardEnums.h"

class UserBatterData;
class UserPitcherData;
class UserPlayerData;

namespace QuintaroTable {
struct PitchingBall;
}

namespace Zez {
struct AliveInfo;
struct BattleStatusOption;
struct UserSlimInfo;
}  // namespace Zez

ENUM(GameMode, int32_t, DefenseViewTest, PitcherViewTest, BatterViewTest, PVP, Single, HRMode, STMode, TutorialMode,
     ClubCooperation, Opening, Pom, Lesson, Single2, None)
ENUM(E_PVPMODE, int32_t, NONE, CRESTMARK, CLUB, TOURNAMENT, CHAMPIONSHIP, MAX)

class GameManager : public BaseSingleton<GameManager> {
 public:
  ENUM_IN_CLASS(E_CONNECT, int32_t, ALIVE, UNSTABLE, DISCONNECT, MAX)

  static constexpr int OUT_MAX = Innings::OutsOfAHalf;

  // What every plate appearance and half-inning starts with.
  struct StartCount {
    int strikes, balls, outs;
  };

  // Set-up. The mode and the user's side come first, and a mode's own MAX_SCORE afterwards. An absent side stays.
  void SetPlayTeam(const Ref<BattleTeamData>& away, const Ref<BattleTeamData>& home, StartCount start = {});
  void SetGameInning(int start, int end);
  // For a match against the computer: from the top of that inning to the end of the ninth, with the starters on the
  // mound and nobody on base.
  void SetInnings(int first, HomeAway mySide, const Ref<BattleTeamData>& mine, const Ref<BattleTeamData>& other);
  void SetLastInning(HomeAway mySide, const Ref<BattleTeamData>& mine, const Ref<BattleTeamData>& other);
  // They are those who batted before the one who is up.
  void SetRunners(bool first, bool second, bool third);
  // All of it, for a match that a server describes: the ninth inning.
  void BattleTeamSetting(const Zez::UserSlimInfo& awayTeam, const Zez::UserSlimInfo& homeTeam,
                         const Zez::BattleStatusOption& option);
  // Also for the two starters.
  void ExchangePitcher(HomeAway side, int basicId);
  void ExchangeHitter(HomeAway side, int src, int dst);

  // Who is where.
  bool IsClubMatch() const { return GameMode == ::GameMode::PVP && PvPMode == E_PVPMODE::CLUB; }
  bool IsLeagueMatch() const { return GameMode == ::GameMode::PVP && !IsClubMatch(); }
  bool IsForbidden(ClubCooperationNoRule action) const {
    return GameMode == ::GameMode::ClubCooperation && std::ranges::count(clubCooperationInGame.noRule, action) > 0;
  }
  // By the week's rule of a club match, or the rules of a co-op match.
  bool AllowsPitch(const QuintaroTable::PitchingBall& ball) const;
  bool AllowsOnlyPowerSwings() const { return IsClubMatch() && ConfrontationType == Zez::ConfrontationType::PowerHit; }
  HomeAway GetHomeAwayAttack() const { return m_data.AtBat(); }
  HomeAway GetHomeAwayDefence() const { return m_data.InTheField(); }
  bool IsMyAttack() const { return m_data.m_myHomeAway == GetHomeAwayAttack(); }
  bool IsMyDefence() const { return m_data.m_myHomeAway == GetHomeAwayDefence(); }
  // Whether the computer plays the side at bat, or the one in the field.
  bool IsAiPlayCheck(bool isAIAttack) const {
    return (isAIAttack ? IsMyAttack() : IsMyDefence()) ? IsUserAutoPlay : IsAiPlay;
  }
  // Absent for None.
  Ref<BattleTeamData> GetTeam(HomeAway side) const { return side == HomeAway::None ? nullptr : m_data.m_team[side]; }
  Ref<BattleTeamData> GetHomeTeam() const { return GetTeam(HomeAway::Home); }
  Ref<BattleTeamData> GetAwayTeam() const { return GetTeam(HomeAway::Away); }
  Ref<BattleTeamData> GetAttackTeam() const { return GetTeam(GetHomeAwayAttack()); }
  Ref<BattleTeamData> GetDefenceTeam() const { return GetTeam(GetHomeAwayDefence()); }
  Ref<BattleTeamData> GetMyTeam() const { return GetTeam(m_data.m_myHomeAway); }
  Ref<BattleTeamData> GetOpponentTeam() const { return GetTeam(OtherSide(m_data.m_myHomeAway)); }
  int GetNowInning() const { return m_data.m_rotationCount / 2; }  // From 0.
  int GetNowHitterIndex() const { return m_data.m_currentBatterIndex[GetHomeAwayAttack()]; }
  // Brings an index that has run over either end back into the batting order.
  static int GetHitterIndexCalc(int index);
  Ref<UserBatterData> GetNowHitter() const;
  HitterPosition GetNowHitterPosition() const;
  Ref<UserBatterData> GetRunner(int base) const;  // Between plays. Absent if nobody stands there.
  Ref<UserPitcherData> GetNowPitcher() const;
  Ref<UserPlayerData> GetFielder(DefencePosition position) const;

  // Counting. The rules are those of m_data; what the user's side does also counts for the account's missions.
  void InitBallCount() { m_data.ResetCount(); }
  void AddBall() { m_data.CallBall(); }
  void AddStrike();
  void AddFoul(bool isBunt = false);
  void AddOut();
  void AddScore(int runs);
  // Into the side's last half-inning before this one.
  void SetAddScore(HomeAway side, int runs);
  void AddRotation();
  void AddBatterIdx();
  // A fresh count, and the normal shift.
  void MeetNewBatter();

  // The score. The first is capped at MAX_SCORE; the second goes up to that half-inning.
  int GetTeamScore(HomeAway side) const { return m_data.Runs(side); }
  int GetTeamScore(HomeAway side, int rotationCount) const { return m_data.Runs(side, rotationCount); }
  HomeAway GetHomeAwayWinTeam() const { return m_data.Leader(); }  // None on a tie.
  // Asked after runs were added, and before the half-inning `next` would begin.
  bool IsEndGameAddScore() const { return m_data.IsOverByRuns(); }
  bool IsEndGameRotation(int next) const { return m_data.IsOverBefore(next); }

  // The field play draws only from this list, which both phones of a real-time match are sent with every turn. Rarely
  // a draw is `max` itself.
  void InitRandomValue(const List<int32_t>& values);
  int GetRandomValue(int min, int max);
  bool GetRandomRatio(float percent) { return percent * 100 > float(GetRandomValue(0, 10000)); }

  // The opponent's connection.
  void InitConnect();
  void CheckAliveTime(const Zez::AliveInfo& info);
  void SetConnectState(E_CONNECT state);
  E_CONNECT GetConnectState();
  void ConnectCheckEnd() { connectCheck = false; }

  ::GameMode GameMode = ::GameMode::None;
  E_PVPMODE PvPMode = E_PVPMODE::NONE;
  Zez::ConfrontationType ConfrontationType{};
  BotDifficulty difficulty_AI = BotDifficulty::VeryEasy;
  int OpeningMissionId = 0;
  ClubCooperationInGame clubCooperationInGame;
  int Runner1 = -1, Runner2 = -1, Runner3 = -1;  // Who is on base at the start, by batting order; -1 for nobody.

  bool IsAiPlay = false;        // The computer plays the other side,
  bool IsBotPlay = false;       // in place of a person in a real-time match,
  bool IsUserAutoPlay = false;  // or the user's own.

  PlayData m_data;
  int& MAX_SCORE = m_data.runLimit;
  bool IsTurnStart = false;  // The next pitch may begin,
  bool IsPitching = false;   // and be released.
  bool IsTurnEnd = false;
  HomeAway homerunTeam = HomeAway::None, strikeOutTeam = HomeAway::None;  // In this turn.
  int OnBaseCount = 0;                                                    // Batters in a row who have reached base.

  ActionNotify<> connectUpdate;
  ActionNotify<int> shiftReset;  // For a new batter; with the basic id of the shift that is then in force.

 private:
  void StartPlateAppearance();
  void CountStrikeOfMine() const;

  E_CONNECT connectState = E_CONNECT::ALIVE;
  bool connectCheck = false;
};
