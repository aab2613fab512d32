// The scrapbook: tickets, opponents, results, and what the stars pay.
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "protocol/modes/PomMessages.h"
#include "tables/modes/StageTables.h"

namespace LocalServer {
namespace {

// StageStars is indexed by star and ChapterStars by step of seven stars. Both, like Replay, hold
// the amounts for chapter 1 and are multiplied by the chapter's id when paid.
struct ScrapbookRules {
  static constexpr char File[] = "ServerScrapbook";

  int8_t Tickets{};
  int32_t MinutesPerTicket{};
  List<int32_t> Rungs;  // By stage.
  List<Prize> StageStars;
  List<Prize> ChapterStars;
  Prize Replay;
  FIELDS(Tickets, MinutesPerTicket, Rungs, StageStars, ChapterStars, Replay)
};

constexpr int StagesInAChapter = 7;
constexpr int StarsForAPrize = 7;  // And for each further one of a chapter.

using QuintaroTable::StageMode;

struct Scrapbook {
  static constexpr char KeptAs[] = "Scrapbook";

  Ref<PomChapter> Find(int32_t chapterId) const {
    return Chapters.Find([=](const Ref<PomChapter>& chapter) { return chapter->PomBasicId == chapterId; });
  }

  // Empty when the stage has no result yet. The final stage is kept apart from the others, so it
  // has to be looked up apart.
  Ref<PomStage> ResultOf(const StageMode& stage) const {
    const auto chapter = Find(stage.StageModeBasicId);
    if (!chapter) return {};
    if (IsFinal(stage)) return chapter->LastStage;
    return chapter->NormalStages.Find([&](const auto& one) { return one->PomId == stage.StageModeId; });
  }

  // The stage with the id before must have its first star, also across chapters: stage 8 waits for
  // stage 7. The very first stage has none before it and needs only the chapter's OpenStar.
  bool IsOpen(const StageMode& stage) const {
    const auto before = Tables().stageModeTable[stage.StageModeId - 1];
    const auto result = before ? ResultOf(*before) : nullptr;
    return (!before || (result && result->Stars[0])) &&
           AllStars() >= Tables().stageModeBasicTable[stage.StageModeBasicId]->OpenStar;
  }

  // Stage ids run on through the chapters, so 7, 14 and 21 are final.
  static bool IsFinal(const StageMode& stage) { return stage.StageModeId % StagesInAChapter == 0; }

  static int StarsOf(const PomChapter& chapter) {
    int stars = chapter.LastStage ? std::ranges::count(chapter.LastStage->Stars, true) : 0;
    for (const auto& stage : chapter.NormalStages) stars += std::ranges::count(stage->Stars, true);
    return stars;
  }

  int AllStars() const {
    int stars = 0;
    for (const auto& chapter : Chapters) stars += StarsOf(*chapter);
    return stars;
  }

  // The new stars replace the old ones, so EndStage must have merged the earlier stars into the
  // request before it calls this. As a stage opens only after the one before is won, adding at the
  // end keeps the stages in order.
  void Keep(const StageMode& stage, const PomGameClearReq& played) {
    if (!Find(stage.StageModeBasicId)) {
      Chapters.Add(
          New<PomChapter>(PomChapter{.PomBasicId = stage.StageModeBasicId, .IsStarRewarded = {false, false, false}}));
    }
    PomChapter& chapter = *Find(stage.StageModeBasicId);
    if (IsFinal(stage)) {
      chapter.LastStage = played.LastStage;
    } else if (const auto before = ResultOf(stage)) {
      before->Stars = played.NormalStage->Stars;
    } else {
      chapter.NormalStages.Add(played.NormalStage);
    }
  }

