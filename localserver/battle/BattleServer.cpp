/*
 * Hands out keys to admitted accounts, recognises a new connection by the key that decrypts its
 * first frame, and turns waiting lines into matches. Control runs from Admit or Readmit through
 * Issue to a ticket, then from OnCaller and SignIn to Welcome, which leaves the line waiting for
 * Pair or passes it to Rejoin. Tick advances the time by which waits and silences are measured,
 * and clears away closed lines before it pairs. Tickets, lines and matches are held in memory,
 * while the seat and the MatchBook in the archive allow a match to be taken up again.
 */
#include "localserver/battle/BattleServer.h"

#include "engine/base/MessagePackError.h"
#include "engine/transport/Network.h"
#include "engine/transport/Url.h"
#include "localserver/battle/BattleRules.h"
#include "localserver/battle/LiveMatch.h"
#include "localserver/battle/Matches.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/records/Session.h"

namespace LocalServer {
namespace {

using namespace ZezBattle;

constexpr int MostStrangers = 64;
// Bounds the cost of a sign-in, whose payload is decrypted with one ticket's key after another
// until one fits. A longer payload closes the line before any key is tried.
constexpr size_t LongestSignIn = 256;

// Absent unless the key has made it.
Ref<AuthQ> ClaimIn(ByteView payload, const std::string& key) {
  try {
    // A wrong key shows in one of three ways: no plain bytes, bytes that do not unpack, which
    // throws, or a message of another type, for which As gives null. All come out as null, so
    // SignIn can try the next ticket.
    const std::optional<Bytes> plain = G::Util::XXTea(key).Decrypt(payload);
    return plain ? ZezBattle::Messages.Unpack(*plain).As<AuthQ>() : nullptr;
  } catch (const MessagePack::Error&) {
    return nullptr;
  }
}

bool IsStranger(const Ref<Line>& line) { return line->IsOpen() && line->suid == 0; }

void OfferMatch(Call& call, const GameReconnectReq&, GameReconnectRes& answer) {
  GiveUpLapsedMatch(call);
  const auto seat = call.account->Kept<Seat>();
  // One that has ended since the account was loaded is offered too: the client needs to hear its end.
  answer.IsReconnectable = seat->MatchId != 0 || !seat->UntoldEnd.empty();
  if (!answer.IsReconnectable) return;
  // With no match but an untold end, the ticket is issued just the same. Rejoin then finds no
  // MatchBook and says the end.
  const Entrance entrance = call.server.battle->Readmit(call);
  answer.Host = entrance.host;
  answer.Port = entrance.port;
  answer.Key = entrance.key;
  answer.BattleMode = seat->Mode;
}

SERVE(OfferMatch)

}  // namespace

Ref<BattleServer> BattleServer::Start(Server& server, const std::string& address, int port) {
  const auto battle = New<BattleServer>(server);
  battle->address = address;
  battle->listener = Network::Current().ServeSockets(address, port, {battle, &BattleServer::OnCaller});
  // An action with an owner would keep it, and its port, for as long as the App runs.
  App::Current().During(Phase::Network, {Nobody, [running = Weak<BattleServer>(battle)] {
                                           if (const Ref<BattleServer> battle = running.Lock()) battle->Tick();
                                         }});
  return battle;
}

int BattleServer::Port() const { return listener->port; }

Call BattleServer::CallOf(int64_t suid) const { return Call{server, server.Now()}.For(server.accounts.BySuid(suid)); }

// A seat is not enough: the account needs an open line whose weak reference still leads to a
// living match with this id.
bool BattleServer::IsInMatch(int64_t suid, int32_t matchId) const {
  return std::ranges::any_of(lines, [&](const Ref<Line>& line) {
    const Ref<LiveMatch> match = line->match.Lock();
    return line->suid == suid && line->IsOpen() && match && match->Id() == matchId;
  });
}

// Coming in.

Entrance BattleServer::Admit(Call& call, BattleMode mode) {
  // The old match is given up before the ticket exists, so a ticket from here always leads to a
  // new one.
  GiveUpMatch(call);
  return Issue(call, mode, false);
}

Entrance BattleServer::Readmit(Call& call) { return Issue(call, call.account->Kept<Seat>()->Mode, true); }

Entrance BattleServer::Issue(Call& call, BattleMode mode, bool isForRejoining) {
  const int64_t suid = call.account->Suid;
  // There is one ticket per suid, so a second request replaces the first, whose key then opens
  // nothing. The present session is kept with it, and if another has taken its place by the
  // sign-in, IsHolderOf refuses.
  tickets[suid] = {Line::NewKey(), mode, isForRejoining, server.sessions.Of(suid)};
  const std::optional<Url> origin = Url::Parse(call.origin);
  std::string host = origin ? origin->host : address;
  // Brackets around an IPv6 host belong to the URL and not to the address: "[::1]" is handed out
  // as "::1".
  std::erase_if(host, [](char c) { return c == '[' || c == ']'; });
  return {host, Port(), tickets[suid].key};
}

void BattleServer::OnCaller(Ref<Socket> socket) {
  // Lines stand in order of arrival, so the one disconnected to make room is the oldest that has
  // not signed in. It stays in the list until Tick erases the closed ones.
  if (std::ranges::count_if(lines, IsStranger) >= MostStrangers)
    (*std::ranges::find_if(lines, IsStranger))->Disconnect();
  lines.push_back(New<Line>(*this, time));
  lines.back()->Accept(std::move(socket));
}

// The first frame does not say whose key has made it.
bool BattleServer::SignIn(Line& line, ByteView payload) {
  if (payload.size() > LongestSignIn) return false;
  for (auto entry = tickets.begin(); entry != tickets.end(); ++entry) {
    const Ref<AuthQ> claim = ClaimIn(payload, entry->second.key);
    if (!claim) continue;
    // Copied, because the erase below invalidates the entry. The ticket is gone before the claim
    // is judged, so a key serves for one attempt even if that is refused.
    const auto [suid, ticket] = *entry;
    tickets.erase(entry);
    line.KeyChain.Set(KeyIndex::Common, ticket.key);
    if (IsHolderOf(ticket, suid, *claim))
      return Guard([&, suid = suid, ticket = ticket] { Welcome(line, suid, ticket); });
    // The key has already singled out the ticket, so no other is tried after a false claim.
    break;
  }
  line.Drop(Result::AuthenticationFailed);
  return false;
}

bool BattleServer::IsHolderOf(const Ticket& ticket, int64_t suid, const AuthQ& claim) const {
  // The account named in the claim, the suid in the claim and the suid of the ticket must be the
  // same, the session must not have changed since the ticket was issued, and the account must not
  // be blocked now.
  const Ref<Account> account = server.accounts.ByAccountId(claim.AccountPass);
  return account && account->Suid == suid && claim.Suid == suid && ticket.session == server.sessions.Of(suid) &&
         !account->IsBlocked(server.Now());
}

void BattleServer::Welcome(Line& line, int64_t suid, const Ticket& ticket) {
  // An account keeps one line. This runs before the new line gets its suid, or the loop would drop
  // that one too.
  for (const Ref<Line>& earlier : lines) {
    if (earlier->suid == suid) earlier->Drop(Result::AuthenticationExpired);
  }
  line.suid = suid;
  line.mode = ticket.mode;
  line.heardAt = line.since = time;
  const std::string key = Line::NewKey();
  // The new key is told before it is set: the client could not read a message made with a key it
  // does not yet know.
  line.Say(Saying<AuthA>(&AuthA::RemoteKey, key));
  line.KeyChain.Set(KeyIndex::Remote, key);

  line.isWaiting = !ticket.isForRejoining;
  if (ticket.isForRejoining) Rejoin(line);
}

void BattleServer::Rejoin(Line& line) {
  const auto seat = server.accounts.BySuid(line.suid)->Kept<Seat>();
  const Ref<MatchBook> book = server.archive->Find<MatchBook>(seat->MatchId);
  if (!book) return line.SayEnd(*seat);
  auto match = std::ranges::find(matches, book->Id, [](const Ref<LiveMatch>& live) { return live->Id(); });
  // Matches live in memory and Tick erases the deserted ones, so a book may be without a
  // LiveMatch. One is then made from the book, and insert returns its place for the call below.
  if (match == matches.end()) match = matches.insert(match, New<LiveMatch>(*this, book));
  (*match)->Rejoin(Self(&line));
}

// Messages.

void BattleServer::Hear(Line& line, const Ref<BattleMessage>& message) {
  server.WatchDisk();
  // Any message counts as a sign of life, AliveQ included, and puts off DropTheSilent.
  line.heardAt = time;
  const Ref<LiveMatch> match = line.match.Lock();
  if (message.As<AliveQ>()) {
    const AliveInfo news = match ? match->NewsFor(line) : AliveInfo{line.suid, true};
    line.Say(Saying<AliveA>(&AliveA::AliveInfo, New<AliveInfo>(news)));
  } else if (message.As<TryLeaveQ>()) {
    line.isWaiting = false;
    // Whoever has been paired in the meantime hears that he may not simply leave. Otherwise he has
    // just stopped waiting, and Pair passes him over.
    line.Say(Saying<TryLeaveA>(&TryLeaveA::IsOk, !match));
  } else if (message.As<GameEndReceived>()) {
    Transaction step(*server.archive);
    // Until the client confirms it, the end stays in the seat and OfferMatch goes on offering it.
    server.accounts.BySuid(line.suid)->Kept<Seat>()->UntoldEnd = {};
    step.Commit();
  } else if (match) {
    match->Hear(line, message);
  }
}

// Time.

void BattleServer::Tick() {
  time += Clock::Span(Clock::Current().realDelta);
  // The order matters: silent lines are closed first, and closed ones are erased before Pair,
  // which does not ask whether a line is open.
  DropTheSilent();
  for (const Ref<LiveMatch>& match : matches) match->Tick();
  std::erase_if(matches, [](const Ref<LiveMatch>& match) { return match->IsDeserted(); });
  std::erase_if(lines, [](const Ref<Line>& line) { return !line->IsOpen(); });
  Pair();
}

// In a match that keeps nobody waiting, a phone may rest in its pocket.
void BattleServer::DropTheSilent() {
  for (const Ref<Line>& line : lines) {
    const Ref<LiveMatch> match = line->match.Lock();
    const float seconds =
        match && !match->CanKeepOneWaiting() ? MatchPlayTime().TotalSeconds() : Battles().SecondsOfSilence;
    if (HavePassed(seconds, line->heardAt)) line->Disconnect();
  }
}

void BattleServer::Pair() {
  for (const Ref<Line>& line : lines) {
    if (!line->isWaiting || !HavePassed(Battles().SecondsToPair, line->since)) continue;
    const Ref<Line> opponent = OpponentFor(*line);
    const bool isInCompany = server.sessions.HasCompany(line->suid, server.Now());
    const float patience = isInCompany ? Battles().SecondsToARivalInCompany : Battles().SecondsToARival;
    // An opponent who has just come is waited for, even when patience has run out. Say
    // SecondsToPair is 3 and patience 10: a line that has waited 12 seconds and finds somebody who
    // came 1 second ago gets no computer rival, but meets him 2 seconds later.
    if (opponent ? HavePassed(Battles().SecondsToPair, opponent->since) : HavePassed(patience, line->since)) {
      Open(line, opponent);
    }
  }
}

Ref<Line> BattleServer::OpponentFor(const Line& line) const {
  for (const Ref<Line>& other : lines) {
    // The test of the suid keeps a line from being its own opponent. The first that fits is taken,
    // which is the oldest line.
    if (!other->isWaiting || other->suid == line.suid || other->mode != line.mode) continue;
    const Competition& competition = Competition::Of(line.mode);
    if (competition.MayMeet(*server.accounts.BySuid(line.suid), *server.accounts.BySuid(other->suid))) return other;
  }
  return nullptr;
}

void BattleServer::Open(const Ref<Line>& line, const Ref<Line>& opponent) {
  std::vector<Ref<Line>> paired{line};
  if (opponent) paired.push_back(opponent);
  // Cleared before anything can fail, so the loop in Pair passes over the opponent and no later
  // tick tries the same lines again.
  for (const Ref<Line>& one : paired) one->isWaiting = false;

  Result failure = Result::BattleConnectFailed;
  bool isOpened = false;
  Guard([&] {
    try {
      Transaction step(*server.archive);
      Call call = CallOf(line->suid);
      const Ref<MatchBook> book = OpenMatch(call, line->mode, opponent ? opponent->suid : 0);
      const Ref<BattleMatch> announcement = Competition::Of(book->Mode).Announcement(call, *book);
      // Only a committed book gets a LiveMatch. A refusal before this point goes to the catch, and
      // both lines are dropped with its result; another failure leaves BattleConnectFailed.
      step.Commit();
      matches.push_back(New<LiveMatch>(*this, book));
      matches.back()->Announce(announcement, paired);
      isOpened = true;
    } catch (const Refusal& refusal) {  // What let somebody in may no longer be so.
      failure = refusal.result;
    }
  });
  if (isOpened) return;
  for (const Ref<Line>& one : paired) one->Drop(failure);
}

}  // namespace LocalServer
