#pragma once

#include <string>

#include "net/bytes.h"
#include "protocol/account.h"
#include "shell/login_state.h"

namespace CommonData {
// Two device ids, each as good as a password: never show or log them. The first is this device's,
// once it has created an account; the second is the one that the server has bound to the account.
inline std::string& NowOpenUDID = PerLogin<std::string>();
inline std::string& AccountBandMac = PerLogin<std::string>();
}  // namespace CommonData

// A password as it is sent and stored: the 32 hex digits of its MD5.
std::string PasswordCredential(const std::string& password);
// Only accounts with an e-mail address have a password. Others log in with the credential of "".
bool HasPassword(const std::string& account);

// Both use the account in CommonData::player_online_info.
void SendLogin();
void SaveAccount();  // for the next start

// Both ask the server. Once it agrees, the next login uses what was sent, whatever the player has
// typed since. `number` is the message to send: the windows of an earlier client use another one.
void BindMail(const std::string& mail, const std::string& password,
              uint32_t number = GAMECMD_REGISTER_ACCOUNT);
void ChangePassword(const std::string& password, const std::string& old_password,
                    uint32_t number = GAMECMD_REGISTER_ACCOUNT);
void AccountChanged();               // called once the server has agreed to a change
void RegisterAccountRst(Body body);  // takes the reply, even if the window has been closed

// Called when the server refuses a login that used to work: it may have agreed to a change whose
// reply was lost. Then this switches to the changed login and returns true: it is to be tried. If
// that is refused too, the next call switches back and returns false.
bool TryChangedAccount();
// Called when a login was accepted. If it was the changed one, saves it and tells the player.
void AccountAccepted();
