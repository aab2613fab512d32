// The page of the club's co-op event: its teams, the week's rules, and the way into a match.
//   Open<ClubCooperationUI>()->ResetUI();
#pragma once

#include <vector>

#include "core/RemainTime.h"
#include "engine/scene/Screen.h"

class ClubCooperationTeamUI;
class Label;
enum class SysMessageType : int32_t;

namespace ZezGame {
struct ClubCooperationEnterRes;
struct ClubCooperationInfoRes;
struct ClubCooperationRankRes;
struct ClubCooperationRecordRes;
}  // namespace ZezGame

class ClubCooperationUI : public Screen {
 public:
  // Fetches the event and shows it.
  void ResetUI();
  void Set(Ref<ZezGame::ClubCooperationInfoRes> answer);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void FillCards(bool arePlayable);
  void SetOn();
  void SetTeamDesc();
  void CountDown(const Ref<Label>& label, TimeSpan left);
  void TakeReward();

  void OnClickTeam(int index);
  void OnClickBack();
  void OnClickManage();
  void OnClickHelp();
  void OnClickRecord();
  void OnClickRank();
  void OnClickStart();

  void RcvRecord(Ref<ZezGame::ClubCooperationRecordRes> answer);
  void RcvRank(Ref<ZezGame::ClubCooperationRankRes> answer);
  void StartCallback(Ref<ZezGame::ClubCooperationEnterRes> answer);
  void Refresh(SysMessageType why);

  std::vector<Ref<ClubCooperationTeamUI>> teams;
  Ref<SceneObject> playPanel, idlePanel;
  Ref<SceneObject> startOff, recordOff, rankOff;  // They cover their buttons.
  Ref<Label> lb_TeamDesc, lb_Rule, lb_Ticket, lb_PlayTime, lb_IdleCaption, lb_IdleTime;

  int select = 0;
  Ref<ZezGame::ClubCooperationInfoRes> res;
  const Ref<RemainTime> remainTime = New<RemainTime>();  // Until the event's state changes.
  Running timeCoroutine;
};
