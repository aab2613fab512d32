// The scrapbook: its tickets, and what its stars pay.
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Prize.h"
#include "protocol/modes/PomMessages.h"
#include "tables/modes/StageTables.h"

namespace LocalServer {
namespace {

struct ScrapbookRules {
  static constexpr char File[] = "ServerScrapbook";

  int8_t Tickets{};
  int32_t MinutesPerTicket{};
  List<Prize> StageStars;
  List<Prize> ChapterStars;
  FIELDS(Tickets, MinutesPerTicket, StageStars, ChapterStars)
};

TimeSpan TimeForATicket() { return TimeSpan::FromMinutes(Content<ScrapbookRules>().MinutesPerTicket); }

void TellScrapbookTickets(Call& call, auto& answer) {
  const auto tickets = call.account->Kept<ScrapbookTickets>();
  answer.TicketMax = Content<ScrapbookRules>().Tickets;
  answer.TicketCount = answer.TicketMax - tickets->Missing(call.now);
  answer.RemainTime = tickets->UntilNext(call.now);
}

void TellScrapbook(Call& call, const PomInfoGetReq&, PomInfoGetRes& answer) {
  auto list = [&](const List<Prize>& prizes, int chapter, std::array<int16_t, 3> rewardIds) {
    for (size_t i = 0; i < rewardIds.size(); ++i) {
      answer.StarRewards.Add(prizes[i].Times(chapter).ShownAs<PomStarReward>());
      answer.StarRewards.Last()->StageModeRewardId = rewardIds[i];
    }
  };
  const ScrapbookRules& rules = Content<ScrapbookRules>();
  for (const auto& row : Tables().stageModeTable.All()) {
    list(rules.StageStars, row->StageModeBasicId, {row->RewardId1Star, row->RewardId2Star, row->RewardId3Star});
  }
  for (const auto& row : Tables().stageModeBasicTable.All()) {
    list(rules.ChapterStars, row->StageModeBasicId, {row->RewardId7Star, row->RewardId14Star, row->RewardId21Star});
  }
  TellScrapbookTickets(call, answer);
}

void RecountScrapbookTickets(Call& call, const PomTicketInfoGetReq&, PomTicketInfoGetRes& answer) {
  TellScrapbookTickets(call, answer);
}

SERVE(TellScrapbook, RecountScrapbookTickets)

}  // namespace

int ScrapbookTickets::Missing(DateTime now) const {
  const int64_t wait = std::max<int64_t>((FullAt - now).ticks, 0), each = TimeForATicket().ticks;
  return std::min<int64_t>((wait + each - 1) / each, Content<ScrapbookRules>().Tickets);
}

TimeSpan ScrapbookTickets::UntilNext(DateTime now) const {
  const int missing = Missing(now);
  return missing > 0 ? Countdown(now, FullAt - TimeForATicket() * (missing - 1)) : TimeForATicket();
}

void ScrapbookTickets::Spend(DateTime now) {
  if (Missing(now) == Content<ScrapbookRules>().Tickets) Refuse(Result::PieceOfMemoryPlayCountLimit);
  FullAt = std::max(FullAt, now) + TimeForATicket();
}

void ScrapbookTickets::Restore(DateTime now) {
  if (Missing(now) == 0) Refuse(Result::PieceOfMemoryMaxTicket);
  FullAt = FullAt - TimeForATicket();
}

}  // namespace LocalServer
