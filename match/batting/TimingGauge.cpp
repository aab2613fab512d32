#include "match/batting/TimingGauge.h"

#include "match/Match.h"
#include "match/batting/HitCursor.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"

namespace {

constexpr float GaugeSeconds = 1.5f;

// From the middle outward: the timing at which each begins, where that is drawn, and its width in both measures.
struct TimingBand {
  int from, x, timings, width;
};
constexpr TimingBand TimingBands[] = {
    {0, 0, 15, 48}, {Hitting::OnTimeWithin, 58, 65, 78}, {Hitting::NearestMiss, 148, 10, 27}};

int BandOf(int error) { return error <= Hitting::OnTimeWithin ? 0 : error < Hitting::NearestMiss ? 1 : 2; }

}  // namespace

SCREEN(TimingGauge, InGameMember, WIDGETS(cursorObj, effects, words))

int TimingGauge::CursorX(int timing) {
  if (timing < 0) return -CursorX(-timing);
  const TimingBand& band = TimingBands[BandOf(timing)];
  return band.x + (timing - band.from) * band.width / band.timings;
}

void TimingGauge::Show() {
  constexpr int OnTime = 2;
  const SwingModel& swing = TheSwing();
  const int timing = swing.swingTimingInt;
  const int lit = timing < 0 ? OnTime - BandOf(-timing) : OnTime + BandOf(timing);
  cursorObj->position.x = float(CursorX(timing));
  cursorObj->SetActive(swing.swingAniPlay);
  for (int band = 0; band < std::ssize(effects); ++band) effects[band]->SetActive(swing.swingAniPlay && band == lit);
  const bool isTimingToBlame = swing.hitSpot == HitSpot::Good && !InGame().hitCursor->IsPowerSwingEff();
  for (const Ref<SceneObject>& word : words) word->SetActive(isTimingToBlame);
  object->Reshow();
  Start(ShowTimingGaugeSequence());
}

Sequence TimingGauge::ShowTimingGaugeSequence() {
  co_await Seconds(GaugeSeconds);
  Hide();
}
