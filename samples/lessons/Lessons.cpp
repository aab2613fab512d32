// The lessons: their pages, before and during a course, and what opens on them.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/Feature.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/modes/LessonMessages.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "samples/match/lesson/LessonStage.h"
#include "ui/lessons/LessonGameEnd.h"
#include "ui/lessons/LessonSeasonEnd.h"
#include "ui/lessons/LessonSpecialBuyPopup.h"
#include "ui/lessons/LessonSpecialUsePopup.h"

namespace {

using Page = LobbyController::Page;
using Zez::LessonXpGetType;
using Zez::WinLoseType;

constexpr int Pupil = 100005;

Ref<Zez::LessonRecord> SomeRecord() {
  const auto record = New<Zez::LessonRecord>();
  for (int kind = +LessonXpGetType::H1b; kind <= +LessonXpGetType::RBI; ++kind) {
    record->XpGetCount.Add(LessonXpGetType(kind), New<Zez::LessonXp>(Zez::LessonXp{9 - kind, 120 + 7 * kind, 24}));
  }
  record->GoldGetCount.Add(WinLoseType::Win, New<Zez::LessonGold>(Zez::LessonGold{2, 520, 130}));
  record->GoldGetCount.Add(WinLoseType::Lose, New<Zez::LessonGold>(Zez::LessonGold{1, 50, 0}));
  return record;
}

// Its account may play, on the server too.
void EnterLessons(int clearedTeam) {
  Stage::OnServer(Stage::StartInLobby(), [](LocalServer::Call& call) {
    call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = 12;
    call.account->Kept<LocalServer::Career>()->Class = Zez::UserClass(5);
  });
  UserData& user = *UserData::Instance();
  user.BestClassId = 5;
  Zez::LessonData& lesson = *user.myLessonData->data;
  lesson.SelectedBatterBasicId = Pupil;
  lesson.SelectedBatterPositionType = Zez::PositionType::B2;
  lesson.LessonTeamId = clearedTeam;
  user.myLessonData->selectLessonBasicId = 2;
  lesson.LessonRecord = clearedTeam ? SomeRecord() : New<Zez::LessonRecord>();
  if (clearedTeam) user.myLessonData->SetLessonTicket(0);
  lesson.RewardXp = clearedTeam ? 1011 : 0;
  lesson.RewardGold = clearedTeam ? 700 : 0;
}

void OpenPage(Page page, int clearedTeam = 0) {
  EnterLessons(clearedTeam);
  LobbyController::Instance()->ChangePage(page);
}

}  // namespace

SAMPLE(LessonSelectBatter) { OpenPage(Page::LessonBatterSelect); }
SAMPLE(LessonSelectStadium) { OpenPage(Page::LessonStadiumSelect); }
SAMPLE(LessonSelectTeam) { OpenPage(Page::LessonStadiumSelect, 22); }
SAMPLE(LessonRecordPopup) {
  OpenPage(Page::LessonStadiumSelect, 22);
  Open({.path = "UI/Prefabs/lessons/PrivateLessonRecordPopup"});
}
SAMPLE(LessonSpecialUsePopup) {
  EnterLessons(0);
  Open<LessonSpecialUsePopup>()->Setting({});
}
SAMPLE(LessonSpecialBuyPopup) {
  EnterLessons(0);
  Open<LessonSpecialBuyPopup>();
}
SAMPLE(LessonGameEnd) {
  EnterLessons(22);
  MyLessonData& lessons = *UserData::Instance()->myLessonData;
  lessons.res = New<ZezGame::LessonGameEndRes>();
  lessons.res->CurrentRecord = lessons.res->TotalRecord = SomeRecord();
  lessons.SpecialTicket = true;
  Stage::EnterMatch({.mode = GameMode::Lesson});
  Stage::LeaveBoards();
  Open<LessonGameEnd>();
}
SAMPLE(LessonSeasonEnd) {
  EnterLessons(0);
  const auto end = UserData::Instance()->myLessonData->res = New<ZezGame::LessonGameEndRes>();
  end->TotalRecord = SomeRecord();
  const auto card = UserData::Instance()->team->GetPlayerData(Pupil);
  end->PlayerXp =
      New<Zez::PlayerXp>(Zez::PlayerXp{.BasicId = Pupil, .CurrentXp = 11, .Count = card->count + 2, .AddXp = 1011});
  Open<LessonSeasonEnd>();
}
