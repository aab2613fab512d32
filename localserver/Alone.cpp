#include "localserver/Alone.h"

#include "protocol/account/SessionMessages.h"

namespace LocalServer {
namespace {

Ref<ZezGame::AliveRes> BannerAbout(DataLoss loss) {
  auto banner = New<ZezGame::AliveRes>();
  banner->Seq = 1;
  banner->Type = Zez::BannerType::Normal;
  banner->Title = "Damaged data";
  banner->Message = loss == DataLoss::All
                        ? "The server's data was damaged beyond repair. Earlier teams are lost."
                        : "The server's data was damaged and restored from a copy. Recent progress may be missing.";
  banner->RemainedTime = TimeSpan::FromSeconds(20);
  return banner;
}

}  // namespace

Ref<Server> StartAlone(int port, const std::string& address) {
  const Ref<Server> server = Server::Start(port, address);
  server->post.delivered.Add({Nobody, ShowOnTerminal});
  if (const DataLoss loss = LocalFiles::Current().TakeLoss(); loss != DataLoss::None) {
    server->notice = BannerAbout(loss);
  }
  return server;
}

}  // namespace LocalServer
