/*
 * Fills the fields of Constants from the table's rows after a load, matching field names with row
 * names, so a new constant needs a field, its entry in FIELDS and a row.
 */
#include "tables/ConstantTable.h"

#include "engine/base/Format.h"
#include "engine/base/Type.h"
#include "tables/TableManager.h"

using QuintaroTable::Constant;

namespace {

constexpr std::string_view RoundEnding = "Round";

template <class Number>
void Assign(std::optional<Number> number, const Field& field, Constants& values) {
  if (!number) Fail(Format("The value of {0} is not a number of its kind", field.name));
  *static_cast<Number*>(field.In(&values)) = *number;
}

void Fill(const Field& field, Constants& values, std::string_view text) {
  if (field.kind == TypeKind::Float) return Assign(ParseFloat(text), field, values);
  Assign(ParseInt(text), field, values);
}

}  // namespace

const Constants& ConstantTable::Values() { return TableManager::Instance()->constantTable.values; }

Row<Constant> ConstantTable::GetConstantData(std::string_view name) const {
  return First(&Constant::ConstantName, name);
}

void ConstantTable::OnReplaced() {
  for (const Field& field : TypeOf<Constants>().fields) {
    if (Row<Constant> own = GetConstantData(field.name)) {
      Fill(field, values, own->Value);
    } else if (field.name.ends_with(RoundEnding)) {
      // OvrPowerRatioRound without a row loses its last five letters, and a UiValueRound of 2 in
      // the row OvrPowerRatio becomes 2.0. The number goes through text so that Fill can parse it
      // as the field's own kind.
      Row<Constant> base = GetConstantData(field.name.substr(0, field.name.size() - RoundEnding.size()));
      if (base) Fill(field, values, ToText(base->UiValueRound));
    }
  }
}
