/*
 * Keeps the state of the match in progress and moves it along. A set-up puts the teams, innings,
 * runners and starting pitchers into m_data; from then on m_data does the counting, and the
 * methods here add what follows from it, such as mission progress for the user's side or a fresh
 * shift for a new batter. Who bats and who fields is asked of m_data at the moment of the call, so
 * the order of steps matters wherever the batter or the sides change. The list of random draws and
 * the watch on the opponent's connection have their own state, apart from the counting.
 */
#include "model/match/GameManager.h"

#include "core/common/Chance.h"
#include "core/common/Maths.h"
#include "model/account/UserData.h"
#include "model/progress/UserAbilityMissionData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/records/Session.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "tables/match/GameModifierTables.h"
#include "tables/match/StadiumTables.h"

namespace {

constexpr int LastInning = 9;
constexpr int RandomListLength = 30;
constexpr int UnstableTime = 5;  // Whole seconds of silence that are still borne.

}  // namespace

// Set-up.

void GameManager::SetPlayTeam(const Ref<BattleTeamData>& away, const Ref<BattleTeamData>& home, StartCount start) {
  // MAX_SCORE is a reference to m_data.runLimit, so this overwrites any limit set before the call.
  MAX_SCORE = Common::RoundToInt(GameModifierHelper::GetFloat(GMType::MaxScore_Basic));
  homerunTeam = strikeOutTeam = m_data.m_winHomeAway = HomeAway::None;
  m_data.IsAllLose = false;
  OnBaseCount = 0;
  m_data.m_startStrikeCount = start.strikes;
  m_data.m_startBallCount = start.balls;
  m_data.m_outCount = m_data.startOutCount = start.outs;
  StartPlateAppearance();
  m_data.startInning = m_data.startBatter = {};
  m_data.m_currentBatterIndex = {};
  m_data.m_score = {};
  m_data.m_exChangePitcherList = {};
  m_data.m_exChangeHitterList = {};

  // A null side keeps the team of the previous set-up. InitShift is then called on both, so a side
  // may be left out only when it already has a team.
  if (away) m_data.m_team[HomeAway::Away] = away;
  if (home) m_data.m_team[HomeAway::Home] = home;
  for (HomeAway side : BothSides) GetTeam(side)->InitShift();

  // What another player calls a card is not shown. In a club match those are the names of the members.
  if (IsClubMatch() || !GetOpponentTeam()) return;
  // The opponent is found through m_myHomeAway, which must therefore be set before this method
  // runs. With a stale side, the user's own cards would lose their nicknames.
  for (const Ref<UserPlayerData>& card : GetOpponentTeam()->AllPlayers()) card->nickName.clear();
}

void GameManager::SetGameInning(int start, int end) {
  m_data.m_startInning = start;
  m_data.m_endInning = end;
  // Half-innings are counted from 0, two to an inning: the first inning starts at 0, the ninth at
  // 16, which GetNowInning turns into 8.
  m_data.m_rotationCount = 2 * (start - 1);
}

void GameManager::SetLastInning(HomeAway mySide, const Ref<BattleTeamData>& mine, const Ref<BattleTeamData>& other) {
  SetInnings(LastInning, mySide, mine, other);
}

void GameManager::SetInnings(int first, HomeAway mySide, const Ref<BattleTeamData>& mine,
                             const Ref<BattleTeamData>& other) {
  m_data.m_myHomeAway = mySide;
  if (mySide == HomeAway::Away) {
    SetPlayTeam(mine, other);
  } else {
    SetPlayTeam(other, mine);
  }
  SetGameInning(first, LastInning);
  SetRunners(false, false, false);
  // Naming the current pitcher again changes nobody. It makes the starter the first entry of the
  // list that SetPlayTeam has just emptied.
  for (HomeAway side : BothSides) ExchangePitcher(side, GetTeam(side)->currentPitcherId);
  // Thirty draws, kept from match to match, would decide the same rare events every time.
  InitRandomValue({});
}

void GameManager::SetRunners(bool first, bool second, bool third) {
  int order = GetNowHitterIndex();
  // Walks back through the order one batter for each taken base, so the bases must be asked from
  // first to third. In an order of nine with batter 0 up and runners on first and third, Runner1
  // is 8, Runner2 is -1 and Runner3 is 7.
  const auto next = [&](bool taken) { return taken ? order = GetHitterIndexCalc(order - 1) : -1; };
  Runner1 = next(first);
  Runner2 = next(second);
  Runner3 = next(third);
}

