#include "login/account/credential_store.h"

#include <chrono>
#include <future>

#include "engine/platform/credentials.h"
#include "engine/platform/settings.h"
#include "shell/login_state.h"

namespace CredentialStore {

namespace {

std::shared_future<std::string> stored;
std::future<void> saving;
std::stop_source stop;

// What is not saved yet goes into a file instead.
void End() {
  stop.request_stop();
  stored = {};
  saving = {};
  stop = {};
}

[[maybe_unused]] const bool ends_with_login = (WhenLoginIsForgotten(End), true);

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
  if (engine::settings::Text("AccountName").empty()) return;  // there is none to wait for
  stored = std::async(std::launch::async, engine::LoadCredential, engine::DataFolder(),
                      stop.get_token());
}

bool Ready() {
  return !stored.valid() || stored.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::string Load() { return stored.valid() ? stored.get() : ""; }

void Save(const std::string& text) {
  if (Ready() && Load() == text) return;
  End();  // nobody needs the old one any more
  saving = std::async(std::launch::async, engine::SaveCredential, text, engine::DataFolder(),
                      stop.get_token());
  std::promise<std::string> known;
  known.set_value(text);
  stored = known.get_future();
}

}  // namespace CredentialStore
