/*
 * Finds the game's assets by kind and name and hands them out as light Asset handles. A
 * process-wide index lists the files of the written and packed content folders once; a kind's
 * files become Source records when that kind is first asked for, one for a plain file and one for
 * each named entry of a sheet. Later records win over earlier ones, so the order of scanning and
 * adding decides which asset a look-up returns. Handles share their Source, and through it the
 * parsed XML and the cached results.
 */
#include "engine/base/Assets.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/base/Failure.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"

namespace {

struct Extension {
  std::string_view text;
  AssetKind kind;
  bool isSheet = false;
};

constexpr Extension Extensions[] = {
    {".xml", AssetKind::Layout},     {".scene", AssetKind::Scene},      {".png", AssetKind::Picture},
    {".jpg", AssetKind::Picture},    {".pictures", AssetKind::Recipes}, {".sounds", AssetKind::Sound, true},
    {".font", AssetKind::Font},      {".clip", AssetKind::Clip},        {".clips", AssetKind::Clip, true},
    {".states", AssetKind::Machine}, {".model", AssetKind::Model},      {".materials", AssetKind::Material, true},
    {".bytes", AssetKind::Data},     {".traits", AssetKind::Data},
};

const Extension* ExtensionOf(std::string_view file) {
  auto found = std::ranges::find_if(Extensions, [&](const Extension& known) { return file.ends_with(known.text); });
  return found == std::end(Extensions) ? nullptr : found;
}

// Keeps the slash: "UI/Popup" gives "UI/". Without a slash, rfind gives npos, and npos + 1 wraps
// to 0, so the folder is empty.
std::string_view FolderOf(std::string_view path) { return path.substr(0, path.rfind('/') + 1); }

struct ContentFile {
  std::string name;  // Relative to its content folder.
  // Empty for a temporary file; Read then takes temporaryContents instead.
  std::string onDisk;
  std::string temporaryContents;
  // Parsed on first use and then kept, as the entry pointers of a sheet's sources point into this
  // tree.
  std::unique_ptr<XmlNode> xml;

  Bytes Read() const {
    if (onDisk.empty()) return ToBytes(temporaryContents);
    std::optional<Bytes> contents = Files::Read(onDisk);
    if (!contents) Fail("Cannot read " + name);
    return std::move(*contents);
  }

  const XmlNode& Xml() {
    if (!xml) xml = std::make_unique<XmlNode>(XmlNode::Parse(AsText(Read()), name));
    return *xml;
  }
};

}  // namespace

struct Asset::Source {
  AssetKind kind;
  std::string path;
  bool builtIn;
  // Shared by the sources of one sheet; it keeps alive the tree that entry points into.
  std::shared_ptr<ContentFile> file;
  const XmlNode* entry;                                       // In a sheet; else null.
  std::map<std::string, std::shared_ptr<const void>> cached;  // By the name asked for, which varies in a family.
};

namespace {

using Sources = std::vector<std::shared_ptr<Asset::Source>>;

// The assets of one kind. Its sheets are read when the kind is first asked for.
struct Shelf {
  std::vector<std::shared_ptr<ContentFile>> unread;
  std::map<std::string, Sources, std::less<>> byLastName;
  Sources families;
};

class Index {
 public:
  static Index& Get() {
    static Index index;
    return index;
  }

  Shelf& ShelfOf(AssetKind kind) {
    Shelf& shelf = shelves[kind];
    // The list is emptied before the loop, so a later call does not add a file again, even when
    // adding it failed.
    for (const auto& file : std::exchange(shelf.unread, {})) Guard([&] { Add(file); });
    return shelf;
  }

  // The file's extension must be in Extensions, as the result of the look-up is dereferenced at
  // once. A plain "UI/Popup.xml" becomes the path "UI/Popup"; in "Audio/Main.sounds" an entry
  // named "click" becomes "Audio/click", without the sheet's own name. Entries without a name are
  // skipped.
  Sources Add(const std::shared_ptr<ContentFile>& file) {
    const Extension& extension = *ExtensionOf(file->name);
    Sources added;
    auto add = [&](std::string path, const XmlNode* entry) {
      bool builtIn = std::ranges::any_of(builtInBeginnings, [&](const auto& begin) { return path.starts_with(begin); });
      added.push_back(std::make_shared<Asset::Source>(Asset::Source{extension.kind, path, builtIn, file, entry}));
      ListFor(*added.back()).push_back(added.back());
    };
    if (!extension.isSheet) {
      add(file->name.substr(0, file->name.size() - extension.text.size()), nullptr);
      return added;
    }
    for (const XmlNode& entry : file->Xml().children) {
      if (const std::string* name = entry.Find("name")) add(std::string(FolderOf(file->name)) + *name, &entry);
    }
    return added;
  }

  Sources& ListFor(const Asset::Source& source) {
    Shelf& shelf = shelves[source.kind];
    return source.path.ends_with('*') ? shelf.families : shelf.byLastName[std::string(LastName(source.path))];
  }

  // The newest asset of that last name that passes the test; else the family that fits most closely.
  template <class Test>
  Asset Find(AssetKind kind, std::string_view path, Test passes) {
    std::string_view lastName = LastName(path);
    Shelf& shelf = ShelfOf(kind);
    std::shared_ptr<Asset::Source> best;
    if (auto named = shelf.byLastName.find(lastName); named != shelf.byLastName.end()) {
      // No break: the list is in order of adding, so the last match is the newest.
      for (const auto& source : named->second) {
        if (passes(*source)) best = source;
      }
    }
    if (best) return {best, std::string(lastName)};

    size_t longest = 0;
    for (const auto& family : shelf.families) {
      std::string_view pattern = LastName(family->path);
      // The * is cut off before comparing: for "btn_ok", "btn_*" (5 characters) beats "b*" (2). A
      // pattern as long as the best so far is not skipped, so the newest of equals wins.
      if (pattern.size() < longest || !lastName.starts_with(pattern.substr(0, pattern.size() - 1))) continue;
      if (!passes(*family) || (pattern == "*" && FolderOf(family->path) != FolderOf(path))) continue;
      best = family;
      longest = pattern.size();
    }
    return {best, std::string(lastName)};
  }

