#include "world/bookmarks/favorite_manager.h"

#include "config/tips.h"
#include "net/request.h"
#include "shell/windows/notices.h"
#include "world/bookmarks/collect_pos_win.h"

namespace {

auto MarkAt(uint32_t x, uint32_t y) {
  return [=](const PositionMark& mark) { return mark.nPosX1 == x && mark.nPosY2 == y; };
}

}  // namespace

bool FavoriteManager::CheckCollectPos(uint32_t posx, uint32_t poxy) const {
  return std::ranges::any_of(FavoriteDataList, MarkAt(posx, poxy));
}

void FavoriteManager::GetFavoriteData() { Send(CTS_GAMECMD_POSITION_MARK_GET_RECORD_T{}); }

void FavoriteManager::GetFavoriteDataRst(Body buff) {
  auto [reply, rows] =
      DataConvert::DecodeRows<STC_GAMECMD_POSITION_MARK_GET_RECORD_T, PositionMark>(buff);
  if (reply.nRst1 != 0) return;
  FavoriteDataList = std::move(rows);
}

void FavoriteManager::CollectPos(const PositionMark& data) {
  position_data = data;
  Request(CTS_GAMECMD_POSITION_MARK_ADD_RECORD_T{.nPosX3 = data.nPosX1,
                                                 .nPosY4 = data.nPosY2,
                                                 .nType5 = data.nType3,
                                                 .nLength6 = data.nLength4,
                                                 .szName7 = data.szName5});
}

void FavoriteManager::CollectPosRst(Body buff) {
  using Reply = STC_GAMECMD_POSITION_MARK_ADD_RECORD_T;
  const auto reply = DataConvert::ByteToStruct<Reply>(buff);
  if (reply.nRst1 != 0) return ShowTip(reply.nRst1, {{Reply::RST_FULL, MB_TEXT::FAVORITE_IS_FULL}});
  AddOrModifyPosData(position_data);
  WarnWithTip(MB_TEXT::COLLECT_OK);
  Dismiss<CollectPosWin>();
}

void FavoriteManager::AddOrModifyPosData(const PositionMark& mark_data) {
  const auto old =
      std::ranges::find_if(FavoriteDataList, MarkAt(mark_data.nPosX1, mark_data.nPosY2));
  if (old != FavoriteDataList.end())
    *old = mark_data;
  else
    FavoriteDataList.insert(FavoriteDataList.begin(), mark_data);
}

void FavoriteManager::DeletePosData(const PositionMark& data) {
  position_data = data;
  Request(CTS_GAMECMD_POSITION_MARK_DEL_RECORD_T{.nPosX3 = data.nPosX1, .nPosY4 = data.nPosY2});
}

void FavoriteManager::DeletePosDataRst(Body buff) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_POSITION_MARK_DEL_RECORD_T>(buff).nRst1 != 0) return;
  const Bytes deleted = DataConvert::StructToByte(position_data);
  const auto found =
      std::ranges::find(FavoriteDataList, deleted, DataConvert::StructToByte<PositionMark>);
  if (found != FavoriteDataList.end()) FavoriteDataList.erase(found);
}
