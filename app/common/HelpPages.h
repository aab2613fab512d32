// The pages of the help desk.
#pragma once

#include <string_view>

namespace Vastel::Help {
enum class HelpItem : int32_t;
}

namespace Common {

void ShowHelp(Vastel::Help::HelpItem item);

// An article. Its number stands in content/Settings.xml:  ShowHelpArticle("growthHelpArticle")
void ShowHelpArticle(std::string_view setting);

}  // namespace Common
