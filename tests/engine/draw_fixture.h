// A small screen without a display, with pictures of its own, whose pixels can be read.
#pragma once
#include <SDL_image.h>
#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "engine/draw/painter.h"
#include "engine/draw/surface.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"

namespace engine {

class DrawTest : public testing::Test {
 protected:
  void SetUp() override {
    std::string name = std::filesystem::temp_directory_path() / "quendirt-draw-XXXXXX";
    folder_ = mkdtemp(name.data());
    std::filesystem::create_directory(folder_ / "art");
    setenv("XDG_CACHE_HOME", (folder_ / "cache").c_str(), 1);
    SetResourceFolder(folder_);
    SetLog([this](std::string_view line) { log_.emplace_back(line); });
  }
  void TearDown() override {
    CloseScreen();
    SetLog({});
    SetResourceFolder("resources");
    unsetenv("XDG_CACHE_HOME");
    std::filesystem::remove_all(folder_);
  }

  // One pixel per unit: 480 x 320.
  void Open(int width = 480, int height = 320) { OpenScreen({width, height, false}); }
  void Write(const std::string& file, const std::string& text) {
    std::ofstream(folder_ / "art" / file) << text;
  }
  static std::string Svg(int width, int height, const std::string& inside) {
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 " + std::to_string(width) +
           " " + std::to_string(height) + "\">" + inside + "</svg>";
  }
  template <class F>
  void Show(F draw) {  // in screen units, not in an object's
    Painter& painter = BeginPicture();
    painter.Enter({}, nullptr, {});
    draw(painter);
    ShowPicture();
  }
  template <class F>
  void ShowFinished(F draw) {
    Show(draw);
    WaitForPictures();
  }
  Surface Seen() {
    const std::string file = folder_ / "seen.png";
    SavePicture(file);
    return ToArgb(IMG_Load(file.c_str()));
  }
  static uint32_t Pixel(const Surface& seen, int x, int y) { return Row(*seen, y)[x] & 0xffffff; }

  std::filesystem::path folder_;
  std::vector<std::string> log_;
};

}  // namespace engine
