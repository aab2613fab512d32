// The lessons: one batter against the teams of a stadium, one after another. A loss can be made good, except against
// the first team. The batter gets his XP when the course is over; the gold is paid after each game.
#include "localserver/features/economy/Pass.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/modes/LessonMessages.h"
#include "tables/ConstantTable.h"
#include "tables/modes/LessonTables.h"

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

// The time in which one ticket comes back.
TimeSpan TimeForALesson() { return TimeSpan::FromMinutes(Content<LessonRules>().MinutesPerTicket); }

struct LessonTickets {
  static constexpr char KeptAs[] = "LessonTickets";

  int32_t Count{};
  DateTime ChargedAt;  // When the last one came back. A new account's tickets have had all the time there is.
  FIELDS(Count, ChargedAt)
};

// With those that have come back meanwhile. More than the limit, once the pass has ended, stay.
Ref<LessonTickets> LessonTicketsOf(Call& call) {
  const LessonRules& rules = Content<LessonRules>();
  // The pass raises the limit but does not fill up the tickets: the additional ones have to come
  // back in time like the others.
  const int32_t limit = HasPremiumPass(call) ? rules.TicketsWithPass : rules.Tickets;
  const auto tickets = call.account->Kept<LessonTickets>();
  // Whole intervals since the last charge. Kept from falling below 0, as the clamp below needs an
  // upper bound that is not under its lower one.
  const int64_t due = std::max<int64_t>((call.now - tickets->ChargedAt).ticks / TimeForALesson().ticks, 0);
  // Never more than is missing and never less than 0, so tickets above the limit are not taken
  // away.
  const int64_t back = std::clamp<int64_t>(limit - tickets->Count, 0, due);
  tickets->Count += int32_t(back);
  // Moves on only by the time that was turned into tickets. With 30 minutes each, 2 of 5 tickets
  // and 75 minutes gone, two come back and the remaining 15 minutes count towards the next.
  tickets->ChargedAt += TimeForALesson() * back;
  // Time does not add up while the tickets are full. The wait for the next one begins when one is
  // spent.
  if (tickets->Count >= limit) tickets->ChargedAt = call.now;
  return tickets;
}

// Limits how many special tickets can be bought in a day. The tickets themselves are items.
Allowance MasterClassTickets() {
  return {"MasterClassTickets", Cycle::Day, Content<LessonRules>().SpecialTicketsPerDay};
}

// One batter's way through the teams of a lesson. It is set back to its defaults when it is over,
// so an account has one course at a time.
struct LessonCourse {
  static constexpr char KeptAs[] = "LessonCourse";

  int32_t BeatenTeam{};  // The last one; 0 before the first win.
  // 0 until the first game has been reported.
  int32_t Batter{};
  PositionType Position = PositionType::None;
  Ref<LessonRecord> Record = New<LessonRecord>();
  // The game that has begun.
  int32_t Opponent{};
  bool IsMasterClass{};
  FIELDS(BeatenTeam, Batter, Position, Record, Opponent, IsMasterClass)
};

int32_t XpOf(const LessonRecord& record) {
  int32_t sum = 0;
  for (const auto& [kind, line] : record.XpGetCount) sum += line->Xp + line->SpecialXp;
  return sum;
}

int32_t GoldOf(const LessonRecord& record) {
  int32_t sum = 0;
  for (const auto& [outcome, line] : record.GoldGetCount) sum += line->Gold + line->SpecialGold;
  return sum;
}

