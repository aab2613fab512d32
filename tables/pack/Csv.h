// The text form of a table: cells between commas, in double quotes if they hold one. See content/tables/README.md.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Csv {
  struct Line {
    int number = 0;  // in the file, from 1
    std::vector<std::string> cells;
  };

  // Leaves out comments, blank lines, and lines that it cannot read; those it adds to the refusals.
  static Csv Parse(std::string file, std::string_view text, std::vector<std::string>& refusals);

  // "Batter.csv:17"
  std::string PlaceOf(const Line& line) const;

  std::string file;
  Line header;
  std::vector<Line> rows;  // each as long as the header
};
