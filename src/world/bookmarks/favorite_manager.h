// The player's bookmarks on the map. The server stores them; the list changes once it has agreed.
#pragma once
#include <vector>

#include "protocol/world.h"
#include "shell/manager.h"

class FavoriteManager : public Manager<FavoriteManager> {
 public:
  std::vector<PositionMark> FavoriteDataList;  // the newest first
  bool CheckCollectPos(uint32_t posx, uint32_t poxy) const;

  void Start() override { GetFavoriteData(); }
  void GetFavoriteData();
  void GetFavoriteDataRst(Body buff);

  void CollectPos(const PositionMark& data);  // adds a mark, or changes an old one's name and type
  void CollectPosRst(Body buff);
  void AddOrModifyPosData(const PositionMark& mark_data);

  void DeletePosData(const PositionMark& data);
  void DeletePosDataRst(Body buff);

  BOOST_DESCRIBE_CLASS(FavoriteManager, (), (GetFavoriteData), (), ())

 private:
  PositionMark position_data;  // of the last request: a reply doesn't say what it answers
};
