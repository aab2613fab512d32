#include "ui/clubsearch/ClubListItemUI.h"

#include "app/common/Flags.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "ui/clubsearch/ClubTexts.h"

SCREEN(ClubListItemUI, ReuseScrollItem,
  WIDGETS(rankMedals, backObjs, meIcon, freeJoin, approvalJoin, clubContry)
  WIDGETS(clubRankLabel, clubNameLabel, clubTrophyLimitLabel, clubMemberLabel))

void ClubListItemUI::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto club = Data<Ref<Zez::ClubInfoBasic>>();
  const Ref<Zez::ClubInfoBasic>& own = UserData::Instance()->myClub;
  SetRank(club->BattleRank, own && own->Seq == club->Seq);
  clubContry->picture = CountriesFlags::LoadFlagTexture(club->Country);
  clubNameLabel->text = club->Name;
  clubTrophyLimitLabel->text = TrophyLimitInWords(club->TrophyLimit);
  freeJoin->SetActive(club->JoinCondition == Zez::ClubJoinCondition::Free);
  approvalJoin->SetActive(club->JoinCondition == Zez::ClubJoinCondition::Approval);
  clubMemberLabel->text = ToText(club->MemberCount);
}

void ClubListItemUI::SetRank(int rank, bool isOwn) {
  const int medals = std::ssize(rankMedals);
  const bool hasMedal = rank >= 1 && rank <= medals;
  const int back = isOwn ? medals + 1 : hasMedal ? rank - 1 : medals;
  for (int i = 0; i < medals; ++i) rankMedals[i]->SetActive(i == rank - 1);
  for (int i = 0; i < std::ssize(backObjs); ++i) backObjs[i]->SetActive(i == back);
  clubRankLabel->object->SetActive(!hasMedal);
  clubRankLabel->text = rank == 0 ? "-" : ToText(rank);
  meIcon->SetActive(isOwn);
}
