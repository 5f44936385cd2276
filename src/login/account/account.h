#pragma once

#include <string>

#include "net/bytes.h"
#include "protocol/account.h"
#include "shell/login_state.h"

namespace CommonData {
// Two ids of devices, each as good as a password: never shown, never logged. The first is this
// device, once it has made an account; the second is the one that the server knows the account by.
inline std::string& NowOpenUDID = OfThisLogin<std::string>();
inline std::string& AccountBandMac = OfThisLogin<std::string>();
}  // namespace CommonData

// A password as it travels and is kept: the 32 digits of its MD5.
std::string PasswordCredential(const std::string& password);
// Whether it has one: an account without an e-mail address logs in with the credential of "".
bool HasPassword(const std::string& account);

// Both take the account of the player's record.
void SendLogin();
void SaveAccount();  // for the next start

// Both ask the server. What was sent is what the next login uses once it agrees, whatever the
// player has written since. An earlier client used another number for the same message.
void BindMail(const std::string& mail, const std::string& password,
              uint32_t number = GAMECMD_REGISTER_ACCOUNT);
void ChangePassword(const std::string& password, const std::string& old_password,
                    uint32_t number = GAMECMD_REGISTER_ACCOUNT);
void AccountChanged();               // it has agreed
void RegisterAccountRst(Body body);  // its reply, heard even when the window that asked is closed

// The server knows this login no more. It may have agreed to a change and its answer was lost: true
// when the one that was asked for is to be tried. Refused as well, it gives way to the former one.
bool TryChangedAccount();
void AccountTaken();  // the server has let it in; what had to be tried is told as its answer would
