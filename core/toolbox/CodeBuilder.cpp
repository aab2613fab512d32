/*
 * Gathers source text in one string and puts the tabs before the first piece of each line. Scopes
 * share the builder's indentation level, so they must be disposed innermost first.
 */
#include "core/toolbox/CodeBuilder.h"

#include <algorithm>
#include <utility>

namespace G::Util {

CodeBuilder::Scope::Scope(CodeBuilder& codeBuilder, std::string_view closingLine)
    : codeBuilder(codeBuilder), closingLine(closingLine) {
  ++codeBuilder.tab;
}

void CodeBuilder::Scope::Dispose() {
  if (disposed) return;
  disposed = true;
  // Lowered before the closing line is written, so that the brace aligns with the line that opened
  // it.
  --codeBuilder.tab;
  if (!closingLine.empty()) codeBuilder.AppendLine(closingLine);
}

CodeBuilder& CodeBuilder::Append(std::string_view code) {
  if (isNewLine) {
    isNewLine = false;
    sb += GetTabs();
  }
  sb += code;
  return *this;
}

CodeBuilder& CodeBuilder::AppendLine() {
  sb += '\n';
  isNewLine = true;
  return *this;
}

CodeBuilder::Scope CodeBuilder::OpenBrace(bool terminatedWithSemiColon) {
  // After text on the same line a space is put before the brace, as in "if (x) {".
  AppendLine(isNewLine ? "{" : " {");
  return {*this, terminatedWithSemiColon ? "};" : "}"};
}

// A negative level would turn into a huge length, so it counts as zero.
std::string CodeBuilder::GetTabs() const { return std::string(std::max(tab, 0), '\t'); }

}  // namespace G::Util
