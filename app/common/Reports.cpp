/*
 * Sends adverts and purchases to the phone's reporting services, each with the player's class. The
 * account must have a class when either is called.
 */
#include "app/common/Reports.h"

#include "engine/base/Strings.h"
#include "engine/device/phone/Reports.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/ClassTables.h"

namespace {

// Converts the message id itself with ToText and does not look up its message, as TextOf would.
std::string ClassTag() { return ToText(SysMessageType(UserData::Instance()->Class()->ClassNumberId)); }

}  // namespace

void Common::ReportAdView(std::string_view place) {
  Phone::Reports::Attribution("af_ad_view", {{"af_class", ClassTag()}, {"af_ad_place", std::string(place)}});
}

void Common::ReportPurchase(const Purchase& purchase) {
  // Both services get the same six values under their own prefix: the price is "af_price" for one
  // and "fi_price" for the other.
  auto named = [&](const std::string& prefix) -> Phone::Reports::Parameters {
    return {{prefix + "_content_type", purchase.contentType},
            {prefix + "_content_id", ToText(purchase.contentId)},
            {prefix + "_price", ToText(purchase.price)},
            {prefix + "_quantity", ToText(purchase.quantity)},
            {prefix + "_price_type", ToLower(ToText(purchase.priceType))},
            {prefix + "_class", ClassTag()}};
  };
  Phone::Reports::Attribution("af_purchase_g", named("af"));
  Phone::Reports::Analytics("fi_purchase_g", named("fi"));
}
