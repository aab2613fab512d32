/*
 * Small helpers for text: two checks on characters, the look of a club name, a comparison of
 * photos, and conversions of numbers and colours. They keep no state, but CheckCharacter and
 * SetClubName change the label they are given.
 */
#include "app/common/Texts.h"

#include "core/settings/LanguageSettings.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr Color NoClubColor{0.74509805f, 0.74509805f, 0.75686276f};
constexpr Color ClubColor{1, 0.74509805f, 0};

}  // namespace

bool Common::CheckCharacter(std::string_view text, const Ref<Label>& checkLabel) {
  // Measures one element at a time, and a width of 0 counts as not drawable. It stops at the first
  // failure. An empty text passes and leaves the label untouched.
  return std::ranges::all_of(Unicode::TextElements(text), [&](const std::string& element) {
    checkLabel->text = element;
    return checkLabel->PrintedSize().x > 0;
  });
}

bool Common::IsKorean(std::string_view text) {
  // One code point in the range is enough: U+AC00 lies inside, the letter A at 0x41 does not.
  return std::ranges::any_of(Unicode::ToCodePoints(text), [](char32_t c) { return 0x3131 <= c && c <= 0xD797; });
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
  // Clamping keeps the product within 0 to 255, so the cast cannot overflow. ClubColor gives 255,
  // 190 and 0, thus "ffbe00".
  auto byte = [](float share) { return static_cast<uint8_t>(RoundHalfAway(Clamp01(share) * 255)); };
  return ToHex(std::array{byte(color.r), byte(color.g), byte(color.b)});
}
