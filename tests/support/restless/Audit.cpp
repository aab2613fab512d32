/*
 * Puts two views of one account into words and compares them: what the client holds in UserData,
 * and what the server answers to a UserDataLoadReq. Both pass through the same State functions, so
 * equal possessions give equal lines. Meanwhile OnHeard and OnAnswer keep track of whether the
 * client can be expected to agree. A load of the user data wipes the slate, and a request given up
 * or a misleading fault spoils it until the next load. Differences then stays silent, while
 * DifferencesFrom compares regardless.
 */
#include "tests/support/restless/Audit.h"

#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "localserver/Feature.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "net/web/WebClient.h"
#include "protocol/player/UserDataMessages.h"

namespace {

// Each possession in words, by its name.
using Statement = std::map<std::string, std::string>;

std::string Listed(const auto& numbers) {
  std::string text;
  for (int number : numbers) text += Format(" {0}", number);
  return text;
}

// A card that is not owned gets no entry, so one that only one side owns shows up as "none" on the
// other.
void State(Statement& statement, const UserPlayerData& card) {
  if (!card.IsOwn()) return;
  std::string& line = statement[Format("the card {0}", card.basicId)];
  line = Format("level {0}, {1} copies, upgrade {2}, {3} stars, {4} XP, costume {5}", card.level, card.count,
                card.upgrade, card.star, card.xp, card.equippedCostume);
  line += Format(", unique skill {0} ({1}), skills{2}, bonus {3}", card.uniqueSkillID, card.UniqueSkillActive,
                 Listed(card.playerSkillList), Print(card.GetBonusStatus()));
  if (auto* pitcher = dynamic_cast<const UserPitcherData*>(&card))
    line += Format(", {0} pitches", pitcher->pitchAbleCount);
}

// The mark for the line-up in use is part of its line. If the client uses 1 and the server 2, both
// line-ups differ.
void State(Statement& statement, const UserDeckInfo& deck, int currentDeck) {
  statement[Format("the line-up {0}", deck.number)] =
      Format("batters{0}, field{1}, pitchers{2}, starter {3}, captain {4}{5}", Listed(deck.battingOrder),
             Listed(deck.defencePos), Listed(deck.Pitchers()), deck.pitcherIndex, deck.CaptainPlayerBasicID,
             deck.number == currentDeck ? ", in use" : "");
}

Statement StatementOf(const UserData& user) {
  Statement statement{{"the wallet", Print(*user.money->currentMoney)}};
  for (const Ref<UserPlayerData>& card : user.team->AllPlayers()) State(statement, *card);
  for (const Ref<UserDeckInfo>& deck : user.team->decks) State(statement, *deck, user.team->currentDeck);
  return statement;
}

// Turns the answer's records into the client's own types first, so that the same State functions
// can describe them.
Statement StatementOf(const ZezGame::UserDataLoadRes& answer) {
  Statement statement{{"the wallet", Print(*answer.Money)}};
  for (const auto& card : answer.Team->Batters) State(statement, *New<UserBatterData>(*card));
  for (const auto& card : answer.Team->Pitchers) State(statement, *New<UserPitcherData>(*card));
  for (const auto& deck : answer.Team->Decks) State(statement, UserDeckInfo(*deck), answer.Team->CurrentDeckIndex);
  return statement;
}

// Asking leaves no trace on the server.
Statement StatementAtSignIn(LocalServer::Server& server, int64_t suid) {
  // Lives until the statement has been made from the answer, so the whole question is asked within
  // it.
  LocalServer::Transaction undone(*server.archive);
  LocalServer::Call call{server, server.Now(), server.accounts.BySuid(suid)};
  return StatementOf(*call.Ask<ZezGame::UserDataLoadReq>());
}

}  // namespace

// Must be called before the account is loaded: client is set only when a UserDataLoad is heard,
// and until then there are no differences to tell.
Ref<Audit> Audit::Of(const Ref<LocalServer::Server>& server) {
  const auto audit = New<Audit>();
  audit->server = server;
  server->heard.Add({audit, &Audit::OnHeard});
  return audit;
}

void Audit::OnHeard(const ZezGame::ProtocolReq& request) {
  if (request.Protocol->ProtocolId != ZezGame::ProtocolId::UserDataLoad) return;
  // Faults dealt up to here no longer matter, since the load brings the account afresh.
  faultsBeforeLoad = server->faults.dealt.size();
  givenUp = false;

  const Ref<Vastel::ProtoWebClient> sender = Vastel::WebClient::GetInstance()->client;
  // A second load through the same web client must not add the handlers again.
  if (sender == client.Lock()) return;
  client = sender;
  sender->Processing.Add({this, &Audit::OnAnswer});
  sender->RetryFailed.Add({this, [this] { givenUp = true; }});
  sender->AnswerLost.Add({this, [this] { givenUp = true; }});
}

// After a refusal nobody waits for the requests behind it, which the server carries out all the same. And a
// request whose resend is refused may have been carried out the first time.
void Audit::OnAnswer(Ref<Vastel::ReqAndRes> exchange) {
  if (exchange->Res->Result != Zez::Result::OK && (!client->IsIdle() || exchange->Req.Retry > 0)) givenUp = true;
}

bool Audit::CanClientKnow() const {
  using LocalServer::Trouble;
  // The subspan needs faultsBeforeLoad to be within the list, so dealt must not shrink after a
  // load.
  const std::span dealt(server->faults.dealt);
  const bool wasMisled = std::ranges::any_of(dealt.subspan(faultsBeforeLoad), [](const auto& fault) {
    return fault.trouble == Trouble::Twice || fault.trouble == Trouble::OutOfDate;
  });
  return client && client->IsIdle() && !givenUp && !wasMisled;
}

std::vector<std::string> Audit::Differences() const {
  return CanClientKnow() ? DifferencesFrom(*server.Lock()) : std::vector<std::string>();
}

std::vector<std::string> Audit::DifferencesFrom(LocalServer::Server& server) {
  Statement ours = StatementOf(*UserData::Instance());
  Statement theirs = StatementAtSignIn(server, UserData::Instance()->Suid);
  // Now theirs has each name that either side knows, and the loop below need only walk theirs.
  for (const auto& [name, line] : ours) theirs.try_emplace(name, "none");

  std::vector<std::string> differences;
  for (const auto& [name, line] : theirs) {
    const std::string& own = ours.try_emplace(name, "none").first->second;
    if (own != line) differences.push_back(Format("{0}\n    client: {1}\n    server: {2}", name, own, line));
  }
  return differences;
}
