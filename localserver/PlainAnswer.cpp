/*
 * Makes an answer of the right type from the protocol's type descriptions, with lists, maps and
 * texts empty instead of absent, and later fills in the wallet wherever an answer has room for
 * one.
 */
#include "localserver/PlainAnswer.h"

#include "engine/base/Type.h"

namespace LocalServer {
namespace {

void MakeEmpty(const Type& type, void* value) {
  if (type.kind == TypeKind::List || type.kind == TypeKind::Map) type.make(value, 0);
  if (type.kind == TypeKind::Text) *static_cast<Text*>(value) = "";
  for (const Field& field : type.fields) MakeEmpty(field.type(), field.In(value));
}

}  // namespace

Ref<ZezGame::ProtocolRes> PlainAnswer(ZezGame::ProtocolId kind) {
  const Union::Case* answers = Union::Of<ZezGame::ProtocolRes>().Find(+kind);
  if (!answers) return New<ZezGame::ErrorRes>(Zez::Result::UnknownProtocol);
  Ref<ZezGame::ProtocolRes> answer;
  // `make` puts the new record into `answer` and returns its address, which MakeEmpty then walks
  // through.
  MakeEmpty(answers->record(), answers->make(&answer));
  return answer;
}

void ShowWallet(ZezGame::ProtocolRes& answer, const Ref<Zez::Money>& wallet) {
  for (const Field& field : Union::Of<ZezGame::ProtocolRes>().Require(typeid(answer)).record().fields) {
    if (field.kind != TypeKind::Ref || *field.type().id != typeid(wallet)) continue;
    // Fields are found from the start of the whole object, which the cast to void* gives even when
    // the base lies elsewhere in it.
    auto& member = *static_cast<Ref<Zez::Money>*>(field.In(dynamic_cast<void*>(&answer)));
    if (!member) member = wallet;
  }
}

}  // namespace LocalServer
