// Everything that the server remembers from one run to the next. A record names its place:
//
//   struct Club {
//     static constexpr char KeptAs[] = "Club";
//     Text Notice;
//     FIELDS(Notice)    // None goes, and new ones come to the end; an older record reads them as zero.
//   };
//
// A record is read when it is asked for, changed like any other, and written when the Transaction commits. After that
// it stays in memory, the same object for all who ask, only as long as somebody holds a Ref to it.
#pragma once

#include <map>

#include "engine/base/MessagePack.h"
#include "localserver/storage/Boards.h"
#include "localserver/storage/DatabaseFile.h"
#include "localserver/storage/Names.h"

namespace LocalServer {

class Archive : public Object {
  DatabaseFile file{Inspect};
  Database& database = *file;

 public:
  // Absent when there is none.
  template <class T>
  Ref<T> Find(int64_t id) {
    return RecordOf<T>(Fetch({T::KeptAs, id}, Blank<T>));
  }
  // Throws when there is one.
  template <class T>
  Ref<T> Make(int64_t id) {
    return RecordOf<T>(Insert({T::KeptAs, id}, Blank<T>));
  }
  // With its parts.
  template <class T>
  void Delete(int64_t id) {
    DeleteFrom({T::KeptAs, id});
  }
  // Rising.
  template <class T>
  std::vector<int64_t> Ids() {
    return IdsOf(T::KeptAs);
  }
  // One that this kind was never given before, and at least `first`.
  template <class T>
  int64_t NewId(int64_t first = 1) {
    return NextIdOf(T::KeptAs, first);
  }

  // A record that hangs on another, and is read and written without it. As its constructor makes it, the first time.
  template <class T>
  Ref<T> Part(std::string kind, int64_t id) {
    return RecordOf<T>(FetchPart({std::move(kind), id, T::KeptAs}, Blank<T>));
  }
  void DeleteParts(std::string kind, int64_t id);

  bool IsDamaged() const { return file.IsDamaged(); }

  // Writes what was changed outside a Transaction, as the next one would.
  void Save();

  Names names{database};
  Boards boards{database};

 private:
  friend class Transaction;

  struct Key {
    std::string kind;
    int64_t id = 0;
    std::string part;

    auto operator<=>(const Key&) const = default;
  };

  // A record in memory.
  struct Entry {
    virtual ~Entry() = default;
    virtual Bytes Pack() const = 0;
    virtual void Unpack(ByteView body) = 0;
    virtual void OnWritten() = 0;
    virtual bool IsHeld() const = 0;

    Bytes stored;  // What the database has.
    bool deleted = false;
  };

  // A record that has an `archive` is given this one. One that has OnRead or OnWritten hears of each reading or
  // writing; the first is the place to bring up to date what an earlier version has written.
  template <class T>
  struct EntryOf : Entry {
    explicit EntryOf(Archive& archive) : archive(archive) { Adopt(); }

    Bytes Pack() const override { return MessagePack::Pack(*record); }
    void Unpack(ByteView body) override {
      *record = MessagePack::Unpack<T>(body);
      Adopt();
      if constexpr (requires { record->OnRead(); }) record->OnRead();
    }
    void OnWritten() override {
      if constexpr (requires { record->OnWritten(); }) record->OnWritten();
    }
    bool IsHeld() const override { return record.GetLife()->refs > 1; }
    void Adopt() {
      if constexpr (requires { record->archive; }) record->archive = Self(&archive);
    }

    Archive& archive;
    const Ref<T> record = New<T>();
  };

  using Maker = std::unique_ptr<Entry> (*)(Archive&);
  template <class T>
  static std::unique_ptr<Entry> Blank(Archive& archive) {
    (void)isListed<T>;
    return std::make_unique<EntryOf<T>>(archive);
  }

  // What this program may keep. Whatever is used gets there before main.
  static std::vector<std::pair<std::string, LazyType>>& Kinds();
  template <class T>
  static inline const bool isListed = (Kinds().emplace_back(T::KeptAs, &TypeOf<T>), true);

  template <class T>
  static Ref<T> RecordOf(Entry* entry) {
    if (!entry) return nullptr;
    const auto* typed = dynamic_cast<EntryOf<T>*>(entry);
    if (!typed) Fail(std::string("Two records are kept as ") + T::KeptAs);
    return typed->record;
  }

  static void Inspect(Database& database);
  static int64_t SumOf(const Key& key, ByteView body);

  Entry* Fetch(const Key& key, Maker blank);
  Entry* FetchPart(const Key& key, Maker blank);
  Entry* Insert(const Key& key, Maker blank);
  void DeleteFrom(const Key& first);
  std::vector<int64_t> IdsOf(std::string_view kind);
  int64_t NextIdOf(const char* kind, int64_t first);

  std::optional<Bytes> Read(const Key& key);
  void Write(const Key& key, ByteView body);
  void WriteChanges();
  void ReadAgain();
  void Commit();
  void RollBack() noexcept;
  void LetGo();

  std::map<Key, std::unique_ptr<Entry>> entries;
};

// One all-or-nothing step: a request, a match's turn, its settlement. Unless it is committed, its end undoes every
// change to records, names and boards, in memory too: Refs to records stay good, those to their members do not. A step
// inside another can be undone alone, and counts only with the outer one. It never spans frames.
class [[nodiscard]] Transaction {
 public:
  explicit Transaction(Archive& archive);
  Transaction(const Transaction&) = delete;
  ~Transaction();

  // Returns when the changes are on the disk. Throws when it fails.
  void Commit();

 private:
  Archive& archive;
  bool committed = false;
};

}  // namespace LocalServer
