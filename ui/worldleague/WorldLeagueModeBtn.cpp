/*
 * Sums up the leagues in one label: a waiting reward comes before a running season, and a running
 * season before the preview text. While a season runs, TimeCheck refreshes the time each second
 * and turns the tile to the finished look at the end.
 */
#include "ui/worldleague/WorldLeagueModeBtn.h"

#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/team/WorldLeagueData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"

using Zez::WorldLeagueState;

SCREEN(WorldLeagueModeBtn, Screen, WIDGETS(stateLabel, time, timeObject, completeBack) OPTIONAL(reward))

void WorldLeagueModeBtn::Setting() {
  Ref<RemainTime> next;
  for (const Ref<WorldLeagueData>& league : UserData::Instance()->worldLeagueList) {
    const WorldLeagueState state = league->State();
    if (state == WorldLeagueState::Rewardable) return Setting(state);
    if (state != WorldLeagueState::Dispatching) continue;
    // Keeps the league that ends first: with 300 and 120 seconds left, next is the one with 120.
    if (!next || league->remainTime->Time() < next->Time()) next = league->remainTime;
  }
  Setting(next ? WorldLeagueState::Dispatching : WorldLeagueState::Ready);
  if (next) Start(TimeCheck(next));
}

void WorldLeagueModeBtn::Setting(WorldLeagueState state) {
  using enum SysMessageType;
  const bool isPlaying = state == WorldLeagueState::Dispatching, isOver = state == WorldLeagueState::Rewardable;
  stateLabel->text = TextOf(isOver      ? Common_Complete
                            : isPlaying ? WorldLeague_Panel_Proceeding
                                        : WorldLeague_Panel_Preview);
  timeObject->SetActive(isPlaying);
  completeBack->SetActive(isOver);
  if (reward) reward->SetActive(isOver);
}

// The Ref is taken by value, so it stays valid while the coroutine waits.
Sequence WorldLeagueModeBtn::TimeCheck(Ref<RemainTime> remainTime) {
  while (!remainTime->NoTime()) {
    time->text = SysMessageTableHelper::GetRemainTimeStr(remainTime);
    co_await Seconds(1);
  }
  Setting(WorldLeagueState::Rewardable);
}
