#include "engine/platform/credentials.h"

#include <libsecret/secret.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <unistd.h>

#include <boost/algorithm/hex.hpp>
#include <condition_variable>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>

#include "engine/platform/files.h"
#include "engine/platform/log.h"

namespace engine {

namespace {

std::string Random(size_t size) {
  std::string bytes(size, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(size)) != 1)
    throw std::runtime_error("This system provides no random numbers");
  return bytes;
}

// ---- the key of the files

std::optional<std::string> ReadKey(const std::string& file) {
  const auto key = ReadFile(file);
  return key && key->size() >= 32 ? std::optional(key->substr(0, 32)) : std::nullopt;
}

// Earlier versions derived the key from the ids of the machine and the user.
std::string EarlierKey(const std::string& folder) {
  std::string machine;
  for (const std::string& file : {std::string("/etc/machine-id"),
                                  std::string("/var/lib/dbus/machine-id"), folder + "/machine"})
    if (machine.empty()) machine = ReadKey(file).value_or("");
  const std::string from = "quendirt\ncredential\n" + std::to_string(getuid()) + "\n";
  std::string key(32, '\0');
  if (!HMAC(EVP_sha256(), machine.data(), static_cast<int>(machine.size()),
            reinterpret_cast<const unsigned char*>(from.data()), from.size(),
            reinterpret_cast<unsigned char*>(key.data()), nullptr))
    throw std::runtime_error("OpenSSL cannot make a key");
  return key;
}

// Random, and kept away from the files, so that a copy of the data folder doesn't give away the
// login.
std::string Key(const std::string& folder) {
  const std::string file = StateFolder() + "/key";
  if (const auto key = ReadKey(file)) return *key;
  std::error_code ignored;  // if this fails, writing the key will say why
  std::filesystem::create_directories(StateFolder(), ignored);
  const std::string key = Random(32);
  try {
    WriteFile(file, key);
  } catch (const WriteError& error) {
    Log(error.what());
    return EarlierKey(folder);
  }
  return key;
}

// ---- the files: a nonce, a tag and the text, under AES-256-GCM

constexpr int kNonceSize = 12, kTagSize = 16;

// Encrypts or decrypts; nullopt: the tag doesn't match.
std::optional<std::string> Crypt(bool encrypt, std::string_view key, std::string_view nonce,
                                 std::string& tag, std::string_view text) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  const auto bytes = [](std::string_view s) {
    return reinterpret_cast<const unsigned char*>(s.data());
  };
  std::string out(text.size(), '\0');
  int size = 0;
  const bool done =
      EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce),
                        encrypt) &&
      (encrypt || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data())) &&
      EVP_CipherUpdate(cipher.get(), reinterpret_cast<unsigned char*>(out.data()), &size,
                       bytes(text), static_cast<int>(text.size())) &&
      EVP_CipherFinal_ex(cipher.get(), reinterpret_cast<unsigned char*>(out.data()) + size,
                         &size) &&
      (!encrypt || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()));
  if (!done) return std::nullopt;
  return out;
}

void SaveToFile(const std::string& folder, const std::string& name, const std::string& text) {
  const std::string nonce = Random(kNonceSize);
  std::string tag(kTagSize, '\0');
  const auto secret = Crypt(true, Key(folder), nonce, tag, text);
  if (!secret) throw std::runtime_error("OpenSSL cannot encrypt");
  WriteFile(folder + "/" + name, nonce + tag + *secret);
}

std::optional<std::string> LoadFromFile(const std::string& folder, const std::string& name) {
  const std::string file = folder + "/" + name;
  const auto bytes = ReadFile(file);
  if (!bytes) return std::nullopt;
  if (bytes->size() >= kNonceSize + kTagSize) {
    const std::string_view all = *bytes;
    std::string tag = bytes->substr(kNonceSize, kTagSize);
    const auto open = [&](const std::string& key) {
      return Crypt(false, key, all.substr(0, kNonceSize), tag, all.substr(kNonceSize + kTagSize));
    };
    if (auto text = open(Key(folder))) return text;
    if (auto text = open(EarlierKey(folder))) {
      try {
        SaveToFile(folder, name, *text);  // encrypted with the new key
      } catch (const std::exception& error) {
        Log(error.what());
      }
      return text;
    }
  }
  Log("The saved login cannot be read, so a new one is needed: " + file);
  return std::nullopt;
}

// ---- the secret service

// Cancels a call to the service if no answer comes in time, or if nobody waits for it any more.
class Patience {
 public:
  Patience(int seconds, const std::stop_token& stop)
      : stopped_(stop, [this] { g_cancellable_cancel(cancel_.get()); }),
        timer_([this, seconds](std::stop_token done) {
          std::unique_lock lock(mutex_);
          ended_.wait_for(lock, done, std::chrono::seconds(seconds), [] { return false; });
          if (!done.stop_requested()) g_cancellable_cancel(cancel_.get());
        }) {}
  GCancellable* get() const { return cancel_.get(); }

