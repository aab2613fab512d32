/*
 * Looks up a text by its id, and builds the table's path from the current language each time it is
 * asked.
 */
#include "tables/SysMessageTable.h"

#include "core/FilePathDefines.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "tables/TableManager.h"

std::string SysMessageTable::GetSysMessage(SysMessageType id) {
  const SysMessageTable& texts = TableManager::Instance()->sysMessageTable;
  auto row = texts[id];
  if (row) return row->Message;
  row = texts[SysMessageType::Common_Unknown];
  // Logged only when the Common_Unknown row exists, so look-ups in an empty table stay silent.
  if (row) Log::Error(Format("There is no text {0}", id));
  return row ? std::string(row->Message) : "";
}

std::string SysMessageTable::Path() const {
  return FilePathDefines::TABLE_SYSMESSAGE + LanguageSettings::GetShortName();
}
