#pragma once

#include "config/tables/help_tables.h"
#include "net/bytes.h"
#include "shell/login_state.h"
#include "shell/windows/window.h"

// Account, settings, help and what this game is. Other windows open it at a help topic:
//   SettingWin::OpenHelp(SettingWin::OpenHelpArena);
class SettingWin : public Window {
 public:
  static constexpr const char* kPath = "Setting/SettingWin";
  static void OpenWindow();
  static void OpenHelp(bool& topic);

  // The topics. Each is true from OpenHelp() until it is shown.
  static inline bool& OpenHelpForce = PerLogin<bool>();
  static inline bool& OpenHelpAlliance = PerLogin<bool>();
  static inline bool& OpenHelpArena = PerLogin<bool>();
  static inline bool& OpenHelpLimitShop = PerLogin<bool>();
  static inline bool& OpenHelpBT = PerLogin<bool>();
  static inline bool& OpenVevuruZovivi = PerLogin<bool>();
  static inline bool& OpenAllianceAssist = PerLogin<bool>();
  static inline bool& OpenMarket = PerLogin<bool>();
  static inline bool& OpenAllianceCrystal = PerLogin<bool>();
  static inline bool& OpenDragonTamer = PerLogin<bool>();
  static inline bool& OpenDragonSummon = PerLogin<bool>();
  static inline bool& OpenCampaign = PerLogin<bool>();
  static inline bool& OpenDestroyer = PerLogin<bool>();
  static inline bool& OpenAircraftCarrier = PerLogin<bool>();

  void Start() override;
  void Update() override;
  void Destroyed() override;
  void InitialData();
  void Refresh() override;
  void ChangePanel();

  // ---- account and what leads out of the game
  void RegisterEmail();
  void ModifyPass();
  void OpenRedeemWin();
  void OpenTermWin();
  void ContactGM();
  void FbConnect();  // given
  void OpenFacebook();
  void OpenTwitter();
  void OpenWiki();

  // ---- settings
  void ChangeBgMusicVolume(float volume);
  void ChangeOtherMusicVolume(float volume);
  void OnAlertSoundValueChanged(bool on);
  void OnAlertValueChanged(bool on);
  void HideVip();
  void HideVipRst(Body body);

  // ---- help
  void OpenHelpContentPanel(const HelpInfo& info);
  void CloseHelpContentPanel();

  Field<engine::Tabs> tabs;
  Field<Object> noregister_obj, regisgered_obj;
  Field<Label> server_name, mail_account, reader_label;
  Field<Object> facebook_btn, twitter_btn, wiki_btn;
  Field<Slider> bg_music_slider, other_music_slider;
  Field<CheckBox> chk_AlertSound_On, chk_Alert_On, hide_vip_switcher;
  Field<Object> alert_sound_obj;
  Field<Scroll> help_panel, content_drag_panel;
  Field<List> help_grid;
  Field<Object> content_panel;
  Field<Button> topics_btn;
  Field<Label> help_title, help_content;

  BOOST_DESCRIBE_CLASS(SettingWin, (Window),
                       (ChangePanel, RegisterEmail, ModifyPass, OpenRedeemWin, OpenTermWin,
                        ContactGM, FbConnect, OpenFacebook, OpenTwitter, OpenWiki,
                        ChangeBgMusicVolume, ChangeOtherMusicVolume, OnAlertSoundValueChanged,
                        OnAlertValueChanged, HideVip, HideVipRst, CloseHelpContentPanel, tabs,
                        noregister_obj, regisgered_obj, server_name, mail_account, reader_label,
                        facebook_btn, twitter_btn, wiki_btn, bg_music_slider, other_music_slider,
                        chk_AlertSound_On, chk_Alert_On, hide_vip_switcher, alert_sound_obj,
                        help_panel, content_drag_panel, help_grid, content_panel, topics_btn,
                        help_title, help_content),
                       (), ())

 private:
  void ShowAccount();
  void ShowHelp();

  bool initial_ui = true;
  bool show_content = false;
  uint8_t display_vip = 1;
};

// A topic in the list of the help.
class HelpItem : public Component {
 public:
  void InitialData(const HelpInfo& info);
  void OpenHelpContent();

  Field<Label> title_label;
  BOOST_DESCRIBE_CLASS(HelpItem, (), (OpenHelpContent, title_label), (), ())

 private:
  HelpInfo now_info;
};
