/*
 * Sets `launchUrl` at the tap but raises events later, so it can be read before listeners run;
 * short links leave it alone.
 */
#include "engine/device/phone/Links.h"

namespace Phone {

void Links::ForgetLaunchUrl() {
  Note("Links.ForgetLaunchUrl");
  launchUrl.clear();
}

void Links::TapUrl(const std::string& url) {
  launchUrl = url;
  Later([this, url] { urlReceived(url); });
}

void Links::TapShortLink(const std::string& url, bool matched) {
  Later([this, url, matched] { shortLinkReceived(url, matched); });
}

}  // namespace Phone
