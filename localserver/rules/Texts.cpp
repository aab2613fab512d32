#include "localserver/rules/Texts.h"

#include <map>
#include <memory>

#include "core/FilePathDefines.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "engine/scene/App.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"

namespace LocalServer {
namespace {

class Translation : public SysMessageTable {
 public:
  explicit Translation(const std::string& language) : language(language) {
    Describe<Record>("SysMessage");
    Load();
  }
  std::string Path() const override { return FilePathDefines::TABLE_SYSMESSAGE + language; }

 private:
  std::string language;
};

PerApp<std::map<std::string, std::unique_ptr<Translation>>> translations;

const SysMessageTable& TextsIn(const std::string& language) {
  if (language == LanguageSettings::GetShortName()) return Tables().sysMessageTable;
  std::unique_ptr<Translation>& texts = (*translations)[language];
  if (!texts) texts = std::make_unique<Translation>(language);
  return *texts;
}

}  // namespace

Text TextIn(Zez::Language language, int id) {
  const auto row = TextsIn(LanguageSettings::GetShortName(language))[id];
  if (!row) Fail(Format("There is no text {0}", id));
  return row->Message;
}

}  // namespace LocalServer
