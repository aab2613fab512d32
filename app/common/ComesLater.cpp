/*
 * Looks up the not-implemented message and shows it as an alert.
 */
#include "app/common/ComesLater.h"

#include "core/ui/UIManager.h"
#include "tables/SysMessageTable.h"

void ComesLater() { UIManager::Instance()->ShowAlert(TextOf(SysMessageType::ErrorMessage_NotImplemented), 2); }
