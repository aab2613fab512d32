// Spring Camp in the lobby, on a server that pays its rewards.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/Feature.h"
#include "model/account/UserData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "samples/Stage.h"
#include "ui/opening/OpeningMissionPopupUI.h"
#include "ui/opening/TrainingCenterGoPopup.h"

namespace {

void OpenCampAfter(int cleared, int rewarded) {
  Stage::OnServer(Stage::StartInLobby(Stage::Account::New), [=](LocalServer::Call& call) {
    for (int id = 1; id <= cleared; ++id) {
      ZezGame::OpeningMissionClearReq clear;
      ZezGame::OpeningMissionRewardReq reward;
      clear.MissionId = reward.MissionId = id;
      call.Ask(clear);
      if (id <= rewarded) call.Ask(reward);
    }
    UserData::Instance()->openingMissionData->Missions = call.Ask<ZezGame::OpeningMissionGetReq>()->Missions;
  });
  Open<OpeningMissionPopupUI>()->Setting();
}

}  // namespace

SAMPLE(OpeningMissionPopupUI) { OpenCampAfter(3, 2); }
SAMPLE(CampPrize) { OpenCampAfter(6, 6); }

SAMPLE(TrainingCenterGoPopup) {
  Stage::StartInLobby(Stage::Account::New);
  Open<TrainingCenterGoPopup>();
}
