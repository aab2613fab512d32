/*
 * Shows the ticket count and waits for the next renewal. Each showing, and each ticket update
 * while the tile is shown, runs Setting, which restarts the wait with the current RemainTime; when
 * it ends, Request asks the lobby to refresh the tickets.
 */
#include "ui/scrapbook/POMModeButton.h"

#include "app/common/Waits.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "tables/SysMessageType.h"
#include "ui/scrapbook/Stages.h"

SCREEN(POMModeButton, Screen, WIDGETS(ticket))

void POMModeButton::OnCreate() { WhileShown(&LobbyController::pomTicketUpdate, &POMModeButton::Setting); }

void POMModeButton::Setting() {
  ticket->text = Format("{0}/{1}", Scrapbook().ticketCount, Scrapbook().ticketMax);
  Restart(TicketCo, Common::Co_RenewAfter({}, Scrapbook().RemainTime, SysMessageType::Common_RemainTime,
                                          {this, &POMModeButton::Request}));
}

void POMModeButton::Request() { LobbyController::Instance()->TicketRefresh(); }
