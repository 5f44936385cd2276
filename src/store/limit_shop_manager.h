// The timed store: a few goods, few of each, for a short time.
#pragma once
#include <vector>

#include "protocol/store.h"
#include "shell/manager.h"
#include "shell/parts/next_reply.h"
#include "shell/parts/running.h"

using TimedOffer = Running<TimedStoreUnit>;

class LimitShopManager : public Manager<LimitShopManager> {
 public:
  std::vector<TimedOffer> item_list;
  TimedOffer GetShopItem(uint32_t excel_id) const;  // all zeros if it is no longer listed

  bool OffersEnded() const;

  void OpenLimitShopWin();  // opens the window once the offers have come
  void GetShopData();
  void GetShopDataRst(Body body);
  void BuyShopItem(uint32_t type, uint32_t excel_id, uint32_t num);
  void BuyShopItemRst(Body body);

  // Whether the store offers other goods than when the player last opened it.
  bool CheckShopChange() const;
  void SaveCurrentGoods() const;

  BOOST_DESCRIBE_CLASS(LimitShopManager, (), (), (), ())

 private:
  std::string GoodsText() const;
  ForNextReply open_win;
};
