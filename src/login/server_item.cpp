#include "login/server_item.h"

#include "login/selected_server.h"
#include "shell/windows/window.h"

void ServerItem::InitialData(const ServerInfo& info) {
  now_info = info;
  server_label->SetText(ShownName(info));
  chosen->Show(info.ServerName == CommonData::select_server.ServerName);
}

void ServerItem::SelectServer() {
  ::SelectServer(now_info);
  PelmCmn::SendMessage("LoginManager", "ReSelectServer");
}
