// The club league in each of its phases, and its popups.
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/club/ConfrontationMessages.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "samples/players/SampleRoster.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/clubleague/ConfrontationRankingUI.h"
#include "ui/clubleague/ConfrontationRecordPopupUI.h"
#include "ui/clubleague/ConfrontationRewardPopupUI.h"
#include "ui/clubleague/ConfrontationUI.h"

namespace {

Ref<Zez::ConfrontationRank> RankOf(int rank) {
  const bool isOwn = rank == 25;
  const auto& club = *UserData::Instance()->myClub;
  return New<Zez::ConfrontationRank>(Zez::ConfrontationRank{.ClubSeq = isOwn ? club.Seq : rank,
                                                            .Rank = rank,
                                                            .ClubPoint = 900 - 30 * rank,
                                                            .Name = isOwn ? club.Name : "CPU Herons",
                                                            .Country = isOwn ? club.Country : "JP",
                                                            .Rewards = {New<Zez::Item>(Zez::ItemType::Gem, 0, 60)}});
}

Ref<ZezGame::ConfrontationInfoRes> League(Zez::ConfrontationState state) {
  const auto info = New<Zez::ConfrontationInfo>();
  info->State = state;
  info->RemainTime = TimeSpan::FromHours(30);
  for (int day = 1; day <= 6; ++day) {
    using enum Zez::ConfrontationScheduleState;
    info->Schedules.Add(New<Zez::ConfrontationSchedule>(
        Zez::ConfrontationSchedule{.State = day < 3    ? End
                                            : day == 3 ? Playing
                                                       : Wait,
                                   .RemainTime = TimeSpan::FromHours(24 * (day - 2) - 5)}));
  }
  for (int rank = 1; rank <= 10; ++rank) info->TopRanks.Add(RankOf(rank));
  for (int rank = 23; rank <= 27; ++rank) info->MyRanks.Add(RankOf(rank));
  info->PositionType = Zez::ClubPositionType::Master;
  info->ConfrontationType = Zez::ConfrontationType::FullCount;
  info->Team = *ConfrontationTeamManager::team;
  const auto answer = New<ZezGame::ConfrontationInfoRes>();
  answer->Info = info;
  return answer;
}

// In the club's window, on the page's tab.
Ref<ConfrontationUI> EnterLeague(Zez::ConfrontationState state) {
  JoinSampleClub(Stage::StartInLobby());
  SampleRoster();
  const auto club = New<Zez::ClubInfo>();
  club->ClubInfoBasic = UserData::Instance()->myClub;
  const auto window = Open<ClubPopupUI>();
  window->SetClanData(club);
  App::Current().Frame();
  window->object->GetBelow<CustomToggleTap>()->SetTap(+ClubPopupUI::CLUBWINDOWS::CONFRONTATION, false);
  const auto page = window->object->GetBelow<ConfrontationUI>();
  page->Setting(League(state));
  return page;
}

}  // namespace

SAMPLE(ClubLeagueStart) { EnterLeague(Zez::ConfrontationState::Schedule); }
SAMPLE(ClubLeague) {
  EnterLeague(Zez::ConfrontationState::Schedule);
  UIManager::Instance()->GetCurrentPopup()->Destroy();
}
SAMPLE(ClubLeagueStay) { EnterLeague(Zez::ConfrontationState::None); }
SAMPLE(ClubLeagueCount) { EnterLeague(Zez::ConfrontationState::RankCalc); }
SAMPLE(ClubLeagueRanking) {
  const auto page = EnterLeague(Zez::ConfrontationState::None);
  Open<ConfrontationRankingUI>()->Setting(page);
}
SAMPLE(ClubLeagueRewards) {
  JoinSampleClub(Stage::StartInLobby());
  using Zez::ItemType;
  ZezGame::ConfrontationRewardRes answer;
  answer.WinReward = New<Zez::ConfrontationPlayReward>(New<Zez::Item>(ItemType::Gold, 0, 3000), 3);
  answer.DrawReward = New<Zez::ConfrontationPlayReward>(New<Zez::Item>(ItemType::Gold, 0, 1500), 1);
  answer.LoseReward = New<Zez::ConfrontationPlayReward>(New<Zez::Item>(ItemType::Gold, 0, 800), 0);
  answer.RosterReward = New<Zez::ConfrontationPlayReward>(New<Zez::Item>(ItemType::Gem, 0, 20), 0);
  for (const auto& [rank, type] : {std::pair(1, Zez::RangeType::Number),
                                   {2, Zez::RangeType::Number},
                                   {10, Zez::RangeType::Percent},
                                   {50, Zez::RangeType::Percent}}) {
    answer.RankRewards.Add(New<Zez::ConfrontationRankReward>(
        rank, type, List<Ref<Zez::Item>>{New<Zez::Item>(ItemType::Gem, 0, 200 / rank)}));
  }
  answer.MyRewardId = 3;
  Open<ConfrontationRewardPopupUI>()->Setting(answer);
}
SAMPLE(ClubLeagueRecords) {
  JoinSampleClub(Stage::StartInLobby());
  ZezGame::ConfrontationRecordRes answer;
  for (int i = 0; i < 12; ++i) {
    answer.Records.Add(
        New<Zez::ConfrontationRecord>(Zez::ConfrontationRecord{.Suid = i == 4 ? UserData::Instance()->Suid : 700 + i,
                                                               .UserNickname = "CPU Herons",
                                                               .Country = "JP",
                                                               .Photo = "PicId:4",
                                                               .PlayCount = i % 7,
                                                               .Score = 3 * (i % 5)}));
  }
  Open<ConfrontationRecordPopupUI>()->Setting(answer);
}
