// The game's texts, in the language that was current when the tables were loaded.
#pragma once

#include <string>

#include "tables/SysMessageType.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct SysMessage {
  int32_t SysMessages{};
  Text Message;
  FIELDS(SysMessages, Message)
};

}  // namespace QuintaroTable

class SysMessageTable : public DictionaryDataBase<QuintaroTable::SysMessage, int32_t> {
 public:
  // An id without a row is an error and gives the text of Common_Unknown. Before the tables are loaded, every text is
  // empty.
  static std::string GetSysMessage(SysMessageType id);

  std::string Path() const override;

  using DictionaryDataBase::operator[];
  Row<QuintaroTable::SysMessage> operator[](SysMessageType id) const { return (*this)[+id]; }
};

// How the game asks for a text: by its name, or by the number that a table's row holds.
inline std::string TextOf(SysMessageType id) { return SysMessageTable::GetSysMessage(id); }
inline std::string TextOf(int id) { return TextOf(SysMessageType(id)); }
