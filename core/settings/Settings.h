// The shipped settings, content/Settings.xml: addresses, keys and client ids. Code holds none of them.
#pragma once

#include <string>
#include <string_view>

struct XmlNode;

namespace Settings {

// The value of <setting name="..." value="..."/>. Throws when there is none.
std::string Get(std::string_view name);

// An element of its own, such as <GameConfig>. Throws when there is none.
XmlNode Section(std::string_view tag);

}  // namespace Settings
