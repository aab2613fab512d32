/*
 * Walks a value along its Type description and builds or reads a tree of XML nodes. WriteValue and
 * ReadValue are the two recursive centres: each sends holders, records and single values to a
 * helper, which comes back to them for members and items. The two halves must stay mirror images,
 * since the tags, the nil, case and encoding attributes and the skipped Gap fields that one writes
 * are what the other relies on. Failures on reading are thrown from the node at fault.
 */
#include "core/RecordXml.h"

#include <charconv>

#include "engine/base/Records.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace RecordXml {
namespace {

// In the order of TypeKind, as XML Schema calls them.
constexpr const char* SingleNames[] = {"boolean",      "byte",          "short",       "int",          "long",
                                       "unsignedByte", "unsignedShort", "unsignedInt", "unsignedLong", "float",
                                       "double",       "string",        "decimal",     "dateTime",     "duration"};
// SingleNames is indexed by TypeKind, so a kind added before Gap without a name here stops the
// build.
static_assert(std::size(SingleNames) == size_t(TypeKind::Gap));

// Gives the tag for a type. Template arguments are cut off first, so that colons inside them do
// not count, then the namespaces: "a::Box<b::C>" becomes "a::Box" and then "Box". Ref and Optional
// take the name of what they hold, and other holders are called "item".
std::string NameOf(const Type& type) {
  if (type.kind == TypeKind::Record || type.enumNames) {
    const std::string name = Split(type.Name(), '<')[0];
    // Without a colon rfind gives npos, and npos + 1 wraps round to 0, so the whole name stays.
    return name.substr(name.rfind(':') + 1);
  }
  if (type.kind < TypeKind::Gap) return SingleNames[size_t(type.kind)];
  return type.kind == TypeKind::Ref || type.kind == TypeKind::Optional ? NameOf(type.element()) : "item";
}

void WriteValue(XmlNode& node, const Type& type, const void* value);

void WriteChild(XmlNode& parent, std::string tag, const Type& type, const void* value) {
  WriteValue(parent.children.emplace_back(XmlNode{.tag = std::move(tag)}), type, value);
}

void WriteText(XmlNode& node, const Text& text) {
  if (text.IsAbsent()) return node.Set("nil", "true");
  // A carriage return counts as a control character here, because an XML parser turns it into a
  // line feed and the text would come back changed.
  auto isControl = [](uint8_t c) { return c < ' ' && c != '\n' && c != '\t'; };
  const bool fits = Unicode::IsValid(text) && std::ranges::none_of(text, isControl);
  if (!fits) node.Set("encoding", "base64");
  node.text = fits ? std::string(text) : ToBase64(AsBytes(text));
}

void WriteHeld(XmlNode& node, const Type& type, const void* holder) {
  const Contents held = type.contents(holder);
  if (held.absent) return node.Set("nil", "true");
  switch (type.kind) {
    case TypeKind::Binary: node.text = ToBase64({static_cast<const uint8_t*>(held.first), held.count}); return;
    case TypeKind::Ref:
    // The content goes straight into this node, so a Ref or Optional adds no level of its own. If
    // an inner holder is absent, the node gets nil, and reading clears the outer holder.
    case TypeKind::Optional: return WriteValue(node, type.element(), held.first);
    case TypeKind::Union: {
      const ExactRecord exact = type.exact(held.first);
      const Union::Case& itsCase = type.cases->Require(exact.id);
      // Reading chooses the record type by this number alone, so a case must keep its tag for
      // saved documents to stay readable.
      node.Set("case", std::to_string(itsCase.tag));
      return WriteValue(node, itsCase.record(), exact.whole);
    }
    default:
      const std::string tag = NameOf(type.element());
      for (size_t i = 0; i < held.count; ++i) WriteChild(node, tag, type.element(), type.At(held.first, i));
  }
}

void WriteValue(XmlNode& node, const Type& type, const void* value) {
  if (type.IsHolder()) return WriteHeld(node, type, value);
  switch (type.kind) {
    case TypeKind::Text: return WriteText(node, *static_cast<const Text*>(value));
    case TypeKind::DateTime:
      // Seven decimals keep the time down to 100 nanoseconds.
      node.text = ToText(*static_cast<const DateTime*>(value), "yyyy-MM-dd'T'HH:mm:ss.fffffff");
      return;
    case TypeKind::Record:
      for (const Field& field : type.fields) {
        if (field.kind != TypeKind::Gap) WriteChild(node, field.name, field.type(), field.In(value));
      }
      return;
    default: node.text = Records::Print(type, value);
  }
}

void ReadValue(const XmlNode& node, const Type& type, void* value);

Bytes Base64In(const XmlNode& node) {
  std::optional<Bytes> bytes = FromBase64(node.text);
  if (!bytes) node.Fail("is not Base64");
  return std::move(*bytes);
}

// Unlike a table, a record may hold infinities and not-a-number.
template <class Number>
bool ReadReal(std::string_view text, void* value) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), *static_cast<Number*>(value));
  // The whole text must be used up: "1.5x" stops at the x and is refused, although the 1.5 has
  // been stored by then.
  return error == std::errc() && end == text.data() + text.size();
}

