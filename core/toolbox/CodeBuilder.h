// Not called by the game.
// Builds source text, indented with tabs.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Format.h"

namespace G::Util {

class CodeBuilder {
 public:
  // One step of indentation, and perhaps the brace that ends it. Only Dispose closes it, and only once.
  class Scope {
   public:
    Scope(const Scope&) = delete;
    void Dispose();

   private:
    friend class CodeBuilder;
    Scope(CodeBuilder& codeBuilder, std::string_view closingLine);

    CodeBuilder& codeBuilder;
    std::string_view closingLine;  // Empty for none.
    bool disposed = false;
  };

  explicit CodeBuilder(int initTab = 0) : initTab(initTab) {}

  CodeBuilder& Append(std::string_view code);
  CodeBuilder& AppendFormat(std::string_view format, const auto&... args) { return Append(Format(format, args...)); }
  CodeBuilder& AppendLine(std::string_view format, const auto&... args) {
    return AppendFormat(format, args...).AppendLine();
  }
  // Ends the line. An empty one is not indented.
  CodeBuilder& AppendLine();

  [[nodiscard]] Scope OpenTab() { return {*this, {}}; }
  [[nodiscard]] Scope OpenBrace(bool terminatedWithSemiColon = false);

  std::string GetTabs() const;
  void Clear() { *this = CodeBuilder(initTab); }
  const std::string& ToString() const { return sb; }

 private:
  std::string sb;
  bool isNewLine = true;
  int initTab;
  int tab = initTab;
};

}  // namespace G::Util
