#include "server/core/game.h"

#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>
#include <fstream>
#include <iostream>

namespace server {

namespace {

void Log(const std::string& line) { std::clog << "local server: " << line << std::endl; }

}  // namespace

void Game::Answer(uint32_t number, Body request) {
  asked_ = number;
  changed_ = true;
  if (const auto found = answers_.find(number); found != answers_.end()) {
    Try(std::to_string(number), [&] { found->second(request); });
  } else {
    send_(number, {});  // or the player would wait for it
  }
}

// A feature that fails takes neither the others nor the client with it.
void Game::Try(const std::string& what, const std::function<void()>& act) {
  try {
    act();
  } catch (const std::exception& error) {
    Log(what + ": " + error.what());
  }
  SendPushes();
}

void Game::SendPushes() {
  for (const auto& [number, body] : std::exchange(pushes_, {})) send_(number, body);
}

void Game::Step(uint32_t now) {
  while (!events_.empty() && events_.begin()->first <= now) {
    const auto due = events_.extract(events_.begin());
    now_ = due.key();
    changed_ = true;
    if (const auto act = acts_.find(due.mapped().name); act != acts_.end()) {
      Try(act->first, [&] { act->second(due.mapped().data); });
    }
  }
  const bool later = now != now_;
  now_ = now;
  if (changed_ && later) Save();
}

void Game::Load(const std::filesystem::path& file) {
  file_ = file;
  std::ifstream in(file);
  if (!in) return;
  const std::string text{std::istreambuf_iterator<char>(in), {}};
  try {
    saved_ = boost::json::parse(text).as_object();
  } catch (const std::exception& error) {
    return SetAside(error.what());
  }
  const auto read = [this](const std::string& name, const auto& take) {
    try {
      if (const auto* json = saved_.if_contains(name)) take(*json);
    } catch (const std::exception& error) {
      SetAside(name + ": " + error.what());
    }
  };
  for (const auto& [type, state] : states_) {
    read(state.name, [&](const auto& json) { state.load(json, state.value.get()); });
  }
  read("events", [this](const auto& json) {
    for (const auto& each : json.as_array()) {
      const auto& event = each.as_array();
      events_.emplace(event.at(0).template to_number<uint32_t>(),
                      Event{std::string(event.at(1).as_string()), event.at(2)});
    }
  });
}

void Game::SetAside(const std::string& why) {
  std::filesystem::path copy = file_;
  copy += ".broken";
  std::filesystem::copy_file(file_, copy, std::filesystem::copy_options::overwrite_existing);
  Log("the account is not wholly readable, see " + copy.string() + ": " + why);
}

void Game::Save() {
  changed_ = false;
  if (file_.empty()) return;
  for (const auto& [type, state] : states_) saved_[state.name] = state.save(state.value.get());
  boost::json::array events;
  for (const auto& [time, event] : events_) events.push_back({time, event.name, event.data});
  saved_["events"] = std::move(events);

  std::filesystem::path unfinished = file_;
  unfinished += ".new";
  std::ofstream out(unfinished);
  const char* before = "{\n";
  for (const auto& [name, json] : saved_) {
    out << before << boost::json::serialize(name) << ": " << json;
    before = ",\n";
  }
  out << "\n}\n";
  out.close();
  std::error_code error;
  if (out) std::filesystem::rename(unfinished, file_, error);
  if (!out || error) Log("cannot save the account in " + file_.string());
}

}  // namespace server
