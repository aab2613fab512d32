// The daily gift and the daily pick, which one answer tells of.
#include "localserver/features/economy/Attendance.h"

#include "localserver/features/economy/Events.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/Welcome.h"
#include "localserver/features/modes/WorldLeagues.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "protocol/player/TeamSettingMessages.h"

namespace LocalServer {
namespace {

constexpr int DaysOfAGiftWeek = 7;

struct GiftDay {
  Text Back = "Attendance_02";
  Prize Gift;
  FIELDS(Back, Gift)
};

struct GiftWeek {
  List<GiftDay> Days;
  FIELDS(Days)
};

// The content for both the gifts and the picks. GiftBoard reads seven days from each week, so none
// may have fewer.
struct DailyGifts {
  static constexpr char File[] = "ServerAttendance";

  // From 1. The first week comes once, the others in turn.
  int LevelOfWeek(int week) const { return week == 0 ? 1 : 2 + (week - 1) % (Weeks.Count() - 1); }

  int32_t PickXp{};
  int32_t PickXpAfterAdvert{};
  // There must be a second week as soon as anybody gets past the first, since the turn divides by
  // the count less one. With four weeks the levels run 1, 2, 3, 4, 2, 3 and so on.
  List<GiftWeek> Weeks;
  FIELDS(PickXp, PickXpAfterAdvert, Weeks)
};

Allowance DailyCheckIn() { return {"CheckIn", Cycle::Day, 1}; }
Allowance DailyPick() { return {"DailyPick", Cycle::Day, 1}; }

// The picks begin with the first league game: before it, so much else is new.
bool HasPicks(Call& call) { return call.account->Kept<LeagueStanding>()->GamesPlayed() > 0; }

float PickRate(Call& call) { return Events().DailyPick.AreOn(call) ? Events().DailyPick.Xp : 1; }

int32_t PickXp(Call& call, bool afterAdvert) {
  const DailyGifts& gifts = Content<DailyGifts>();
  // The fraction is cut off: 25 at a rate of 1.5 gives 37.
  return (afterAdvert ? gifts.PickXpAfterAdvert : gifts.PickXp) * PickRate(call);
}

// The first week is sent alone: the client takes it as over when its days are as many as the list's.
List<Ref<AttendanceReward>> GiftBoard(int level, int today) {
  const List<GiftWeek>& weeks = Content<DailyGifts>().Weeks;
  List<Ref<AttendanceReward>> board;
  for (int week = 1; week <= (level == 1 ? 1 : weeks.Count()); ++week) {
    for (int day = 1; day <= DaysOfAGiftWeek; ++day) {
      const GiftDay& offer = weeks[week - 1].Days[day - 1];
      const auto slot = offer.Gift.ShownAs<AttendanceReward>();
      slot->AttendanceLvGroup = week;
      slot->AttendanceType = AttendanceType::Accumulated;
      slot->Day = day;
      slot->SlotBackResource = offer.Back;
      // At level 3 on day 2, weeks 1 and 2 are checked as a whole, and of week 3 the first two
      // days.
      slot->IsChecked = week < level || (week == level && day <= today);
      board.Add(slot);
    }
  }
  return board;
}

void CheckIn(Call& call, const AttendanceCheckReq&, AttendanceCheckRes& answer) {
  const DailyGifts& gifts = Content<DailyGifts>();
  const auto checkIns = call.account->Kept<CheckIns>();
  // Only the first call of a day counts and pays. A later one finds the same Count, and so shows
  // the same level and day without a reward.
  const bool isFirstToday = DailyCheckIn().TryToUse(call);
  if (isFirstToday) ++checkIns->Count;

  // The eighth check-in has 7 / 7 = 1, the second week, and 7 % 7 + 1 = 1, its first day.
  answer.Level = gifts.LevelOfWeek((checkIns->Count - 1) / DaysOfAGiftWeek);
  answer.Days = (checkIns->Count - 1) % DaysOfAGiftWeek + 1;
  if (isFirstToday) answer.Reward = Grant(call, {gifts.Weeks[answer.Level - 1].Days[answer.Days - 1].Gift});
  answer.AttendanceRewards = GiftBoard(answer.Level, answer.Days);
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
  // Asked after the Count has risen, because the second truck depends on the check-ins and today's
  // should be in it.
  answer.RewardBoxesInfo = call.Ask<RewardBoxesInfoGetReq>()->RewardBoxesInfo;

  answer.IsDailyPickAble = HasPicks(call) && DailyPick().Left(call) > 0;
  answer.DailyPickRate = PickRate(call);
  answer.DailyPickXp = PickXp(call, false);
  // Both amounts are sent, so the phone can show what watching the advert would add.
  answer.DailyPickAdXp = PickXp(call, true);
  answer.WelcomeClearGet = call.account->Kept<WelcomeEvent>()->IsRewarded;
}

void PickCard(Call& call, const DailyPickSelectReq& request, DailyPickSelectRes& answer) {
  if (!HasPicks(call)) Refuse(Result::InvalidTime);
  DailyPick().Use(call, Result::DailyPickAlreadyPicked);
  const Ref<Player> card = call.account->Kept<Collection>()->Find(request.BasicId);
  if (!card) Refuse(Result::PlayerNotOwned);
  // What is not a batter counts as a pitcher. The phone's own idea of the card must agree.
  const PlayerType type = card->Type == ItemType::Batter ? PlayerType::Batter : PlayerType::Pitcher;
  if (request.PlayerType != type) Refuse(Result::DailyPickWrongPlayerType);
  // Owning the card is not enough: it must be in the line-up or in Travels.
  const bool isOffered =
      call.account->Kept<LineUp>()->Has(request.BasicId) || call.account->Kept<Travels>()->Has(request.BasicId);
  if (!isOffered) Refuse(Result::InvalidParameter);

  const auto after = GrantXp(call, request.BasicId, PickXp(call, request.IsAd));
  answer.TotalPlayerCount = after->Count;
  answer.TotalXp = after->CurrentXp;
}

SERVE(CheckIn, PickCard)

}  // namespace

// The seventh gift is granted in the same call that brings the Count to seven, so the comparison
// includes it.
bool IsFirstWeekOver(Call& call) { return call.account->Kept<CheckIns>()->Count >= DaysOfAGiftWeek; }

}  // namespace LocalServer
