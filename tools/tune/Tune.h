// What `tune` can do. Each prints a table, marks with a star what is not as it should be, and says how many those are.
#pragma once

// The computer, a practised and a new player at bat, against the bands that the game is tuned into.
int PrintBatting(int appearances);
// How often a person beats each level of the computer, and how well that level hits.
int PrintDifficulties(int appearances);
// That what is better does better.
int PrintClaims(int appearances);
// That a practised player clears each stage and each drill, but not always, and that their opponents get better.
int PrintModes(int tries);
// How many of a new account's first league games a clumsy, a new and a practised player win.
int PrintLeague(int players);
