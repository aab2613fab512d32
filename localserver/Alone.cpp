#include "localserver/Alone.h"

#include "core/text/TextManager.h"
#include "engine/base/Log.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Texts.h"
#include "protocol/account/SessionMessages.h"

namespace LocalServer {
namespace {

// A client shows each number once, also when the server has started anew meanwhile.
Ref<ZezGame::AliveRes> BannerAbout(DataLoss loss, int32_t number, const Text& language) {
  const Notices& texts = Content<Notices>();
  auto banner = New<ZezGame::AliveRes>();
  banner->Seq = number;
  banner->Type = Zez::BannerType::Normal;
  banner->Title = TextIn(language, texts.DamageNameId);
  banner->Message = TextIn(language, loss == DataLoss::All ? texts.AllLostMessageId : texts.RestoredMessageId);
  banner->RemainedTime = TimeSpan::FromSeconds(20);
  return banner;
}

}  // namespace

Ref<Server> StartAlone(int port, const std::string& address) {
  Vastel::TextManager::Initialize();
  const Ref<Server> server = Server::Start(port, address);
  server->post.delivered.Add({Nobody, ShowOnTerminal});
  if (const DataLoss loss = LocalFiles::Current().Loss(); loss != DataLoss::None) {
    const auto number = int32_t(server->Now().UnixSeconds());
    Log::Warning(BannerAbout(loss, number, "English")->Message);
    server->notice = [loss, number](const Text& language) {
      LocalFiles::Current().TakeLoss();  // The first player hears of it now, and the next start is silent.
      return BannerAbout(loss, number, language);
    };
  }
  return server;
}

}  // namespace LocalServer
