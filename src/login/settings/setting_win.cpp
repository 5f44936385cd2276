#include "login/settings/setting_win.h"

#include <algorithm>

#include "config/tables/tables.h"
#include "config/text_format.h"
#include "engine/platform/platform.h"
#include "engine/scene/world.h"
#include "login/account/modify_pass_win.h"
#include "login/account/register_account_win.h"
#include "login/build_settings.h"
#include "login/selected_server.h"
#include "login/settings/redeem_win.h"
#include "login/settings/stored_settings.h"
#include "login/settings/term_win.h"
#include "net/request.h"
#include "player/player_record.h"
#include "protocol/account.h"
#include "shell/scene/sound_manager.h"
#include "social/mail/composers.h"
#include "store/advertising.h"

namespace {

constexpr const char *kFacebook = "FACEBOOK_PAGE", *kTwitter = "TWITTER_PAGE", *kWiki = "WIKI_PAGE";

enum Page { kAccount, kSettings, kHelp, kAbout };

struct Topic {
  bool& wanted;
  uint32_t help_id;
};

// If several topics are wanted, the first is shown; the others wait until help is opened again.
const Topic kTopics[] = {
    {SettingWin::OpenHelpForce, 1},        {SettingWin::OpenHelpAlliance, 4},
    {SettingWin::OpenHelpArena, 7},        {SettingWin::OpenHelpLimitShop, 8},
    {SettingWin::OpenHelpBT, 3},           {SettingWin::OpenVevuruZovivi, 13},
    {SettingWin::OpenAllianceAssist, 14},  {SettingWin::OpenMarket, 15},
    {SettingWin::OpenAllianceCrystal, 16}, {SettingWin::OpenDragonTamer, 20},
    {SettingWin::OpenDragonSummon, 21},    {SettingWin::OpenCampaign, 2},
    {SettingWin::OpenDestroyer, 18},       {SettingWin::OpenAircraftCarrier, 19},
};

const Topic* WantedTopic() {
  const auto topic = std::ranges::find_if(kTopics, [](const Topic& each) { return each.wanted; });
  return topic == std::end(kTopics) ? nullptr : topic;
}

}  // namespace

void SettingWin::OpenWindow() { ::OpenWindow<SettingWin>().initial_ui = true; }

void SettingWin::OpenHelp(bool& topic) {
  topic = true;
  OpenWindow();
}

void SettingWin::Start() {
  ShowStoredSettings(*bg_music_slider, *other_music_slider, *chk_AlertSound_On, *chk_Alert_On);
  hide_vip_switcher->SetSilently(CommonData::player_online_info.ShowVip == 0);
}

void SettingWin::Update() {
  if (!engine::HasActiveTouch()) StoreVolumes(*bg_music_slider, *other_music_slider);
  if (!std::exchange(initial_ui, false)) return;
  if (WantedTopic()) tabs->SelectSilently(kHelp);
  InitialData();
}

// The player may still be holding a slider.
void SettingWin::Destroyed() {
  if (started()) StoreVolumes(*bg_music_slider, *other_music_slider);
}

void SettingWin::ChangePanel() {
  show_content = false;
  InitialData();
}

void SettingWin::InitialData() {
  switch (tabs->selected()) {
    case kAccount:
      return ShowAccount();
    case kSettings:
      return alert_sound_obj->Show(engine::RunsOn() != engine::Device::kAndroid);
    case kHelp:
      return ShowHelp();
  }
}

void SettingWin::Refresh() {
  if (tabs->selected() == kAccount) ShowAccount();
}

