#include "localserver/storage/DatabaseFile.h"

#include <filesystem>

#include "core/text/ToldFailure.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/App.h"

namespace LocalServer {
namespace {

constexpr char Journal[] = "server/accounts.db-journal";  // It must not be played into another file.
constexpr TimeSpan OldestCopy{TimeSpan::TicksPerHour};

bool IsBlank(const std::optional<Bytes>& file) { return !file || file->empty(); }

void MakePrivateFolder(const std::filesystem::path& path) {
  std::error_code error;
  if (std::filesystem::create_directories(path, error)) {
    std::filesystem::permissions(path, std::filesystem::perms::owner_all);
  }
  if (error) Fail(Files::Reason(error.value(), path));
}

}  // namespace

DatabaseFile::DatabaseFile(Inspection inspect)
    : inspect(inspect), folder(App::Current().options.dataFolder), memory(LocalFiles::Current().memory) {
  try {
    std::optional<Files::Turn> turn;  // Two that start at once must not both repair it.
    if (!folder.empty()) {
      MakePrivateFolder(std::filesystem::absolute(folder + "/" + Name).parent_path());
      turn.emplace(folder);
    }
    OpenOrRecover();
  } catch (const DatabaseInUse&) {
    throw ToldFailure(Format("Pelandrix or its server is already running with the data in {0}. "
                             "Close it first, or give this one a folder of its own with --data FOLDER.",
                             folder),
                      Vastel::StringTag::DataInUse, folder);
  } catch (const DatabaseTooNew&) {
    throw ToldFailure(Format("The accounts in {0} are from a newer version of Pelandrix. "
                             "Update this one, or give it a folder of its own with --data FOLDER.",
                             folder),
                      Vastel::StringTag::DataTooNew, folder);
  } catch (const std::exception& failure) {
    const std::string why = failure.what();
    const bool namesFile = dynamic_cast<const DiskFailure*>(&failure);
    throw ToldFailure(Format("Cannot keep accounts in {0}: {1}", folder, why),
                      namesFile ? Vastel::StringTag::CannotStartBecause : Vastel::StringTag::DataNotKept,
                      namesFile ? why : folder + "|" + why);
  }

  KeepCopy();
  database->changed = [this] {
    if (folder.empty()) (*memory)[Name] = database->Image();
    if (!copyIsBehind.exchange(true)) behindSince = clock.realTime;
    if (clock.realTime < behindSince + OldestCopy) return;
    behindSince = clock.realTime;  // One that fails is tried again an hour later.
    KeepCopy();
  };
  if (folder.empty()) (*memory)[Name] = database->Image();
}

// Without this, a team that was founded in this run would be in no copy until the next start.
DatabaseFile::~DatabaseFile() {
  if (copyIsBehind) KeepCopy();
}

void DatabaseFile::OpenOrRecover() {
  LocalFiles& files = LocalFiles::Current();
  std::optional<Bytes> file;
  std::string unread, damage;
  for (int looks = 0; looks < 2; ++looks) {  // What fails once may work the next time.
    unread.clear();
    file = files.Read(Name, unread);
    damage = !unread.empty() ? unread : IsBlank(file) ? "it is missing or empty" : TryOpen();
    if (damage.empty()) return;
  }
  if (IsSound(file)) Fail(Format("Cannot read {0}: {1}", Name, damage));  // SQLite tells a failed read like damage.

  std::string trouble = unread;
  const std::optional<Bytes> copy = files.Read(Copy, trouble);
  const bool hasGoodCopy = IsSound(copy);
  if (!hasGoodCopy && !trouble.empty()) throw DiskFailure(trouble);
  if (!file && !copy && unread.empty()) return BeginAnew();  // The first start.

  files.Report(hasGoodCopy ? DataLoss::Recent : DataLoss::All);
  if (!IsBlank(file) || !unread.empty()) SetAside(Name);
  if (hasGoodCopy) {
    files.Delete(Journal);
    files.Write(Name, *copy);
    if (const std::string why = TryOpen(); !why.empty()) Fail(why);
    return Log::Warning(
        Format("The local server's database is damaged ({0}); it goes on with the last good copy", damage));
  }
  if (!IsBlank(copy)) SetAside(Copy);
  Log::Warning(Format("The local server's database is damaged ({0}) and has no good copy; it begins anew", damage));
  BeginAnew();
}

// Made whole beside its place: an empty database is therefore always damage, and never a first start that was cut off.
void DatabaseFile::BeginAnew() {
  Database blank{ByteView()};
  inspect(blank);
  LocalFiles& files = LocalFiles::Current();
  files.Delete(Journal);
  files.Write(Name, blank.Image());
  if (const std::string why = TryOpen(); !why.empty()) Fail(why);
}

std::string DatabaseFile::TryOpen() {
  try {
    // SQLite reads meanings into a name that is not a whole path.
    database = folder.empty() ? std::make_unique<Database>(LocalFiles::Current().Read(Name).value_or(Bytes()))
                              : std::make_unique<Database>(std::filesystem::absolute(folder + "/" + Name).string());
    database->Run("PRAGMA secure_delete = ON");
    Inspect(*database);
    return {};
  } catch (const DatabaseDamaged& damage) {
    database = nullptr;
    return damage.what();
  }
}

bool DatabaseFile::IsSound(const std::optional<Bytes>& file) const {
  if (IsBlank(file)) return false;
  try {
    Database held(*file);
    Inspect(held);
    return true;
  } catch (const DatabaseDamaged&) {
    return false;
  }
}

void DatabaseFile::Inspect(Database& inspected) const {
  inspected.Run("PRAGMA integrity_check(1)", {}, [](Database::Row row) {
    if (row.String(0) != "ok") throw DatabaseDamaged("its pages or indexes do not agree");
  });
  inspect(inspected);
  inspected.Run("PRAGMA user_version = 1");  // Writes in any case: a folder that can only be read must fail here.
}

void DatabaseFile::SetAside(const std::string& name) {
  LocalFiles& files = LocalFiles::Current();
  int number = 1;
  while (files.Exists(Damaged + std::to_string(number))) ++number;
  files.Rename(name, Damaged + std::to_string(number));
  Log::Warning(Format("A damaged database is kept as {0}{1}", Damaged, number));
}

// Damage must not reach the good copy. A disk with no room for a new one may still have enough to play.
void DatabaseFile::KeepCopy() {
  copyIsBehind = false;
  if (folder.empty()) {
    (*memory)[Copy] = database->Image();
    return;
  }
  if (copying.valid()) copying.wait();
  const auto attempt = [this](const auto& step) {
    try {
      step();
    } catch (const std::exception& failure) {
      copyIsBehind = true;
      if (dynamic_cast<const DatabaseDamaged*>(&failure)) isDamaged = true;
      Log::Warning(std::string("The local server's database is not copied: ") + failure.what());
    }
  };
  const auto write = [this] {
    Database copy(*database);
    Inspect(copy);
    Files::Write(folder + "/" + Copy, copy.Image());
    isDamaged = false;
  };
  attempt([&] { copying = std::async(std::launch::async, attempt, write); });  // There may be no thread to be had.
}

}  // namespace LocalServer