// Brings the tickets up to date but takes the course as it is kept. It does not go through
// CourseOf, so EndLesson can still show a course that is complete.
Ref<LessonData> LessonStateOf(Call& call) {
  const LessonRules& rules = Content<LessonRules>();
  const auto tickets = LessonTicketsOf(call);
  const auto course = call.account->Kept<LessonCourse>();
  return New<LessonData>(LessonData{.LessonTicket = tickets->Count,
                                    .LessonTicketMax = rules.Tickets,
                                    .LessonTicketPassMax = rules.TicketsWithPass,
                                    .ChargeRemainTime = Countdown(call.now, tickets->ChargedAt + TimeForALesson()),
                                    .ChargeTime = TimeForALesson(),
                                    .SpecialTicketPrice = rules.GemsPerSpecialTicket,
                                    .SpecialTicketBuyCount = MasterClassTickets().Used(call),
                                    .SpecialTicketBuyMaxCount = rules.SpecialTicketsPerDay,
                                    .SpecialTicketResetRemainTime = Current(call, Cycle::Day).Left(call.now),
                                    .LessonTeamId = course->BeatenTeam,
                                    .SelectedBatterBasicId = course->Batter,
                                    .SelectedBatterPositionType = course->Position,
                                    .RewardXp = XpOf(*course->Record),
                                    .RewardGold = GoldOf(*course->Record),
                                    .LessonRecord = course->Record});
}

auto TeamsOfLesson(int32_t lessonId) {
  // The order of these rows is the order of play: the next team and the last one are both found by
  // it.
  return Tables().lessonTeamTable.All(&QuintaroTable::LessonTeam::LessonBasicId, lessonId);
}

// One that was begun when lessons had other teams may have no next one. Then it is over, and paid for.
Ref<LessonCourse> CourseOf(Call& call) {
  const auto course = call.account->Kept<LessonCourse>();
  if (course->BeatenTeam == 0) return course;
  const auto beaten = Tables().lessonTeamTable.Get(course->BeatenTeam);
  // The course goes on as long as the beaten team still exists and is not the last of its lesson.
  if (beaten && TeamsOfLesson(beaten->LessonBasicId).Last() != beaten) return course;
  // The batter gets what he has earned so far, and this has to happen before the course is
  // cleared.
  GrantXp(call, course->Batter, XpOf(*course->Record));
  *course = {};
  return course;
}

void TellLessons(Call& call, const LessonDataGetReq&, LessonDataGetRes& answer) {
  // Called for its effect: a course that cannot go on has to be closed before the state is read.
  CourseOf(call);
  answer.LessonData = LessonStateOf(call);
}

void CheckLessonIsOpen(Call& call, const QuintaroTable::LessonBasic& lesson) {
  // Two separate conditions: enough league games played, and a class high enough for this lesson.
  if (call.account->Kept<LeagueStanding>()->GamesPlayed() < ConstantTable::Values().ChallengeOpen_Lesson ||
      +call.account->Kept<Career>()->Class < lesson.ClassIdLessonOpen) {
    Refuse(Result::LessonNotOpened);
  }
}

// The teams come in their order, and a course is ended before another one begins.
void CheckTeamIsNext(const LessonCourse& course, const QuintaroTable::LessonTeam& team) {
  const auto teams = TeamsOfLesson(team.LessonBasicId);
  const auto placeOf = [&](int32_t id) {
    return teams.IndexWhere([id](const auto& row) { return row->LessonTeamId == id; });
  };
  // A place of -1 means the team is not in this lesson. Before the first win that is the case for
  // BeatenTeam 0, so only place 0 is next.
  const int beaten = placeOf(course.BeatenTeam), wanted = placeOf(team.LessonTeamId);
  if (wanted <= beaten) Refuse(Result::LessonAlreadyClear);
  // With place 1 beaten, 2 is next and 3 is refused. The second part is for a course in another
  // lesson: its beaten team has no place here, and without this the first team here would pass for
  // the next one.
  if (wanted > beaten + 1 || (beaten < 0 && course.BeatenTeam != 0)) Refuse(Result::LessonNotYetClear);
}

