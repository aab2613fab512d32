// The team page's list of all players when every card is fully grown: its longest frame while it opens, and while it is
// swept from one end to the other and back. Each is the best of several tries, since other programs only ever add to
// it.
#include "core/CommonDefine.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/ScrollView.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/OwnProcess.h"
#include "samples/Stage.h"
#include "tools/bench/Bench.h"
#include "tools/bench/FrameWatch.h"
#include "ui/team/LobbyManageUI.h"

namespace {

constexpr int AllPlayersTab = 2;
constexpr int OpeningFrames = 100;
constexpr int Tries = 5;
constexpr float SweepPerFrame = 60;  // A quick one: ten rows a second.

struct LongestFrames {
  double opening, sweeping;  // Milliseconds.
};

void GrowAllCards() {
  constexpr int MostStars = 5;
  for (const Ref<UserPlayerData>& card : UserData::Instance()->team->AllPlayers()) {
    card->SetLevel(CommonDefine::LEVELMAX);
    card->upgrade = static_cast<int>(CommonDefine::TrascendLv.size());
    card->star = MostStars;
    card->UniqueSkillActive = true;
  }
}

LongestFrames OpenAndSweep() {
  FrameWatch::LeaveOutDrawing();
  Window window({.offscreen = true});
  App app;
  App::Enter in(app);
  Renderer& renderer = Renderer::Start();
  Stage::StartInLobby();
  GrowAllCards();
  const Ref<SceneObject> page = Open<LobbyManageUI>()->object;
  FrameWatch().RunFrames(OpeningFrames, renderer);

  FrameWatch opening;
  page->GetBelow<CustomToggleTap>()->SetTap(AllPlayersTab);
  opening.RunFrames(OpeningFrames, renderer);

  ScrollView& list = *page->FindBelow("AllPlayers")->GetBelow<CustomReuseScroll::ReuseScrollView>()->scrollView;
  FrameWatch sweeping;
  list.Grab();
  for (const float end : {1.0f, 0.0f}) {
    while (list.DragAmount().y != end) {
      list.Drag({0, end > 0 ? SweepPerFrame : -SweepPerFrame});
      sweeping.RunFrame();
    }
  }
  return {opening.longest, sweeping.longest};
}

}  // namespace

void Measure() {
  LongestFrames best{INFINITY, INFINITY};
  for (int tried = 0; tried < Tries; ++tried) {
    const LongestFrames here = OwnProcess<LongestFrames>(OpenAndSweep).Result();
    best = {std::min(best.opening, here.opening), std::min(best.sweeping, here.sweeping)};
  }
  PrintFigure("cards.open.worst.ms", best.opening);
  PrintFigure("cards.scroll.worst.ms", best.sweeping);
}
