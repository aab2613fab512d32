// The settings store: numbers and texts by key, kept between runs. Any key will do, the empty one too.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>

#include "engine/base/Ref.h"

class Store : public Object {
 public:
  // Throws while the settings are there and cannot be read. So nothing writes over them.
  static Store& Current();

  // A key that is missing, or holds the other kind of value, gives `absent`.
  int32_t GetInt(const std::string& key, int32_t absent = 0) const;
  std::string GetText(const std::string& key, std::string absent = {}) const;
  bool HasKey(const std::string& key) const { return values.contains(key); }

  void SetInt(const std::string& key, int32_t value) { Set(key, value); }
  void SetText(const std::string& key, std::string value) { Set(key, std::move(value)); }
  void Delete(const std::string& key);
  void DeleteAll();

  // Writes the changes now, as going to the background and quitting also do. A failure is logged, and the next save
  // tries again.
  void Save();

  // The App's side.
  Store();
  void OnMade();
  ~Store() override { Save(); }

 private:
  using Value = std::variant<int32_t, std::string>;

  void Set(const std::string& key, Value value);
  bool ReadLines(std::string_view file);
  bool ReadLine(std::string_view line);

  std::map<std::string, Value> values;
  bool changed = false;
};
