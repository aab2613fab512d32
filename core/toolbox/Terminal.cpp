#include "core/toolbox/Terminal.h"

#include <iostream>

#include "core/util/StringEx.h"

namespace G::Util::Terminal {
namespace {

constexpr int BackgroundAboveText = 10;

int TextColorCode(int colorIndex) { return colorIndex < 8 ? 30 + colorIndex : 82 + colorIndex; }

}  // namespace

void Send(std::initializer_list<int> parameters, std::string_view ending) {
  std::cout << "\x1b[" << StringEx::ToStringWithSeparator(';', parameters) << ending << std::flush;
}

void SetTextColor(int colorIndex, bool bold) { Send({TextColorCode(colorIndex)}, bold ? ";1m" : "m"); }

void SetBackgroundColor(int colorIndex) { Send({TextColorCode(colorIndex) + BackgroundAboveText}, "m"); }

}  // namespace G::Util::Terminal
