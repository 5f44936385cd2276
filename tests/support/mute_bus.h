// A desktop whose keyring never answers, for as long as this lives.
#pragma once
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/platform/files.h"

class MuteBus {
 public:
  MuteBus() {
    const std::string path = engine::DataFolder() + "/bus";
    sockaddr_un at{AF_UNIX, {}};
    path.copy(at.sun_path, sizeof at.sun_path - 1);
    bind(socket_, reinterpret_cast<sockaddr*>(&at), sizeof at);
    listen(socket_, 4);
    setenv("DBUS_SESSION_BUS_ADDRESS", ("unix:path=" + path).c_str(), 1);
  }
  MuteBus(const MuteBus&) = delete;
  ~MuteBus() {
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
    close(socket_);
  }

 private:
  int socket_ = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
};
