// A stage before it is played: the moment in which it begins, its missions, and the ticket that it costs.
#pragma once

#include <array>

#include "engine/scene/Screen.h"
#include "tables/modes/StageTables.h"

class CommonItemUI;
class Label;
class NumberUI;
class Texture;
class UIModelView;

namespace ZezGame {
struct PomStagePlayerGetRes;
}

class PieceOfMemoryInfoPop : public Screen {
 public:
  void Set(const Row<QuintaroTable::StageMode>& stage);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void ShowMoment();
  void ShowMissions();
  void TicketUpdate();
  void CharInfoUpdate();
  std::string GetReportStr() const;

  void TeamManagerClk();
  void TeamInfoClk();
  void StartClk();
  void ShowOpponents();
  void OfferTicket();
  // At once, if they have been fetched before.
  void WithStagePlayers(Action<> endCall);
  void RequestStagePlayerGet(Action<> endCall);
  void RcvStagePlayerGet(Ref<ZezGame::PomStagePlayerGetRes> answer);

  Ref<Label> lb_Title, lb_Situation, lb_Desc, lb_Out, lb_BattingOrder, lb_Ticket;
  Ref<Texture> tx_Stadium;
  Ref<SceneObject> awayMeObj, homeMeObj;
  Ref<NumberUI> awayScoreNum, homeScoreNum;
  std::array<Ref<SceneObject>, 2> outObjs;
  std::array<Ref<SceneObject>, 3> runnerObjs;
  Ref<UIModelView> modelUI;
  Ref<SceneObject> startBtnDim, completeObj;
  std::array<Ref<SceneObject>, 3> starObjs;
  // By mission.
  std::array<Ref<SceneObject>, 3> missionStars, getIconObjs;
  std::array<Ref<Label>, 3> lb_Mission, lb_RewardCnt;
  std::array<Ref<CommonItemUI>, 3> rewardItem;

  Row<QuintaroTable::StageMode> stageTable;
  Row<QuintaroTable::StageModeBasic> chapterTable;
  Running TicketCo;
  Action<> playgetEndCall;  // A method of this screen.
};
