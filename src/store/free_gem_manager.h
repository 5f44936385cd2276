// Free diamonds for what the player does outside the game, and which of them are still to be had.
#pragma once
#include <map>

#include "protocol/store.h"
#include "shell/manager.h"

class FreeGemManager : public Manager<FreeGemManager> {
 public:
  std::map<uint32_t, FreeDiamondStatus> FreeGemStatusMap;  // by FreeGemType
  bool can_rate = true;                                    // the store's service answers

  bool IsOffered(uint32_t source) const;

  void ReqFreeGemData();
  void ReqFreeGemDataRst(Body body);
  void ReqClaimFreeGem(uint32_t excel_id);
  void ReqClaimFreeGemRst(Body body);

  BOOST_DESCRIBE_CLASS(FreeGemManager, (), (), (), ())
};
