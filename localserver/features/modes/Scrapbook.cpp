// The scrapbook: its tickets, and what its stars pay.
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

void TellScrapbookTickets(auto& answer) {
  const ScrapbookRules& rules = Content<ScrapbookRules>();
  answer.TicketCount = answer.TicketMax = rules.Tickets;
  answer.RemainTime = TimeSpan::FromMinutes(rules.MinutesPerTicket);
}

void TellScrapbook(Call&, const PomInfoGetReq&, PomInfoGetRes& answer) {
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
  TellScrapbookTickets(answer);
}

void RecountScrapbookTickets(Call&, const PomTicketInfoGetReq&, PomTicketInfoGetRes& answer) {
  TellScrapbookTickets(answer);
}

SERVE(TellScrapbook, RecountScrapbookTickets)

}  // namespace
}  // namespace LocalServer
