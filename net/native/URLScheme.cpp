/*
 * Turns links into parameters and raises OnOpenWithURLScheme with them. Scheme links come from the
 * native module by name into NativeOpenURL, short links from the phone's link service into
 * OnDynamicLink. Each must begin with its configured prefix before ParseQuery takes it apart.
 */
#include "net/native/URLScheme.h"

#include "engine/base/Strings.h"
#include "engine/device/phone/Links.h"
#include "engine/scene/Layout.h"
#include "net/account/ProjectSettings.h"
#include "net/native/NativeModule.h"

namespace Vastel {

SCREEN(URLScheme, Component, EVENTS(NativeOpenURL))

Ref<URLScheme> URLScheme::Instance() { return NativeModule::Listener<URLScheme>(); }

void URLScheme::OnCreate() {
  object->KeepAcrossScenes();
  // The module tells of no links until this call, so the object has to exist first.
  NativeModule::Call(NativeModule::URLSchemePlugin, "instance");
  Phone::Links::Current().shortLinkReceived.Add({this, &URLScheme::OnDynamicLink});
}

void URLScheme::ClearUrlScheme() {
  // Instance makes the listener if there is none yet.
  Instance()->dynamicLink.clear();
  NativeModule::Call(NativeModule::URLSchemePlugin, "nativeClearURLScheme");
}

void URLScheme::NativeOpenURL(std::string url) {
  if (!url.empty() && url.starts_with(ProjectSettings::urlScheme())) OnOpenWithURLScheme(url, ParseQuery(url));
}

void URLScheme::OnDynamicLink(const std::string& url, bool matched) {
  bool accepted = matched && !url.empty() && url.starts_with(Settings::Get("dynamicLinkPrefix"));
  // A refused link also clears the one accepted before it.
  dynamicLink = accepted ? url : "";
  if (accepted) OnOpenWithURLScheme(url, ParseQuery(url));
}

URLScheme::Parameters URLScheme::ParseQuery(std::string_view url) {
  if (size_t mark = url.find('?'); mark != url.npos) url.remove_prefix(mark + 1);
  Parameters parameters = Parameters::Empty();
  for (const std::string& part : Split(url, '&', EmptyPieces::Drop)) {
    std::vector<std::string> pieces = Split(part, '=', EmptyPieces::Drop);
    if (!pieces.empty()) parameters.Set(Trim(pieces[0]), pieces.size() == 2 ? Trim(pieces[1]) : "");
  }
  return parameters;
}

}  // namespace Vastel
