/*
 * Fills one line of a club ranking and opens the club's details on a click. The line is kept,
 * because the click needs its club number later.
 */
#include "ui/clubleague/ClubRankItemUI.h"

#include "app/common/Flags.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "ui/clubsearch/ClubDetailPopupUI.h"

SCREEN(ClubRankItemUI, RankRow,
  WIDGETS(clubName, rank, rankPoint, flag, medals)
  OPTIONAL(backObjs, meObjs, rewards)
  EVENTS(RequestClubInfo))

void ClubRankItemUI::SetInfo(const RankLine& shown, bool isOwnLine) {
  line = shown;
  const bool isOwn = line.IsOwn();
  const bool hasMedal = line.rank >= 1 && line.rank <= 3;
  // Ranks start at 1 and the list at 0, so rank 2 lights medals[1].
  for (int i = 0; i < std::ssize(medals); ++i) medals[i]->SetActive(line.rank == i + 1);
  for (int i = 0; i < std::ssize(backObjs); ++i) backObjs[i]->SetActive(line.rank == i + 1 && !isOwn);
  for (const auto& mark : meObjs) mark->SetActive(isOwn);

  const std::string place = line.rank > 0 ? ToText(line.rank) : "-";
  // In the list a medal replaces the text for ranks 1 to 3, while the player's own line keeps
  // both. A rank of 0 is written as a dash.
  rank->text = isOwnLine || !hasMedal ? Format(TextOf(SysMessageType::Club_RankDesc), place) : "";
  clubName->text = line.nickname;
  flag->picture = CountriesFlags::LoadFlagTexture(line.country);
  rankPoint->text = ToText(line.points);
  RewardCell::ShowAll(rewards, line.rewards);
}

void ClubRankItemUI::RequestClubInfo() {
  // A club number of 0 means there is no club to look up.
  if (line.club != 0) ClubDetailPopupUI::RequestClubInfo(line.club, false);
}
