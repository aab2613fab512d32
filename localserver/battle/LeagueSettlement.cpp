/*
 * Turns the verdict of a league match into gold, XP, stars, boxes, trophies and records, and into
 * the GameEnd that tells of them. SettleLeagueMatch first runs a Payday for each side that has a
 * call, and builds the messages in a second pass, because they show the other side's share and
 * ranks that include both results. A Payday fixes the outcome and the class played in when it is
 * made, then pays in a set order, since its last steps change the trophies, class and records. For
 * a computer rival, ShareOfARival works out a share to show and keeps his record.
 */
#include "localserver/battle/LeagueSettlement.h"

#include "engine/base/Records.h"
#include "localserver/battle/BattleRules.h"
#include "localserver/battle/Winnings.h"
#include "localserver/features/economy/Boxes.h"
#include "localserver/features/economy/Events.h"
#include "localserver/features/economy/Pass.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Rankings.h"
#include "localserver/features/league/Standings.h"
#include "localserver/features/league/Survival.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/modes/SuperSurvivalRecords.h"
#include "tables/ConstantTable.h"
#include "tables/cards/SkillTables.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

using ZezBattle::GameEndResult;

constexpr int WinGoldBonus = 1;  // A BonusType of the league's grades.
constexpr int16_t SurvivalCycle = 4;

// Wins count upwards from 0 and defeats downwards. A change of fortune starts afresh: after 3 wins
// a win gives 4 and a defeat -1, and after 2 defeats a win gives 1. A draw leaves the streak as it
// is.
int32_t StreakAfter(int32_t streak, WinLoseType outcome) {
  if (outcome == WinLoseType::Draw) return streak;
  return outcome == WinLoseType::Win ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1;
}

void CountIn(UserRecord& record, WinLoseType outcome) {
  ++(outcome == WinLoseType::Win ? record.Win : outcome == WinLoseType::Draw ? record.Draw : record.Lose);
  record.ContinuousWinLose = StreakAfter(record.ContinuousWinLose, outcome);
  // A losing streak is negative, so it cannot replace a best that is 0 or more.
  record.ContinuousWinBest = std::max(record.ContinuousWinBest, record.ContinuousWinLose);
}

int32_t StarsFor(WinLoseType outcome) {
  if (outcome == WinLoseType::Draw) return Battles().StarsOfADraw;
  return outcome == WinLoseType::Win ? Battles().StarsOfAWin : Battles().StarsOfADefeat;
}

// Whole numbers, rounded down: where a win gives 25, a draw gives 75 / 4 = 18 and a defeat 12.
int32_t XpFor(WinLoseType outcome, int32_t ofAWin) {
  if (outcome == WinLoseType::Draw) return ofAWin * 3 / 4;
  return outcome == WinLoseType::Win ? ofAWin : ofAWin / 2;
}

// One account's share.
class Payday {
 public:
  Payday(Call& call, const MatchBook& book, const Verdict& verdict, HomeAway side)
      : call(call), book(book), verdict(verdict), side(side) {}

  // The box is of the class in which it was won, so the trophies come after it.
  Ref<GameEndResult> Settle() {
    // Counted first, because PayBox needs to know whether the win belongs to the run. It is
    // counted for whoever has given up, too.
    const SurvivalGame survival = CountInSurvival(call, book.Opened, outcome);
    // Giving up forfeits the pay, the deeds and the card missions. The trophies, the record and
    // the pitchers below are handled all the same, with the outcome a defeat.
    if (!verdict.hasGivenUp[side]) {
      PayGold();
      PayEvent();
      PayXp();
      PayStars();
      if (hasWon) PayBox(survival == SurvivalGame::OfTheRun);
      ReportDeeds();
      AdvanceCardMissions();
    }
    MoveTrophies();
    KeepRecord();
    RestPitchers();
    result->SuperSurvivalEnded = survival == SurvivalGame::TooLate;
    result->SuperSurvivalInfo = SurvivalOf(call);

    result->IsAllLose = verdict.IsAllLose();
    result->IsUnearnedWin = verdict.IsByDefault();
    result->WinTeam = verdict.winner;
    result->Score = book.Situation->Score;
    result->IsRematchable = verdict.isThere[side] && verdict.isThere[Opposite(side)];
    // Read after the payments, so that the client sees the new balance. The list of boxes below is
    // likewise asked for after PayBox has run.
    result->Money = call.account->Wallet;
    result->RewardBoxes = call.Ask<RewardBoxesInfoGetReq>()->RewardBoxesInfo;
    result->StadiumRewards = StadiumRewardsOf(*call.account);
    return result;
  }

