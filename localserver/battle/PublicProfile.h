// A manager as others see them, with the team that they field.
#pragma once

#include "localserver/Feature.h"
#include "localserver/rules/Rivals.h"
#include "protocol/records/User.h"

namespace LocalServer {

// Of the call's account, which has founded its team.
Ref<UserSlimInfo> PublicProfileOf(Call& call);
// Of a rival, as the call's account would meet them.
Ref<UserSlimInfo> PublicProfileOf(Call& call, const Rival& rival);

// Never in the colour of what is worn already, so that the two can be told apart.
int32_t UniformOfRival(int32_t worn, Dice& dice);
// On the ladder BotStatus.
int RungOfRivals(UserClass playedIn);
// Without the `others`, as ComputerTeam.
Ref<BattleTeam> TeamOfRival(int64_t suid, int rung, const List<int32_t>& others = {});

}  // namespace LocalServer
