// The game's texts as they are written, all languages side by side, and the table of one language made from them.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Fields.h"
#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"
#include "tables/pack/Csv.h"

class TextSources {
 public:
  TextSources(const std::vector<Csv>& sources, std::vector<std::string>& refusals);

  // Not yet enciphered.
  Bytes Pack(Zez::Language language) const;
  // By their ids.
  std::map<int32_t, std::string> In(Zez::Language language) const;

 private:
  struct Line {
    // English where there is no translation.
    const Text& In(Zez::Language language) const;

    int32_t Id{};
    Text English, Korean, Japanese, ChineseTraditional, Spanish;
    FIELDS(Id, English, Korean, Japanese, ChineseTraditional, Spanish)
  };

  static void CheckWording(const Line& line, const std::string& place, std::vector<std::string>& refusals);

  std::vector<Line> lines;
};
