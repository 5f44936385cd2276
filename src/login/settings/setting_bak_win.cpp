#include "login/settings/setting_bak_win.h"

#include "config/build_variant.h"
#include "engine/platform/platform.h"
#include "engine/platform/sound.h"
#include "engine/scene/world.h"
#include "login/selected_server.h"
#include "login/settings/stored_settings.h"
#include "net/request.h"
#include "player/player_record.h"
#include "protocol/account.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/window.h"
#include "social/mail/composers.h"

void SettingBakWin::Created() {
  const bool other_store = CommonData::VERSION == VERSION_91;
  btn_91->Show(other_store);
  quit_btn->Show(other_store);
  account_btn->Show(!other_store);
}

void SettingBakWin::Start() {
  now_server->SetText(CommonData::select_server.ServerName);
  ShowStoredSettings(*bg_music_slider, *other_music_slider, *chk_AlertSound_On, *chk_Alert_On);
  show_vip_On->SetSilently(CommonData::player_online_info.ShowVip == 1);
}

void SettingBakWin::Update() {
  if (!engine::HasActiveTouch()) StoreVolumes(*bg_music_slider, *other_music_slider);
}

void SettingBakWin::Destroyed() {
  if (started()) StoreVolumes(*bg_music_slider, *other_music_slider);
}

void SettingBakWin::ChangeBgMusicVolume(float volume) { SoundManager::ChangeBgMusicVolume(volume); }
void SettingBakWin::OnAlertSoundValueChanged(bool on) { StoreAlertSound(on); }
void SettingBakWin::OnAlertValueChanged(bool on) { StoreAlert(on); }

// Only the click gets its new volume at once; the other sounds follow at the next start.
void SettingBakWin::ChangeOtherMusicVolume(float volume) {
  engine::Sound("ClickMusic").SetVolume(volume);
}

void SettingBakWin::OnShowVipChanged(bool on) {
  Request(CTS_GAMECMD_OPERATE_SET_VIP_DISPLAY_T{.bVipDisplay3 = on});
}

void SettingBakWin::OnShowVipChangedRst(Body body) {
  const auto reply = DataConvert::ByteToStruct<STC_GAMECMD_OPERATE_SET_VIP_DISPLAY_T>(body);
  if (reply.nRst1 == 0) CommonData::player_online_info.ShowVip = reply.bVipDisplay2;
}

void SettingBakWin::OpenAccountManageWin() {
  if (Object* window = PelmCmn::GetObjFromPrefab("AccountManageWin")) window->Call("RevealPanel");
}

void SettingBakWin::Open91Platform() { PelmCmn::SendMessage("91Manager", "Open91Platform"); }
void SettingBakWin::GmMail() { PelmCmn::GetObjFromPrefab(WriteMessageWin::kPath); }
void SettingBakWin::QuitGame() { engine::Quit(); }
