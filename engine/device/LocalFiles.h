// The application's own files. Names are relative to its folder; one that would leave it throws.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/Bytes.h"

// What damaged files have cost the player.
ENUM(DataLoss, int32_t, None, Recent, All)

class LocalFiles {
 public:
  using Memory = std::map<std::string, Bytes>;

  static LocalFiles& Current();

  // Nothing when there is no such file. One that is there and cannot be read throws. Who has a spare takes the reason
  // instead, of the first such file.
  std::optional<Bytes> Read(const std::string& name) const;
  std::optional<Bytes> Read(const std::string& name, std::string& trouble) const;
  std::optional<int64_t> SizeOf(const std::string& name) const;
  bool Exists(const std::string& name) const { return SizeOf(name).has_value(); }

  // Makes the folders on the way. A crash leaves the old file. Throws when it fails.
  void Write(const std::string& name, ByteView contents);
  void Delete(const std::string& name);
  void Rename(const std::string& name, const std::string& newName);

  // Whether the disk has less than so many bytes left. One that cannot be asked is left to whoever writes there first.
  bool LackRoom(uintmax_t bytes) const;

  // Whoever finds a file damaged reports it before mending it, and whoever has told the player takes the worst report.
  // Until then it outlasts the App, so that no kill in between hides the loss.
  void Report(DataLoss found);
  DataLoss Loss() const;
  DataLoss TakeLoss();

  // Holds the files of an App without a data folder, those of its Store included. To play a second start, give it to
  // the next App before that uses either.
  std::shared_ptr<Memory> memory = std::make_shared<Memory>();

 private:
  static std::string Folder();
  static std::string PathOf(const std::string& name);

  DataLoss loss = DataLoss::None;
};
