// Links that lead into the game. They come from outside: check them before acting on them.
#pragma once

#include "engine/device/phone/Service.h"

namespace Phone {

class Links : public Service<Links> {
 public:
  void ForgetLaunchUrl();

  std::string launchUrl;                        // What opened the application, or last brought it forward.
  Event<const std::string&> urlReceived;        // Through the application's own scheme.
  Event<const std::string&> shortLinkReceived;  // Through the link service.

  // The stand-in: the player taps a link.
  void TapUrl(const std::string& url);
  void TapShortLink(const std::string& url);
};

}  // namespace Phone
