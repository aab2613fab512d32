/*
 * Turns a record into an XML document, enciphers it with DES and writes it to the App's local
 * files, and goes the same way back to load it. Saving builds the whole document before it touches
 * the file, so a record that fails to become XML leaves the old file alone. Loading keeps a
 * missing file apart from an undecipherable one: the first ends the load, the second goes on to
 * the parser as an empty text.
 */
#include "core/FileObjectManager.h"

#include "core/RecordXml.h"
#include "core/settings/Settings.h"
#include "engine/base/Des.h"
#include "engine/base/Format.h"
#include "engine/device/LocalFiles.h"

namespace {

constexpr size_t KeySize = 8;
constexpr char ByteOrderMark[] = "\xEF\xBB\xBF";
constexpr char Declaration[] = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n";

}  // namespace

FileObjectManager::FileObjectManager() : key(ToBytes(Settings::Get("objectFileKey"))) {
  // DES takes a key of 8 bytes and works on blocks of 8, so the same bytes fit as initialisation
  // vector.
  if (key.size() != KeySize) Fail("The setting objectFileKey must have 8 ASCII characters");
}

void FileObjectManager::Reset(const std::string& fileTotalPath) { LocalFiles::Current().Delete(fileTotalPath); }

void FileObjectManager::SerializeEncryptObject(const std::string& path, const Type& type, const void* record) const {
  std::string document = std::string(ByteOrderMark) + Declaration;
  try {
    document += RecordXml::Write(type, record).Print();
  } catch (const std::exception& failure) {
    return Log::Warning(Format("{0} was not saved: {1}", path, failure.what()));
  }
  LocalFiles::Current().Write(path, Des::Encrypt(AsBytes(document), key, key));
}

std::optional<std::string> FileObjectManager::LoadXmlFromEncryptFile(const std::string& path) const {
  const std::optional<Bytes> file = LocalFiles::Current().Read(path);
  if (!file) return std::nullopt;
  const std::optional<Bytes> plain = Des::Decrypt(*file, key, key);
  if (!plain) Log::Warning(path + " cannot be deciphered");
  return plain ? std::string(AsText(*plain)) : "";
}

bool FileObjectManager::DeserializeObject(const std::string& path, const std::string& xml, const Type& type,
                                          void* record) {
  try {
    RecordXml::Read(XmlNode::Parse(xml, path), type, record);
    return true;
  } catch (const std::exception&) {
    Reset(path);
    return false;
  }
}
