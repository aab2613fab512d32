// The club's co-op event:  Open<ClubCooperationUI>()->ResetUI();
#pragma once

#include "engine/scene/Screen.h"

class ClubCooperationUI : public Screen {
 public:
  // Fetches the event and shows it.
  void ResetUI();

 private:
  void Fill(Layout& layout) override;
};
