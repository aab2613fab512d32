// What `tune` can do. Each prints a table, marks with a star what is not as it should be, and says how many those are.
#pragma once

#include "samples/match/trials/Scorebook.h"

constexpr int Percent = 100;

// The computer, a practised and a new player at bat, against the bands that the game is tuned into.
int PrintBatting(int appearances);
// How often a person beats each level of the computer, and how well that level hits.
int PrintDifficulties(int appearances);
// What thirty points more of each stat change, and how many matches they win.
int PrintStats(int appearances);
int PrintWorth(int matches);
// That what is better does better.
int PrintClaims(int appearances);
// That a practised player clears each stage and each drill, but not always, and that their opponents get better.
int PrintModes(int tries);
// How many of a new account's first league games a clumsy, a new and a practised player win.
int PrintLeague(int players);
// That each week of the club league makes a game.
int PrintWeeks(int games);
// How long a lesson takes, and what it brings.
int PrintLessons(int games);

// Figures of the user's side: at bat, and of the opponent whom it pitches and fields against.
template <BattingLine::Mean BattingLine::*Mean, int Scale = 1>
double AtBat(const Scorebook& book) {
  return Scale * (book.user.*Mean)();
}
template <BattingLine::Mean BattingLine::*Mean>
double InField(const Scorebook& book) {
  return (book.opponent.*Mean)();
}
