// Not called by the game: Setting.
// Small accounts of what a league match has brought.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class ProgressBar;

// Trophies, stars and gold in one line. Its style is MatchGains.
class BattleMatchAdd : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;

  Ref<Label> addTrophy, addStar, addGold;
};

// How many of the day's express tickets have been won. Its style is ExpressGauge.
class BattleQuickDeliveryGauge : public Screen {
 public:
  // As it stood before the match; hidden if that brought no ticket.
  void Setting();
  // Adds the match's ticket.
  void AniStart(float duration) { Restart(filling, Ani(duration)); }
  void Hide() { object->Hide(); }

 private:
  void Fill(Layout& layout) override;

  Sequence Ani(float duration);
  void ShowShare(float ofNewTicket);

  Ref<ProgressBar> gauge;
  Ref<Label> count;
  Running filling;
};
