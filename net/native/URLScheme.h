// Hears of links that lead into the game, through its own scheme or the short-link service, and tells of the game's
// own. What they carry comes from outside.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Map.h"
#include "engine/scene/Component.h"

namespace Vastel {

class URLScheme : public Component {
 public:
  using Parameters = Map<std::string, std::string>;
  using OpenWithURLScheme = Action<std::string /*url*/, Parameters>;

  static constexpr char ObjectName[] = "VastelURLSchemeListener";

  // Made at first use. The link that started the application is told a frame later.
  static Ref<URLScheme> Instance();
  // Forgets the link, so that it is not handled twice.
  static void ClearUrlScheme();
  // On this platform a link is only ever told, never found by asking.
  static bool CheckUrlScheme() { return false; }
  // The pairs after the first "?". Nothing is percent-decoded.
  static Parameters ParseQuery(std::string_view url);

  // The native module's way in.
  void NativeOpenURL(std::string url);

  void Fill(Layout&) override;

  Event<std::string, Parameters> OnOpenWithURLScheme;
  std::string dynamicLink;  // The last short link, if it was accepted.

 private:
  void OnCreate() override;
  void Release() override { OnOpenWithURLScheme.Clear(); }
  void OnDynamicLink(const std::string& url, bool matched);
};

}  // namespace Vastel
