// The ways into the match scene that ask no server.
#pragma once

// A match that has been set up.
void ChangeToMatch();

// For a team that has not played yet, from the title or the founding's last screen; or again, from the options.
void EnterTutorial();
// A drill of Spring Camp.
void EnterOpeningMission(int missionId);
// Against a copy of the player's team. It costs nothing and brings nothing.
void EnterPracticeMatch();
