// Once a day one card gains XP: the player picks it here, from the line-up or from those on tour.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Screen.h"

class DailyPickLineup;
class DailyPickSelectPop;
class Grid;
class Label;
class Template;
class TextWidthPosition;
class UserPlayerData;

namespace ZezGame {
struct DailyPickSelectReq;
struct DailyPickSelectRes;
}  // namespace ZezGame

class DailyPickPop : public Screen {
 public:
  // Today's multiplier in words: "XP x2", "XP x1.5".
  static std::string EventTag();

  void SetPop();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void UpdateInfo();
  void UpdatePlayers();
  void ShowLineUp();
  void ShowDispatched();

  void OnClickKeyPlayer(Ref<UserPlayerData> card);
  void RequestDailyPickSelect(Ref<UserPlayerData> card, bool isAd);
  void RcvDailyPickSelect(Ref<ZezGame::DailyPickSelectReq> request, Ref<ZezGame::DailyPickSelectRes> answer);

  std::array<Ref<DailyPickLineup>, 15> lineupPlayers;  // The field from C to DH, the starters, the relievers.
  Ref<Template> dispatchResObj;
  Ref<Grid> dispatchGrid;
  Ref<SceneObject> dispatchEmptyObj, eventObj;
  Ref<Label> lb_EventRate, lb_GetXP, lb_Time;
  Ref<TextWidthPosition> tp_Time;

  std::vector<Ref<DailyPickLineup>> disPatchPlayers;
  Ref<DailyPickSelectPop> selectPop;
  Running timeSequence;
};
