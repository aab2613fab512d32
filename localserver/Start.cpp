#include "localserver/Start.h"

#include "core/ui/PhoneBanner.h"
#include "localserver/features/player/Profile.h"
#include "net/account/FoundGuest.h"

namespace LocalServer {
namespace {

PerApp<Ref<Server>> running;

std::string MakeIdFor(int64_t suid) {
  Server& server = **running;
  Transaction step(*server.archive);
  const std::string id = server.accounts.NewAccountId(*server.accounts.BySuid(suid));
  step.Commit();
  return id;
}

// The latest of those who have founded a team. Who has an e-mail ID signs in by that.
std::optional<Vastel::Account::FoundGuest> FindGuest() {
  Server& server = **running;
  const Transaction undone(*server.archive);
  Ref<Account> latest;
  for (const Ref<Account>& account : server.accounts.All()) {
    const bool isGuest = account->Email.empty() && !account->WithdrawnAt && account->Kept<Profile>()->HasTeam();
    if (isGuest && (!latest || latest->SignedInAt < account->SignedInAt)) latest = account;
  }
  if (!latest) return std::nullopt;
  return Vastel::Account::FoundGuest{latest->Kept<Profile>()->Nickname,
                                     [suid = latest->Suid] { return MakeIdFor(suid); }};
}

}  // namespace

void ShowMailOnPhone(Post& post) {
  post.delivered.Add(
      {Nobody, [](const Mail& mail) { PhoneBanner::Show(mail.to, mail.subject, mail.code, Post::CodeLife); }});
  post.usedUp.Add({Nobody, PhoneBanner::TakeBack});
}

std::string StartForThisApp(int port) {
  Ref<Server>& server = *running;
  if (!server) {
    server = Server::Start(port);
    ShowMailOnPhone(server->post);
    *Vastel::Account::findGuest = FindGuest;
  }
  return server->GateUrl();
}

}  // namespace LocalServer
