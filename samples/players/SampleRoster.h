// A club's team for samples and tests: members have offered a card for every position, and more to choose from.
#pragma once

// The manager of the club's roster holds it from now on. Owners have the ids from 1; one
// place has a stand-in, and one the player's own card.
void SampleRoster();
