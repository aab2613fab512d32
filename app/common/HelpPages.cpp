/*
 * Opens help pages through the dialog controller. Both public functions meet in ShowPage, one with
 * a topic and no article, the other with a fixed topic and an article looked up in the settings.
 */
#include "app/common/HelpPages.h"

#include "app/global/Addresses.h"
#include "app/global/PhoneDialogs.h"
#include "core/settings/Settings.h"
#include "services/help/Help.h"
#include "ui/title/QuintaroDialogController.h"

using Vastel::Help::HelpItem;

namespace {

void ShowPage(HelpItem item, const std::string& article) {
  PhoneDialogs::Current().dialogController->ShowHelpWebview(Addresses::Current().helpUrl, item, article);
}

}  // namespace

void Common::ShowHelp(HelpItem item) { ShowPage(item, {}); }
void Common::ShowHelpArticle(std::string_view setting) {
  ShowPage(HelpItem::ZendeskDirectPage, Settings::Get(setting));
}