  List<Ref<PomChapter>> Chapters;  // Those that have been begun, with their stages in order.
  int32_t Playing{};               // The stage that a ticket was spent on last, until its result comes.
  FIELDS(Chapters, Playing)
};

Row<StageMode> KnownStage(int32_t id) {
  const auto stage = Tables().stageModeTable[id];
  if (!stage) Refuse(Result::PieceOfMemoryBadRequest);
  return stage;
}

TimeSpan TimeForATicket() { return TimeSpan::FromMinutes(Content<ScrapbookRules>().MinutesPerTicket); }

void TellScrapbookTickets(Call& call, auto& answer) {
  const auto tickets = call.account->Kept<ScrapbookTickets>();
  answer.TicketMax = Content<ScrapbookRules>().Tickets;
  answer.TicketCount = answer.TicketMax - tickets->Missing(call.now);
  answer.RemainTime = tickets->UntilNext(call.now);
}

void TellScrapbook(Call& call, const PomInfoGetReq&, PomInfoGetRes& answer) {
  // Lists three prizes for one table row, each under the reward id that the row gives for it. The
  // prize list needs at least three entries.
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
  answer.Chapters = call.account->Kept<Scrapbook>()->Chapters;
  TellScrapbookTickets(call, answer);
}

// They stay the same, so that a stage can be learned.
void ListStageOpponents(Call&, const PomStagePlayerGetReq& request, PomStagePlayerGetRes& answer) {
  const int32_t id = KnownStage(request.PomId)->StageModeId;
  const int rating = RatingOfRung(Content<ScrapbookRules>().Rungs[id - 1]);
  // The dice are seeded with the stage's id alone, not with the account or the time.
  answer.Players = RosterOf<PomPlayer>(*ComputerTeam(rating, Dice::For("Scrapbook", id)));
}

void StartStage(Call& call, const PomGameStartReq& request, PomGameStartRes& answer) {
  const auto stage = KnownStage(request.PomId);
  const auto scrapbook = call.account->Kept<Scrapbook>();
  if (!scrapbook->IsOpen(*stage)) Refuse(Result::PieceOfMemoryBadRequest);
  const auto tickets = call.account->Kept<ScrapbookTickets>();
  // Spending follows the check, so a closed stage costs no ticket, and precedes Playing, so a
  // stage is noted only once it is paid for. Starting another stage replaces the one noted.
  tickets->Spend(call.now);
  scrapbook->Playing = stage->StageModeId;
  Report(call, AchievementType::POMPlay);
  answer.TicketCount = Content<ScrapbookRules>().Tickets - tickets->Missing(call.now);
}

// The other missions count only together with the first.
void CheckStageResult(const StageMode& stage, const PomGameClearReq& request) {
  const bool isFinal = Scrapbook::IsFinal(stage);
  // Exactly one of the two results must be there, and it must be the kind that the stage calls
  // for. The lines below read it without asking again.
  if (bool(request.LastStage) != isFinal || bool(request.NormalStage) == isFinal) {
    Refuse(Result::PieceOfMemoryBadRequest);
  }
  const PomStage& result = isFinal ? static_cast<PomStage&>(*request.LastStage) : *request.NormalStage;
  const bool isWritten = !isFinal || (request.LastStage->FinalArticleTypes.Count() == 2 &&
                                      request.LastStage->FinalArticlePlayers.Count() == 2);
  // Three stars are expected, and the second or third only with the first: {true, false, true}
  // passes, {false, true, false} is refused, and {false, false, false} is a plain loss.
  const bool isCounted = result.Stars.Count() == 3 && (result.Stars[0] || !result.Stars.Contains(true));
  if (result.PomId != stage.StageModeId || !isWritten || !isCounted) Refuse(Result::PieceOfMemoryBadRequest);
}

// One result for each ticket. Each star pays once, and a stage that is won again a little.
void EndStage(Call& call, const PomGameClearReq& request, PomGameClearRes& answer) {
  const auto scrapbook = call.account->Kept<Scrapbook>();
  // The stage comes from what StartStage noted, not from the request. Taking it also sets Playing
  // to 0, so that one start does not serve for two results.
  const auto stage = KnownStage(std::exchange(scrapbook->Playing, 0));
  CheckStageResult(*stage, request);
  PomStage& played = request.LastStage ? static_cast<PomStage&>(*request.LastStage) : *request.NormalStage;
  const auto before = scrapbook->ResultOf(*stage);
  // This must be settled before the loop, which copies old stars into the new result and would
  // make a lost replay look won.
  const bool hasWonAgain = before && before->Stars[0] && played.Stars[0];
  List<Prize> prizes;
  for (int star = 0; star < played.Stars.Count(); ++star) {
    // Stars once earned are kept and not paid again. With {true, true, false} before and {true,
    // false, true} now, all three are stored and only the third pays.
    if (before && before->Stars[star]) {
      played.Stars[star] = true;
    } else if (played.Stars[star]) {
      prizes.Add(Content<ScrapbookRules>().StageStars[star].Times(stage->StageModeBasicId));
      if (star == 0 && Scrapbook::IsFinal(*stage)) Report(call, AchievementType::POMChampionShip);
    }
  }
  scrapbook->Keep(*stage, request);
  // The count is that of the new stars only as long as the prize for the replay has not been
  // added.
  Report(call, AchievementType::POMGetStar, prizes.Count());
  if (hasWonAgain) prizes.Add(Content<ScrapbookRules>().Replay.Times(stage->StageModeBasicId));
  answer.Reward = Grant(call, prizes);
}

void PayForChapter(Call& call, const PomStarRewardGetReq& request, PomStarRewardGetRes& answer) {
  const auto chapter = call.account->Kept<Scrapbook>()->Find(request.PomBasicId);
  if (!chapter) Refuse(Result::PieceOfMemoryChapterNotExits);
  const List<Prize>& prizes = Content<ScrapbookRules>().ChapterStars;
  // Index counts from 0, so index 1 asks for 14 stars. Its range is tested first, because it also
  // picks the flag and the prize below. ChapterStars may not be longer than the three flags that
  // Keep sets up.
  if (request.Index < 0 || request.Index >= prizes.Count() ||
      Scrapbook::StarsOf(*chapter) < StarsForAPrize * (request.Index + 1)) {
    Refuse(Result::PieceOfMemoryWrongIndex);
  }
  if (chapter->IsStarRewarded[request.Index]) Refuse(Result::PieceOfMemoryAlreadyRewarded);
  chapter->IsStarRewarded[request.Index] = true;
  const Prize prize = prizes[request.Index].Times(request.PomBasicId);
  answer.Reward = prize.Type == ItemType::RewardCard ? GrantByMail(call, MailTitle::PieceOfMemoryChapterReward, {prize})
                                                     : Grant(call, {prize});
}

void RecountScrapbookTickets(Call& call, const PomTicketInfoGetReq&, PomTicketInfoGetRes& answer) {
  TellScrapbookTickets(call, answer);
}

SERVE(TellScrapbook, RecountScrapbookTickets, ListStageOpponents, StartStage, EndStage, PayForChapter)

}  // namespace

// Everything is worked out from FullAt, rounding up, since a ticket that is partly back is still
// missing. At 30 minutes a ticket and 70 minutes to go, 3 are missing. A FullAt in the past gives
// 0. MinutesPerTicket must be above zero, as it divides here.
int ScrapbookTickets::Missing(DateTime now) const {
  const int64_t wait = std::max<int64_t>((FullAt - now).ticks, 0), each = TimeForATicket().ticks;
  return std::min<int64_t>((wait + each - 1) / each, Content<ScrapbookRules>().Tickets);
}

TimeSpan ScrapbookTickets::UntilNext(DateTime now) const {
  const int missing = Missing(now);
  // Takes off the tickets that come after the next one: with 3 missing and 70 minutes to go, 70 -
  // 2 * 30 leaves 10 minutes. With none missing it gives the full time for one.
  return missing > 0 ? Countdown(now, FullAt - TimeForATicket() * (missing - 1)) : TimeForATicket();
}

void ScrapbookTickets::Spend(DateTime now) {
  if (Missing(now) == Content<ScrapbookRules>().Tickets) Refuse(Result::PieceOfMemoryPlayCountLimit);
  // With all tickets there, the wait starts now; otherwise it is added to the one still running.
  // At 30 minutes each, spending at 12:00 and 12:10 sets FullAt to 12:30 and then 13:00.
  FullAt = std::max(FullAt, now) + TimeForATicket();
}

void ScrapbookTickets::Restore(DateTime now) {
  if (Missing(now) == 0) Refuse(Result::PieceOfMemoryMaxTicket);
  // FullAt may fall into the past here. Missing reads that as none missing, and Spend then counts
  // from now.
  FullAt = FullAt - TimeForATicket();
}

}  // namespace LocalServer
