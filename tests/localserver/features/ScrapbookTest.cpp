/*
 * Plays the stages of the scrapbook and claims the rewards of its chapters. Starting a stage
 * spends a ticket and allows one result to be sent; the result carries three stars, of which new
 * ones pay. Stars add up within a chapter and open its rewards, and winning the final stage opens
 * the next chapter. Every call is a request, and time is moved by the clock alone.
 */
#include "protocol/modes/PomMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerScrapbookTest : public SettledPlayerTest {
 protected:
  Ref<PomInfoGetRes> Pages() { return phone.Ask(PomInfoGetReq()); }
  Result Start(int stage) { return phone.ResultOf(With(&PomGameStartReq::PomId, stage)); }
  Ref<PomGameClearRes> End(int stage, List<bool> stars) {
    PomGameClearReq request;
    // Every seventh stage is a final, such as 7 or 14, and is sent in a record of its own with
    // articles and players.
    if (stage % 7 == 0) {
      request.LastStage = New<PomLastStage>();
      request.LastStage->FinalArticleTypes = {1, 3};
      request.LastStage->FinalArticlePlayers = {100009, 200001};
    } else {
      request.NormalStage = New<PomNormalStage>();
    }
    // The cast gives both sides their common base, so the result refers into the request and what
    // is set below is sent.
    PomStage& result = request.LastStage ? static_cast<PomStage&>(*request.LastStage) : *request.NormalStage;
    result.PomId = stage;
    result.Stars = stars;
    return phone.Ask(request);
  }
  Ref<PomGameClearRes> Play(int stage, List<bool> stars) {
    // An hour brings a ticket back, so a test can play many stages without running out.
    app.clock.utc += TimeSpan::FromHours(1);
    EXPECT_EQ(Start(stage), Result::OK);
    return End(stage, stars);
  }
  Ref<PomStarRewardGetRes> Claim(int chapter, int index) {
    PomStarRewardGetReq request;
    request.PomBasicId = chapter;
    request.Index = index;
    return phone.Ask(request);
  }
  int64_t Gold() { return Load()->Money->AllGold(); }
};

TEST_F(ServerScrapbookTest, ATicketBuysOneResultAndEachStarPaysOnceAndAWinAgainALittle) {
  EXPECT_EQ(Start(2), Result::PieceOfMemoryBadRequest) << "still closed";
  EXPECT_EQ(End(1, {true, true, true})->Result, Result::PieceOfMemoryBadRequest) << "not played";

  const int64_t gold = Gold();
  Play(1, {true, false, false});
  const int64_t afterAStar = Gold();
  EXPECT_GT(afterAStar, gold);
  // The one start has been used up by the first result.
  EXPECT_EQ(End(1, {true, true, true})->Result, Result::PieceOfMemoryBadRequest) << "played once";
  // The other stars cannot be had without the first.
  EXPECT_EQ(Play(1, {false, true, false})->Result, Result::PieceOfMemoryBadRequest);
  // The first star was paid before, so only the third is new. The stored stars are joined: both
  // stay lit after the restart.
  const auto second = Play(1, {true, false, true});
  EXPECT_THAT(second->Reward->Items, testing::SizeIs(2)) << "the gems, and gold for the win";
  EXPECT_LT(Gold() - afterAStar, afterAStar - gold);
  EXPECT_FALSE(Play(1, {false, false, false})->Reward);

  Restart();
  EXPECT_THAT(Pages()->Chapters[0]->NormalStages[0]->Stars.ToVector(), testing::ElementsAre(true, false, true));
  EXPECT_EQ(Start(2), Result::OK);
}

TEST_F(ServerScrapbookTest, TicketsRunOutAndComeBackByTheHour) {
  // Asked directly, since Start() drops the ticket count. Five starts count down from 4 to 0.
  for (int left = 4; left >= 0; --left) EXPECT_EQ(phone.Ask(With(&PomGameStartReq::PomId, 1))->TicketCount, left);
  EXPECT_EQ(Start(1), Result::PieceOfMemoryPlayCountLimit);
  // RemainTime is the wait for the next ticket, so exactly one start is possible again.
  app.clock.utc += Pages()->RemainTime;
  EXPECT_EQ(Start(1), Result::OK);
}

TEST_F(ServerScrapbookTest, AChapterPaysForItsStarsAndItsFinalOpensTheNext) {
  EXPECT_EQ(Claim(1, 0)->Result, Result::PieceOfMemoryChapterNotExits);
  for (int stage : {1, 2}) Play(stage, {true, true, true});
  EXPECT_EQ(Claim(1, 0)->Result, Result::PieceOfMemoryWrongIndex) << "six stars";
  // Six stars were too few. Four stages of two stars make 14, and the final's one makes 15, enough
  // for the first two rewards but not the third.
  for (int stage : {3, 4, 5, 6}) Play(stage, {true, true, false});
  EXPECT_EQ(Start(8), Result::PieceOfMemoryBadRequest);
  // One star in the final is enough to open stage 8.
  Play(7, {true, false, false});
  EXPECT_EQ(Start(8), Result::OK);

  const int64_t gold = Gold();
  EXPECT_EQ(Claim(1, 0)->Result, Result::OK);
  EXPECT_EQ(Claim(1, 0)->Result, Result::PieceOfMemoryAlreadyRewarded);
  EXPECT_EQ(Gold(), gold + 600);
  EXPECT_THAT(Claim(1, 1)->Reward->MailItems, testing::SizeIs(1));
  // Index 2 is a real reward that needs more stars; -1 and 3 are outside the three.
  for (int index : {-1, 2, 3}) EXPECT_EQ(Claim(1, index)->Result, Result::PieceOfMemoryWrongIndex);

  Restart();
  EXPECT_EQ(Pages()->Chapters[0]->LastStage->FinalArticlePlayers[1], 200001);
  EXPECT_THAT(Pages()->Chapters[0]->IsStarRewarded.ToVector(), testing::ElementsAre(true, true, false));
}

}  // namespace
