#include "login/notice_windows.h"

#include "engine/platform/platform.h"
#include "login/build_settings.h"
#include "player/player_info_manager.h"

void NoticeWin::Created() {
  object().Child<Object>("renew_btn")->Show(!BuildSetting("UPDATE_PAGE").empty());
}

void NoticeWin::OpenRenewURL() { PlayerInfoManager::OpenAppUrlForJump(); }

void NoticeWin::QuitGame() { engine::Quit(); }

void ShowNotice(const std::string& layout) {
  if (Object* notice = PelmCmn::GetObjFromPrefab(layout)) notice->Call("RevealPanel");
}

void ShowBulletin(const std::string& title, const std::string& text) {
  auto& bulletin = OpenPopUp<BulletinWin>();
  bulletin.title_label->SetText(title);
  bulletin.text_label->SetText(text);
  bulletin.RevealPanel();
}
