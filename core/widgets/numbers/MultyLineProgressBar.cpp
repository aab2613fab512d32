/*
 * The state is lapsDone, a count of laps with a fraction, from which come the current lap, its
 * fill and both pictures. With three laps, a share of 0.5 makes 1.5: lap 1 is half full, over the
 * picture of lap 0.
 */
#include "core/widgets/numbers/MultyLineProgressBar.h"

#include "engine/scene/Layout.h"

// The share from the layout becomes laps. If none are listed it counts as one, since Init adds the
// foreground's picture only later.
SCREEN(MultyLineProgressBar, ProgressBar,
  OPTIONAL(background)
  SETTINGS(m_progressSprites, defaultBackGround)
  if (layout.Element()) lapsDone = ProgressBar::Value() * std::max(LapCount(), 1);)

void MultyLineProgressBar::OnCreate() { Set(Value(), false); }

void MultyLineProgressBar::Init() {
  if (!foreground || isInit) return;
  isInit = true;
  if (m_progressSprites.empty()) Add(foreground->image);
}

float MultyLineProgressBar::Value() {
  Init();
  return m_progressSprites.empty() ? 0 : lapsDone / LapCount();
}

void MultyLineProgressBar::Set(float share, bool notify) {
  Init();
  lapsDone = share * LapCount();
  UdateSprite();
  if (notify) {
    ProgressBar::SetValue(CalcValue());
  } else {
    SetValueQuietly(CalcValue());
  }
}

// A full bar stays on its last lap: 3 of 3 laps gives index 2, not 3.
int MultyLineProgressBar::CalcIndex() const { return std::max(std::min(Trunc(lapsDone), LapCount() - 1), 0); }

// At the very end the fraction would be 0 and the bar would look empty, hence the 1.
float MultyLineProgressBar::CalcValue() const { return lapsDone >= LapCount() ? 1 : lapsDone - Trunc(lapsDone); }

std::string MultyLineProgressBar::Get(int index) const {
  return index >= 0 && index < LapCount() ? m_progressSprites[index] : "";
}

void MultyLineProgressBar::UdateSprite() {
  if (!foreground) return;
  int lap = CalcIndex();
  foreground->image = Get(lap);
  if (background) background->image = lap == 0 ? defaultBackGround : Get(lap - 1);
}
