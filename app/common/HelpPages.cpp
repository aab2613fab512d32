#include "app/common/HelpPages.h"

#include "app/global/Global.h"
#include "core/settings/Settings.h"
#include "services/help/Help.h"
#include "ui/title/QuintaroDialogController.h"

void Common::ShowHelpArticle(std::string_view setting) {
  const Ref<Global> global = Global::Instance();
  global->dialogController->ShowHelpWebview(global->helpUrl, Vastel::Help::HelpItem::ZendeskDirectPage,
                                            Settings::Get(setting));
}
