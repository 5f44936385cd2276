// Runs the benchmarks of one room and checks them against their limits. A ratio or a count over its
// limit fails the program. Times, in "ms", only count on an idle machine, and fail nothing.
#include <benchmark/benchmark.h>

#include <cmath>
#include <iostream>
#include <map>
#include <memory>

namespace {

struct Limit {
  std::string benchmark;
  std::string figure;  // a counter, "ms", or another benchmark to compare times with
  double at_most;
};

const Limit kLimits[] = {
    // Frames, compared with plain SDL calls that draw the same pictures
    {"FullScreen", "to_plain", 1.3},
    {"FullScreen", "own_to_drawing", .2},
    {"CityFrame", "full_to_plain", 1.3},
    {"CityFrame", "quiet_to_full", .1},
    {"WorldFrame", "fling_to_plain", 1},
    {"WorldFrame", "worst_arrival_ms", 16},
    {"BattleFrame", "busiest_to_plain", 1},
    // Windows open within a frame
    {"OpenWindow/200", "ms", 16},
    {"BagOpen", "first_time_ms", 16},
    {"AllWindows", "worst_first_ms", 16},
    {"AllWindows", "worst_later_ms", 16},
    // From the start of the program to the city
    {"Start/TapToCity", "frames_to_messages", 1},
    {"Start/AgainToLogin", "ms", 1.5 * 224},
    {"Start/TapToCity", "ms", 1.5 * 332},
    {"Update_SecondStart", "tables_downloaded", 0},
    // What everything else is built on
    {"FindByName", "to_hash", 1.5},  // ideally 1; the rest is noise
    {"Codec_Decode", "Codec_Memcpy", 4},
    {"Codec_Encode", "Codec_Memcpy", 4},
    {"Scrambler_Encode", "Scrambler_PlainLoop", 1.5},
    {"Scrambler_Decode", "Scrambler_PlainLoop", 1.5},
    {"Tables_Load", "Tables_ReadAndDescramble", 3},
    {"Tables_Lookup", "Tables_MapSearch", 2},
    {"BM_Battle", "BM_BareArithmetic", 2},
    {"World_SavedReply/Usual", "World_PlainWrite", 5},
};

// Google Benchmark renamed this member between Debian 12 and 13.
template <class Run>
bool Failed(const Run& run) {
  if constexpr (requires { run.error_occurred; })
    return run.error_occurred;
  else
    return run.skipped;
}

class Results : public benchmark::BenchmarkReporter {
 public:
  bool ReportContext(const Context& context) override { return shown_->ReportContext(context); }
  void Finalize() override { shown_->Finalize(); }
  void ReportRuns(const std::vector<Run>& runs) override {
    shown_->ReportRuns(runs);
    for (const Run& run : runs) {
      if (run.run_type != Run::RT_Iteration) continue;
      const std::string& arguments = run.run_name.args;
      runs_[run.run_name.function_name + (arguments.empty() ? "" : "/" + arguments)] = run;
    }
  }

  bool Hold() const {
    bool hold = true;
    for (const auto& [name, run] : runs_) {
      if (!Failed(run)) continue;
      std::cout << "MISSED  " << name << ": see its error above\n";
      hold = false;
    }
    for (const auto& [name, figure, at_most] : kLimits) {
      const auto run = runs_.find(name);
      if (run == runs_.end() || Failed(run->second)) continue;
      const double value = Find(run->second, figure);
      const bool held = value <= at_most, is_time = figure.ends_with("ms");
      const char* const verdict = held ? "held    " : is_time ? "SLOW    " : "MISSED  ";
      std::cout << verdict << name << ": " << figure << " is " << value << ", at most " << at_most
                << "\n";
      hold = hold && (held || is_time);
    }
    return hold;
  }

 private:
  double Find(const Run& run, const std::string& figure) const {
    const auto time = [](const Run& of) {
      return of.cpu_accumulated_time / static_cast<double>(of.iterations);
    };
    if (figure == "ms") return run.GetAdjustedRealTime();
    if (const auto counter = run.counters.find(figure); counter != run.counters.end())
      return counter->second.value;
    const auto other = runs_.find(figure);
    return other == runs_.end() ? NAN : time(run) / time(other->second);  // NaN misses every limit
  }

  const std::unique_ptr<BenchmarkReporter> shown_{benchmark::CreateDefaultDisplayReporter()};
  std::map<std::string, Run> runs_;
};

}  // namespace

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
  Results results;
  benchmark::RunSpecifiedBenchmarks(&results);
  return results.Hold() ? 0 : 1;
}
