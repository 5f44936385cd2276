#include "login/account/credential_store.h"

#include <chrono>
#include <future>

#include "engine/platform/credentials.h"
#include "engine/platform/settings.h"

namespace CredentialStore {

namespace {

std::shared_future<std::string> stored;

// Earlier versions kept it among the settings.
void MoveOldOne() {
  constexpr const char* kOldPlace = "AccountPass";
  if (!engine::settings::Has(kOldPlace)) return;
  if (engine::LoadCredential().empty()) {
    engine::SaveCredential(engine::settings::Text(kOldPlace));
  }
  engine::settings::Remove(kOldPlace);
}

}  // namespace

void Prepare() {
  MoveOldOne();
  stored = std::async(std::launch::async, engine::LoadCredential).share();
}

bool Ready() {
  return stored.valid() && stored.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::string Load() {
  if (!stored.valid()) Prepare();
  return stored.get();
}

void Save(const std::string& text) {
  if (Load() == text) return;
  engine::SaveCredential(text);
  std::promise<std::string> saved;
  saved.set_value(text);
  stored = saved.get_future().share();
}

}  // namespace CredentialStore
