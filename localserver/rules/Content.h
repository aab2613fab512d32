// The server's own numbers: the files of content/LocalServer/, each read into one record.
//
//   struct Coupons {                                   <ServerCoupons>
//     static constexpr char File[] = "ServerCoupons";    <coupon code="PLAY-BALL">
//     List<Offer> Coupons;                                 <prize type="Gold" count="5000"/>
//     FIELDS(Coupons)                                    </coupon>
//   };                                                 </ServerCoupons>
//
// An attribute or an element fills the member of its name, whatever the case. A list takes all elements of its name in
// the singular, or one attribute of values between blanks. What the file leaves out stays as the record's constructor
// made it; what the record lacks is an error.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "engine/base/Type.h"

namespace LocalServer {

// Throws, naming file and line.
void ReadRecord(const XmlNode& element, const Type& type, void* record);

// One line for each item or id in the record that names nothing. A member whose name ends in Id or Ids must be 0, or
// name a row of the table of that name, or a record of the same file that has it as its first member.
std::vector<std::string> UnknownIdsIn(const Type& type, const void* record);

struct ContentFile {
  const char* name;
  const Type& (*type)();
  const void* (*record)();
};

// Every file that the code asks for anywhere. Filled before main.
std::vector<ContentFile>& ContentFiles();
Asset ContentAsset(const char* name);

template <class T>
const T& Content();

template <class T>
inline const bool IsListedContent =
    (ContentFiles().push_back({T::File, &TypeOf<T>, []() -> const void* { return &Content<T>(); }}), true);

// Read once and shared by all servers of the process: Clone a list of it before you keep or change it.
template <class T>
const T& Content() {
  (void)IsListedContent<T>;
  const Asset file = ContentAsset(T::File);
  return *file.Cached<T>([&] {
    T record;
    ReadRecord(file.Xml(), TypeOf<T>(), &record);
    return record;
  });
}

}  // namespace LocalServer
