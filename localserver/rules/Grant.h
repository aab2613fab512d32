// The only way in which an account gets anything.
//
//   answer.Reward = Grant(call, {Gold(500), {ItemType::RewardBox, 11}});
#pragma once

#include "localserver/rules/Prize.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/PlayerStatus.h"

namespace LocalServer {

// Boxes, packs and choices go to the storage, express tickets beyond the class's limit to the mailbox, the rest to the
// account; a second uniform or costume comes as gems. Absent when nothing was given. The record shows the wallet as it
// is when the handler ends, so paying afterwards does no harm. What cannot be granted is the server's fault, and
// throws.
Ref<RewardData> Grant(Call& call, const List<Prize>& prizes);

// One mail for each prize. The client shows the body in place of the title of a package.
Ref<RewardData> GrantByMail(Call& call, MailTitle title, const List<Prize>& prizes, Text body = {});

// To a card that the account has. Each full gauge becomes a copy, which counts as one that was won.
Ref<PlayerXp> GrantXp(Call& call, int32_t cardId, int32_t xp);
// The same for XP that other cards were spent on: its copies are no deeds.
Ref<PlayerXp> TrainCard(Call& call, int32_t cardId, int32_t xp);

// How many more the class's limit allows.
int RoomForExpressTickets(Call& call);

bool CanBeGranted(const Prize& prize);

}  // namespace LocalServer
