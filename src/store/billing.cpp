#include "store/billing.h"

#include <algorithm>
#include <sstream>

#include "config/text_format.h"
#include "engine/platform/files.h"
#include "login/selected_server.h"
#include "shell/windows/notices.h"
#include "store/api_base.h"

namespace {

constexpr const char* kNoBilling = "there is no billing for this server";

// One file for each server, so that diamonds reach the city that they were bought for.
std::string PurchasesFile() {
  return FormatText("{0}/purchases-{1}", engine::DataFolder(), CommonData::select_server.ServerID);
}

std::vector<Billing::Purchase> OwnedPurchases() {
  std::istringstream lines(engine::ReadFile(PurchasesFile()).value_or(""));
  std::vector<Billing::Purchase> owned;
  for (std::string line; std::getline(lines, line);) {
    Billing::Purchase one;
    std::istringstream words(line);
    if (words >> one.order >> one.product >> one.package >> one.token) owned.push_back(one);
  }
  return owned;
}

void SavePurchases(const std::vector<Billing::Purchase>& owned) {
  std::string lines;
  for (const Billing::Purchase& one : owned) lines += one.Receipt() + '\n';
  engine::WriteFile(PurchasesFile(), lines);
}

}  // namespace

std::string Billing::Purchase::Receipt() const {
  return FormatText("{0} {1} {2} {3}", order, product, package, token);
}

void Billing::Connect() { CommonData::own_server ? on_supported() : on_not_supported(kNoBilling); }

void Billing::QueryInventory(const std::vector<std::string>& products) {
  if (!CommonData::own_server) return on_inventory_failed(kNoBilling);
  auto owned = OwnedPurchases();
  std::erase_if(owned, [&](auto& one) { return std::ranges::count(products, one.product) == 0; });
  on_inventory(owned);
}

void Billing::Buy(const std::string& product) {
  if (!CommonData::own_server) return on_purchase_failed(kNoBilling, kUnavailable);
  const auto owned = OwnedPurchases();
  const auto earlier = std::ranges::find(owned, product, &Purchase::product);
  if (earlier != owned.end()) return on_purchase(*earlier);
  OpenPopUp<BillingWin>().RevealPanel(product);
}

void Billing::Answer(const std::string& product, bool agreed) {
  if (!agreed) return on_purchase_failed("cancelled", kCancelled);
  auto owned = OwnedPurchases();
  owned.push_back({.order = APIBase::getGUID(),
                   .product = product,
                   .package = "com.Quillhaven",
                   .token = APIBase::getGUID()});
  try {
    SavePurchases(owned);
  } catch (const engine::WriteError& error) {
    PelmCmn::ShowWarnWindow(error.what());
    return on_purchase_failed(error.what(), kError);
  }
  on_purchase(owned.back());
}

void Billing::Consume(const std::string& product) {
  if (!CommonData::own_server) return on_consume_failed(kNoBilling);
  auto owned = OwnedPurchases();
  if (std::erase_if(owned, [&](auto& one) { return one.product == product; }) == 0)
    return on_consume_failed(product + " is not owned");
  try {
    SavePurchases(owned);
  } catch (const engine::WriteError& error) {
    on_consume_failed(error.what());
  }
}

void BillingWin::RevealPanel(const std::string& product) {
  product_ = product;
  const std::string diamonds = product.substr(product.rfind('.') + 1);
  pack_icon->SetArt(FormatText("recharge_{0}", diamonds));
  pack_label->SetText(FormatText("{0} diamonds", diamonds));
  Appear();
}

void BillingWin::Close(bool agreed) {
  DismissPanel();
  Billing::instance().Answer(product_, agreed);
}
