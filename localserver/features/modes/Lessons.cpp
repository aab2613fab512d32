// The lessons' tickets.
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "protocol/modes/LessonMessages.h"

namespace LocalServer {
namespace {

struct LessonRules {
  static constexpr char File[] = "ServerLessons";

  int32_t Tickets{};
  int32_t TicketsWithPass{};
  int32_t MinutesPerTicket{};
  int32_t SpecialTicketsPerDay{};
  int32_t GemsPerSpecialTicket{};
  FIELDS(Tickets, TicketsWithPass, MinutesPerTicket, SpecialTicketsPerDay, GemsPerSpecialTicket)
};

void TellLessons(Call& call, const LessonDataGetReq&, LessonDataGetRes& answer) {
  const LessonRules& rules = Content<LessonRules>();
  const TimeSpan charging = TimeSpan::FromMinutes(rules.MinutesPerTicket);
  answer.LessonData =
      New<LessonData>(LessonData{.LessonTicket = rules.Tickets,
                                 .LessonTicketMax = rules.Tickets,
                                 .LessonTicketPassMax = rules.TicketsWithPass,
                                 .ChargeRemainTime = charging,
                                 .ChargeTime = charging,
                                 .SpecialTicketPrice = rules.GemsPerSpecialTicket,
                                 .SpecialTicketBuyMaxCount = rules.SpecialTicketsPerDay,
                                 .SpecialTicketResetRemainTime = Current(call, Cycle::Day).Left(call.now),
                                 .SelectedBatterPositionType = PositionType::None,
                                 .LessonRecord = New<LessonRecord>()});
}

SERVE(TellLessons)

}  // namespace
}  // namespace LocalServer
