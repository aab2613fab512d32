/*
 * Turns the words of the command line into an Arguments, or fails with a message that names the
 * option at fault. Parse goes through the words once and stores plain values itself, while those
 * with a form of their own go through a small parser each. Sizes, taps, strips and single numbers
 * all rest on Numbers, which fixes how many numbers come back, so its callers index them without
 * looking. Rules between two options are checked after the last word, so the order of options does
 * not matter.
 */
#include "tools/pelandrix/Arguments.h"

#include "engine/base/Failure.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/paint/Image.h"

const char* const Arguments::Usage = R"(pelandrix [options]
  --data FOLDER      keeps the settings and the local server's accounts there (~/.local/share/pelandrix; a sample: nowhere)
  --gate URL         plays on a server that ./serve has started, and starts none
  --screen NAME      opens one sample, scene or layout alone, in place of the game
  --list             names them
  --days N           sets the clock so many days ahead, to see what they bring; this moves the account for good
  --language NAME    of the phone: ko, en, ja, zh_TW or es (this machine's)
  --shot FILE.png    takes a picture and ends; fails if an error was logged
  --after SECONDS    when to take it (a second after the last tap); without --shot, when to end
  --strip N@SECONDS  makes it a sheet of N pictures, that far apart; best with a small --size
  --tap X,Y@SECONDS  taps there, in pixels from the upper left corner; may be repeated
  --size WxH         of the window (as large as the desktop allows) or picture (1600x900)
  --verbose          prints the whole log
)";

namespace {

// Numbers of 0 or more, with these marks between them.
std::vector<float> Numbers(std::string_view text, std::string_view marks, std::string_view option) {
  std::vector<float> numbers;
  std::string_view rest = text;
  for (size_t i = 0; i <= marks.size(); ++i) {
    size_t end = i < marks.size() ? rest.find(marks[i]) : rest.size();
    float number = -1;
    // Written as !(number >= 0) because that refuses NaN too, which number < 0 would let pass.
    if (end == rest.npos || !FromText(rest.substr(0, end), number) || !(number >= 0)) {
      Fail(std::string(option) + " cannot be \"" + std::string(text) + "\"");
    }
    numbers.push_back(number);
    // Skips the number and its mark. The last number has no mark after it, and remove_prefix must
    // not go beyond the end.
    rest.remove_prefix(std::min(end + 1, rest.size()));
  }
  return numbers;
}

Vec2 ParseSize(std::string_view text) {
  std::vector<float> sides = Numbers(text, "x", "--size");
  for (float side : sides) {
    if (side < 1 || side > Image::MaxSide) Fail("--size cannot be \"" + std::string(text) + "\"");
  }
  return {sides[0], sides[1]};
}

Arguments::Tap ParseTap(std::string_view text) {
  std::vector<float> numbers = Numbers(text, ",@", "--tap");
  return {{numbers[0], numbers[1]}, numbers[2]};
}

Arguments::Strip ParseStrip(std::string_view text) {
  constexpr int MostPictures = 100;
  std::vector<float> numbers = Numbers(text, "@", "--strip");
  // The count is cut to a whole number below, so 2.7 gives 2 pictures.
  if (numbers[0] < 1 || numbers[0] > MostPictures) Fail("--strip cannot be \"" + std::string(text) + "\"");
  return {int(numbers[0]), numbers[1]};
}

Url ParseGate(const std::string& text) {
  const std::optional<Url> url = Url::Parse(text);
  if (!url) Fail("--gate cannot be \"" + text + "\"; it is like http://127.0.0.1:8400/Gate");
  return url->target == "/" ? *url->Resolve("Gate") : *url;
}

}  // namespace

// The words must come without the program's name, as the first is already read as an option. If an
// option is repeated the last one counts, but taps add up.
Arguments Arguments::Parse(std::span<char*> words) {
  Arguments parsed;
  for (size_t i = 0; i < words.size(); ++i) {
    std::string option = words[i];
    // Moves the loop's own i, so the value is not read as an option afterwards. It takes whatever
    // comes next: "--data --list" names a folder "--list".
    auto value = [&]() -> std::string {
      if (++i == words.size()) Fail(option + " needs a value");
      return words[i];
    };
    if (option == "--screen") {
      parsed.screen = value();
    } else if (option == "--data") {
      parsed.data = value();
    } else if (option == "--gate") {
      parsed.gate = ParseGate(value());
    } else if (option == "--days") {
      // No marks means exactly one number, so front() is always there.
      parsed.days = Numbers(value(), "", option).front();
    } else if (option == "--language") {
      parsed.language = value();
    } else if (option == "--shot") {
      parsed.shot = value();
    } else if (option == "--after") {
      parsed.after = Numbers(value(), "", option).front();
    } else if (option == "--strip") {
      parsed.strip = ParseStrip(value());
    } else if (option == "--size") {
      parsed.size = ParseSize(value());
    } else if (option == "--tap") {
      parsed.taps.push_back(ParseTap(value()));
    } else if (option == "--list") {
      parsed.list = true;
    } else if (option == "--verbose") {
      parsed.verbose = true;
    } else if (option == "--help") {
      parsed.help = true;
    } else {
      Fail("There is no option " + option);
    }
  }
  if (parsed.gate && !parsed.shot.empty()) Fail("--shot uses no network, so it cannot go with --gate");
  // One picture is the default, so "--strip 1@0" passes without --shot.
  if (parsed.strip.pictures > 1 && parsed.shot.empty()) Fail("--strip needs --shot");
  return parsed;
}
