#pragma once
#include "net/bytes.h"
#include "player/player_record.h"
#include "player/refresh_callback.h"
#include "shell/manager.h"

// Keeps CommonData::player_online_info in step with the server and shows it in the top bar.
class PlayerInfoManager : public Manager<PlayerInfoManager> {
 public:
  // Windows with a strip of resources add their own redraw:
  //   manager.RefreshPlayerDataCallBack.Add<&BarracksWin::ShowResources>(*this);
  RefreshCallback RefreshPlayerDataCallBack;
  void RefreshPlayerDataUI() { RefreshPlayerDataCallBack(); }

  // Gains and costs that a reply has confirmed. The server's next word on them counts.
  void AddDiamonds(uint32_t num);
  void SubDiamonds(uint32_t num);
  void SubRes(uint32_t res_type, uint32_t num);  // by RESOURCE_TYPE

  void Start() override;
  void GetPlayerInfo();
  void GetPlayerSmpInfo();
  void ProcessPlayerInfo(Body body);
  void GetPlayerSmpInfoRst(Body body);

  // ---- store_links.cpp: pages outside the game
  static void OpenAppUrl();         // the game's own in its store
  static void OpenAppUrlForJump();  // newer versions of it

  BOOST_DESCRIBE_CLASS(PlayerInfoManager, (), (RefreshPlayerDataUI, Start, GetPlayerInfo), (), ())
};
