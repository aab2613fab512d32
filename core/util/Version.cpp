#include "core/util/Version.h"

#include <algorithm>

#include "core/util/ConvertEx.h"
#include "engine/base/Failure.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace G::Util {

Version::Version(std::span<const uint16_t> version) {
  std::copy_n(version.begin(), std::min(version.size(), array.size()), array.begin());
}

std::string Version::ToString() const { return ConvertEx::FromVersion(array); }

Version::Parts Version::ToArray(std::string_view version) {
  if (version.empty()) return {};
  const std::vector<std::string> pieces = Split(version, '.');
  const bool hasBlank = std::ranges::any_of(pieces, [](const std::string& piece) { return Trim(piece).empty(); });
  if (hasBlank || pieces.size() > Parts().size()) Fail(Format("\"{0}\" is no version", version));
  return ConvertEx::ToVersion(version);
}

}  // namespace G::Util
