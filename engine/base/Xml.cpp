/*
 * Turns XML text into a tree of XmlNode and back, and attribute texts into typed values. Parse
 * lets pugixml read the text and then copies the result node by node, so the tree owns its strings
 * and outlives the pugixml document. Each node keeps its file and line, which its Fail puts before
 * the error. The FromText overloads for vectors, rotations and colours split their text with
 * ListParts and read the numbers through from_chars.
 */
#include "engine/base/Xml.h"

#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <sstream>

#include "engine/base/Failure.h"
#include "engine/base/Strings.h"

namespace {

// The root has depth 0, so 201 levels pass. Convert calls itself for each level, and this bounds
// its use of the stack.
constexpr int DeepestNesting = 200;

// Takes a number only if it fills the whole text: "12px", " 12", "+12" and "" are refused. `value`
// is written last, so that a refusal leaves it alone.
template <class Number, class... Base>
bool ReadNumber(std::string_view text, Number& value, Base... base) {
  Number read{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read, base...);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  value = read;
  return true;
}

// One part that is no number leaves the whole result empty. The callers refuse an empty list, so
// "1 x" fails just as "" does.
std::vector<float> NumbersIn(std::string_view text) {
  std::vector<float> numbers;
  FromText(text, numbers);
  return numbers;
}

class Converter {
 public:
  Converter(std::string_view text, std::string_view fileName) : text(text), fileName(fileName) {}

  // Asked in document order, so that lines are counted once.
  std::string PlaceOf(ptrdiff_t offset) {
    // The count only moves forward: an offset before the last one asked about is taken for that
    // one, and one past the end for the end.
    size_t until = std::clamp<size_t>(offset, counted, text.size());
    line += std::count(text.begin() + counted, text.begin() + until, '\n');
    counted = until;
    return std::string(fileName) + ":" + std::to_string(line);
  }

  XmlNode Convert(pugi::xml_node element, int depth) {
    // Only the first run of text directly inside the element is kept. The place is found before
    // the children are converted, which keeps the offsets in document order.
    XmlNode node{.tag = element.name(), .text = element.child_value(), .place = PlaceOf(element.offset_debug())};
    if (depth > DeepestNesting) node.Fail("nested too deeply");
    for (pugi::xml_attribute attribute : element.attributes()) {
      // pugixml lets repeated attributes through, and Find would only ever see the first.
      if (node.Find(attribute.name())) node.Fail(std::string(attribute.name()) + " is given twice");
      node.attributes.push_back({attribute.name(), attribute.value()});
    }
    for (pugi::xml_node child : element.children()) {
      if (child.type() == pugi::node_element) node.children.push_back(Convert(child, depth + 1));
    }
    return node;
  }

 private:
  std::string_view text, fileName;
  size_t counted = 0, line = 1;
};

void Append(pugi::xml_node parent, const XmlNode& node) {
  pugi::xml_node element = parent.append_child(node.tag.c_str());
  for (const auto& [name, value] : node.attributes) element.append_attribute(name.c_str()) = value.c_str();
  // The text is written before the children, even if it stood between them when it was read.
  if (!node.text.empty()) element.text() = node.text.c_str();
  for (const XmlNode& child : node.children) Append(element, child);
}

}  // namespace

bool FromText(std::string_view text, bool& value) {
  if (text != "true" && text != "false") return false;
  value = text == "true";
  return true;
}

bool FromText(std::string_view text, int32_t& value) { return ReadNumber(text, value); }
bool FromText(std::string_view text, int64_t& value) { return ReadNumber(text, value); }
bool FromText(std::string_view text, float& value) { return ReadNumber(text, value); }

bool FromText(std::string_view text, std::string& value) {
  value = text;
  return true;
}

bool FromText(std::string_view text, Vec2& value) {
  std::vector<float> n = NumbersIn(text);
  if (n.empty() || n.size() > 2) return false;
  // With one number, front and back are the same element: "3" gives (3, 3).
  value = {n.front(), n.back()};
  return true;
}

bool FromText(std::string_view text, Vec3& value) {
  std::vector<float> n = NumbersIn(text);
  if (n.empty() || n.size() > 3) return false;
  // Two numbers keep the z that came in: with z at 5, "1 2" gives (1, 2, 5). Through XmlNode::Get
  // that is the z of the caller's default.
  value = n.size() == 1 ? Vec3::One * n[0] : Vec3{n[0], n[1], n.size() == 3 ? n[2] : value.z};
  return true;
}