 private:
  std::unique_ptr<GCancellable, decltype(&g_object_unref)> cancel_{g_cancellable_new(),
                                                                   g_object_unref};
  const std::stop_callback<std::function<void()>> stopped_;
  std::mutex mutex_;
  std::condition_variable_any ended_;
  std::jthread timer_;
};

// The login isn't looked up by its schema's name, because a keyring that hasn't been unlocked since
// the desktop started doesn't tell that name.
const SecretSchema kSchema = {"quendirt.Login",
                              SECRET_SCHEMA_DONT_MATCH_NAME,
                              {{"folder", SECRET_SCHEMA_ATTRIBUTE_STRING}},
                              0,
                              0,
                              0,
                              0,
                              0,
                              0,
                              0,
                              0};

// Whether the service answers. Unless `may_ask`, its keyring must also be unlocked already, so that
// the player isn't asked to do it.
bool ServiceAnswers(bool may_ask, const std::stop_token& stop) {
  const char* runtime = std::getenv("XDG_RUNTIME_DIR");
  if (!std::getenv("DBUS_SESSION_BUS_ADDRESS") &&
      !(runtime && std::filesystem::exists(std::string(runtime) + "/bus")))
    return false;  // asking would start a bus of our own
  const Patience patience(2, stop);
  SecretService* service = secret_service_get_sync(SECRET_SERVICE_NONE, patience.get(), nullptr);
  if (!service) return false;
  bool open = true;
  if (!may_ask) {
    SecretCollection* keyring = secret_collection_for_alias_sync(
        service, SECRET_COLLECTION_DEFAULT, SECRET_COLLECTION_NONE, patience.get(), nullptr);
    open = keyring && !secret_collection_get_locked(keyring);
    if (keyring) g_object_unref(keyring);
  }
  g_object_unref(service);
  return open;
}

bool SaveToService(const std::string& text, const char* folder, const std::stop_token& stop) {
  if (!ServiceAnswers(/*may_ask=*/false, stop)) return false;
  const Patience patience(5, stop);
  if (!text.empty())
    return secret_password_store_sync(&kSchema, SECRET_COLLECTION_DEFAULT, "Quendirt", text.c_str(),
                                      patience.get(), nullptr, "folder", folder, nullptr);
  secret_password_clear_sync(&kSchema, patience.get(), nullptr, "folder", folder, nullptr);
  return true;
}

// The player may be asked to unlock the keyring. Cancelling that question would crash
// gnome-keyring, and libsecret's own loop would then wait for ever. The one below just gives up.
std::string LoadFromService(const char* folder, const std::stop_token& stop, bool may_ask) {
  if (!ServiceAnswers(may_ask, stop)) return "";
  GMainContext* const context = g_main_context_new();
  g_main_context_push_thread_default(context);
  std::optional<std::string> text;
  const auto take = [](GObject*, GAsyncResult* result, gpointer to) {
    char* found = secret_password_lookup_finish(result, nullptr);
    *static_cast<std::optional<std::string>*>(to) = found ? found : "";
    secret_password_free(found);
  };
  secret_password_lookup(&kSchema, nullptr, take, &text, "folder", folder, nullptr);
  while (!text && !stop.stop_requested()) {
    if (!g_main_context_iteration(context, false))
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  g_main_context_pop_thread_default(context);
  g_main_context_unref(context);  // an answer that still comes is ignored
  return text.value_or("");
}

}  // namespace

// The file exists only while it is newer than what the service holds.
constexpr const char* kCredentialFile = "credential";

// The full path, so that no two folders share a login. Earlier versions gave the service the path
// as the player had typed it.
static std::string AbsoluteFolder(const std::string& folder) {
  return std::filesystem::absolute(folder).lexically_normal();
}

std::string LoadCredential(const std::string& folder, const std::stop_token& stop, bool may_ask) {
  if (const auto text = LoadFromFile(folder, kCredentialFile)) return *text;
  const std::string name = AbsoluteFolder(folder),
                    text = LoadFromService(name.c_str(), stop, may_ask);
  return text.empty() && name != folder ? LoadFromService(folder.c_str(), stop, may_ask) : text;
}

void SaveCredential(const std::string& text, const std::string& folder,
                    const std::stop_token& stop) {
  try {
    if (!SaveToService(text, AbsoluteFolder(folder).c_str(), stop))
      return SaveToFile(folder, kCredentialFile, text);
    std::filesystem::remove(folder + "/" + kCredentialFile);
  } catch (const std::exception& error) {
    Log(std::string("The login was not saved: ") + error.what());
  }
}

std::string DeviceId() {
  constexpr const char* kDevice = "device";
  if (const auto id = LoadFromFile(DataFolder(), kDevice)) return *id;
  const std::string id = boost::algorithm::hex_lower(Random(16));
  try {
    SaveToFile(DataFolder(), kDevice, id);
  } catch (const std::exception& error) {
    Log(error.what());  // the id then only lasts until the game ends
  }
  return id;
}

}  // namespace engine
