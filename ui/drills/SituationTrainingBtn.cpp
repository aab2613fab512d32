/*
 * Fills the mode page's tile from the current offer and, where needed, starts a countdown to the
 * next one. Setting runs on each show and again once Renew has brought a new offer. It therefore
 * has to undo what its last run left behind, such as icons and a running countdown.
 */
#include "ui/drills/SituationTrainingBtn.h"

#include "app/common/Cards.h"
#include "app/common/Waits.h"
#include "engine/base/Format.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/team/ModeTeams.h"
#include "tables/Positions.h"
#include "tables/SysMessageTable.h"
#include "ui/drills/Drills.h"

SCREEN(SituationTrainingBtn, Screen, WIDGETS(title, day, ticket, timer, positionIcons, positionGrid, timerObj))

void SituationTrainingBtn::Setting() {
  const SituationTrainingData& offer = Drills::Offer();
  const QuintaroTable::SituationTrainingBasic& drill = Drills::Today();
  const auto positions = Common::GetPositionTypes(SituationTrainingRewardType(drill.RewardType));
  // Spare icons are switched off, because the last offer may have used more of them.
  for (size_t i = 0; i < positionIcons.size(); ++i) {
    positionIcons[i]->object->SetActive(i < positions.size());
    if (i < positions.size()) positionIcons[i]->image = Common::GetPositionIcon(positions[i]);
  }
  positionGrid->Reposition();
  title->text = TextOf(SysMessageType(drill.SituationTrainingName));
  // Ids count from 1 and the messages follow one another: id 3 gives Short_1 + 2.
  day->text =
      TextOf(SysMessageType(+SysMessageType::SituationTraining_Day_Short_1 + drill.SituationTrainingBasicId - 1));
  ticket->text = Format("{0}/{1}", offer.TicketCount, offer.TicketMaxCount);
  timerObj->SetActive(offer.TicketCount < 1);
  countdown.Stop();
  // An offer whose time is up goes on to the wait even with tickets left, since the renewal is
  // started from there.
  if (offer.TicketCount > 0 && !offer.RefreshRemainTime->NoTime()) return;  // Nobody waits for the next day.
  Restart(countdown, Common::Co_RenewAfter(timer, offer.RefreshRemainTime, SysMessageType::Common_RemainTime,
                                           {this, [this] {
                                              Drills::Renew({this, &SituationTrainingBtn::Setting});
                                            }}));
}