 private:
  int32_t WithHomeBonus(int32_t amount) const {
    // The bonus applies when the match was played in the stadium of the account's own team. At a
    // rate of 10, an amount of 50 becomes 55.
    const bool isAtHome = stadium == own.Team->StadiumBasicId;
    return amount + (isAtHome ? amount * ConstantTable::Values().HomeStadiumBonusRate / 100 : 0);
  }

  void PayGold() {
    result->MyRewardGold = hasWon ? WithHomeBonus(playedIn->WinGold) : playedIn->DefeatGold;
    const auto bonus = Tables().myLeagueGradeBonusTable.GetLeagueBonus(+career->Grade, WinGoldBonus);
    // Taken from the plain WinGold, without the home bonus. With a WinGold of 200, a home rate of
    // 10 and a grade's ratio of 5, the win pays 220 + 10 = 230. The gold of the pass is also
    // worked out from the 200, and is granted without being shown in these two fields.
    if (hasWon && bonus) result->MyLeagueBonusGold = int32_t(playedIn->WinGold * bonus->BonusRatio / 100);
    const int32_t gold = result->MyRewardGold + result->MyLeagueBonusGold;
    const int32_t passGold = hasWon ? PassGoldOf(call, playedIn->WinGold) : 0;
    Grant(call, {Gold(gold + passGold)});

    winnings->OfferedGold = 0;
    if (hasWon) winnings->WinGold = gold;
    winnings->PassGold += passGold;
    // WinGold holds the latest win, while DefeatGold adds up until a win clears it, with draws
    // included. After two defeats at 30 it is 60; a win at 230 then sets WinGold to 230 and this
    // to 0.
    winnings->DefeatGold = hasWon ? 0 : winnings->DefeatGold + gold;
  }

  // Its mark stands for this match, so it is told as it was before.
  void PayEvent() {
    result->RewardEventData = RewardEventOf(call);
    if (!hasWon) return;
    const Prize extra = PayRewardEvent(call);
    const bool isGem = extra.Type == ItemType::Gem;
    (isGem ? result->HotTimeAddGem : result->HotTimeAddGold) = extra.Count;
    (isGem ? winnings->EventGems : winnings->EventGold) += extra.Count;
  }

  void PayXp() {
    // Unlike gold, XP has the home bonus whatever the outcome. With 20 for a win, 2 more per
    // class, class id 5 and a home rate of 10, a win gives 33, a draw 24 and a defeat 16.
    const int32_t ofAWin = WithHomeBonus(Battles().XpOfAWin + Battles().MoreXpPerClass * playedIn->ClassId);
    const int32_t xp = XpFor(outcome, ofAWin);
    const auto pay = [&](const auto& cards) {
      for (const auto& card : cards) {
        result->PlayerXpList.Add(GrantXp(call, card->BasicId, xp));
        // Added to what the card already has there, so the sum runs over several matches.
        winnings->XpByCard.Set(card->BasicId, winnings->XpByCard.Find(card->BasicId) + xp);
      }
    };
    pay(own.Team->BattleTeam->Batters);
    pay(own.Team->BattleTeam->Pitchers);
  }

  void PayStars() {
    AwardStars(call, result->MyRewardStar = StarsFor(outcome));
    standing->GamesByStadium.Set(stadium, standing->GamesByStadium.Find(stadium) + 1);
  }

  void PayBox(bool ofTheRun) {
    // In a survival run its own boxes take the place of those of the reward event; the two lists
    // are not joined.
    const List<int32_t> festive = ofTheRun ? BoxesOfSurvival() : BoxesOfRewardEvent(call);
    const BoxOfAWin won = AwardBoxForAWin(call, festive);
    result->RewardBox = won.box;
    // The mark is set only when the box won is one of the run's, since the award may also give
    // another or none.
    if (ofTheRun && won.box && festive.Contains(won.box->BasicId)) result->RewardBoxCycleGroupId = SurvivalCycle;
    result->IsRewardBoxFull = !won.box;
    result->EarnedQuickDeliveryTicket = won.ticket;
    if (won.ticket) winnings->Tickets += won.ticket->Count;
  }

