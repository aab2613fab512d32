// What the battle server passes on within a turn, done to the running match. Nobody vouches for its numbers.
#pragma once

namespace ZezBattle {
struct ClickBaseA;
struct Pitch;
struct Swing;
struct TurnStartAll;
}  // namespace ZezBattle

namespace RelayedPlay {

// The match cannot go on without these, so they throw for what no match could hold.
void OpenTurn(const ZezBattle::TurnStartAll& turn);
void TakePitch(const ZezBattle::Pitch& thrown);
void ChangePitcher(int basicId);

// These ignore it, and the turn's summary puts the match right.
void TakeSwing(const ZezBattle::Swing& swing);
void ClickBase(const ZezBattle::ClickBaseA& click);
void ChangeShift(int shiftId);

}  // namespace RelayedPlay
