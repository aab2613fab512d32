// The club league's page. It shows what its phase is about: the roster, the matches, or the wait for the next.
#pragma once

#include "engine/scene/Screen.h"

class ConfrontationLobbyUI;
class ConfrontationStayUI;
class RemainTime;
class RostManagementUI;

namespace Zez {
struct ConfrontationInfo;
struct ConfrontationRank;
}  // namespace Zez
namespace ZezGame {
struct ConfrontationInfoRes;
struct ConfrontationRecordRes;
}  // namespace ZezGame

class ConfrontationUI : public Screen {
 public:
  void Setting(Ref<ZezGame::ConfrontationInfoRes> answer);
  // Fetches it anew.
  void ConfrontationInfoReq();
  // Shows it anew, after a change on this phone.
  void ResetUI();

  const Zez::ConfrontationInfo& Info() const { return *info; }

  Ref<RemainTime> remainTime;          // Of the phase.
  std::vector<Ref<RemainTime>> times;  // Of the match days.
  Ref<Zez::ConfrontationRank> myRank;  // The player's club in the ranking, or absent.

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnClickRecordBtn();
  void ConfrontationRecordCallback(Ref<ZezGame::ConfrontationRecordRes> answer);

  Ref<RostManagementUI> rostManagement;
  Ref<ConfrontationLobbyUI> confrontationLobby;
  Ref<ConfrontationStayUI> confrontationStay;

  Ref<Zez::ConfrontationInfo> info;
};
