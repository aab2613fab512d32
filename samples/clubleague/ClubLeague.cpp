// The club league in each of its phases, and its popups.
#include "core/RemainTime.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/club/ConfrontationMessages.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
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
  const auto answer = New<ZezGame::ConfrontationInfoRes>();
  answer->Info = info;
  return answer;
}

Ref<ConfrontationUI> Enter(Zez::ConfrontationState state) {
  JoinSampleClub(Stage::StartInLobby());
  const auto page = Open<ConfrontationUI>();
  page->Setting(League(state));
  return page;
}

}  // namespace

SAMPLE(ClubLeagueStay) { Enter(Zez::ConfrontationState::None); }
SAMPLE(ClubLeagueRanking) { Open<ConfrontationRankingUI>()->Setting(Enter(Zez::ConfrontationState::None)); }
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
