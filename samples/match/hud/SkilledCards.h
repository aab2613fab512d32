// Cards with something to show on their panels.
#pragma once

class BattleTeamData;

// Everybody has his ability, and a skill in each slot.
void TeachSkills(BattleTeamData& team);