void SettingWin::ShowAccount() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const bool bound = player.BindMail != 0;
  noregister_obj->Show(!bound);
  regisgered_obj->Show(bound);
  if (bound) mail_account->SetText(engine::EscapeMarkup(player.AccountName));
  server_name->SetText(CommonData::select_server.ServerName);
  reader_label->SetText(CommonData::own_server
                            ? "This world runs on your own computer, so nobody else will read it."
                            : "It goes to the people who run this server.");
  facebook_btn->Show(engine::RunsOn() != engine::Device::kIphone &&
                     !BuildSetting(kFacebook).empty());
  twitter_btn->Show(!BuildSetting(kTwitter).empty());
  wiki_btn->Show(!BuildSetting(kWiki).empty());
}

void SettingWin::ShowHelp() {
  if (show_content) return;
  help_grid->Clear();
  int row = 0;
  for (const auto& [id, info] : CommonMB::tables.HelpInfo_Map) {
    help_grid->Row<HelpItem>(FormatText("item{0:D2}", row++)).InitialData(info);
  }
  help_panel->ToStart();
  help_panel->object().Show();
  content_panel->Hide();
  const Topic* topic = WantedTopic();
  if (!topic) return;
  topic->wanted = false;
  const auto info = CommonMB::tables.HelpInfo_Map.find(topic->help_id);
  if (info == CommonMB::tables.HelpInfo_Map.end()) return;
  OpenHelpContentPanel(info->second);
  topics_btn->escapes = false;  // Escape leads back to where the player came from
}

void SettingWin::OpenHelpContentPanel(const HelpInfo& info) {
  help_panel->object().Hide();
  content_panel->Show();
  content_panel->SetAlpha(0);
  engine::BeginFade(*content_panel, 1, .12f);
  help_title->SetText(info.HelpTitle);
  help_content->SetText(info.HelpContent);
  content_drag_panel->ToStart();
  topics_btn->escapes = true;
  show_content = true;
}

void SettingWin::CloseHelpContentPanel() {
  content_panel->Hide();
  help_panel->object().Show();
  show_content = false;
}

void SettingWin::ChangeBgMusicVolume(float volume) { SoundManager::ChangeBgMusicVolume(volume); }
void SettingWin::ChangeOtherMusicVolume(float volume) { SoundManager::SetSoundVolume(volume); }
void SettingWin::OnAlertSoundValueChanged(bool on) { StoreAlertSound(on); }
void SettingWin::OnAlertValueChanged(bool on) { StoreAlert(on); }

void SettingWin::HideVip() {
  display_vip = hide_vip_switcher->on() ? 0 : 1;
  Request(CTS_GAMECMD_SET_VIP_DISPLAY_T{.bDisplay3 = display_vip});
}

void SettingWin::HideVipRst(Body body) {
  uint8_t& shown = CommonData::player_online_info.ShowVip;
  if (DataConvert::ByteToStruct<STC_GAMECMD_SET_VIP_DISPLAY_T>(body).nRst1 == 0)
    shown = display_vip;
  hide_vip_switcher->SetSilently(shown == 0);
}

void SettingWin::RegisterEmail() { ::OpenWindow<RegisterAccountWin>(); }
void SettingWin::ModifyPass() { ::OpenWindow<ModifyPassWin>(); }
void SettingWin::OpenRedeemWin() { ::OpenWindow<RedeemWin>(); }
void SettingWin::OpenTermWin() { ::OpenWindow<TermWin>(); }

void SettingWin::ContactGM() { WriteSpecialMessageWin::OpenWindow().WriteToGM(); }

void SettingWin::FbConnect() { FBManager::ShareForFacebook(); }
void SettingWin::OpenFacebook() { engine::OpenLink(BuildSetting(kFacebook)); }
void SettingWin::OpenTwitter() { engine::OpenLink(BuildSetting(kTwitter)); }
void SettingWin::OpenWiki() { engine::OpenLink(BuildSetting(kWiki)); }

void HelpItem::InitialData(const HelpInfo& info) {
  now_info = info;
  title_label->SetText(info.HelpTitle);
}

void HelpItem::OpenHelpContent() {
  if (auto* window = object().Above<SettingWin>()) window->OpenHelpContentPanel(now_info);
}
