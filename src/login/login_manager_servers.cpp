#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/draw/ahead.h"
#include "login/login_manager.h"
#include "login/selected_server.h"
#include "login/server_item.h"
#include "login/sliding_panel.h"
#include "shell/windows/notices.h"

void LoginManager::InitialServerList() {
  const ServerInfo* server = ChooseServer(CommonData::select_server.ServerName);
  engine::HoldPicture();
  inner_obj->Show(server != nullptr);
  if (!server) return;
  SelectServer(*server);
  server_name_label->SetText(ShownName(*server));
}

void LoginManager::ListServers() {
  server_list_grid->Clear();
  int position = 0;
  for (const ServerInfo* server : ServersByPriority()) {
    server_list_grid->Row<ServerItem>("head" + std::to_string(++position)).InitialData(*server);
  }
}

void LoginManager::OpenServerListWin() {
  ListServers();
  SlideIn(*server_list_panel);
}

void LoginManager::DismissServerListWin() {
  SlideOut(*server_list_panel, [this] { server_list_grid->Clear(); });
}

void LoginManager::ReSelectServer() {
  InitialServerList();
  ListServers();  // the tick is seen beside the new one while the list slides out
  DismissServerListWin();
}

// The account is on another server than the chosen one, so connect to that. The account is saved
// only once that server has accepted it; otherwise a mistyped one could replace the player's own.
void LoginManager::EnterCorrectServer(uint32_t server_id) {
  if (sent_on) return WarnWithTip(MB_TEXT::LOGIN_ERR);  // the servers send the player in circles
  for (const auto& [name, server] : CommonMB::tables.ServerInfo_Map) {
    if (static_cast<uint32_t>(server.ServerID) != server_id) continue;
    CommonData::select_server.ServerName = name;
    InitialServerList();
    Connect(ConnectOKCallBack);
    sent_on = true;
    return;
  }
  WarnWithTip(MB_TEXT::LOGIN_ERR);  // the list has no such server
}
