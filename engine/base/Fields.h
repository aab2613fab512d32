// A record names its members once, in the order of the wire or the file. Reading, writing, copying whole, comparing
// and printing all come from that list: see Type.h.
//
//   struct Stadium {
//     int16_t Id{};
//     Text Icon;
//     FIELDS(Id, Icon)
//   };
#pragma once

#include <string>

// The macros' own names end in an underscore so that they hide no member.
#define FIELDS(...)                                        \
  static std::string FieldNames() { return #__VA_ARGS__; } \
  auto Fields(auto&& visit_) { return visit_(__VA_ARGS__); }

// Continues the list of a base.
#define FIELDS_AFTER(Base, ...)                                                                       \
  static std::string FieldNames() { return Base::FieldNames() + "," #__VA_ARGS__; }                   \
  auto Fields(auto&& visit_) {                                                                        \
    return Base::Fields([&](auto&... base_) { return visit_(base_... __VA_OPT__(, ) __VA_ARGS__); }); \
  }
