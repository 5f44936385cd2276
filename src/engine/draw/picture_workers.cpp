#include "engine/draw/picture_workers.h"

#include <SDL_image.h>
#include <sys/resource.h>

#include <algorithm>
#include <pugixml.hpp>
#include <utility>

#include "engine/draw/art.h"
#include "engine/platform/files.h"
#include "engine/platform/log.h"

namespace engine {

static Surface DrawSvg(const std::string& svg, int width, int height) {
  // The loader itself accepts anything, and silently draws whatever it can make of it.
  pugi::xml_document document;
  if (!document.load_buffer(svg.data(), svg.size(), pugi::parse_minimal) || !document.child("svg"))
    return nullptr;
  const size_t end = svg.find('>', svg.find("<svg"));
  // The loader draws glows wrong when it stretches them, so pictures are stretched afterwards.
  const Vec own = SvgSize(svg);
  const float grow = std::max(float(width) / own.x, float(height) / own.y);
  int w = Round(own.x * grow), h = Round(own.y * grow);
  const bool stretched = w > width + 1 || h > height + 1;
  if (!stretched) w = width, h = height;
  // The loader also keeps a picture's proportions to the last pixel, unless the file itself names
  // the size.
  const std::string size = " width=\"" + std::to_string(w) + "\" height=\"" + std::to_string(h) +
                           "\" preserveAspectRatio=\"none\"";
  const std::string sized = svg.substr(0, end) + size + svg.substr(end);
  SDL_RWops* text = SDL_RWFromConstMem(sized.data(), int(sized.size()));
  Surface picture = Premultiplied(IMG_LoadSizedSVG_RW(text, w, h));
  SDL_RWclose(text);
  return picture && stretched ? Stretched(*picture, width, height) : std::move(picture);
}

PictureWorkers::PictureWorkers() {
  const unsigned cores = std::thread::hardware_concurrency();
  for (unsigned i = 0; i < std::clamp(cores, 2u, 8u); i++)
    threads_.emplace_back([this] { Work(); });
}

PictureWorkers::~PictureWorkers() {
  {
    const std::lock_guard lock(mutex_);
    ending_ = true;
  }
  wanted_.notify_all();
  for (auto& thread : threads_) thread.join();
  cache_.Trim();
}

void PictureWorkers::ReplaceJobs(std::vector<Job> jobs) {
  const std::lock_guard lock(mutex_);
  jobs_.clear();
  for (auto& job : jobs) {
    const auto same = [&](const Done& done) { return done.job == job; };
    if (std::find(begun_.begin(), begun_.end(), job) == begun_.end() &&
        std::find(jobs_.begin(), jobs_.end(), job) == jobs_.end() &&
        std::none_of(done_.begin(), done_.end(), same))
      jobs_.push_back(std::move(job));
  }
  if (!jobs_.empty()) wanted_.notify_all();
}

std::vector<PictureWorkers::Done> PictureWorkers::Take() {
  const std::lock_guard lock(mutex_);
  return std::exchange(done_, {});
}

bool PictureWorkers::Idle() {
  const std::lock_guard lock(mutex_);
  return jobs_.empty() && begun_.empty() && done_.empty();
}

void PictureWorkers::WaitForOne() {
  std::unique_lock lock(mutex_);
  finished_.wait(lock, [&] { return !done_.empty() || (jobs_.empty() && begun_.empty()); });
}

void PictureWorkers::Work() {
  setpriority(PRIO_PROCESS, 0, 10);  // lowers this thread's priority: frames come first
  std::unique_lock lock(mutex_);
  while (true) {
    wanted_.wait(lock, [&] { return ending_ || !jobs_.empty(); });
    if (ending_) return;
    const Job job = std::move(jobs_.front());
    jobs_.pop_front();
    begun_.push_back(job);
    lock.unlock();
    Surface picture = Draw(job);
    const bool opaque = picture && Opaque(*picture, {0, 0, picture->w, picture->h});
    lock.lock();
    std::erase(begun_, job);
    done_.push_back({job, std::move(picture), opaque});
    finished_.notify_all();
  }
}

Surface PictureWorkers::Draw(const Job& job) {
  const auto source = ReadFile(job.file);
  if (!source) {
    Log("cannot read " + job.file);
    return nullptr;
  }
  Surface picture = cache_.Read(*source, job.look.w, job.look.h);
  if (!picture) {
    picture = DrawSvg(*source, job.look.w, job.look.h);
    if (!picture) {
      Log("cannot draw " + job.file + ": it is not a complete SVG picture");
      return nullptr;
    }
    cache_.Write(*source, *picture);
  }
  return picture;
}

}  // namespace engine