void StartLesson(Call& call, const LessonGameStartReq& request, LessonGameStartRes& answer) {
  const auto team = Tables().lessonTeamTable.Get(request.LessonTeamId);
  if (!team) Refuse(Result::LessonDataNotExists);
  // Closes an outdated course first, so that it does not stand in the way of the checks below.
  const auto course = CourseOf(call);
  CheckLessonIsOpen(call, *Tables().lessonBasicTable.Get(team->LessonBasicId));
  CheckTeamIsNext(*course, *team);
  if (request.SpecialTicket) {
    Pay(call, {ItemType::SpecialLessonTicket}, Result::LessonTicketNotEnough);
  } else if (--LessonTicketsOf(call)->Count < 0) {
    Refuse(Result::LessonTicketNotEnough);
  }
  // Starting again before a report replaces the opponent, and the ticket of the first start stays
  // spent.
  course->Opponent = team->LessonTeamId;
  // Kept from the start, so the report of the game has no say in whether it pays double.
  course->IsMasterClass = request.SpecialTicket;
  Report(call, AchievementType::LessonPlay);
  // Seeded by the team alone, so a lesson's opponent has the same players at every attempt and for
  // everyone.
  const auto opponent = ComputerTeam(team->BotOvr, Dice::For("Lesson", team->LessonTeamId));
  answer.LessonTeamData =
      New<LessonTeamData>(LessonTeamData{team->LessonTeamId, RosterOf<LessonPlayerData>(*opponent)});
}

// The client counts; what each thing is worth is decided here. A master class pays the same once more.
Ref<LessonRecord> Valued(const LessonRecord& counted, const QuintaroTable::LessonBasic& lesson, WinLoseType outcome,
                         bool isMasterClass) {
  constexpr int32_t MostInAGame = 200;
  const auto valued = New<LessonRecord>();
  // Goes by the kinds of the table, not by those sent. A kind that was not sent counts as 0, and
  // one the table does not know is left out.
  for (const auto& row : Tables().lessonXpTable.All(&QuintaroTable::LessonXp::LessonBasicId, lesson.LessonBasicId)) {
    const auto line = counted.XpGetCount.Find(row->XpgetType);
    const int32_t count = line ? line->Count : 0;
    // Bounds each count in both directions before it is turned into XP.
    if (count < 0 || count > MostInAGame) Refuse(Result::InvalidParameter);
    valued->XpGetCount.Add(row->XpgetType, New<Zez::LessonXp>(Zez::LessonXp{count, count * row->XpgetValue}));
  }
  // Walks are not counted. Whoever had little else gets the least of a game as turns without a hit.
  Zez::LessonXp& hitless = *valued->XpGetCount[LessonXpGetType::Out];
  const int32_t perTurn = WorthInLesson(Tables().lessonXpTable, lesson.LessonBasicId, LessonXpGetType::Out);
  const int32_t missing = std::max(lesson.GetXpMin - XpOf(*valued), 0);
  // Rounds up to whole turns. With a least of 100, 73 earned and 5 per turn, 27 are missing, which
  // makes (27 + 4) / 5 = 6 more turns and a total of 103. With nothing missing it adds 0.
  hitless.Count += (missing + perTurn - 1) / perTurn;
  hitless.Xp = hitless.Count * perTurn;
  for (const WinLoseType kind : {WinLoseType::Win, WinLoseType::Lose, WinLoseType::Draw}) {
    // A draw pays the gold of a loss.
    const int32_t gold = kind == WinLoseType::Win ? lesson.GetGoldWin : lesson.GetGoldLoss;
    // All three outcomes get a line, but only the one that happened has a count, which is how
    // OutcomeOf tells them apart.
    valued->GoldGetCount.Add(kind, kind == outcome ? New<LessonGold>(LessonGold{1, gold}) : New<LessonGold>());
  }
  // Comes last, so that turns added to reach the least amount are doubled too.
  if (isMasterClass) {
    for (const auto& [kind, line] : valued->XpGetCount) line->SpecialXp = line->Xp;
    for (const auto& [kind, line] : valued->GoldGetCount) line->SpecialGold = line->Gold;
  }
  return valued;
}

void AddTo(LessonRecord& total, const LessonRecord& game) {
  for (const auto& [kind, line] : game.XpGetCount) {
    const auto before = total.XpGetCount.Find(kind);
    const Zez::LessonXp sum = before ? *before : Zez::LessonXp{};
    // Puts a new line in place of the old one instead of changing it, so the total never shares a
    // line with the record of a single game.
    total.XpGetCount.Set(kind, New<Zez::LessonXp>(Zez::LessonXp{sum.Count + line->Count, sum.Xp + line->Xp,
                                                                sum.SpecialXp + line->SpecialXp}));
  }
  for (const auto& [outcome, line] : game.GoldGetCount) {
    const auto before = total.GoldGetCount.Find(outcome);
    const LessonGold sum = before ? *before : LessonGold{};
    total.GoldGetCount.Set(outcome, New<LessonGold>(LessonGold{sum.Count + line->Count, sum.Gold + line->Gold,
                                                               sum.SpecialGold + line->SpecialGold}));
  }
}

