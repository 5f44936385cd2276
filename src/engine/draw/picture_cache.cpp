#include "engine/draw/picture_cache.h"

#include <SDL_image.h>
#include <unistd.h>

#include <array>
#include <atomic>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <vector>

#include "engine/platform/files.h"
#include "engine/platform/log.h"

namespace engine {
namespace fs = std::filesystem;
namespace {

constexpr int kFormat = 2;  // raise it whenever pictures are drawn or stored differently
constexpr uintmax_t kMax = 256u << 20;  // the cache's greatest size, in bytes

uint64_t Sum(std::string_view bytes) {
  uint64_t sum = 0xcbf29ce484222325;
  for (; bytes.size() >= 8; bytes.remove_prefix(8)) {
    uint64_t word;
    std::memcpy(&word, bytes.data(), 8);
    sum = (sum ^ word) * 0x9e3779b97f4a7c15;
    sum ^= sum >> 32;
  }
  for (unsigned char c : bytes) sum = (sum ^ c) * 0x100000001b3;
  return sum;
}

void Put32(std::string& out, uint32_t value) {
  for (int shift = 24; shift >= 0; shift -= 8) out += char(value >> shift & 255);
}

// The "quite OK" image format: small, and read faster than any picture is drawn.
std::string EncodeQoi(const SDL_Surface& picture) {
  std::string out = "qoif";
  Put32(out, uint32_t(picture.w));
  Put32(out, uint32_t(picture.h));
  out += '\4';
  out += '\0';
  std::array<uint32_t, 64> seen{};
  uint32_t last = 0xff000000;
  int run = 0;
  const auto end_run = [&] {
    if (run > 0) out += char(0xc0 | (run - 1));
    run = 0;
  };
  for (int y = 0; y < picture.h; y++) {
    const uint32_t* row = Row(picture, y);
    for (int x = 0; x < picture.w; x++) {
      const uint32_t p = row[x];
      if (p == last) {
        if (++run == 62) end_run();
        continue;
      }
      end_run();
      const uint32_t a = p >> 24, r = p >> 16 & 255, g = p >> 8 & 255, b = p & 255;
      uint32_t& slot = seen[(r * 3 + g * 5 + b * 7 + a * 11) % 64];
      const int dr = int8_t(r - (last >> 16)), dg = int8_t(g - (last >> 8)), db = int8_t(b - last);
      const auto near = [](int value, int most) { return value >= -most && value < most; };
      if (slot == p) {
        out += char(&slot - seen.data());
      } else if (a != last >> 24) {
        out += '\xff';
        for (uint32_t c : {r, g, b, a}) out += char(c);
      } else if (near(dr, 2) && near(dg, 2) && near(db, 2)) {
        out += char(0x40 | (dr + 2) << 4 | (dg + 2) << 2 | (db + 2));
      } else if (near(dg, 32) && near(dr - dg, 8) && near(db - dg, 8)) {
        out += char(0x80 | (dg + 32));
        out += char((dr - dg + 8) << 4 | (db - dg + 8));
      } else {
        out += '\xfe';
        for (uint32_t c : {r, g, b}) out += char(c);
      }
      slot = last = p;
    }
  }
  end_run();
  return out.append("\0\0\0\0\0\0\0\1", 8);
}

}  // namespace

PictureCache::PictureCache(std::string folder) : folder_(std::move(folder)) {
  std::error_code error;
  fs::create_directories(folder_, error);
  if (error) Log("pictures are not cached: cannot use " + folder_ + ": " + error.message());
  if (error) folder_.clear();
}

std::string PictureCache::File(const std::string& source, int width, int height) const {
  char name[60];
  std::snprintf(name, sizeof name, "/%016llx-%dx%d.%d",
                static_cast<unsigned long long>(Sum(source)), width, height, kFormat);
  return folder_ + name;
}

Surface PictureCache::Read(const std::string& source, int width, int height) const {
  if (folder_.empty()) return nullptr;
  const auto bytes = ReadFile(File(source, width, height));
  if (!bytes || bytes->size() < 8) return nullptr;
  const std::string_view picture(bytes->data(), bytes->size() - 8);
  uint64_t sum;
  std::memcpy(&sum, picture.data() + picture.size(), 8);
  if (sum != Sum(picture)) return nullptr;
  SDL_RWops* file = SDL_RWFromConstMem(picture.data(), int(picture.size()));
  Surface surface = ToArgb(IMG_LoadQOI_RW(file));
  SDL_RWclose(file);
  return surface && surface->w == width && surface->h == height ? std::move(surface) : nullptr;
}

// Unlike the player's own files, a lost picture costs nothing: no waiting for the disk.
void PictureCache::Write(const std::string& source, const SDL_Surface& picture) const {
  if (folder_.empty()) return;
  static std::atomic<int> count = 0;
  std::string bytes = EncodeQoi(picture);
  const uint64_t sum = Sum(bytes);
  bytes.append(reinterpret_cast<const char*>(&sum), 8);
  const std::string file = File(source, picture.w, picture.h);
  const std::string beside =
      file + "." + std::to_string(getpid()) + "." + std::to_string(count++) + ".new";
  std::ofstream out(beside, std::ios::binary);
  out.write(bytes.data(), std::streamsize(bytes.size()));
  out.close();
  std::error_code error;
  if (out) fs::rename(beside, file, error);
  if (out && !error) return;
  fs::remove(beside, error);
  static std::atomic<bool> told = false;
  if (!told.exchange(true)) Log("pictures are not cached: cannot write to " + folder_);
}

void PictureCache::Trim() const {
  struct Kept {
    fs::file_time_type time;
    uintmax_t size;
    fs::path file;
  };
  std::vector<Kept> all;
  uintmax_t sum = 0;
  std::error_code error;
  for (fs::directory_iterator i(folder_, error), end; !error && i != end; i.increment(error)) {
    std::error_code gone;
    Kept kept{i->last_write_time(gone), i->file_size(gone), i->path()};
    if (gone) continue;
    sum += kept.size;
    all.push_back(std::move(kept));
  }
  if (sum <= kMax) return;
  std::sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.time < b.time; });
  for (auto& kept : all) {
    if (sum <= kMax * 3 / 4) return;
    if (fs::remove(kept.file, error)) sum -= kept.size;
  }
}

}  // namespace engine
