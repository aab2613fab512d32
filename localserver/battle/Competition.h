// All in which the matches of one BattleMode differ from another's: who plays, on what terms, and for what.
#pragma once

#include "localserver/battle/MatchBook.h"
#include "protocol/battle/SessionMessages.h"

namespace LocalServer {

using BattleMessage = ZezBattle::Protocol;

// How a match has come out.
struct Verdict {
  WinLoseType For(HomeAway side) const {
    if (hasGivenUp[side]) return WinLoseType::Lose;
    return winner == HomeAway::None ? WinLoseType::Draw : winner == side ? WinLoseType::Win : WinLoseType::Lose;
  }
  bool IsByDefault() const { return hasGivenUp[HomeAway::Away] || hasGivenUp[HomeAway::Home]; }
  bool IsAllLose() const { return hasGivenUp[HomeAway::Away] && hasGivenUp[HomeAway::Home]; }

  HomeAway winner = HomeAway::None;
  BySide<bool> hasGivenUp;
  BySide<bool> isThere;  // A rival always is.
};

class Competition {
 public:
  // Throws for a mode that has none.
  static const Competition& Of(BattleMode mode);
  static bool Register(BattleMode mode, const Competition& competition);

  virtual const ZezBattle::MessageSet& Messages() const { return ZezBattle::Messages; }

  // Pairing.
  virtual bool MayMeet(Account&, Account&) const { return true; }
  virtual bool MayPlayAgain(Call&) const { return false; }
  virtual SideBook SideOf(Call& call) const = 0;
  // `suid` is the rival of the match before, or 0 for any.
  virtual SideBook RivalFor(Call& call, int64_t suid) const = 0;
  // Changes the usual start, and the difficulty. The call is that of a person in the match.
  virtual void SetTerms(Call& call, MatchBook& book) const = 0;

  // With what the mode adds to them; the rest is filled in afterwards.
  virtual Ref<ZezBattle::BattleMatch> Announcement(Call&, const MatchBook&) const {
    return New<ZezBattle::BattleMatch>();
  }
  virtual Ref<ZezBattle::Reconnect> Invitation(Call&, const MatchBook&) const { return New<ZezBattle::Reconnect>(); }

  // Pays the sides that have a call, and gives each of them its GameEnd.
  using Calls = BySide<std::optional<Call>>;
  virtual BySide<Ref<BattleMessage>> Settle(Calls& calls, const MatchBook& book, const Verdict& verdict) const = 0;

 protected:
  ~Competition() = default;
  // The computer's against the account. Between two people it is that of the one who stands in for who leaves.
  static BotDifficulty DifficultyFor(const Call& call);
};

}  // namespace LocalServer
