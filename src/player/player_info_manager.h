// Keeps CommonData::player_online_info in step with the server and shows it in the top bar.
#pragma once
#include "net/bytes.h"
#include "player/player_record.h"
#include "player/refresh_callback.h"
#include "shell/manager.h"

class PlayerInfoManager : public Manager<PlayerInfoManager> {
 public:
  void Start() override;

  // ---- the record
  // Windows are redrawn after each message. Anything else that shows the record adds itself here:
  //   manager.RefreshPlayerDataCallBack.Add<&DiamondChip::Refresh>(*this);
  RefreshCallback RefreshPlayerDataCallBack;
  void RefreshPlayerDataUI() { RefreshPlayerDataCallBack(); }

  // For gains and costs that a reply has confirmed, until the server sends new totals.
  void AddDiamonds(uint32_t num);
  void SubDiamonds(uint32_t num);
  void SubRes(uint32_t res_type, uint32_t num);  // by RESOURCE_TYPE

  void GetPlayerInfo();
  void GetPlayerSmpInfo();  // given
  void ProcessPlayerInfo(Body body);
  void GetPlayerSmpInfoRst(Body body);

  // ---- store_links.cpp: pages outside the game
  static void OpenAppUrl();         // the game's page in its store
  static void OpenAppUrlForJump();  // where to get a newer version

  // ---- player_info_manager_top_bar.cpp
  void UpdateTopBarPlayerInfo();
  void RefreshHeadIcon();
  void CheckResStatus();  // from now on, marks resources that are full or at risk
  Routine CheckRes();
  void CheckEquip();  // called when one of the two lists of equipment has come
  void RefreshEquipWarn();
  bool show_equip_warn = false;  // the player has seen what could be improved
  void ShowPlayerInfo();
  void OpenStatus();
  void OpenEnergy();
  void OpenStore();
  void OpenSettings();
  void OpenVip();

  // ---- cards/player_info_manager_cards.cpp
  // Opens the small card (`smp`) or the one that the chat shows.
  void OpenPlayerCardWin(uint64_t account_id, bool smp);
  void OpenPlayerCardWinRst(Body body);

  // ---- player_info_manager_session.cpp
  void ReqKickClientData();  // asks which versions of the client may no longer play
  void ReqKickClientDataRst(Body body);
  void DelayPlayMainMusic(float seconds);
  Routine PlayMainMusic(float seconds);

  Field<Label> DiamondLabel, IronLabel, OilLabel, SiliconLabel, GoldLabel, EnergyLabel;
  Field<Label> level_label, vip_label;
  Field<Sprite> char_icon;
  Field<Slider> exp_slider;
  // These are elsewhere in the scene, in the views that show them.
  Field<Label> WorldEnergyLabel;
  Field<Object> equip_prompt;

  BOOST_DESCRIBE_CLASS(PlayerInfoManager, (),
                       (Start, RefreshPlayerDataUI, GetPlayerInfo, RefreshHeadIcon, CheckResStatus,
                        CheckRes, CheckEquip, RefreshEquipWarn, ShowPlayerInfo, OpenStatus,
                        OpenEnergy, OpenStore, OpenSettings, OpenVip, ReqKickClientData,
                        DelayPlayMainMusic, PlayMainMusic, DiamondLabel, IronLabel, OilLabel,
                        SiliconLabel, GoldLabel, EnergyLabel, level_label, vip_label, char_icon,
                        exp_slider),
                       (), ())

 private:
  void CheckResColor(Label& label, uint32_t building_type, uint32_t amount, uint32_t protect);

  bool SmpPlayerCardWin = false;
  bool showad = false;  // the next record starts the install counter, ads and the offer wall
  uint32_t all_equip_ready = 0;
};
