// The SDK's own texts, by tag. Unlike the game's system messages they are built in, so the first scene can show them.
// They are written in content/SdkTexts.csv.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct TextAsset;

namespace Vastel::TextManager {

// A tag's number is its place in the table, gaps included.
enum class StringTag : int32_t {
#include "core/text/StringTag.inc"
};
LONG_ENUM(StringTag);

// Where the packed tables stand, and the setting that holds their key.
inline constexpr char AssetFolder[] = "SdkTexts/";
inline constexpr char KeySetting[] = "sdkTextKey";

// Loads the table of a language, by its name ("Korean"); an absent name keeps the last. A language that has no table
// reads English. Throws for a table that is damaged.
void Initialize(const Text& ls = {}, const Ref<TextAsset>& textAsset = {});
// Loads only if it is another language, or nothing is loaded.
void SetLanguageSetting(std::string_view ls);
// The language that was asked for; at first the phone's.
const std::string& GetLanguageSetting();

// "Unknown Text" when there is none.
const std::string& GetString(StringTag tag);

}  // namespace Vastel::TextManager

namespace Vastel {
using TextManager::StringTag;
}
