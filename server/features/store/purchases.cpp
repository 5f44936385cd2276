// Diamonds from outside the game. Any receipt for a known pack is accepted, and credited once.
#include <set>
#include <sstream>

#include "net/text.h"
#include "protocol/events.h"
#include "protocol/store.h"
#include "server/core/tables.h"
#include "server/features/guild/guild.h"
#include "server/features/store/store.h"
#include "server/world/rewards.h"

namespace server {

namespace {

constexpr uint32_t kRatingDiamonds = 20;  // as the table of free diamonds says

struct Purchases {
  std::set<std::string> credited{};  // by order
  bool rated = false;
};

const RechargeDiamond* PackOf(const std::string& product) {
  for (const auto& [price, pack] : GameTables().RechargeDiamond_Map) {
    if (product == std::string(IAP_Signature_Android) + std::to_string(pack.DiamondNum))
      return &pack;
  }
  return nullptr;
}

// kByReply, though no reply tells of the bonus: the client adds the items that this push lists.
template <class Award, class... Head>
void GiveBonus(Game& game, uint32_t push, int32_t gems, const std::string& item_text,
               Head... head) {
  const auto diamonds = static_cast<uint32_t>(gems);
  const auto items = ParseItems(item_text);
  Give(game, {.goods = {.diamonds = diamonds}, .items = items}, Told::kByReply);
  game.Push(push, Award{head..., diamonds}, items);
}

void GiveBonuses(Game& game, uint32_t bought_before, uint32_t bought) {
  for (const auto& [total, step] : GameTables().TotalBuyReward_Map) {
    if (std::cmp_less(bought_before, total) && std::cmp_less_equal(total, bought)) {
      GiveBonus<STC_GAMECMD_TOTAL_RECHARGE_AWARD_T>(game, GAMECMD_TOTAL_RECHARGE_AWARD,
                                                    step.RewardGems, step.ItemStr, bought);
    }
  }
  if (bought_before != 0) return;
  const FirstBuyReward& first = GameTables().FirstBuyReward_Info;
  GiveBonus<STC_GAMECMD_FIRST_RECHARGE_AWARD_T>(game, GAMECMD_FIRST_RECHARGE_AWARD, first.Gems,
                                                first.ItemStr);
}

void CreditPurchase(Game& game, const CTS_GAMECMD_STORE_BILL_T& bill) {
  using Reply = STC_GAMECMD_STORE_BILL_T;
  std::istringstream words(DataConvert::BytesToStr(bill.szBill5));
  std::string order, product, package, token;
  const bool whole = static_cast<bool>(words >> order >> product >> package >> token);
  const RechargeDiamond* const pack = whole ? PackOf(product) : nullptr;
  game.Reply(Reply{pack ? Reply::RST_OK : Reply::ADD_BILL_ERR});
  if (!pack) return;

  STC_GAMECMD_RECHARGE_DIAMOND_T credit{.nAddedDiamond2 = pack->DiamondNum};
  DataConvert::SetArray(credit.nReceiptLength6, credit.szReceipt7, bill.szBill5);
  if (!game.Get<Purchases>().credited.insert(order).second) {
    credit.nRst1 = credit.RST_ADD_FAIL;  // the client then drops the receipt
    return game.Push(GAMECMD_RECHARGE_DIAMOND, credit);
  }
  const uint32_t diamonds = pack->DiamondNum + pack->GiftDiamondNum;
  Give(game, {.goods = {.diamonds = diamonds}, .vip_points = pack->VIPPoint});
  Player& player = game.Get<Player>();
  player.diamonds_bought += diamonds;
  credit.nGiftDiamond3 = pack->GiftDiamondNum;
  credit.nVip4 = player.vip;
  credit.nAddedVipPoint5 = pack->VIPPoint;
  game.Push(GAMECMD_RECHARGE_DIAMOND, credit);

  GiveBonuses(game, player.diamonds_bought - diamonds, player.diamonds_bought);
  if (pack->AllianceGift != 0) GiveGuildGift(game, kPlayerId);
}

void ListFreeDiamonds(Game& game, const CTS_GAMECMD_GET_FREE_DIAMOND_STATUS_T&) {
  const FreeDiamondStatus rating{FreeGemType::RATE, 1, kRatingDiamonds,
                                 !game.Get<Purchases>().rated};
  game.Reply(STC_GAMECMD_GET_FREE_DIAMOND_STATUS_T{}, std::vector{rating});
}

void ClaimFreeDiamonds(Game& game, const CTS_GAMECMD_FETCH_FREE_DIAMOND_T& request) {
  using Reply = STC_GAMECMD_FETCH_FREE_DIAMOND_T;
  if (request.nExcelID3 != FreeGemType::RATE) return game.Reply(Reply{Reply::RST_NOT_EXISTS});
  if (std::exchange(game.Get<Purchases>().rated, true))
    return game.Reply(Reply{Reply::RST_FETCHED});
  Grant(game, {.diamonds = kRatingDiamonds});
  game.Reply(Reply{Reply::RST_OK, FreeGemType::RATE, kRatingDiamonds});
}

}  // namespace

void AddPurchases(Game& game) {
  game.Keep<Purchases>("purchases");
  game.On(CreditPurchase);
  game.On(ListFreeDiamonds);
  game.On(ClaimFreeDiamonds);
}

}  // namespace server
