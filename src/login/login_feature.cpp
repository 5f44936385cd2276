#include "login/login_feature.h"

#include "config/player_facts.h"
#include "engine/scene/register.h"
#include "login/account/account.h"
#include "login/account/account_manage_win.h"
#include "login/account/modify_pass_win.h"
#include "login/account/new_password.h"
#include "login/account/register_account_win.h"
#include "login/loading_win.h"
#include "login/login_answers.h"
#include "login/login_manager.h"
#include "login/notice_windows.h"
#include "login/relogin_manager.h"
#include "login/selected_server.h"
#include "login/server_item.h"
#include "login/settings/redeem_win.h"
#include "login/settings/setting_bak_win.h"
#include "login/settings/setting_win.h"
#include "login/settings/term_win.h"
#include "net/game_logic.h"
#include "net/hooks.h"

namespace {

void RegisterClasses() {
  using engine::Register;
  Register<LoginManager>("LoginManager");
  Register<ServerItem>("ServerItem");
  Register<LoadingWin>("LoadingWin");
  Register<NoticeWin>("NoticeWin");
  Register<BulletinWin>("BulletinWin");
  Register<TermWin>("TermWin");
  Register<NewPassword>("NewPassword");
  Register<ReLoginManager>("ReLoginManager");
  Register<SettingWin>("SettingWin");
  Register<HelpItem>("HelpItem");
  Register<RegisterAccountWin>("RegisterAccountWin");
  Register<ModifyPassWin>("ModifyPassWin");
  Register<RedeemWin>("RedeemWin");
  Register<SettingBakWin>("SettingBakWin");
  Register<AccountManageWin>("AccountManageWin");
}

void SetLoginHooks() {
  net_hooks.SelectedServer = [] {
    const SERVER_UNIT& server = CommonData::select_server;
    return ServerAddress{server.ServerIP, server.ServerIPV6, server.ServerPort,
                         server.ServerIsFull != 0};
  };
  net_hooks.SetServerVersion = [](const std::string& version) {
    CommonData::select_server.ServerVersion = version;
  };
  net_hooks.TakeLoginAnswer = TakeLoginAnswer;
}

}  // namespace

void AddLoginFeature() {
  RegisterClasses();
  OnReply<&RegisterAccountRst>(GAMECMD_REGISTER_ACCOUNT);
  OnReplyWhileOpen(GAMECMD_REGISTER_ACCOUNT, ModifyPassWin::kPath, "ModifyPassRst");
  OnReplyWhileOpen(GAMECMD_REGISTER_ACCOUNT, RegisterAccountWin::kPath, "RegisterMailAccountRst");
  OnReplyWhileOpen(GAMECMD_SET_VIP_DISPLAY, SettingWin::kPath, "HideVipRst");
  OnReplyWhileOpen(GAMECMD_USE_CARD, RedeemWin::kPath, "ReqRedeemRst");
  OnReplyWhileOpen(CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT, "AccountManageWin", "MailAccountRst");
  OnReplyWhileOpen(CTS_GAMECMD_OPERATE_BIND_DEVICE, "AccountManageWin", "BandUdidRst");
  OnReplyWhileOpen(CTS_GAMECMD_OPERATE_SET_VIP_DISPLAY, "SettingBakWin", "OnShowVipChangedRst");
  SetLoginHooks();
  player_facts.selected_server = [] { return CommonData::select_server.ServerID; };
}
