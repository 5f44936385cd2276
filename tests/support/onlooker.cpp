#include "support/onlooker.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "config/text_format.h"
#include "engine/draw/art.h"
#include "engine/draw/painter.h"
#include "engine/layout/layout_check.h"
#include "engine/platform/log.h"
#include "engine/scene/inside.h"
#include "shell/windows/pop_up.h"

namespace {

const char* PictureFolder() { return std::getenv("QUENDIRT_PICTURES"); }

// The scene adopts the screen's shape only in its next frame. So this has to come before the test's
// first one: a picture or a tap in between would still use the old shape.
void OpenScreenForPictures() {
  int width = 1280, height = 720;
  if (const char* size = std::getenv("QUENDIRT_PICTURE_SIZE"))
    std::sscanf(size, "%dx%d", &width, &height);
  if (engine::ScreenIsOpen()) {
    engine::ResizeScreen(width, height);
  } else {
    engine::OpenScreen({width, height, false});
    std::atexit(engine::CloseScreen);
  }
  engine::NeedsDrawing();
}

bool IsWindow(const Object& object) {
  return object.Get<Window>() || object.Get<PopUp>() || object.Get<engine::WindowFrame>();
}

bool IsUnfinished(const std::string& text) {
  for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
    if (std::isdigit(static_cast<unsigned char>(text[at + 1]))) return true;
  }
  return text.find("unknown err") != text.npos;
}

}  // namespace

Onlooker::Onlooker() : log_before_(std::clog.rdbuf(server_log_.rdbuf())) {
  engine::SetLog([this](std::string_view line) { Tell(std::string(line)); });
  engine::ResizeScreen(1280, 720);  // whatever the previous test left behind
  if (PictureFolder()) OpenScreenForPictures();
}

Onlooker::~Onlooker() {
  ReadServerLog();
  std::clog.rdbuf(log_before_);
  engine::SetLog({});
}

void Onlooker::Tell(const std::string& fault) {
  const auto allows = [&](const std::string& part) { return fault.find(part) != fault.npos; };
  if (std::ranges::none_of(allowed_, allows) && told_.insert(fault).second) ADD_FAILURE() << fault;
}

void Onlooker::ReadServerLog() {
  std::istringstream lines(server_log_.str());
  server_log_.str("");
  for (std::string line; std::getline(lines, line);) Tell(line);
}

void Onlooker::Look() {
  ReadServerLog();
  std::vector<Object*> windows;
  std::string texts;
  const auto read = [&](const Object& object, const std::string& text) {
    if (IsUnfinished(text)) Tell("\"" + object.name() + "\" shows \"" + text + "\"");
    texts += text;
  };
  for (const engine::Shown& shown : std::vector(engine::ShownObjects().objects)) {
    Object& object = *shown.object;
    if (IsWindow(object) && object.parent() == &engine::Canvas()) windows.push_back(&object);
    if (shown.tint.a == 0 && object.Get<Button>() &&
        engine::TouchedAt(shown.on_screen.at) == &object) {
      Tell("\"" + object.name() + "\" can be tapped, but not seen");
    }
    if (const auto* label = object.Get<Label>()) read(object, label->text());
    if (const auto* frame = object.Get<engine::WindowFrame>()) read(object, frame->title());
    const auto* sprite = object.Get<Sprite>();
    if (sprite && !sprite->art().empty() && sprite->art() != "transparent" &&
        !engine::FindArt(sprite->art()).known) {
      Tell("no picture is called \"" + sprite->art() + "\"");
    }
  }
  for (Object* window : windows) {
    for (const std::string& fault : engine::CrowdedTexts(*window))
      Tell(window->name() + ": " + fault);
  }
  if (PictureFolder() && takes_pictures)
    TakePicture(windows.empty() ? "main" : windows.back()->name(), texts);
}

// Of screens that differ only in their numbers, only the first is saved.
void Onlooker::TakePicture(const std::string& of, const std::string& texts) {
  static std::set<std::string> taken;
  std::string words = of + texts;
  std::erase_if(words, [](unsigned char letter) { return std::isdigit(letter); });
  if (!taken.insert(words).second) return;
  std::filesystem::create_directories(PictureFolder());
  if (!engine::ScreenIsOpen()) OpenScreenForPictures();  // the test has closed it
  do {
    engine::WaitForPictures();
    engine::DrawIfChanged();
  } while (engine::PicturesPending());
  const auto& test = *testing::UnitTest::GetInstance()->current_test_info();
  std::string name = FormatText("{0}.{1}.{2}.{3:D2}.png", of.substr(of.rfind('/') + 1),
                                test.test_suite_name(), test.name(), ++pictures_);
  std::ranges::replace(name, '/', '_');
  engine::SavePicture(std::filesystem::path(PictureFolder()) / name);
}