  void ReportDeeds() {
    using enum AchievementType;
    Report(call, CrestmarkPlay);
    Report(call, hasWon ? CrestmarkWin : outcome == WinLoseType::Draw ? CrestmarkDraw : CrestmarkLose);
    Report(call, MissionType::PlayCount);
    if (hasWon) Report(call, MissionType::WinCount);
    // Feats and missions were counted in the side's book during the match, and are reported here
    // all at once.
    for (const auto& [kind, count] : own.Feats) Report(call, kind, count);
    for (const auto& [kind, count] : own.Missions) Report(call, kind, count);
  }

  void AdvanceCardMissions() {
    for (const auto& [id, count] : own.CardMissions) {
      const Ref<Player> card = collection->Find(id);
      const auto skill = card->IsUniqueSkillActived ? Tables().skillTable[card->UniqueSkillId] : nullptr;
      const auto next = skill ? Tables().skillTable[skill->AbilityLevelUpLink] : nullptr;
      // Passes over cards whose unique skill is not active, and those whose skill has no further
      // level.
      if (!next) continue;
      // Progress stops at what the next level needs: with 50 needed, 48 and 5 more make 50.
      card->MissionProgress = std::min<int>(card->MissionProgress + count, next->AbilityLevelUpMissionCount);
      const PlayerType type = card->Type == ItemType::Batter ? PlayerType::Batter : PlayerType::Pitcher;
      result->UniqueSkillMissionDataList.Add(
          New<UniqueSkillMissionData>(UniqueSkillMissionData{type, id, card->MissionProgress}));
    }
  }

  void MoveTrophies() {
    // A defeat cannot take the account below the opening trophies of its class. If that is 1000
    // and DefeatTrophy is 8, a defeat at 1050 costs 8, at 1003 it costs 3 and at 1000 nothing.
    const int32_t atStake =
        std::clamp<int32_t>(standing->Trophies - playedIn->ClassOpenTrophy, 0, playedIn->DefeatTrophy);
    result->MyRewardTrophy = hasWon ? playedIn->WinTrophy : outcome == WinLoseType::Lose ? -atStake : 0;
    standing->Trophies += result->MyRewardTrophy;
    result->Trophy = standing->CappedTrophies();
    result->TrophyNoLimit = standing->Trophies;
    // The best and the class go by the capped figure, while the standing itself keeps counting
    // without the limit.
    standing->BestTrophies = std::max(standing->BestTrophies, result->Trophy);

    result->PreClassId = career->Class;
    // The class can rise here but not fall, whatever the trophies say. PreClassId is taken first,
    // so that a rise can be told.
    result->ClassId = career->Class = std::max(career->Class, ClassReachedWith(result->Trophy));
    result->IsClassFirst = result->ClassId != result->PreClassId;
    // The rankings are given the trophies gained; a loss goes in as 0.
    CountInRankings(call, outcome, std::max(result->MyRewardTrophy, 0));
  }

  void KeepRecord() {
    UserRecord& record = *standing->Record;
    // Read before CountIn changes it, because the client is told the streak from before and after
    // the match.
    result->PreContinuousWinLose = record.ContinuousWinLose;
    CountIn(record, outcome);
    result->PostContinuousWinLose = record.ContinuousWinLose;
    record.Score += book.Situation->GetScore(+side);
    record.Homerun += own.Feats.Find(AchievementType::CrestmarkHomerun);
    record.StrikeOut += own.Feats.Find(AchievementType::CrestmarkK);
    result->UserRecord = standing->Record;
  }

  // Those on the bench rest too.
  void RestPitchers() {
    for (const Ref<Pitcher>& card : collection->Pitchers) {
      const int32_t full = StaminaOf(card->BasicId), games = Battles().GamesOfAFullRest;
      // Who has pitched keeps what the match left him; the others regain a part, rounded up so
      // that the set number of games is enough. With 100 and 3 games that is 34 each time: 0, 34,
      // 68, then 100, where it is capped.
      const int32_t left = own.HavePitched.Contains(card->BasicId)
                               ? own.PitchesLeft[card->BasicId]
                               : std::min(card->PitchingCount + (full + games - 1) / games, full);
      // Only changed counts are saved and told to the client.
      if (card->PitchingCount == left) continue;
      card->PitchingCount = left;
      result->PitchingCounts.Add(New<PitcherPitchingCount>(card->BasicId, left));
    }
    const auto lineUp = call.account->Kept<LineUp>();
    // The turn passes to the next starter and from the last back to the first: with five, 4 is
    // followed by 0. This holds after giving up as well.
    result->CurrentPitcherIndex = lineUp->NextStarter = (lineUp->NextStarter + 1) % lineUp->Starters.Count();
  }

