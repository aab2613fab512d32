#include "localserver/Start.h"

#include "engine/scene/App.h"
#include "localserver/Server.h"

namespace LocalServer {
namespace {

PerApp<Ref<Server>> running;

}  // namespace

std::string StartForThisApp(int port) {
  Ref<Server>& server = *running;
  if (!server) {
    server = Server::Start(port);
    server->post.delivered.Add({Nobody, ShowOnTerminal});
  }
  return server->GateUrl();
}

}  // namespace LocalServer
