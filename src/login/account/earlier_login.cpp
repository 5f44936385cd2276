#include "login/account/earlier_login.h"

#include "engine/platform/files.h"
#include "engine/platform/settings.h"

bool EarlierLogin::TakeOver() {
  if (folder.empty() || engine::settings::Has("AccountName")) return false;
  const std::string earlier = engine::ReadFile(folder + "/settings").value_or("");
  const std::string list = "server_list\t" + engine::settings::Text("server_list") + "\n";
  const size_t name = earlier.find("AccountName\t");
  if (earlier.find(list) == std::string::npos || name == std::string::npos) return false;
  // The game's own servers keep their accounts there too, and a server elsewhere may send their
  // list: it learns no name that is theirs.
  const size_t from = earlier.find('\t', name) + 1;
  const std::string quoted = '"' + earlier.substr(from, earlier.find('\n', from) - from) + '"';
  const std::string own = engine::ReadFile(folder + "/accounts.json").value_or("");
  if (own.find(quoted) != std::string::npos) return false;
  engine::WriteFile(engine::DataFolder() + "/settings", earlier);
  engine::settings::Reload();
  engine::settings::Remove("AccountPass");
  return true;
}