  Call& call;
  const MatchBook& book;
  const Verdict& verdict;
  const HomeAway side;
  // Members are initialised in the order in which they are declared, so this and the lines below
  // must stay after the book, verdict and side they use, and hasWon after outcome.
  const SideBook& own = book[side];
  const WinLoseType outcome = verdict.For(side);
  const bool hasWon = outcome == WinLoseType::Win;
  const int32_t stadium = Tables().stadiumResourceTable.Get(book.Start->StadiumResourceId)->StadiumBasicId;

  const Ref<Career> career = call.account->Kept<Career>();
  const Ref<LeagueStanding> standing = call.account->Kept<LeagueStanding>();
  const Ref<Collection> collection = call.account->Kept<Collection>();
  const Ref<Winnings> winnings = call.account->Kept<Winnings>();
  // The row of the class at the start of the settlement. It is not looked up again when
  // MoveTrophies raises the class, so pay and stake belong to the class played in.
  const Row<QuintaroTable::Class> playedIn = Tables().classTable.Get(+career->Class);
  const Ref<GameEndResult> result = New<GameEndResult>();
};

// Only to be shown on its card: what a player of the same class would have got. Its record is kept for a rematch.
Ref<GameEndResult> ShareOfARival(Account& player, const SideBook& rival, WinLoseType outcome, UserClass playedIn) {
  const auto row = Tables().classTable.Get(+playedIn);
  const int32_t streak = rival.Team->UserRecord->ContinuousWinLose;
  const auto standing = player.Kept<LeagueStanding>();
  // A copy, so the record in the book stays as it was before the match. CountIn below then changes
  // the copy that the standing keeps, and RivalFor takes it up in a rematch.
  const Ref<UserRecord> record = standing->LastRivalsRecord = Clone(rival.Team->UserRecord);
  standing->LastRival = rival.Team->Suid;
  CountIn(*record, outcome);
  return New<GameEndResult>(GameEndResult{.MyRewardGold = outcome == WinLoseType::Win ? row->WinGold : row->DefeatGold,
                                          .MyRewardStar = StarsFor(outcome),
                                          .PreContinuousWinLose = streak,
                                          .PostContinuousWinLose = record->ContinuousWinLose});
}

// Reads just the four values that ShareOfARival fills in, so a computer's share serves as well as
// a person's.
void TellOfTheOther(GameEndResult& result, const GameEndResult& others) {
  result.OtherRewardGold = others.MyRewardGold;
  result.OtherRewardStar = others.MyRewardStar;
  result.OtherPreContinuousWinLose = others.PreContinuousWinLose;
  result.OtherPostContinuousWinLose = others.PostContinuousWinLose;
}

void TellRanks(const SeasonTable& season, GameEndResult& result, int64_t own, int64_t other) {
  result.MyGlobalRank = season.RankOf(own);
  result.IsNationalPlayer = season.nationalPlayers.contains(own);
  result.OtherGlobalRank = season.RankOf(other);
  result.OtherIsNationalPlayer = season.nationalPlayers.contains(other);
}

}  // namespace

BySide<Ref<BattleMessage>> SettleLeagueMatch(Competition::Calls& calls, const MatchBook& book, const Verdict& verdict) {
  BySide<Ref<GameEndResult>> results;
  // Both accounts are settled before any message is built, since each message needs the other's
  // result.
  for (const HomeAway side : AwayAndHome) {
    if (calls[side]) results[side] = Payday(*calls[side], book, verdict, side).Settle();
  }

  BySide<Ref<BattleMessage>> ends;
  std::optional<SeasonTable> season;  // With this match in it, and the same for both.
  for (const HomeAway side : AwayAndHome) {
    if (!calls[side]) continue;
    // Made once, after both sides have been counted, from the call of the first side that has one.
    if (!season) season.emplace(*calls[side]);
    const HomeAway other = Opposite(side);
    const auto end = New<ZezBattle::GameEnd>();
    GameEndResult& result = *(end->GameEndResult = results[side]);
    // A side with a call has a real result; otherwise the rival's share is worked out. It uses
    // PreClassId because ClassId may already be the higher class that this match has opened.
    TellOfTheOther(result, *(calls[other] ? results[other]
                                          : ShareOfARival(*calls[side]->account, book[other], verdict.For(other),
                                                          result.PreClassId)));
    TellRanks(*season, result, book[side].Team->Suid, book[other].Team->Suid);
    ends[side] = end;
  }
  return ends;
}

}  // namespace LocalServer
