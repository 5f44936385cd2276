#pragma once

#include "net/bytes.h"
#include "shell/engine_names.h"

// The settings as an earlier client showed them: one panel that slides in.
class SettingBakWin : public Component {
 public:
  void Created() override;
  void Start() override;
  void Update() override;
  void Destroyed() override;
  void RevealPanel() { tween_position->PlayForward(); }
  void DismissPanel() { object().Destroy(); }

  void ChangeBgMusicVolume(float volume);
  void ChangeOtherMusicVolume(float volume);
  void OnAlertSoundValueChanged(bool on);
  void OnAlertValueChanged(bool on);
  void OnShowVipChanged(bool on);
  void OnShowVipChangedRst(Body body);
  void OpenAccountManageWin();
  void Open91Platform();
  void GmMail();
  void QuitGame();

  Field<Tween> tween_position;
  Field<Label> now_server;
  Field<Slider> bg_music_slider, other_music_slider;
  Field<CheckBox> chk_AlertSound_On, chk_Alert_On, show_vip_On;
  Field<Object> btn_91, quit_btn, account_btn;
  BOOST_DESCRIBE_CLASS(SettingBakWin, (),
                       (RevealPanel, DismissPanel, ChangeBgMusicVolume, ChangeOtherMusicVolume,
                        OnAlertSoundValueChanged, OnAlertValueChanged, OnShowVipChanged,
                        OnShowVipChangedRst, OpenAccountManageWin, Open91Platform, GmMail, QuitGame,
                        tween_position, now_server, bg_music_slider, other_music_slider,
                        chk_AlertSound_On, chk_Alert_On, show_vip_On, btn_91, quit_btn,
                        account_btn),
                       (), ())
};
