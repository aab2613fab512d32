// Keeps small records on the phone between runs, each as an XML document (RecordXml.h) enciphered with DES under the
// setting objectFileKey. That keeps casual eyes out and no more: never store a secret this way.
#pragma once

#include <string>

#include "core/Singleton.h"
#include "engine/base/Type.h"

class FileObjectManager : public BaseSingleton<FileObjectManager> {
 public:
  FileObjectManager();

  // Whatever fails, the old file stays. Throws when the file cannot be written.
  template <class T>
  void SaveData(const std::string& fileName, const T& data) const {
    SerializeEncryptObject(GetFilePath(fileName), TypeOf<T>(), &data);
  }

  // Absent when there is no such file, and for one that holds no T, which is deleted. Throws when it cannot be opened.
  template <class T>
  Ref<T> LoadData(const std::string& fileName) const {
    const std::string path = GetFilePath(fileName);
    const std::optional<std::string> xml = LoadXmlFromEncryptFile(path);
    Ref<T> data = New<T>();
    return xml && DeserializeObject(path, *xml, TypeOf<T>(), data.Get()) ? data : nullptr;
  }

  // Among the App's LocalFiles.
  static std::string GetFilePath(const std::string& filename) { return "files/" + filename; }
  static void DeleteFile(const std::string& fileName) { Reset(GetFilePath(fileName)); }
  static void Reset(const std::string& fileTotalPath);

 private:
  void SerializeEncryptObject(const std::string& path, const Type& type, const void* record) const;
  // Nothing when there is no file; empty when it cannot be deciphered.
  std::optional<std::string> LoadXmlFromEncryptFile(const std::string& path) const;
  static bool DeserializeObject(const std::string& path, const std::string& xml, const Type& type, void* record);

  Bytes key;  // Also the initialisation vector.
};
