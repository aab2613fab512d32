// Gifts, missions and announcements, on a server that pays them.
#include <array>

#include "app/global/LobbyHandover.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Sample.h"
#include "localserver/rules/Deeds.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserEventPopupData.h"
#include "model/progress/UserSuperSevenData.h"
#include "protocol/economy/AdvertMessages.h"
#include "samples/Stage.h"
#include "ui/events/AdRewardListPop.h"
#include "ui/events/EventPopupUI.h"
#include "ui/events/SuperSevenPop.h"
#include "ui/events/TimeGiftPopupUI.h"
#include "ui/events/WelcomEventPop.h"

namespace {

// So many steps of each mission have been paid, and the next is reached in all but the last.
void OpenWeekAfter(std::array<int, 3> steps) {
  // Everything is claimed on the server first, and the client's data is brought up to date
  // afterwards. The steps are captured by value. Missions are taken by their place in the list, so
  // it must hold at least three.
  Stage::OnServer(Stage::StartInLobby(), [=](LocalServer::Call& call) {
    UserSuperSevenData& week = *UserData::Instance()->userSuperSeven;
    for (size_t i = 0; i < steps.size(); ++i) {
      ZezGame::SuperSevenRewardReq claim;
      claim.MissionType = week.missionList[i].mission->MissionType;
      for (int done = 0; done < steps[i]; ++done) {
        // A step has to be reached before it can be paid, so each claim follows a report of its
        // own. For {7, 3, 0} the first mission is reported and claimed seven times, the second
        // three times, and the third not at all.
        Report(call, claim.MissionType, 100);
        call.Ask(claim);
      }
      if (i + 1 < steps.size()) Report(call, claim.MissionType, 100);
    }
    // The claims went straight to the server, past the client's own handling, so the missions and
    // the wallet are fetched anew. Without this the popup would show the state from before them.
    week.InitData(*call.Ask<ZezGame::SuperSevenGetReq>());
    UserData::Instance()->money->UpdateMoney(New<Zez::Money>(*call.account->Wallet));
  });
  Open<SuperSevenPop>();
}

// Two have been watched.
void ShowAdverts(bool duringAnEvent) {
  Stage::OnServer(Stage::StartInLobby(), [](LocalServer::Call& call) {
    ZezGame::AdRewardGetReq claim;
    // The request's own number is the counter, so numbers 1 and 2 are claimed. The check comes
    // after the loop, so its answer includes both.
    for (claim.AdNumber = 1; claim.AdNumber < 3; ++claim.AdNumber) call.Ask(claim);
    UserData::Instance()->userADReward->SetRewardData(call.Ask<ZezGame::AdCheckReq>());
  });
  // Follows SetRewardData, which stores the server's answer, and precedes the opening of the list,
  // which is to show the changed flag.
  UserData::Instance()->userADReward->AdReward->IsEvent = duringAnEvent;
  Open<AdRewardListPop>();
}

}  // namespace

SAMPLE(AdRewardListPop) { ShowAdverts(false); }
SAMPLE(AdvertsOfAnEvent) { ShowAdverts(true); }

SAMPLE(SuperSevenPop) { OpenWeekAfter({7, 3, 0}); }
SAMPLE(SuperSevenPrize) { OpenWeekAfter({7, 7, 7}); }

SAMPLE(TimeGiftPopupUI) {
  Stage::StartInLobby();
  Open<TimeGiftPopupUI>()->TimeAni();
}

SAMPLE(TimeGiftReady) {
  Stage::StartInLobby();
  // The hour is added after the lobby has started, so for the account it is time that has gone by.
  // Moving the clock before the start would not make it wait.
  App::Current().clock.utc += TimeSpan::FromHours(1);
  Open<TimeGiftPopupUI>();
}

SAMPLE(WelcomEventPop) {
  Stage::StartInLobby();
  UserData::Instance()->userAttendance->AttendanceData->Level = 2;
  Open<WelcomEventPop>();
}

SAMPLE(EventPopupUI) {
  Stage::StartInLobby();
  const auto event = New<UserEventPopupData>(ZezGame::EventPopupData{.Id = 1, .LinkType = Zez::LinkType::ShopBoxTab});
  event->SetTexture(ResourceManager::LoadResource<Picture>("Texture/Event/TimeGift_Back1"));
  // Replaces the whole list, so this event is the one that ShowNext finds. Its picture is set by
  // hand beforehand, from the game's own resources.
  LobbyHandover::Current().eventPopupDatas = {event};
  EventPopupUI::ShowNext();
}
