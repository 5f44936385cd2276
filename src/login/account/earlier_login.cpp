#include "login/account/earlier_login.h"

#include "engine/platform/files.h"
#include "engine/platform/settings.h"

bool EarlierLogin::TakeOver() {
  if (folder.empty() || engine::settings::Has("AccountName")) return false;
  const std::string earlier = engine::ReadFile(folder + "/settings").value_or("");
  const std::string list = "server_list\t" + engine::settings::Text("server_list") + "\n";
  if (earlier.find(list) == std::string::npos) return false;
  engine::WriteFile(engine::DataFolder() + "/settings", earlier);
  engine::settings::Reload();
  engine::settings::Remove("AccountPass");
  return true;
}
