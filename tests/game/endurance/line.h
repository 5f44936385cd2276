// The line to the server, controlled by the test: client = TcpMsger(line.Over(client.dial)).
#pragma once
#include "net/link.h"

class Line {
 public:
  Dial Over(Dial way) {
    return [this, way](const std::string& address, uint16_t port) {
      ++dialled;
      return std::make_unique<End>(*this, way(address, port));
    };
  }

  // Ends all present connections. What they held back is lost.
  void Cut() { ++cuts_; }

  bool held = false;  // while true, nothing gets through in either direction
  int dialled = 0;

 private:
  class End : public Link {
   public:
    End(Line& line, std::unique_ptr<Link> link) : line_(line), link_(std::move(link)) {}

    bool Connected() override { return !line_.held && link_->Connected(); }
    std::optional<size_t> Receive(std::span<uint8_t> to) override {
      if (cut() || !Send({})) return std::nullopt;
      return line_.held ? 0 : link_->Receive(to);
    }
    bool Send(Body bytes) override {
      unsent_.insert(unsent_.end(), bytes.begin(), bytes.end());
      return line_.held || cut() || link_->Send(std::exchange(unsent_, {}));
    }

   private:
    bool cut() const { return line_.cuts_ != cuts_before_; }

    Line& line_;
    const int cuts_before_ = line_.cuts_;
    std::unique_ptr<Link> link_;
    Bytes unsent_;
  };

  int cuts_ = 0;
};
