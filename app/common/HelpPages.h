// Articles of the help desk.
#pragma once

#include <string_view>

namespace Common {

// The article's number stands in content/Settings.xml:  ShowHelpArticle("growthHelpArticle")
void ShowHelpArticle(std::string_view setting);

}  // namespace Common
