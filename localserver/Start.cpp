#include "localserver/Start.h"

#include "core/ui/PhoneBanner.h"
#include "engine/scene/App.h"
#include "localserver/Server.h"

namespace LocalServer {
namespace {

PerApp<Ref<Server>> running;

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
  }
  return server->GateUrl();
}

}  // namespace LocalServer
