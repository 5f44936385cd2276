#pragma once

#include "config/tables/server_tables.h"
#include "shell/engine_names.h"

// A server in the list of the login scene.
class ServerItem : public Component {
 public:
  void InitialData(const ServerInfo& info);
  void SelectServer();

  Field<Label> server_label;
  Field<Object> chosen;
  BOOST_DESCRIBE_CLASS(ServerItem, (), (SelectServer, server_label, chosen), (), ())

 private:
  ServerInfo now_info;
};
