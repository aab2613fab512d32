/*
 * Small independent checks of the toolbox: buffer pool, log, terminal codes, text and identifier
 * helpers, type names, module resources, code writing and command line parsing. They need no
 * running application. What they share is the module declared in the middle, which is announced
 * before the tests start.
 */
#include <thread>

#include "core/toolbox/ArgumentParser.h"
#include "core/toolbox/AssemblyEx.h"
#include "core/toolbox/CodeBuilder.h"
#include "core/toolbox/Logger.h"
#include "core/toolbox/MemoryPool.h"
#include "core/toolbox/Terminal.h"
#include "core/toolbox/TypeEx.h"
#include "core/util/StringEx.h"
#include "tests/support/Test.h"

namespace {

using namespace G::Util;
using namespace std::string_view_literals;

TEST(MemoryPoolTest, RoundsUpAndGivesBuffersBackInOrder) {
  MemoryPool pool;
  // Sizes go up to the next power of two, from 16 to 16384: 17 gives 32 and even -1 gives 16.
  // Beyond the largest the buffer is empty.
  for (auto [asked, given] : {std::pair(-1, 16u), {16, 16}, {17, 32}, {16384, 16384}, {16385, 0}}) {
    EXPECT_EQ(pool.CheckOut(asked).size(), given);
  }
  // Only sizes the pool itself gives out are kept, so 1000, 8 and 32768 are dropped. The two of
  // 1024 come back oldest first, and the third request gets a new, zeroed buffer.
  for (const Bytes& buffer : {Bytes(1000, 9), Bytes(1024, 1), Bytes(1024, 2), Bytes(8), Bytes(32768)})
    pool.CheckIn(buffer);
  for (uint8_t filling : {1, 2, 0}) EXPECT_EQ(pool.CheckOut1024(), Bytes(1024, filling));
}

TEST(MemoryPoolTest, ThreadsShareIt) {
  MemoryPool pool;
  // Declared after the pool, the threads are joined before it is destroyed.
  std::vector<std::jthread> threads;
  for (int i = 0; i < 4; ++i) {
    threads.emplace_back([&] {
      for (int round = 0; round < 2000; ++round) {
        Bytes buffer = pool.CheckOut64();
        ASSERT_EQ(buffer.size(), 64u);
        pool.CheckIn(std::move(buffer));
      }
    });
  }
}

TEST(LoggerTest, StampsEntriesAndOutlastsItsListeners) {
  // The hour is on a twelve-hour clock, so 14 becomes 02.
  EXPECT_EQ(Logger::Stamped(DateTime::FromParts(2026, 2, 3, 14, 5, 9), "x"), "[26/02/03 02:05:09] x");

  // It is static so that the handler can name itself without a capture. It removes itself while
  // being called and then throws, and neither may keep the entry from being printed.
  static const Logger::LogEventHandler leavesAndThrows = [](const std::string&) {
    Logger::LogEvent::Remove(leavesAndThrows);
    Fail("a bad listener");
  };
  Logger::LogEvent::Add(leavesAndThrows);
  testing::internal::CaptureStdout();
  Logger::Log("{0} of {1}", 1, "two");
  Logger::Log("while saving", Failure("no room"));
  const std::string printed = testing::internal::GetCapturedStdout();
  // The bracket after the line break shows that the next entry starts on its own line.
  EXPECT_THAT(printed, testing::HasSubstr("] 1 of two\n["));
  EXPECT_THAT(printed, testing::HasSubstr("] while saving\nno room\n"));
}

TEST(TerminalTest, WritesControlSequences) {
  testing::internal::CaptureStdout();
  // A negative count moves up. Colours 0 to 7 count from 30 for text and 40 for the background,
  // and from 8 on they are the bright ones from 90 and 100: 9 gives 91, 2 gives 42 and 8 gives
  // 100.
  Terminal::MoveLine(-3);
  Terminal::SetTextColor(9, true);
  Terminal::SetBackgroundColor(2);
  Terminal::SetBackgroundColor(8);
  Terminal::SetTextColor(1, 2, 3);
  Terminal::HideCursor();
  EXPECT_EQ(testing::internal::GetCapturedStdout(), "\x1b[3F\x1b[91;1m\x1b[42m\x1b[100m\x1b[38;2;1;2;3m\x1b[?25l");
}

TEST(StringExTest, WritesLinesAndLists) {
  EXPECT_EQ(StringEx::LineSingle(10, "Title"), "Title ----");
  // One column is left after the title, too few for the space and a dash, so the title stands
  // alone.
  EXPECT_EQ(StringEx::LineSingle(6, "Title"), "Title");
  EXPECT_EQ(StringEx::LineDouble(4), "====");
  EXPECT_EQ(StringEx::ToStringWithDot(std::vector{1, 2, 3}), "1.2.3");
  // The second argument only gives the type of the elements. An empty entry becomes its zero
  // value, and spaces are skipped.
  EXPECT_THAT(StringEx::FromStringWithComma("1,, 3", 0), ElementsAre(1, 0, 3));
  EXPECT_THAT(StringEx::FromStringWithComma(StringEx::ToStringWithComma(std::array{true}), false), ElementsAre(true));
  // 300 does not fit into a byte and is refused, not wrapped.
  EXPECT_THROW(StringEx::FromStringWithDot("1.300", uint8_t()), Failure);
}

TEST(StringExTest, ChangesTheCaseOfIdentifiers) {
  const struct {
    // Separators and a letter after a digit start a new word, but a capital after capitals does
    // not, so KEYValue stays one word. NOTICE is split after its NO. Letters outside ASCII change
    // case too.
    const char *text, *camel, *pascal;
  } cases[] = {{"PLAYER_ID", "playerId", "PlayerId"},
               {"max-hp value", "maxHpValue", "MaxHpValue"},
               {"KEYValue", "keyvalue", "Keyvalue"},
               {"abc12def", "abc12Def", "Abc12Def"},
               {"NOTICE", "noTice", "NoTice"},
               {"_ÉTÉ_élan", "étéÉlan", "ÉtéÉlan"},
               {"", "", ""}};
  for (const auto& test : cases) {
    EXPECT_EQ(StringEx::ToCamelString(test.text), test.camel);
    EXPECT_EQ(StringEx::ToPascalString(test.text), test.pascal);
  }
  // Empty text is one empty word, while separators alone give no word at all.
  EXPECT_THAT(StringEx::SplitToCamelPascal(""), ElementsAre(""));
  EXPECT_THAT(StringEx::SplitToCamelPascal("__"), ElementsAre());
}

TEST(TypeExTest, KnowsKeywordsBothWays) {
  EXPECT_EQ(TypeEx::GetKeyword(typeid(std::optional<uint16_t>)), "ushort?");
  EXPECT_TRUE(TypeEx::IsUnsigned(*TypeEx::GetType("ushort?")));
  // An optional number keeps its signedness but does not count as numeric itself.
  EXPECT_FALSE(TypeEx::IsNumeric(*TypeEx::GetType("ushort?")));
  EXPECT_TRUE(TypeEx::IsNumeric(typeid(Decimal)));
  EXPECT_FALSE(TypeEx::GetType("IntPtr?"));
  EXPECT_FALSE(TypeEx::GetKeyword(typeid(MemoryPool)));
}

// One text has a UTF-8 mark and three kinds of line ends, the other is UTF-16 with the low byte
// first. The sv suffix keeps the zero bytes that would otherwise end the literal.
const CodeModule Module{
    .name = "Kit",
    .types = {typeid(CodeBuilder)},
    .resources = {{"Kit.lines", "\xEF\xBB\xBFone\r\n\ntwo\r"}, {"Kit.wide", "\xFF\xFE\xE9\0!\0"sv}}};
// The initializer registers the module before main runs. It has to stand below Module, as objects
// of one file are initialized in order.
[[maybe_unused]] const bool Announced = AssemblyEx::Announce(Module);

TEST(AssemblyExTest, ReadsAModulesResources) {
  // The module is found by a type it lists, and its resources by their names without the module's
  // prefix.
  const AssemblyEx kit(typeid(CodeBuilder));
  EXPECT_THAT(kit.GetLines("lines"), ElementsAre("one", "", "two"));
  EXPECT_EQ(kit.GetText("wide"), "é!");
  EXPECT_FALSE(kit.GetStream("missing"));
  EXPECT_THROW(kit.GetText("missing"), Failure);
  EXPECT_FALSE(AssemblyEx("Nobody").GetStream("lines"));
}

TEST(CodeBuilderTest, IndentsAndClosesEachScopeOnce) {
  CodeBuilder code(1);
  auto type = code.AppendFormat("struct {0}", "Ball").OpenBrace(true);
  code.AppendLine();
  auto block = code.OpenBrace();
  code.AppendLine("int seams{};");
  block.Dispose();
  // A second Dispose writes nothing, so the brace and the indent are not closed twice.
  // OpenBrace(true) adds the semicolon at the end.
  block.Dispose();
  type.Dispose();
  EXPECT_EQ(code.ToString(), "\tstruct Ball {\n\n\t\t{\n\t\t\tint seams{};\n\t\t}\n\t};\n");
}

TEST(ArgumentParserTest, TellsOptionsFromArguments) {
  ArgumentParser parser({"a", "--Mode=slow", "--v", "-b"});
  // Parse adds to what the constructor read, and a later option replaces an earlier one whatever
  // its case. Only the first equals sign splits, so the value is fast=1.
  parser.Parse({"--mode=fast=1", "--empty="});
  EXPECT_THAT(parser.Arguments(), ElementsAre("a", "-b"));
  EXPECT_FALSE(parser.GetArgument(2));
  EXPECT_EQ(parser.GetOption("MODE"), "fast=1");
  EXPECT_EQ(parser.GetOption("empty"), "");
  EXPECT_TRUE(parser.IsOption("V"));
  // An option without an equals sign is present but has no value, unlike --empty=, whose value is
  // an empty text.
  EXPECT_FALSE(parser.GetOption("v"));
}

}  // namespace
