// Links that lead into the game. They come from outside: check them before acting on them.
#pragma once

#include "engine/device/phone/Service.h"

namespace Phone {

class Links : public Service<Links> {
 public:
  void ForgetLaunchUrl();

  std::string launchUrl;                  // What opened the application, or last brought it forward.
  Event<const std::string&> urlReceived;  // Through the application's own scheme.
  // Through the link service, which says whether it could match the link to this phone.
  Event<const std::string&, bool> shortLinkReceived;

  // The stand-in: the player taps a link.
  void TapUrl(const std::string& url);
  void TapShortLink(const std::string& url, bool matched = true);
};

}  // namespace Phone