void GameManager::BattleTeamSetting(const Zez::UserSlimInfo& awayTeam, const Zez::UserSlimInfo& homeTeam,
                                    const Zez::BattleStatusOption& option) {
  m_data.m_currentStadium = Tables().stadiumResourceTable.Get(option.StadiumResourceId);
  m_data.m_myHomeAway = homeTeam.Suid == UserData::Instance()->Suid ? HomeAway::Home : HomeAway::Away;
  SetPlayTeam(BattleTeamData::Of(awayTeam), BattleTeamData::Of(homeTeam),
              {option.StartStrikeCount, option.StartBallCount, option.StartOutCount});
  SetGameInning(LastInning, LastInning);

  // The server counts the batting order from 1.
  Runner1 = option.Base1Runner - 1;
  Runner2 = option.Base2Runner - 1;
  Runner3 = option.Base3Runner - 1;
  for (HomeAway side : BothSides) {
    // Overrides the zeros from SetPlayTeam, so it has to follow that call. Both sides start at the
    // same place: a StartHitNum of 1 gives index 0.
    m_data.m_currentBatterIndex[side] = option.StartHitNum - 1;
    ExchangePitcher(side, GetTeam(side)->currentPitcherId);
  }
}

void GameManager::ExchangePitcher(HomeAway side, int basicId) {
  // The score is taken at the moment of the change, so runs of the play before it must already be
  // counted.
  m_data.m_exChangePitcherList[side].push_back(
      {basicId, {{GetTeamScore(HomeAway::Away), GetTeamScore(HomeAway::Home)}}});
  GetTeam(side)->currentPitcherId = basicId;
}

void GameManager::ExchangeHitter(HomeAway side, int src, int dst) {
  m_data.m_exChangeHitterList[side].push_back({uint8_t(src), uint8_t(dst)});
}

// Who is where.

bool GameManager::AllowsPitch(const QuintaroTable::PitchingBall& ball) const {
  if (GameMode == ::GameMode::ClubCooperation) {
    return std::ranges::count(clubCooperationInGame.banBallTypes, ball.PitchingBallType) == 0;
  }
  using enum Zez::ConfrontationType;
  const bool isFourSeam = ball.PitchingBallType == +PitchingBallType::FourseamFastball;
  // Picks the one rule that would forbid this ball and checks that it is not in force. Under
  // FourSeamOnly, a four-seam is compared with FourSeamNotAllowed and passes, while another pitch
  // is compared with FourSeamOnly and is refused.
  return !IsClubMatch() || ConfrontationType != (isFourSeam ? FourSeamNotAllowed : FourSeamOnly);
}

int GameManager::GetHitterIndexCalc(int index) {
  // Adding the length first keeps the remainder from going negative: in an order of nine, -1
  // becomes 8 and 9 becomes 0. An index more than one full round below zero would still come out
  // negative.
  return (index + CommonDefine::BATTERODERMAX) % CommonDefine::BATTERODERMAX;
}
Ref<UserBatterData> GameManager::GetNowHitter() const { return GetAttackTeam()->GetHitterData(GetNowHitterIndex()); }
HitterPosition GameManager::GetNowHitterPosition() const { return GetNowHitter()->hitterPos; }
Ref<UserBatterData> GameManager::GetRunner(int base) const {
  // Reads the bases as they stand in m_data, not Runner1 to Runner3, which hold only the starting
  // position.
  return m_data.IsOnBase(base) ? GetAttackTeam()->GetHitterData(m_data.onBase[base]) : nullptr;
}
Ref<UserPitcherData> GameManager::GetNowPitcher() const { return GetDefenceTeam()->GetCurrentPitcher(); }

Ref<UserPlayerData> GameManager::GetFielder(DefencePosition position) const {
  return GetDefenceTeam()->CurrentHitterDefence(position);
}

// Counting.

void GameManager::StartPlateAppearance() {
  InitBallCount();
  m_data.m_pickOffCount = 0;
  m_data.m_nextHitter = true;
}

void GameManager::CountStrikeOfMine() const {
  if (IsMyDefence()) UserData::Instance()->userSuperSeven->AddMissionProgress(Zez::MissionType::StrikeCount, 1);
}

void GameManager::AddStrike() {
  m_data.CallStrike();
  CountStrikeOfMine();
}

void GameManager::AddFoul(bool isBunt) {
  // Only a foul for which CallFoul returns true moves the strike mission on.
  if (m_data.CallFoul(isBunt)) CountStrikeOfMine();
}