bool FromText(std::string_view text, Quat& value) {
  std::vector<float> n = NumbersIn(text);
  if (n.size() != 1 && n.size() != 3) return false;
  value = Quat::Euler(n.size() == 1 ? Vec3{0, 0, n[0]} : Vec3{n[0], n[1], n[2]});
  return true;
}

bool FromText(std::string_view text, Color& value) {
  std::vector<std::string_view> parts = ListParts(text);
  if (parts.empty() || parts.size() > 2 || !parts[0].starts_with('#')) return false;
  std::string_view digits = parts[0].substr(1);
  uint32_t bits = 0;
  float opacity = 1;
  if ((digits.size() != 6 && digits.size() != 8) || !ReadNumber(digits, bits, 16)) return false;
  if (parts.size() == 2 && !FromText(parts[1], opacity)) return false;
  // Both opacities multiply: "#ff000080 0.5" gives the colour ff0000 with 0.5 * 128 / 255, about
  // 0.25.
  value = digits.size() == 6 ? Color::Hex(bits, opacity) : Color::Hex(bits >> 8, opacity * (bits & 255) / 255);
  return true;
}

// The parts point into `text`, whose characters must outlive them.
std::vector<std::string_view> ListParts(std::string_view text) {
  // A single semicolon anywhere turns blanks into content: "1 2; 3 4" gives "1 2" and "3 4".
  std::string_view separators = text.find(';') != text.npos ? ";" : Blanks;
  std::vector<std::string_view> parts;
  while (!text.empty()) {
    std::string_view part = text.substr(0, text.find_first_of(separators));
    // No separator follows the last part, so the step past it is capped at what is left.
    text.remove_prefix(std::min(part.size() + 1, text.size()));
    size_t first = part.find_first_not_of(Blanks);
    // Parts that are empty or blank are dropped, so repeated blanks and a closing semicolon add
    // nothing.
    if (first != part.npos) parts.push_back(part.substr(first, part.find_last_not_of(Blanks) + 1 - first));
  }
  return parts;
}

XmlNode XmlNode::Parse(std::string_view text, std::string_view fileName) {
  pugi::xml_document document;
  // Blank text is kept only where it is all that an element holds, so indentation between children
  // does not become text.
  pugi::xml_parse_result result = document.load_buffer(
      text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single, pugi::encoding_utf8);
  Converter converter(text, fileName);
  // The leading colons reach the free function, which XmlNode::Fail would hide here.
  if (!result) ::Fail(converter.PlaceOf(result.offset) + ": " + result.description());
  return converter.Convert(document.document_element(), 0);
}

std::string XmlNode::Print() const {
  pugi::xml_document document;
  Append(document, *this);
  std::ostringstream printed;
  document.save(printed, "  ", pugi::format_indent | pugi::format_no_declaration, pugi::encoding_utf8);
  return printed.str();
}

const std::string* XmlNode::Find(std::string_view attribute) const {
  for (const auto& [name, value] : attributes) {
    if (name == attribute) return &value;
  }
  return nullptr;
}

// Gives the first child with the tag. The pointer holds until `children` changes.
const XmlNode* XmlNode::Child(std::string_view wanted) const {
  auto found = std::ranges::find(children, wanted, &XmlNode::tag);
  return found == children.end() ? nullptr : &*found;
}

// Replaces a value where it stands, which keeps the order of attributes and each name single.
void XmlNode::Set(std::string_view attribute, std::string value) {
  auto found = std::ranges::find(attributes, attribute, &Attribute::name);
  if (found == attributes.end()) return attributes.push_back({std::string(attribute), std::move(value)});
  found->value = std::move(value);
}

void XmlNode::Remove(std::string_view attribute) {
  std::erase_if(attributes, [&](const Attribute& other) { return other.name == attribute; });
}

void XmlNode::Fail(const std::string& why) const { ::Fail(place + ": <" + tag + ">: " + why); }

// Tells the two cases apart itself: size="big" means nothing here, or size is missing.
void XmlNode::FailAttribute(std::string_view attribute) const {
  const std::string* value = Find(attribute);
  Fail(std::string(attribute) + (value ? "=\"" + *value + "\" means nothing here" : " is missing"));
}
