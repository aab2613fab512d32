/*
 * Fills records from XML by their described fields, so that a record needs no reader of its own.
 * ReadRecord takes the attributes first and then the child elements, matching both to members by
 * MemberFor. Attribute text goes through ReadWritten and elements through ReadElement, which calls
 * ReadRecord again for nested records. Both use FillHolder for lists, maps and other holders.
 */
#include "localserver/rules/Content.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"

namespace LocalServer {
namespace {

bool HoldsMany(const Type& type) { return type.kind == TypeKind::List || type.kind == TypeKind::Map; }

const Field& MemberFor(const XmlNode& element, const Type& record, const std::string& name) {
  for (const Field& field : record.fields) {
    // Exact names are tried over the whole record before plurals, so a member Tier would win over
    // Tiers for the name tier.
    if (EqualsIgnoringCase(field.name, name)) return field;
  }
  for (const Field& field : record.fields) {
    const bool isPlural = EqualsIgnoringCase(field.name, name + "s") || EqualsIgnoringCase(field.name, name + "es");
    if (isPlural && HoldsMany(field.type())) return field;
  }
  element.Fail(Format("{0} has no member {1}", record.Name(), name));
}

// Gives a holder one value for each source.
template <class Source, class Read>
bool FillHolder(const Type& type, void* holder, const std::vector<Source>& sources, Read read) {
  void* first = type.make(holder, sources.size());
  for (size_t i = 0; i < sources.size(); ++i) {
    if (!read(sources[i], type.element(), type.At(first, i))) return false;
  }
  return !type.settle || type.settle(holder);
}

bool ReadWritten(std::string_view text, const Type& type, void* value) {
  // A record cannot be written in an attribute; it has to come from an element.
  if (type.kind == TypeKind::Record) return false;
  if (!type.IsHolder()) return SetFromText(type, value, text);
  return FillHolder(type, value, HoldsMany(type) ? ListParts(text) : std::vector{text}, ReadWritten);
}

// The file's line breaks and indentation are not the reader's.
std::string Flowing(const std::string& text) {
  return Join(Split(Replace(text, "\n", " "), ' ', EmptyPieces::Drop), " ");
}

bool ReadElement(const XmlNode* element, const Type& type, void* value) {
  if (type.IsHolder()) return FillHolder(type, value, std::vector{element}, ReadElement);
  if (type.kind != TypeKind::Record) return SetFromText(type, value, Flowing(element->text));
  ReadRecord(*element, type, value);
  return true;
}

}  // namespace

void ReadRecord(const XmlNode& element, const Type& type, void* record) {
  for (const auto& [name, text] : element.attributes) {
    const Field& member = MemberFor(element, type, name);
    if (!ReadWritten(text, member.type(), member.In(record))) element.FailAttribute(name);
  }
  for (const Field& member : type.fields) {
    std::vector<const XmlNode*> children;
    for (const XmlNode& child : element.children) {
      // Compared by address, as MemberFor returns the entry of type.fields itself. The call also
      // fails on a child that fits no member.
      if (&MemberFor(child, type, child.tag) == &member) children.push_back(&child);
    }
    // Without children the member keeps the value it had, such as a default or one set by an
    // attribute.
    if (children.empty()) continue;
    // A list or map takes one value from each child, so the tag may repeat; another member allows
    // a single child.
    const bool isSound = HoldsMany(member.type())
                             ? FillHolder(member.type(), member.In(record), children, ReadElement)
                             : children.size() == 1 && ReadElement(children[0], member.type(), member.In(record));
    if (!isSound) children.back()->Fail(Format("{0} cannot be read, or stands twice", member.name));
  }
}

std::vector<ContentFile>& ContentFiles() {
  static std::vector<ContentFile> files;
  return files;
}

Asset ContentAsset(const char* name) { return Assets::Find(AssetKind::Layout, std::string("LocalServer/") + name); }

}  // namespace LocalServer