void GameManager::AddOut() {
  m_data.CallOut();
  if (!IsMyDefence()) return;
  // An out is credited to the whole defence, not just to whoever made it. AddMissionProgress
  // itself drops cards without this mission and matches outside the league, so neither is checked
  // here.
  for (int position = 0; position < +DefencePosition::DH; ++position) {
    UserData::Instance()->userAbilityMission->AddMissionProgress(Zez::AbilityLevelUpMissionType::OutOnTeam,
                                                                 GetFielder(DefencePosition(position)), 1);
  }
}

void GameManager::AddScore(int runs) {
  m_data.CountRuns(runs);
  if (!IsMyAttack()) return;
  UserData::Instance()->userSuperSeven->AddMissionProgress(Zez::MissionType::Score, runs);
  UserData::Instance()->pieceOfMemoryData->POMAddMissionProgress(E_MISSION_TYPE::SCOREGET, runs);
}

void GameManager::SetAddScore(HomeAway side, int runs) {
  // The side in the field batted one half-inning ago, the side at bat two ago. At a count of 4
  // that means halves 3 and 2. A negative result means the side has not batted before, and the
  // runs are dropped.
  const int half = m_data.m_rotationCount - (side == GetHomeAwayDefence() ? 1 : 2);
  if (half >= 0) m_data.m_score.at(half) += runs;
}

void GameManager::AddRotation() {
  m_data.ChangeSides();
  OnBaseCount = 0;
  StartPlateAppearance();
}

void GameManager::AddBatterIdx() {
  // Must come before the next batter is brought up, or the plate appearance would go to the wrong
  // card.
  ++GetNowHitter()->record[HITTER_RECORD::PA];
  m_data.BringUpNextBatter();
  m_data.startBatter[GetHomeAwayAttack()] = true;
  MeetNewBatter();
}

void GameManager::MeetNewBatter() {
  StartPlateAppearance();
  GetDefenceTeam()->InitShift();
  // Sent after InitShift, so that listeners get the restored shift and not the one used against
  // the last batter.
  shiftReset.Notify(GetDefenceTeam()->currentShiftBasicId);
}

// The shared draws.

void GameManager::InitRandomValue(const List<int32_t>& values) {
  m_data.m_RandomValue = values.ToVector();
  // Without going back to the start, the old position could lie beyond the end of a shorter new
  // list.
  m_data.m_RandomValueCnt = 0;
}

int GameManager::GetRandomValue(int min, int max) {
  std::vector<int>& values = m_data.m_RandomValue;
  if (values.empty())
    std::generate_n(std::back_inserter(values), RandomListLength, [] { return Common::Rand(0, INT32_MAX); });
  const int value = values[m_data.m_RandomValueCnt];
  // The list is used in a ring, and a draw is spent even when min equals max. Two phones with the
  // same list stay in step only if they make the same draws in the same order.
  m_data.m_RandomValueCnt = (m_data.m_RandomValueCnt + 1) % values.size();
  // Equal bounds are caught first because the range is a divisor. For 0 to 10000 the step is
  // 214748, so a value of 1073741823 gives 5000, and only values at the very top of the list's
  // range give 10000.
  return max == min ? min : min + Trunc(double(value) / (INT32_MAX / (max - min)));
}

// The opponent's connection.

void GameManager::InitConnect() {
  connectState = E_CONNECT::ALIVE;
  connectCheck = true;
}

void GameManager::CheckAliveTime(const Zez::AliveInfo& info) {
  if (!connectCheck || info.Suid == UserData::Instance()->Suid) return;
  if (!info.IsAlive) return SetConnectState(E_CONNECT::DISCONNECT);
  // The seconds are cut to whole ones before comparing: 5.9 still counts as ALIVE, 6 is UNSTABLE.
  // A later sign of life also brings the state back from DISCONNECT.
  SetConnectState(Trunc(info.Duration.TotalSeconds()) > UnstableTime ? E_CONNECT::UNSTABLE : E_CONNECT::ALIVE);
}

void GameManager::SetConnectState(E_CONNECT state) {
  if (connectState != state) {
    // Stored before the notice goes out, so a listener that asks for the state gets the new one.
    // Repeated reports of the same state stay silent.
    connectState = state;
    connectUpdate.Notify();
  }
}

GameManager::E_CONNECT GameManager::GetConnectState() {
  // Outside PVP there is no opponent's connection to lose, so a state left from an earlier match
  // is overwritten here, without a notice.
  if (GameMode != ::GameMode::PVP) connectState = E_CONNECT::ALIVE;
  return connectState;
}