bool ReadSingle(const XmlNode& node, const Type& type, void* value) {
  switch (type.kind) {
    case TypeKind::Float: return ReadReal<float>(Trim(node.text), value);
    case TypeKind::Double: return ReadReal<double>(Trim(node.text), value);
    case TypeKind::Text:
      // Unlike the other kinds a text is not trimmed, since its blanks belong to it. The presence
      // of encoding is enough to mean Base64; its value is not looked at.
      return SetFromText(type, value, node.Find("encoding") ? std::string(AsText(Base64In(node))) : node.text);
    default: return SetFromText(type, value, Trim(node.text));
  }
}

// Makes room for as many items as there are child elements and fills them in place. The tags of
// the children are not checked.
void ReadItems(const XmlNode& node, const Type& type, void* holder) {
  void* first = type.make(holder, node.children.size());
  for (size_t i = 0; i < node.children.size(); ++i) ReadValue(node.children[i], type.element(), type.At(first, i));
  // Keys are known only once the items are filled, so repeated ones are looked for last.
  if (type.settle && !type.settle(holder)) node.Fail("repeats a key");
}

void ReadHeld(const XmlNode& node, const Type& type, void* holder) {
  switch (type.kind) {
    case TypeKind::Binary: *static_cast<List<uint8_t>*>(holder) = List<uint8_t>::From(Base64In(node)); return;
    case TypeKind::Ref:
    case TypeKind::Optional: return ReadValue(node, type.element(), type.make(holder, 1));
    case TypeKind::Union: {
      // A node without a case attribute is looked up as -1.
      const Union::Case* itsCase = type.cases->Find(node.Get<int32_t>("case", -1));
      if (!itsCase) node.Fail("is of an unknown case");
      return ReadValue(node, itsCase->record(), itsCase->make(holder));
    }
    default: return ReadItems(node, type, holder);
  }
}

// Finds members by tag, so their order in the document does not matter, and an element that comes
// twice is read twice into the same field. The afterRead hook runs last, when the members are in
// place.
void ReadMembers(const XmlNode& node, const Type& type, void* record) {
  for (const XmlNode& child : node.children) {
    const Field* field = type.Find(child.tag);
    if (field && field->kind != TypeKind::Gap) ReadValue(child, field->type(), field->In(record));
  }
  if (type.afterRead) type.afterRead(record);
}

void ReadValue(const XmlNode& node, const Type& type, void* value) {
  // Must come before the holder is read: ReadHeld would make an object for a Ref that was absent
  // when written.
  if (node.Get<bool>("nil")) return Clear(type, value);
  if (type.IsHolder()) return ReadHeld(node, type, value);
  if (type.kind == TypeKind::Record) return ReadMembers(node, type, value);
  if (!ReadSingle(node, type, value)) node.Fail("is no " + NameOf(type));
}

}  // namespace

XmlNode Write(const Type& type, const void* record) {
  XmlNode root{.tag = NameOf(type)};
  WriteValue(root, type, record);
  return root;
}

void Read(const XmlNode& root, const Type& type, void* record) {
  // The root is the one element whose tag is compared with its type.
  if (root.tag != NameOf(type)) root.Fail("is no " + NameOf(type));
  ReadValue(root, type, record);
}

}  // namespace RecordXml
