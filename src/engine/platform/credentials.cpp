#include "engine/platform/credentials.h"

#include <libsecret/secret.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <unistd.h>

#include <condition_variable>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <thread>

#include "engine/platform/files.h"
#include "engine/platform/log.h"

namespace engine {

namespace {

// ---- what this machine and user are

std::string Hex(std::string_view bytes) {
  std::string text;
  for (const unsigned char c : bytes)
    text += {"0123456789abcdef"[c >> 4], "0123456789abcdef"[c & 15]};
  return text;
}

std::string Random(size_t size) {
  std::string bytes(size, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(size)) != 1)
    throw std::runtime_error("This system gives no random numbers");
  return bytes;
}

std::optional<std::string> ReadId(const std::string& file) {
  const auto id = ReadFile(file);
  return id && id->size() >= 32 ? std::optional(id->substr(0, 32)) : std::nullopt;
}

// Random at first, and kept where only the player can read it.
std::string OwnId(const std::string& name) {
  const std::string file = DataFolder() + "/" + name;
  if (const auto id = ReadId(file)) return *id;
  const std::string id = Hex(Random(16));
  try {
    WriteFile(file, id, true);
  } catch (const WriteError& error) {
    Log(error.what());  // it is good until the game ends
  }
  return id;
}

std::string MachineId() {
  for (const char* file : {"/etc/machine-id", "/var/lib/dbus/machine-id"})
    if (const auto id = ReadId(file)) return *id;
  return OwnId("machine");  // containers often have none
}

// 32 bytes that only this program, run by this user on this machine, comes to.
std::string Derive(std::string_view purpose) {
  const std::string from =
      "quendirt\n" + std::string(purpose) + "\n" + std::to_string(getuid()) + "\n";
  const std::string machine = MachineId();
  std::string key(32, '\0');
  if (!HMAC(EVP_sha256(), machine.data(), static_cast<int>(machine.size()),
            reinterpret_cast<const unsigned char*>(from.data()), from.size(),
            reinterpret_cast<unsigned char*>(key.data()), nullptr))
    throw std::runtime_error("OpenSSL cannot make a key");
  return key;
}

// ---- the file: a nonce, a tag and the text, under AES-256-GCM

constexpr int kNonce = 12, kTag = 16;

std::string File() { return DataFolder() + "/credential"; }

// Encrypts or decrypts; none: the tag does not fit.
std::optional<std::string> Crypt(bool encrypt, std::string_view nonce, std::string& tag,
                                 std::string_view text) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  const auto bytes = [](std::string_view s) {
    return reinterpret_cast<const unsigned char*>(s.data());
  };
  const std::string key = Derive("credential");
  std::string out(text.size(), '\0');
  int size = 0;
  const bool done =
      EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce),
                        encrypt) &&
      (encrypt || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTag, tag.data())) &&
      EVP_CipherUpdate(cipher.get(), reinterpret_cast<unsigned char*>(out.data()), &size,
                       bytes(text), static_cast<int>(text.size())) &&
      EVP_CipherFinal_ex(cipher.get(), reinterpret_cast<unsigned char*>(out.data()) + size,
                         &size) &&
      (!encrypt || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTag, tag.data()));
  if (!done) return std::nullopt;
  return out;
}

void SaveToFile(const std::string& text) {
  const std::string nonce = Random(kNonce);
  std::string tag(kTag, '\0');
  const auto secret = Crypt(true, nonce, tag, text);
  if (!secret) throw std::runtime_error("OpenSSL cannot encrypt");
  WriteFile(File(), nonce + tag + *secret, true);
}

std::optional<std::string> LoadFromFile() {
  const auto bytes = ReadFile(File());
  if (!bytes) return std::nullopt;
  if (bytes->size() >= kNonce + kTag) {
    std::string tag = bytes->substr(kNonce, kTag);
    if (auto text = Crypt(false, std::string_view(*bytes).substr(0, kNonce), tag,
                          std::string_view(*bytes).substr(kNonce + kTag)))
      return text;
  }
  Log("The saved login cannot be read and has to be made anew: " + File());
  return std::nullopt;
}

// ---- the secret service

// Ends a call to the service that gets no answer.
class Patience {
 public:
  explicit Patience(int seconds)
      : timer_([this, seconds](std::stop_token stop) {
          std::unique_lock lock(mutex_);
          ended_.wait_for(lock, stop, std::chrono::seconds(seconds), [] { return false; });
          if (!stop.stop_requested()) g_cancellable_cancel(cancel_.get());
        }) {}
  GCancellable* get() const { return cancel_.get(); }

 private:
  std::unique_ptr<GCancellable, decltype(&g_object_unref)> cancel_{g_cancellable_new(),
                                                                   g_object_unref};
  std::mutex mutex_;
  std::condition_variable_any ended_;
  std::jthread timer_;
};

const SecretSchema kSchema = {"quendirt.Login",
                              SECRET_SCHEMA_NONE,
                              {{"folder", SECRET_SCHEMA_ATTRIBUTE_STRING}},
                              0,
                              0,
                              0,
                              0,
                              0,
                              0,
                              0,
                              0};

// Whether it answers; to write, the player's keyring must be open too: no question pops up.
bool ServiceAnswers(bool to_write) {
  const char* runtime = std::getenv("XDG_RUNTIME_DIR");
  if (!std::getenv("DBUS_SESSION_BUS_ADDRESS") &&
      !(runtime && std::filesystem::exists(std::string(runtime) + "/bus")))
    return false;  // else a bus would be started for us
  const Patience patience(2);
  SecretService* service = secret_service_get_sync(SECRET_SERVICE_NONE, patience.get(), nullptr);
  if (!service) return false;
  bool open = true;
  if (to_write) {
    SecretCollection* keyring = secret_collection_for_alias_sync(
        service, SECRET_COLLECTION_DEFAULT, SECRET_COLLECTION_NONE, patience.get(), nullptr);
    open = keyring && !secret_collection_get_locked(keyring);
    if (keyring) g_object_unref(keyring);
  }
  g_object_unref(service);
  return open;
}

bool SaveToService(const std::string& text) {
  if (!ServiceAnswers(true)) return false;
  const Patience patience(5);
  const char* folder = DataFolder().c_str();
  if (!text.empty())
    return secret_password_store_sync(&kSchema, SECRET_COLLECTION_DEFAULT, "Quendirt", text.c_str(),
                                      patience.get(), nullptr, "folder", folder, nullptr);
  secret_password_clear_sync(&kSchema, patience.get(), nullptr, "folder", folder, nullptr);
  return true;
}

std::string LoadFromService() {
  if (!ServiceAnswers(false)) return "";
  const Patience patience(30);  // the player may be asked to open the keyring
  char* found = secret_password_lookup_sync(&kSchema, patience.get(), nullptr, "folder",
                                            DataFolder().c_str(), nullptr);
  const std::string text = found ? found : "";
  secret_password_free(found);
  return text;
}

}  // namespace

// The file exists only while it is newer than what the service holds.
std::string LoadCredential() {
  const auto text = LoadFromFile();
  return text ? *text : LoadFromService();
}

void SaveCredential(const std::string& text) {
  try {
    if (!SaveToService(text)) return SaveToFile(text);
    std::filesystem::remove(File());
  } catch (const std::exception& error) {
    Log(std::string("The login is not saved: ") + error.what());
  }
}

std::string DeviceId() { return OwnId("device"); }

}  // namespace engine
