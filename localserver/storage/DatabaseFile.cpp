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

void MakePrivateFolder(const std::filesystem::path& path) {
  std::error_code error;
  if (std::filesystem::create_directories(path, error)) {
    std::filesystem::permissions(path, std::filesystem::perms::owner_all);
  }
  if (error) Fail(error.message());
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
  } catch (const std::exception& failure) {
    throw ToldFailure(Format("Cannot keep accounts in {0}: {1}", folder, failure.what()),
                      Vastel::StringTag::DataNotKept, Format("{0}|{1}", folder, failure.what()));
  }

  KeepCopy();
  database->changed = [this] {
    copyIsBehind = true;
    if (folder.empty()) (*memory)[Name] = database->Image();
    if (clock.realTime < copied + OldestCopy) return;
    copied = clock.realTime;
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
  if (!files.Exists(Name) && !files.Exists(Copy)) return BeginAnew();
  const bool isGone = files.SizeOf(Name).value_or(0) == 0;
  std::string damage = isGone ? "it is missing or empty" : TryOpen();
  if (!isGone && !damage.empty()) damage = TryOpen();  // SQLite's check tells a failed read like damage.
  if (damage.empty()) return;

  files.Report(files.Exists(Copy) ? DataLoss::Recent : DataLoss::All);
  SetAside();
  if (files.Exists(Copy)) {
    const std::optional<Bytes> copy = files.Read(Copy);
    if (!copy) Fail(Format("{0} cannot be read", Copy));
    files.Write(Name, *copy);
    if (!copy->empty() && TryOpen().empty()) {
      return Log::Warning(
          Format("The local server's database is damaged ({0}); it goes on with the last good copy", damage));
    }
    files.Report(DataLoss::All);
    SetAside();
    files.Delete(Copy);
  }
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
    database->Run("PRAGMA user_version = 1");  // Writes in any case: a folder that can only be read must fail here.
    return {};
  } catch (const DatabaseDamaged& damage) {
    database = nullptr;
    return damage.what();
  }
}

void DatabaseFile::Inspect(Database& inspected) const {
  inspected.Run("PRAGMA integrity_check(1)", {}, [](Database::Row row) {
    if (row.String(0) != "ok") throw DatabaseDamaged("its pages or indexes do not agree");
  });
  inspect(inspected);
}

void DatabaseFile::SetAside() {
  LocalFiles& files = LocalFiles::Current();
  files.Delete(Journal);
  if (files.SizeOf(Name).value_or(0) == 0) return;
  int number = 1;
  while (files.Exists(Damaged + std::to_string(number))) ++number;
  files.Rename(Name, Damaged + std::to_string(number));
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
  copying = std::async(std::launch::async, [this] {
    try {
      Database copy(*database);
      Inspect(copy);
      Files::Write(folder + "/" + Copy, copy.Image());
    } catch (const std::exception& failure) {
      copyIsBehind = true;
      Log::Warning(std::string("The local server's database is not copied: ") + failure.what());
    }
  });
}

}  // namespace LocalServer
