// The club's notice, its news, and what its members have to say.
#pragma once

#include "engine/scene/App.h"
#include "engine/scene/Screen.h"

namespace ZezGame {
struct ClubBoardGetRes;
}

class ClubBoardPopupUI : public Screen {
 public:
  void SetData(const ZezGame::ClubBoardGetRes& board);

  static inline PerApp<int> cooltime;  // Seconds until the next refresh.

 private:
  void Fill(Layout& layout) override;
};
