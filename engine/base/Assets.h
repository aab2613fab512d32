// What the game ships: the files of content/, and those that the build packs from them.
//
// An asset has a kind, told by its file's extension, and a path without extension ("UI/Prefabs/DefaultPopup"). What
// content/builtin.txt names is built in and found by its whole path. Of the rest, scenes are in the pack "scene" and
// everything else in "bundlefile", where things are found by their last name.
//
// A sheet (NAME.sounds, NAME.clips, NAME.materials) is an XML file whose top elements with a `name` are
// assets of the sheet's folder. A name that ends in * stands for all names that begin like it; * alone, for
// all names asked for in that folder.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/base/Enum.h"

struct XmlNode;

ENUM(AssetKind, int8_t,
     Layout,    // .xml
     Scene,     // .scene
     Picture,   // .png .jpg
     Recipes,   // .pictures: Picture::Named finds what they paint
     Sound,     // .sounds
     Font,      // .font
     Clip,      // .clip .clips
     Machine,   // .states
     Model,     // .model
     Material,  // .materials
     Data)      // .bytes

class Asset {
 public:
  struct Source;

  Asset() = default;
  Asset(std::shared_ptr<Source> source, std::string name) : name(std::move(name)), source(std::move(source)) {}

  // False for the result of a look-up that found nothing; everything else then throws.
  explicit operator bool() const { return source != nullptr; }

  const std::string& Path() const;
  const std::string& File() const;  // With its extension.
  bool IsBuiltIn() const;

  // The whole file.
  Bytes Read() const;
  // The asset's element, and the root of its file: the same unless it stands in a sheet. Read once; they stay in place
  // as long as any copy of this Asset.
  const XmlNode& Xml() const;
  const XmlNode& Sheet() const;

  // What `make` builds from the asset, built once for the process. It is shared by all Apps, so it never changes.
  template <class T, class Make>
  std::shared_ptr<const T> Cached(Make make) const {
    std::shared_ptr<const void>& slot = CacheSlot();
    if (!slot) slot = std::make_shared<const T>(make());
    return std::static_pointer_cast<const T>(slot);
  }

  // The last name, as it was asked for.
  std::string name;

 private:
  std::shared_ptr<const void>& CacheSlot() const;
  Source& Found() const;

  std::shared_ptr<Source> source;
};

namespace Assets {

Asset BuiltIn(AssetKind kind, std::string_view path);
Asset InPack(std::string_view pack, AssetKind kind, std::string_view path);
bool PackExists(std::string_view pack);

// For the engine and for content that names other content: by whole path, else by last name, wherever it is.
Asset Find(AssetKind kind, std::string_view path);

std::vector<Asset> All(AssetKind kind);

// One line for each name that two assets of a kind share, so that a pack could not tell them apart.
std::vector<std::string> Clashes();

// The folder content/ itself.
std::string Folder();

// A file that exists only while this does, in front of any real one: for tests and tools.
class Temporary {
 public:
  // The file's name is relative to content/ and has its extension.
  Temporary(std::string file, std::string_view contents);
  Temporary(const Temporary&) = delete;
  ~Temporary();

 private:
  std::vector<std::shared_ptr<Asset::Source>> sources;
};

}  // namespace Assets
