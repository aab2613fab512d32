#include "app/common/Texts.h"

#include "core/settings/LanguageSettings.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"

namespace {

struct Range {
  bool Has(char32_t character) const { return first <= character && character <= last; }

  char32_t first, last;
};

constexpr Range NotInNames[] = {
    {0x1F000, 0x1F7FF},  // pictographs
    {0x2694, 0x2697},    // crossed swords to alembic
    {0xE000, 0xF8FF},    // private use
    {Unicode::Replacement, Unicode::Replacement},
};
constexpr Range Korean{0x3131, 0xD797};

constexpr Color NoClubColor{0.74509805f, 0.74509805f, 0.75686276f};
constexpr Color ClubColor{1, 0.74509805f, 0};

}  // namespace

bool Common::CheckCharacter(std::string_view text, const Ref<Label>& checkLabel) {
  return std::ranges::all_of(Unicode::TextElements(text), [&](const std::string& element) {
    checkLabel->text = element;
    return checkLabel->PrintedSize().x > 0;
  });
}

std::string Common::GetInputString(std::string_view text, std::string_view replaceStr) {
  std::u32string kept = Unicode::ToCodePoints(replaceStr.empty() ? std::string(text) : Replace(text, replaceStr, ""));
  for (Range range : NotInNames) std::erase_if(kept, [range](char32_t character) { return range.Has(character); });
  return Unicode::FromCodePoints(kept);
}

bool Common::IsKorean(std::string_view text) {
  return std::ranges::any_of(Unicode::ToCodePoints(text), [](char32_t character) { return Korean.Has(character); });
}

void Common::SetClubName(std::string_view clubName, const Ref<Label>& label) {
  if (!label) return;
  label->text = clubName.empty() ? TextOf(SysMessageType::Userprofile_NoneClub) : std::string(clubName);
  label->color = clubName.empty() ? NoClubColor : ClubColor;
}

bool Common::PhotoURLEqualCheck(std::string_view a, std::string_view b) {
  auto isDefault = [](std::string_view photo) { return photo.empty() || photo == "PicId:1"; };
  return a == b || (isDefault(a) && isDefault(b));
}

std::string Common::GetNumberFormat(const FormatArgument& number) {
  return FormatValue(number, "n0", LanguageSettings::Numbers());
}

std::string Common::ColorToString(Color color) {
  auto byte = [](float share) { return static_cast<uint8_t>(RoundHalfAway(Clamp01(share) * 255)); };
  return ToHex(std::array{byte(color.r), byte(color.g), byte(color.b)});
}
