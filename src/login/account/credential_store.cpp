#include "login/account/credential_store.h"

#include <chrono>
#include <future>
#include <optional>

#include "engine/platform/credentials.h"
#include "engine/platform/settings.h"
#include "login/account/account.h"
#include "shell/login_state.h"

namespace CredentialStore {

namespace {

std::shared_future<std::string> stored;
std::future<void> saving;
std::stop_source stop;
std::optional<std::chrono::steady_clock::time_point> awaited_since;

// Ends reading and saving. A credential that isn't saved yet goes into a file instead.
void End() {
  stop.request_stop();
  stored = {};
  saving = {};
  stop = {};
  awaited_since = {};
}

[[maybe_unused]] const bool ends_with_login = (OnForgetLogin(End), true);

// Earlier versions kept the credential among the settings.
void MigrateCredential() {
  constexpr const char* kOldSetting = "AccountPass";
  if (!engine::settings::Has(kOldSetting)) return;
  if (engine::LoadCredential(engine::DataFolder(), {}, /*may_ask=*/false).empty()) {
    engine::SaveCredential(engine::settings::Text(kOldSetting));
  }
  engine::settings::Remove(kOldSetting);
}

}  // namespace

void Prepare() {
  MigrateCredential();
  const std::string account = engine::settings::Text("AccountName");
  if (account.empty()) return;  // there is no credential to wait for
  stored = std::async(std::launch::async, engine::LoadCredential, engine::DataFolder(),
                      stop.get_token(), /*may_ask=*/HasPassword(account));
}

bool Ready() {
  if (!stored.valid() || stored.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
    return true;
  // The question for the keyring may be hidden behind the game. Give up before the veil does: after
  // half a minute, it would say that the server didn't answer.
  const auto now = std::chrono::steady_clock::now();
  if (!awaited_since) awaited_since = now;
  if (now - *awaited_since > std::chrono::seconds(25)) stop.request_stop();
  return false;
}

std::string Load() { return stored.valid() ? stored.get() : ""; }

void Save(const std::string& text) {
  if (Ready() && Load() == text) return;
  End();  // the old credential is no longer needed
  saving = std::async(std::launch::async, engine::SaveCredential, text, engine::DataFolder(),
                      stop.get_token());
  std::promise<std::string> known;
  known.set_value(text);
  stored = known.get_future();
}

}  // namespace CredentialStore
