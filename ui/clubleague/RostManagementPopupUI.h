// The roster's editor, for a club's master and managers. All is changed on the phone, and sent on the way out.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/ClubEnums.h"
#include "ui/clubleague/ClubTeamPlaces.h"

class ConfrontationUI;
class Label;
class NumberUI;
class UserPlayerData;

namespace ZezGame {
struct ConfrontationInfoRes;
struct ConfrontationLineUpChangeReq;
struct ConfrontationLineUpChangeRes;
}  // namespace ZezGame

class RostManagementPopupUI : public Screen {
 public:
  void Init(const Ref<ConfrontationUI>& league);

  // To send the roster as it stands now.
  static Ref<ZezGame::ConfrontationLineUpChangeReq> KeptLineUp();

 private:
  void Fill(Layout& layout) override;

  void ResetUI();
  void OnBatterClick(int order);
  void OnSpClick();
  void OnRpClick(int index);
  void PlayerClk(const Ref<UserPlayerData>& player);
  void OnClickLineUp();
  void OnCkickUniform();

  void OnClickExit();
  void ConfrontationLineUpChange(Ref<ZezGame::ConfrontationLineUpChangeRes> answer);
  void NetworkError(Zez::ConfrontationResult result);
  void ConfrontationInfoReq();
  void ConfrontationCallback(Ref<ZezGame::ConfrontationInfoRes> answer);

  ClubLineUp lineUp;
  Ref<NumberUI> ovr;
  Ref<Label> lastNickname;
  std::vector<Ref<SceneObject>> ballCounts;  // By ConfrontationType, from the first that is one.

  Ref<ConfrontationUI> confrontationUI;
  bool hasFailed = false;  // The server would not have the roster.
};
