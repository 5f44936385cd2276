#pragma once

#include "server/core/world_file.h"

// Who may log in. An account is valid for both worlds, and has a city of its own in each.
namespace server {

struct Login {
  std::string name{};
  bool bound = false;  // the name is an e-mail address
  // Hashed: each of them is as good as a password.
  std::string credential{}, device{};
};

class Accounts {
 public:
  // The name of an account whose owner has not chosen one, until an e-mail address is bound to it.
  static constexpr const char* kNoName = "player10001";

  Game::Loaded Open(const std::filesystem::path& file);
  void Save();

  // Accounts are known by their numbers, which count from 1; 0 means none.
  uint32_t Named(const std::string& name) const;
  uint32_t Add(Login login);
  Login& at(uint32_t number) { return book_.logins.at(number - 1); }
  const Login& at(uint32_t number) const { return book_.logins.at(number - 1); }
  uint32_t size() const { return static_cast<uint32_t>(book_.logins.size()); }
  // False without an e-mail address, and if the password was lost: the next login then sets it.
  bool HasPassword(uint32_t number) const;
  void SetCredential(uint32_t number, const std::string& credential);
  bool VerifyCredential(uint32_t number, const std::string& credential);

  // The account that logged in last, or will be the first to.
  uint32_t playing() const { return book_.playing; }
  void SetPlaying(uint32_t number);

 private:
  struct Book {
    std::vector<Login> logins{};
    uint32_t playing = 1;
  };
  Book book_;
  WorldFile file_;
};

std::string HashSecret(const std::string& secret);
bool VerifySecret(const std::string& hash, const std::string& secret);

// What a world knows about its connection, in its Registry.
struct Connected {
  Accounts* accounts = nullptr;
  bool online = false;
};

}  // namespace server
