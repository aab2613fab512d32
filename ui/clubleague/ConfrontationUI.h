// The club league's page. It shows what its phase is about: the roster, the matches, or the wait for the next.
#pragma once

#include "engine/scene/Screen.h"

namespace Zez {
struct ConfrontationInfo;
struct ConfrontationRank;
}  // namespace Zez
namespace ZezGame {
struct ConfrontationInfoRes;
}

class ConfrontationUI : public Screen {
 public:
  void Setting(Ref<ZezGame::ConfrontationInfoRes> answer);
  // Fetches it anew.
  void ConfrontationInfoReq();
  // Shows it anew, after a change on this phone.
  void ResetUI();

  const Zez::ConfrontationInfo& Info() const { return *info; }

  Ref<Zez::ConfrontationRank> myRank;  // The player's club in the ranking, or absent.

 private:
  void Fill(Layout& layout) override;

  Ref<Zez::ConfrontationInfo> info;
};
