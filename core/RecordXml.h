// Records as XML, by their FIELDS:
//
//   <LocalPushOnOff>            the root is named after the type, a member after itself,
//     <onoff>
//       <boolean>true</boolean> and an item after its type
//
// What is absent says nil="true", a union's record names its case="tag", and binary is Base64, as is a text that XML
// cannot hold (encoding="base64").
#pragma once

#include "engine/base/Xml.h"

struct Type;

namespace RecordXml {

XmlNode Write(const Type& type, const void* record);

// A member without an element stays as it is, and an element without a member is skipped. Throws for a document of
// another type or a value that does not fit; the record is then half filled.
void Read(const XmlNode& root, const Type& type, void* record);

}  // namespace RecordXml
