/*
 * Runs the page of the daily drills on the offer that Drills holds. Setting fills the page on each
 * show and after each renewal, and chooses a tab. OnClickTeamChange, handed to the toggle in
 * OnCreate, fills the reward part for the tab that the toggle reports. Starting a match writes the
 * chosen tab into the offer first, while the remaining handlers open other pages or go back and
 * leave the offer alone.
 */
#include "ui/drills/SituationTrainingUI.h"

#include "app/common/Waits.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchArea.h"
#include "model/account/UserData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/Positions.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/StarGradeUI.h"
#include "ui/drills/Drills.h"
#include "ui/drills/SituationDayPopupUI.h"
#include "ui/drills/SituationRewardPopupUI.h"
#include "ui/inventory/TicketUsePop.h"
#include "ui/team/LobbyManageUI.h"

SCREEN(SituationTrainingUI, LobbyBaseUI,
  WIDGETS(toggle, team, runner, reward, title, day, ticketCount, timeLabel, difficulty, btnGameStartMask)
  EVENTS(OnClickGameStart, OnClickTeam, OnClickReward, OnClickDay, OnClickBack))

void SituationTrainingUI::SituationTeambar::Fill(Layout& layout) {
  WIDGETS(ovrOn, ovrOff, difficultyOn, difficultyOff, btn)
  OPTIONAL(lockObject)
}

void SituationTrainingUI::SituationTeambar::Setting(const SituationTrainingTeamData& opponent) const {
  const std::string rating = ToText(opponent.defaultOvr), step = Drills::StepName(opponent.info->Difficulty);
  // Both looks of the tab get the same text, so switching between them needs no refill.
  ovrOn->text = ovrOff->text = rating;
  difficultyOn->text = difficultyOff->text = step;
  btn->interactable = !opponent.info->IsLocked;
  if (lockObject) lockObject->SetActive(opponent.info->IsLocked);
}

void SituationTrainingUI::SituationRunnerUI::Fill(Layout& layout) {
  WIDGETS(awayScore, homeScore, awayMe, homeMe, runners, outPoint, outCount, desc)
}

void SituationTrainingUI::SituationRunnerUI::Setting() const {
  const QuintaroTable::SituationTrainingBasic& drill = Drills::Today();
  awayScore->SetView(drill.ScoreAway);
  homeScore->SetView(drill.ScoreHome);
  // UserRole set means that the player is the away team, so exactly one of the two marks is on.
  awayMe->SetActive(drill.UserRole);
  homeMe->SetActive(!drill.UserRole);
  // One out lights point 0, two light both.
  for (int i = 0; i < std::ssize(outPoint); ++i) outPoint[i]->SetActive(drill.OutCount > i);
  outCount->text = Format(TextOf(SysMessageType::SituationTraining_Outs), drill.OutCount);
  // In base order, to match runners: index 0 is first base.
  const std::array taken{drill.Runner1B, drill.Runner2B, drill.Runner3B};
  for (size_t i = 0; i < taken.size(); ++i) runners[i]->SetActive(taken[i]);
  desc->text = TextOf(SysMessageType(drill.SituationTrainingDesc));
}

void SituationTrainingUI::SituationRewardInfo::Fill(Layout& layout) {
  WIDGETS(startStarPiece, endStarPiece, itemsParent, items)
}

void SituationTrainingUI::SituationRewardInfo::Setting(const SituationTrainingTeamData& opponent) const {
  constexpr int Grades = 5;
  // The lowest and highest star with a chance above zero, where 0 means none found. Chances of 0,
  // 0.7, 0.3, 0 and 0 give 2 and 3.
  int lowest = 0, highest = 0;
  const List<float>& chances = opponent.info->RewardProbabilities;
  for (int i = 0; i < std::min(Grades, chances.Count()); ++i) {
    if (chances[i] <= 0) continue;
    highest = i + 1;
    if (lowest == 0) lowest = highest;
  }
  startStarPiece->SetStar(lowest);
  endStarPiece->SetStar(highest);

  const auto rewarded = Common::GetPositionTypes(SituationTrainingRewardType(Drills::Today().RewardType));
  for (size_t i = 0; i < items.size(); ++i) {
    const bool isUsed = i < rewarded.size();
    // The parent is switched, so the cell around the item goes with it.
    items[i]->object->Parent()->SetActive(isUsed);
    if (!isUsed) continue;
    items[i]->SetItem(Zez::ItemType::StarPiece, Tables().starPieceTable.GetStarPiece(rewarded[i], 1)->BasicId, 0);
    items[i]->StarGradeViewable(false, 0);
  }
  itemsParent->Reposition();
}

void SituationTrainingUI::OnCreate() { toggle->Init({this, &SituationTrainingUI::OnClickTeamChange}); }

void SituationTrainingUI::OnShow() { Setting(); }

void SituationTrainingUI::Setting() {
  const SituationTrainingData& offer = Drills::Offer();
  // When the time is up, Renew leads back to Setting, which starts the next countdown with the new
  // offer.
  Restart(checkTime, Common::Co_RenewAfter(timeLabel, offer.RefreshRemainTime, SysMessageType::Common_RemainTime,
                                           {this, [this] {
                                              Drills::Renew({this, &SituationTrainingUI::Setting});
                                            }}));
  // Ends as the last team that is not locked: open, open, locked gives 1. With all of them locked
  // it stays 0.
  int hardest = 0;
  for (int i = 0; i < std::ssize(offer.teams); ++i) {
    team.at(i).Setting(*offer.teams[i]);
    if (!offer.teams[i]->info->IsLocked) hardest = i;
  }
  toggle->SetTap(hardest);
  runner.Setting();
  title->text = TextOf(SysMessageType(Drills::Today().SituationTrainingName));
  day->text = Drills::DayName(offer.SituationTrainingBasicId);
  SetPlayBtn();
}

// Kept apart from Setting, so that using a ticket updates the count and the button without moving
// the chosen tab back to the hardest open team.
void SituationTrainingUI::SetPlayBtn() {
  const SituationTrainingData& offer = Drills::Offer();
  ticketCount->text = Format("{0}/{1}", offer.TicketCount, offer.TicketMaxCount);
  btnGameStartMask->SetActive(offer.TicketCount < 1);
}

void SituationTrainingUI::OnClickTeamChange(int index) {
  // The tab's index is also that of the team in the offer and of its difficulty picture.
  reward.Setting(*Drills::Offer().teams.at(index));
  for (int i = 0; i < std::ssize(difficulty); ++i) difficulty[i]->SetActive(i == index);
}

// With tickets the match starts; without, the ticket popup opens if the player owns a ticket item,
// and otherwise the press does nothing.
void SituationTrainingUI::OnClickGameStart() {
  if (Drills::Offer().TicketCount > 0) {
    // Play takes no argument, so the chosen tab has to be in the offer before the call.
    Drills::Offer().selectedIndex = toggle->GetCurrentIdx();
    Drills::Play();
  } else if (UserData::Instance()->userStorageData->GetItem(Zez::ItemType::SituationTrainingTicket)) {
    Open<SituationTicketUsePop>()->SetOkCallback({this, &SituationTrainingUI::SetPlayBtn});
  }
}

void SituationTrainingUI::OnClickTeam() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<LobbyManageUI>();
}

void SituationTrainingUI::OnClickReward() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<SituationRewardPopupUI>();
}

void SituationTrainingUI::OnClickDay() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<SituationDayPopupUI>();
}

void SituationTrainingUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}
