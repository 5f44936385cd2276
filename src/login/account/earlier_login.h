#pragma once

#include <string>

// Earlier versions kept the login of the last server in one folder for all. Now each has its own.
namespace EarlierLogin {

inline std::string folder;  // where it may lie; "" for the servers that lie there still

// Once the list of servers has come: brings the account's name and the settings, if it was these
// servers that he played on. Not the credential, for any server can send the list of another.
bool TakeOver();

}  // namespace EarlierLogin
