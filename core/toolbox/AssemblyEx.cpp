/*
 * Finds a code module among those announced and reads the resources linked into it. The
 * constructors search the shared list and leave the match, or null, in Assembly. Reading is
 * layered: GetLines uses GetText, which decodes what GetData copies from the view that GetStream
 * finds. The list holds pointers only, so an announced module must live as long as it may be
 * searched for.
 */
#include "core/toolbox/AssemblyEx.h"

#include <algorithm>

#include "engine/base/Failure.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace G::Util {
namespace {

using namespace std::string_view_literals;

// Filled before main, only read afterwards.
std::vector<const CodeModule*>& Modules() {
  // Local to the function so that it is built on first use. Modules announce themselves while
  // statics are set up, and the order of that between source files is not fixed.
  static std::vector<const CodeModule*> modules;
  return modules;
}

const CodeModule* FindModule(auto passes) {
  const auto found = std::ranges::find_if(Modules(), passes);
  return found == Modules().end() ? nullptr : *found;
}

enum class Order { LowFirst, HighFirst };

// Without the byte-order mark, which is the first unit.
template <class Unit>
std::basic_string<Unit> UnitsOf(ByteView bytes, Order order) {
  std::basic_string<Unit> units;
  // Bytes at the end that do not fill a unit are dropped: 7 bytes of UTF-16 give the mark, two
  // units and one byte left over.
  for (size_t at = sizeof(Unit); at + sizeof(Unit) <= bytes.size(); at += sizeof(Unit)) {
    uint32_t unit = 0;
    for (size_t i = 0; i < sizeof(Unit); ++i) {
      // Takes the most significant byte first in either order, so the bytes 41 00 with LowFirst
      // give 0x0041.
      unit = unit << 8 | bytes[order == Order::HighFirst ? at + i : at + sizeof(Unit) - 1 - i];
    }
    units += Unit(unit);
  }
  return units;
}

std::string Decode(ByteView bytes) {
  const std::string_view text = AsText(bytes);
  // Must be tested before UTF-16, whose low-first mark FF FE is also the start of this one. The sv
  // suffix keeps the zero bytes, at which a plain literal would end.
  if (text.starts_with("\xFF\xFE\0\0"sv)) return Unicode::FromCodePoints(UnitsOf<char32_t>(bytes, Order::LowFirst));
  if (text.starts_with("\0\0\xFE\xFF"sv)) return Unicode::FromCodePoints(UnitsOf<char32_t>(bytes, Order::HighFirst));
  if (text.starts_with("\xFF\xFE")) return Unicode::FromUtf16(UnitsOf<char16_t>(bytes, Order::LowFirst));
  if (text.starts_with("\xFE\xFF")) return Unicode::FromUtf16(UnitsOf<char16_t>(bytes, Order::HighFirst));
  return std::string(text.substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0));
}

}  // namespace

bool AssemblyEx::Announce(const CodeModule& module) {
  Modules().push_back(&module);
  return true;
}

AssemblyEx::AssemblyEx() : Assembly(FindModule([](const CodeModule* module) { return module->isEntry; })) {}

AssemblyEx::AssemblyEx(std::string_view typeName) {
  Assembly = FindModule([&](const CodeModule* module) {
    // Compares with the name that type_info gives, which need not be the spelling in the source.
    return std::ranges::any_of(module->types, [&](std::type_index type) { return type.name() == typeName; });
  });
}

const std::string& AssemblyEx::Name() const {
  if (!Assembly) Fail("There is no such code module");
  return Assembly->name;
}

std::string AssemblyEx::FullName() const {
  // Called first because it throws when Assembly is null, before the version is read through it.
  const std::string& name = Name();
  return Format("{0} {1}", name, Assembly->version.ToString());
}

std::optional<ByteView> AssemblyEx::GetStream(std::string_view resourceName) const {
  if (!Assembly) return std::nullopt;
  // Resources are keyed with the module's name in front: "help" in module "Tools" is found as
  // "Tools.help".
  const auto found = Assembly->resources.find(Format("{0}.{1}", Name(), resourceName));
  return found == Assembly->resources.end() ? std::nullopt : std::optional(AsBytes(found->second));
}

Bytes AssemblyEx::GetData(std::string_view resourceName) const {
  const std::optional<ByteView> stream = GetStream(resourceName);
  if (!stream) Fail(Format("There is no resource {0}", resourceName));
  return {stream->begin(), stream->end()};
}

std::string AssemblyEx::GetText(std::string_view resourceName) const { return Decode(GetData(resourceName)); }

std::vector<std::string> AssemblyEx::GetLines(std::string_view resourceName) const {
  // The pair "\r\n" is replaced before the single "\r"; the other way round each pair would become
  // two line breaks.
  std::vector<std::string> lines = Split(Replace(Replace(GetText(resourceName), "\r\n", "\n"), "\r", "\n"), '\n');
  // A final line break leaves one empty piece, which is no line: "a\nb\n" gives two lines. Only
  // one is removed, so blank lines before it stay.
  if (lines.back().empty()) lines.pop_back();
  return lines;
}

}  // namespace G::Util