 private:
  Index() {
    Bytes list = Files::Read(WRITTEN_CONTENT "/builtin.txt").value_or(Bytes());
    for (std::string_view rest = AsText(list); !rest.empty();) {
      std::string_view line = rest.substr(0, rest.find('\n'));
      // The last line may lack a line break; min keeps the removal within what is left.
      rest.remove_prefix(std::min(line.size() + 1, rest.size()));
      if (!line.empty() && !line.starts_with('#')) builtInBeginnings.emplace_back(line);
    }
    Scan(WRITTEN_CONTENT);
    // Scanned second, so a packed asset counts as newer than a written one of the same name.
    Scan(PACKED_CONTENT);
  }

  void Scan(const std::string& folder) {
    std::vector<std::string> paths;
    std::error_code missing;  // Nothing is packed before the first build of the content.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing))
      paths.push_back(entry.path());
    // Directory order is unspecified; sorting makes it repeatable which of two like-named assets
    // is the newest.
    std::ranges::sort(paths);
    for (const std::string& path : paths) {
      const Extension* extension = ExtensionOf(path);
      if (!extension) continue;
      shelves[extension->kind].unread.push_back(
          std::make_shared<ContentFile>(ContentFile{path.substr(folder.size() + 1), path}));
    }
  }

  std::vector<std::string> builtInBeginnings;
  std::map<AssetKind, Shelf> shelves;
};

std::string_view PackOf(AssetKind kind) { return kind == AssetKind::Scene ? "scene" : "bundlefile"; }

}  // namespace

Asset::Source& Asset::Found() const {
  if (!source) Fail("There is no asset \"" + name + "\"");
  return *source;
}

const std::string& Asset::Path() const { return Found().path; }
const std::string& Asset::File() const { return Found().file->name; }
bool Asset::IsBuiltIn() const { return Found().builtIn; }
Bytes Asset::Read() const { return Found().file->Read(); }
const XmlNode& Asset::Xml() const { return Found().entry ? *source->entry : Sheet(); }
const XmlNode& Asset::Sheet() const { return Found().file->Xml(); }
// One family serves many names, so each name asked for has its own slot. Cached holds the
// reference while make runs; a std::map does not move its elements, so other names may be added
// meanwhile.
std::shared_ptr<const void>& Asset::CacheSlot() const { return Found().cached[name]; }

Asset Assets::BuiltIn(AssetKind kind, std::string_view path) {
  return Index::Get().Find(kind, path, [&](const Asset::Source& source) {
    return source.builtIn && FolderOf(source.path) == FolderOf(path);
  });
}

Asset Assets::InPack(std::string_view pack, AssetKind kind, std::string_view path) {
  return Index::Get().Find(kind, path,
                           [&](const Asset::Source& source) { return !source.builtIn && pack == PackOf(kind); });
}

bool Assets::PackExists(std::string_view pack) {
  return pack == PackOf(AssetKind::Scene) || pack == PackOf(AssetKind::Layout);
}

Asset Assets::Find(AssetKind kind, std::string_view path) {
  // Families of the asked folder count here too, so they win over a plain asset of that name in
  // another folder.
  Asset exact = Index::Get().Find(kind, path,
                                  [&](const Asset::Source& source) { return FolderOf(source.path) == FolderOf(path); });
  return exact ? exact : Index::Get().Find(kind, path, [](const Asset::Source&) { return true; });
}

std::vector<Asset> Assets::All(AssetKind kind) {
  Shelf& shelf = Index::Get().ShelfOf(kind);
  std::vector<Asset> all;
  for (const auto& [name, sources] : shelf.byLastName) {
    for (const auto& source : sources) all.emplace_back(source, name);
  }
  for (const auto& family : shelf.families) all.emplace_back(family, std::string(LastName(family->path)));
  return all;
}

std::vector<std::string> Assets::Clashes() {
  std::vector<std::string> clashes;
  for (AssetKind kind : MembersOf<AssetKind>()) {
    std::map<std::string, std::string> fileOf;
    for (const Asset& asset : All(kind)) {
      // Built-in assets and a lone * are told apart by whole path, others by last name. The
      // leading slash keeps the two sorts of key apart: a built-in "Popup" is entered as "/Popup"
      // and does not clash with a "Popup" from a pack.
      auto [first, isNew] =
          fileOf.emplace(asset.IsBuiltIn() || asset.name == "*" ? "/" + asset.Path() : asset.name, asset.File());
      if (!isNew) clashes.push_back(asset.name + " stands in " + first->second + " and in " + asset.File());
    }
  }
  return clashes;
}

std::string Assets::Folder() { return WRITTEN_CONTENT; }

Assets::Temporary::Temporary(std::string file, std::string_view contents) {
  const Extension* extension = ExtensionOf(file);
  if (!extension) Fail(file + " is no kind of asset");
  Index::Get().ShelfOf(extension->kind);  // The real ones first, so that this is the newest.
  sources = Index::Get().Add(std::make_shared<ContentFile>(ContentFile{std::move(file), "", std::string(contents)}));
}

Assets::Temporary::~Temporary() {
  // Add chose the list by kind and path through ListFor as well, so this is the one that holds the
  // source. Asset copies still held elsewhere keep their source alive.
  for (const auto& source : sources) std::erase(Index::Get().ListFor(*source), source);
}
