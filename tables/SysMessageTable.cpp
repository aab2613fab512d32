#include "tables/SysMessageTable.h"

#include "core/FilePathDefines.h"
#include "core/settings/LanguageSettings.h"
#include "tables/TableManager.h"

LONG_ENUM_NAMES(SysMessageType, "tables/SysMessageType.inc");

std::string SysMessageTable::GetSysMessage(SysMessageType id) {
  const SysMessageTable& texts = TableManager::Instance()->sysMessageTable;
  auto row = texts[id];
  if (!row) row = texts[SysMessageType::Common_Unknown];
  return row ? std::string(row->Message) : "";
}

std::string SysMessageTable::Path() const {
  return FilePathDefines::TABLE_SYSMESSAGE + LanguageSettings::GetShortName();
}
