// The game's texts in a player's language, which need not be the one that the server has loaded; and what players
// write themselves.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"

namespace LocalServer {

// English for a language that the game does not have. Some requests say its name.
Text TextIn(Zez::Language language, int id);
Text TextIn(const Text& language, int id);

// Which language an account's player reads, as the client last said.
struct SpokenLanguage {
  static constexpr char KeptAs[] = "SpokenLanguage";

  Zez::Language Language{};
  FIELDS(Language)
};

// What the server itself has to say.
struct Notices {
  static constexpr char File[] = "ServerNotices";

  int32_t MaintenanceMessageId{}, UpdateMessageId{};
  int32_t DamageNameId{}, AllLostMessageId{}, RestoredMessageId{};
  int32_t SignInMessageId{}, ConsentMessageId{}, TooManyTriesMessageId{}, TooManyCodesMessageId{};
  FIELDS(MaintenanceMessageId, UpdateMessageId, DamageNameId, AllLostMessageId, RestoredMessageId, SignInMessageId,
         ConsentMessageId, TooManyTriesMessageId, TooManyCodesMessageId)
};

// Whether a player may write it for others to read: so many characters, as a reader counts them, in one or more lines.
bool IsReadable(const std::string& text, size_t least, size_t most);
bool HasBlank(const std::string& text);

}  // namespace LocalServer
