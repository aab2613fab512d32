// Gifts, missions and announcements, on a server that pays them.
#include "app/global/Global.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserEventPopupData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/progress/UserTimeGiftData.h"
#include "samples/Stage.h"
#include "ui/events/AdRewardListPop.h"
#include "ui/events/EventPopupUI.h"
#include "ui/events/SuperSevenPop.h"
#include "ui/events/TimeGiftPopupUI.h"
#include "ui/events/WelcomEventPop.h"

SAMPLE(AdRewardListPop) {
  Stage::StartInLobby();
  UserData::Instance()->userADReward->AdReward->AdNumber = 3;
  Open<AdRewardListPop>();
}

// One mission is done, one has a reward to take, and one goes on.
SAMPLE(SuperSevenPop) {
  Stage::StartInLobby();
  auto& missions = UserData::Instance()->userSuperSeven->missionList;
  missions[0].mission->Step = 0;
  missions[1].mission->Step = 4;
  missions[1].mission->CurrentValue = missions[1].mission->MissionValue;
  missions[2].mission->CurrentValue = 1;
  Open<SuperSevenPop>();
}

SAMPLE(SuperSevenPrize) {
  Stage::StartInLobby();
  UserSuperSevenData& week = *UserData::Instance()->userSuperSeven;
  for (auto& one : week.missionList) one.mission->Step = 0;
  week.IsClearCheck();
  Open<SuperSevenPop>();
}

SAMPLE(TimeGiftPopupUI) {
  Stage::StartInLobby();
  Open<TimeGiftPopupUI>()->TimeAni();
}

SAMPLE(TimeGiftReady) {
  Stage::StartInLobby();
  UserData::Instance()->timeGiftData->remainTime->SetTime({});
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
  Global::Instance()->eventPopupDatas = {event};
  EventPopupUI::ShowNext();
}
