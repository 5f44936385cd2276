#include "city/speed_up/accelerate_manager.h"

#include "city/speed_up/accelerate_win.h"
#include "config/find.h"
#include "engine/platform/trace.h"
#include "items/items_manager.h"
#include "net/codec.h"
#include "net/request.h"
#include "player/player_info_manager.h"
#include "protocol/city.h"
#include "shell/windows/shortcuts.h"

AccelerateManager& AccelerateManager::instance() {
  static AccelerateManager manager;
  return manager;
}

void AccelerateManager::InstantAcc(uint64_t event_id, uint32_t type) {
  Request(CTS_GAMECMD_ACCELERATE_T{.nEventID3 = event_id, .nType4 = type});
}

void AccelerateManager::AccUseItem(uint64_t event_id, uint32_t type, uint32_t excel_id,
                                   uint32_t num, bool buy) {
  Request(CTS_GAMECMD_USE_ITEM_ACCELERATE_T{.nExcelID3 = excel_id,
                                            .nNum4 = num,
                                            .nEventID5 = event_id,
                                            .nTEType6 = type,
                                            .bBuyFirst7 = buy});
}

void AccelerateManager::InstantAccRst(Body body) {
  using Reply = STC_GAMECMD_ACCELERATE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != 0) return;
  PlayerInfoManager::instance().SubDiamonds(reply.nDiamond4);
  if (auto* window = engine::FindFirst<AccelerateWin>()) window->InstantAccRst();
  if (const auto ended = Find(owners, reply.nType3).ended) ended();
}

void AccelerateManager::AccUseItemRst(Body body) {
  using Reply = STC_GAMECMD_USE_ITEM_ACCELERATE_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(body);
  engine::Trace("speed-up by item: " + std::to_string(reply.nRst1));
  if (reply.nRst1 == Reply::DIAMOND_NOT_ENOUGH) PelmCmn::ShowRechargePromptWindow();
  if (reply.nRst1 != 0) return;
  if (reply.bBuyFirst7 == 1) {
    PlayerInfoManager::instance().SubDiamonds(reply.nDiamond8);
  } else {
    ItemsManager::instance().SubItem(reply.nExcelID2, reply.nNum3);
  }
  const auto sped_up = Find(owners, reply.nTEType5).sped_up;
  if (sped_up) sped_up(reply.nEventID4, reply.nTime6);
}
