// An XML document as plain data, and the values that content files write in attributes.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

// Each gives false, and leaves the value alone, for a text that is none of its kind.
bool FromText(std::string_view text, bool& value);  // true, false
bool FromText(std::string_view text, int32_t& value);
bool FromText(std::string_view text, int64_t& value);
bool FromText(std::string_view text, float& value);
bool FromText(std::string_view text, std::string& value);
bool FromText(std::string_view text, Vec2& value);   // "x y", or one number for both
bool FromText(std::string_view text, Vec3& value);   // "x y z", "x y" (z stays), or one number for all
bool FromText(std::string_view text, Quat& value);   // degrees "x y z", or one number about z
bool FromText(std::string_view text, Color& value);  // "#rrggbb", "#rrggbbaa", either followed by an opacity

// The parts of a list: between semicolons if there is one, else between blanks.
std::vector<std::string_view> ListParts(std::string_view text);

template <class T>
bool FromText(std::string_view text, std::vector<T>& values) {
  std::vector<T> read;
  for (std::string_view part : ListParts(text)) {
    T value{};
    if (!FromText(part, value)) return false;
    read.push_back(std::move(value));
  }
  values = std::move(read);
  return true;
}

struct XmlNode {
  struct Attribute {
    std::string name, value;
  };

  std::string tag;
  std::vector<Attribute> attributes;
  std::vector<XmlNode> children;
  std::string text;
  std::string place;  // "file:line", for errors

  // Gives the root element. Throws, naming file and line, when the text is no XML.
  static XmlNode Parse(std::string_view text, std::string_view fileName = "XML");
  // Without a declaration, indented.
  std::string Print() const;

  // Null when missing.
  const std::string* Find(std::string_view attribute) const;
  const XmlNode* Child(std::string_view tag) const;
  void Set(std::string_view attribute, std::string value);
  void Remove(std::string_view attribute);

  // An attribute's value, or the given one when it is missing. Throws when it is there and means nothing.
  template <class T>
  T Get(std::string_view attribute, T value = {}) const {
    const std::string* written = Find(attribute);
    if (written && !FromText(*written, value)) FailAttribute(attribute);
    return value;
  }

  [[noreturn]] void Fail(const std::string& why) const;
  [[noreturn]] void FailAttribute(std::string_view attribute) const;
};
