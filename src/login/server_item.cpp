#include "login/server_item.h"

#include "login/login_manager.h"
#include "login/selected_server.h"

void ServerItem::InitialData(const ServerInfo& info) {
  now_info = info;
  server_label->SetText(ShownName(info));
  chosen->Show(info.ServerName == CommonData::select_server.ServerName);
}

void ServerItem::SelectServer() {
  ::SelectServer(now_info);
  if (auto* login = engine::FindFirst<LoginManager>()) login->ReSelectServer();
}
