/*
 * Checks when an Easel has a picture ready and what happens to the rest. Each test makes pictures
 * whose painting runs a given piece of code, opens a frame with a time budget through BeginFrame
 * and asks HasReady. Small pictures are painted within that call while the budget lasts; large
 * ones are painted on another thread so that the frame can go on.
 */
#include <future>

#include "engine/paint/Easel.h"
#include "tests/support/Test.h"

namespace {

constexpr std::chrono::hours Plenty{1};

Ref<Picture> PaintedBy(int side, std::function<void()> effort) {
  return Picture::Painted("Test", side, side, [=]() -> Picture::Work {
    return [=] {
      effort();
      return Image::Blank(side, side);
    };
  });
}

void AwaitReady(Easel& easel, const Picture& picture) {
  while (!easel.HasReady(picture)) std::this_thread::yield();
}

TEST(Easel, ALargePictureIsPaintedOnceAndHoldsUpNoFrame) {
  std::promise<void> mayEnd;
  std::atomic<int> paintings = 0;
  // The future is shared because std::function needs a callable that can be copied. If HasReady
  // painted on this thread, the wait would never end, since the promise is kept only afterwards.
  const Ref<Picture> backdrop = PaintedBy(600, [&, gate = mayEnd.get_future().share()] {
    ++paintings;
    gate.wait();
  });
  Easel easel;
  easel.BeginFrame(Plenty);
  for (int frame = 0; frame < 3; ++frame) EXPECT_FALSE(easel.HasReady(*backdrop));
  mayEnd.set_value();
  AwaitReady(easel, *backdrop);
  EXPECT_EQ(backdrop->Pixels().width, 600);
  EXPECT_EQ(paintings, 1);
}

TEST(Easel, SmallPicturesComeAtOnceWhileTheFrameHasTime) {
  const Ref<Picture> first = PaintedBy(64, [] {}), second = PaintedBy(64, [] {});
  Easel easel;
  // Even one nanosecond allows one painting, which uses it up, so the second picture waits for the
  // next frame.
  easel.BeginFrame(std::chrono::nanoseconds(1));
  EXPECT_TRUE(easel.HasReady(*first));
  EXPECT_FALSE(easel.HasReady(*second));
  easel.BeginFrame(std::chrono::nanoseconds(1));
  EXPECT_TRUE(easel.HasReady(*second));
}

TEST(Easel, WhatItHasNotFinishedCanStillBeHad) {
  std::vector<Ref<Picture>> portraits;
  {
    Easel easel;
    easel.BeginFrame(Plenty);
    for (int i = 0; i < 40; ++i) easel.HasReady(*portraits.emplace_back(PaintedBy(200, [] {})));
    // Pixels does not depend on HasReady: it delivers at once here, and below even after the easel
    // is gone.
    EXPECT_EQ(portraits.back()->Pixels().width, 200);
  }
  for (const Ref<Picture>& portrait : portraits) EXPECT_EQ(portrait->Pixels().width, 200);
}

TEST(Easel, AFailureOnAnotherThreadIsLoggedAndGivesAStandIn) {
  ExpectError("Out of paint");
  const Ref<Picture> picture = PaintedBy(200, [] { Fail("Out of paint"); });
  Easel easel;
  easel.BeginFrame(Plenty);
  AwaitReady(easel, *picture);
  EXPECT_GT(picture->Pixels().At(100, 100)[3], 200);
}

}  // namespace