// The record has no field for the outcome. It is the one whose gold line has a count above 0, and
// None if there is no such line.
WinLoseType OutcomeOf(const LessonRecord& counted) {
  for (const auto& [outcome, line] : counted.GoldGetCount) {
    if (line && line->Count > 0) return outcome;
  }
  return WinLoseType::None;
}

void EndLesson(Call& call, const LessonGameEndReq& request, LessonGameEndRes& answer) {
  const auto course = call.account->Kept<LessonCourse>();
  if (course->Opponent == 0 || request.TeamId != course->Opponent) Refuse(Result::LessonDataNotExists);
  const WinLoseType outcome = request.LessonRecord ? OutcomeOf(*request.LessonRecord) : WinLoseType::None;
  // Also turns away a report without a record, which has come out as None. The record is used
  // further on without another check.
  if (outcome < WinLoseType::Win || outcome > WinLoseType::Draw) Refuse(Result::InvalidParameter);
  // The first game settles who takes the lesson.
  if (course->Batter == 0) {
    // The batter is taken from the request only here, and has to be one the account owns. Later
    // reports of the course cannot change him.
    const bool isOwned = bool(call.account->Kept<Collection>()->Find(request.BatterBasicId));
    if (!isOwned || FactsOf(request.BatterBasicId).type != ItemType::Batter) Refuse(Result::InvalidParameter);
    course->Batter = request.BatterBasicId;
    course->Position = request.BatterPositionType;
  }

  const auto lesson = Tables().lessonBasicTable.Get(Tables().lessonTeamTable.Get(request.TeamId)->LessonBasicId);
  // The answer carries the valued record, not the one the client sent.
  answer.CurrentRecord = Valued(*request.LessonRecord, *lesson, outcome, course->IsMasterClass);
  AddTo(*course->Record, *answer.CurrentRecord);
  // The same record as the course's. Clearing the course below gives it a new one and leaves this
  // one whole for the answer.
  answer.TotalRecord = course->Record;
  // Gold for this game only, while the XP goes on adding up in the course.
  answer.RewardData = Grant(call, {Gold(GoldOf(*answer.CurrentRecord))});

  const bool hasWon = outcome == WinLoseType::Win;
  const bool isComplete = hasWon && TeamsOfLesson(lesson->LessonBasicId).Last()->LessonTeamId == request.TeamId;
  // Only a win moves the course on, so after a loss or a draw the same team is still the next one.
  if (hasWon) course->BeatenTeam = request.TeamId;
  if (hasWon) Report(call, AchievementType::LessonWin);
  if (isComplete) Report(call, AchievementType::LessonComplete);
  // Cleared whatever the outcome, so a game cannot be reported twice.
  course->Opponent = 0;

  // The last state still names the batter, for the farewell.
  answer.LessonData = LessonStateOf(call);
  // The course goes on if some team has been beaten and the last has not. Failing to win against
  // the first team leaves BeatenTeam at 0, and so ends the course like a full success does, with
  // the XP earned until then.
  if (course->BeatenTeam != 0 && !isComplete) return;
  answer.PlayerXp = GrantXp(call, course->Batter, XpOf(*course->Record));
  *course = {};
}

void SellMasterClass(Call& call, const LessonSpecialTicketBuyReq&, LessonSpecialTicketBuyRes& answer) {
  // Counts the purchase against the day's limit, which is apart from the price and from how many
  // tickets are still unused.
  MasterClassTickets().Use(call, Result::LessonBuyCountLimit);
  Pay(call, Gems(Content<LessonRules>().GemsPerSpecialTicket), Result::LessonInsufficientPayment);
  answer.RewardData = Grant(call, {{ItemType::SpecialLessonTicket}});
}

SERVE(TellLessons, StartLesson, EndLesson, SellMasterClass)

}  // namespace
}  // namespace LocalServer
