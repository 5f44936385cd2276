// Threads that draw SVG art, so that no frame waits for a picture.
#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/draw/picture_cache.h"
#include "engine/draw/surface.h"

namespace engine {

class Drawing;

// The size that something is drawn in.
struct Look {
  int w = 0, h = 0;  // pixels; of text: its size in eighths of a pixel
  int whole = 0;     // of cut art: pixels per unit of its corners
  bool operator==(const Look&) const = default;
};

struct Job {
  Drawing* whose;
  std::string file;
  Look look;
  bool operator==(const Job&) const = default;
};

class PictureWorkers {
 public:
  PictureWorkers();
  ~PictureWorkers();

  void ReplaceJobs(std::vector<Job> jobs);  // drops the earlier ones that no worker has begun
  struct Done {
    Job job;
    Surface picture;  // null: the file cannot be drawn
    bool opaque = false;
  };
  std::vector<Done> Take();
  bool Idle();
  void WaitForOne();  // until a picture is done or there is nothing to do

 private:
  void Work();
  Surface Draw(const Job& job);

  PictureCache cache_;
  std::mutex mutex_;
  std::condition_variable wanted_, finished_;
  std::deque<Job> jobs_;
  std::vector<Job> begun_;
  std::vector<Done> done_;
  bool ending_ = false;
  std::vector<std::thread> threads_;  // declared last, as they use all other members
};

}  // namespace engine
