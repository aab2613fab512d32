/*
 * Looks up entries in the built-in Settings layout, by name among the root's direct children or by
 * tag. A failed lookup is reported through the document that was searched.
 */
#include "core/settings/Settings.h"

#include "engine/base/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Xml.h"

namespace {

Asset SettingsFile() { return Assets::BuiltIn(AssetKind::Layout, "Settings"); }

}  // namespace

std::string Settings::Get(std::string_view name) {
  const Asset file = SettingsFile();
  for (const XmlNode& setting : file.Xml().children) {
    const std::string* itsName = setting.Find("name");
    // The pointer is tested before it is read, as an element may lack a name. The first match
    // wins.
    if (setting.tag == "setting" && itsName && *itsName == name) return setting.Get<std::string>("value");
  }
  file.Xml().Fail(Format("There is no setting {0}", name));
}

XmlNode Settings::Section(std::string_view tag) {
  const Asset file = SettingsFile();
  const XmlNode* section = file.Xml().Child(tag);
  if (!section) file.Xml().Fail(Format("There is no <{0}>", tag));
  return *section;
}
