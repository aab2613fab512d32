#include "tables/Table.h"

#include "app/ResourceManager.h"
#include "app/Settings.h"
#include "engine/base/Format.h"
#include "tables/DataLoader.h"

std::string Table::Path() const { return "Data/Table/" + name; }

void Table::Load() {
  Ref<TextAsset> file = ResourceManager::LoadResource<TextAsset>(Path());
  if (!file) Fail(Format("The table {0} cannot be loaded: the pack has no {1}", name, Path()));
  LoadFrom(file->bytes);
}

void Table::LoadFrom(ByteView file) {
  try {
    Replace(file);
  } catch (const std::runtime_error& error) {
    Fail(Format("The table {0} cannot be loaded: {1}", name, error.what()));
  }
}

void Table::Decode(ByteView file, void* contents) const {
  DataLoader::Read(file, Settings::Get("tableKey"), *fileType, contents);
}
