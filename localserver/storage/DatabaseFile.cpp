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
  };
  if (folder.empty()) (*memory)[Name] = database->Image();
}

// Without this, a team that was founded in this run would be in no copy until the next start.
DatabaseFile::~DatabaseFile() {
  if (!copyIsBehind) return;
  try {
    Inspect();
    KeepCopy();
  } catch (const std::exception& failure) {
    Log::Warning(Format("The local server's database is not copied: {0}", failure.what()));
  }
}

void DatabaseFile::OpenOrRecover() {
  LocalFiles& files = LocalFiles::Current();
  if (!files.Exists(Name) && !files.Exists(Copy)) return BeginAnew();
  const bool isGone = files.SizeOf(Name).value_or(0) == 0;
  const std::string damage = isGone ? "it is missing or empty" : TryOpen();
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
    Inspect();
    database->Run("PRAGMA user_version = 1");  // Writes in any case: a folder that can only be read must fail here.
    return {};
  } catch (const DatabaseDamaged& damage) {
    database = nullptr;
    return damage.what();
  }
}

void DatabaseFile::Inspect() {
  database->Run("PRAGMA integrity_check(1)", {}, [](Database::Row row) {
    if (row.String(0) != "ok") throw DatabaseDamaged("its pages or indexes do not agree");
  });
  inspect(*database);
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

// A disk with no room for the copy may still have enough to play.
void DatabaseFile::KeepCopy() {
  try {
    if (folder.empty()) {
      (*memory)[Copy] = database->Image();
    } else {
      Files::Write(folder + "/" + Copy, database->Image());
    }
  } catch (const Failure& failure) {
    Log::Warning(failure.what());
  }
}

}  // namespace LocalServer
