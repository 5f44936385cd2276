#include "login/account/account_manage_win.h"

#include "config/tips.h"
#include "login/account/account.h"
#include "login/account/new_password.h"
#include "net/request.h"
#include "player/player_record.h"
#include "protocol/account.h"
#include "shell/format/input_rules.h"
#include "shell/windows/notices.h"

void AccountManageWin::Created() {
  const CMN_PLAYER_CARD_INFO& player = CommonData::player_online_info;
  const bool bound = player.BindMail != 0;
  if (bound) account_mail->SetText(player.AccountName);
  account_mail->Enable(!bound);
  register_desc->Show(!bound);
  register_btn->Show(!bound);
  old_pass_row->Show(bound);
  modify_pass_btn->Show(bound);
  band_btn->Show(bound && CommonData::NowOpenUDID != CommonData::AccountBandMac);
}

void AccountManageWin::MailInputCheck() {
  const std::string& mail = account_mail->text();
  if (!mail.empty() && !PelmCmn::CheckMailFormat(mail)) account_mail->SetText("");
}

bool AccountManageWin::EntriesFit() {
  const std::string &password = new_pass->text(), &confirmed = confirm_pass->text();
  return PelmCmn::CheckPassFormat(password) && PelmCmn::CheckPassFormat(confirmed) &&
         PelmCmn::CheckMailFormat(account_mail->text()) && SamePassword(password, confirmed);
}

void AccountManageWin::RegisterMailAccount() {
  if (!EntriesFit()) return;
  modifies_ = false;
  BindMail(account_mail->text(), new_pass->text(), CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT);
}

void AccountManageWin::ModifyPass() {
  if (!EntriesFit()) return;
  if (old_pass->text().empty()) {
    return WarnWithTip(MB_TEXT::OLD_PASS_WRONG);
  }
  modifies_ = true;
  ChangePassword(new_pass->text(), old_pass->text(), CTS_GAMECMD_OPERATE_REGISTER_ACCOUNT);
}

void AccountManageWin::MailAccountRst(Body body) {
  using Reply = STC_GAMECMD_OPERATE_REGISTER_ACCOUNT_T;
  const int32_t result = DataConvert::ByteToStruct<Reply>(body).nRst1;
  const int32_t done = modifies_ ? MB_TEXT::MODIFY_PASS_OK : MB_TEXT::REGISTER_MAIL_ACCOUNT_OK;
  ShowTip(result, {{Reply::RST_OK, done},
                   {Reply::RST_OLD_PASS_ERR, MB_TEXT::OLD_PASS_WRONG},
                   {Reply::RST_MAIL_REGISGERED, MB_TEXT::THE_MAIL_REGISTERED}});
  if (result != Reply::RST_OK) return;
  AccountChanged();
  DismissPanel();
}

void AccountManageWin::BandUdid() {
  if (CommonData::NowOpenUDID.empty()) return;
  Request(CTS_GAMECMD_OPERATE_BIND_DEVICE_T{.szMAC4 = CommonData::NowOpenUDID});
}

void AccountManageWin::BandUdidRst(Body body) {
  if (DataConvert::ByteToStruct<STC_GAMECMD_OPERATE_BIND_DEVICE_T>(body).nRst1 != 0) return;
  CommonData::AccountBandMac = CommonData::NowOpenUDID;
  DismissPanel();
}
