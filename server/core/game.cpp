#include "server/core/game.h"

#include <boost/json/serialize.hpp>
#include <iostream>
#include <optional>

#include "server/core/days.h"
#include "server/core/world_file.h"

namespace server {

namespace {

void Log(const std::string& line) { std::clog << "local server: " << line << std::endl; }

void Claim(bool free, std::string_view what) {
  if (!free) throw std::logic_error("The local server has " + std::string(what) + " twice.");
}

// Every reply begins with its result code. No feature uses this one, and the zeros after it are
// enough for any record.
Bytes Failure() {
  Bytes body = DataConvert::StructToByte(int32_t{-9999});
  body.resize(1024);
  return body;
}

// The names of those functions given to Once() that have already run in this world.
struct Begun {
  std::set<std::string> names{};
};

}  // namespace

struct Game::Inside {
  struct State {
    std::string name;
    Kept kept;
    bool touched = true;  // since it was last saved
  };
  struct Event {
    std::string name;
    boost::json::value data;
  };
  using Message = std::pair<uint32_t, Bytes>;

  bool Try(const std::string& what, const std::function<void()>& act);
  void DoAllOrNothing(const std::function<void()>& act);
  void Do(Game& game, const std::string& what, const std::function<void()>& act);
  void SaveTouched(Game& game);
  void SaveAndSend(Game& game);
  void Read(const boost::json::object& json);
  void ScheduleNext(const std::string& name);
  void RememberEvents();

  World world;
  std::map<std::type_index, State> states{};
  std::set<std::string, std::less<>> state_names{"events"};
  std::vector<std::pair<std::string, Act>> beginnings{};
  std::map<uint32_t, std::function<void(Body)>> answers{};
  std::map<uint32_t, uint32_t> reply_numbers{};
  std::map<std::type_index, std::string> event_names{};
  std::map<std::string, Deferred, std::less<>> acts{};
  std::map<std::string, uint32_t> repeated{};  // event to interval in seconds; 0: each midnight
  std::map<std::type_index, std::shared_ptr<void>> registries{};

  WorldFile file{};
  std::optional<bool> told_trouble{};  // what the last NotSaved said, until saving works again
  std::multimap<uint32_t, Event> events{};
  bool events_touched = true;
  uint32_t now = 0;

  Sender send{};
  uint32_t reply_number = 0;  // for the current request
  bool unanswered = false;
  std::vector<Message> outbox{}, pushes{};
  std::vector<Act> afterwards{};

  // What undoes the current request: a step for each state that it has touched, and for the events.
  bool undoable = false;
  std::map<std::type_index, std::function<void()>> undo{};
};

// An exception in one feature must not bring down the others or the client.
bool Game::Inside::Try(const std::string& what, const std::function<void()>& act) {
  try {
    act();
    return true;
  } catch (const std::exception& error) {
    Log(what + ": " + error.what());
    return false;
  }
}

// If `act` throws, puts back all that it has changed, or players might have paid for nothing.
void Game::Inside::DoAllOrNothing(const std::function<void()>& act) {
  const auto before = std::tuple(outbox, pushes, afterwards);
  std::exception_ptr fault;
  undoable = true;
  try {
    act();
  } catch (...) {
    fault = std::current_exception();
  }
  undoable = false;
  const auto steps = std::exchange(undo, {});
  if (!fault) return;
  for (const auto& [type, put_back] : steps) put_back();
  std::tie(outbox, pushes, afterwards) = before;
  unanswered = true;
  std::rethrow_exception(fault);
}

void Game::Inside::Do(Game& game, const std::string& what, const std::function<void()>& act) {
  if (!Try(what, act) && unanswered) outbox.emplace_back(reply_number, Failure());
  unanswered = false;
  for (size_t i = 0; i < afterwards.size(); ++i) Try(what, [&] { afterwards[i](game); });
  afterwards.clear();
  std::ranges::move(std::exchange(pushes, {}), std::back_inserter(outbox));
}

void Game::Inside::SaveTouched(Game& game) {
  if (!file.HasPath()) return;
  for (auto& [type, state] : states) {
    if (!std::exchange(state.touched, false)) continue;
    file.Set(state.name, boost::json::serialize(state.kept.save(state.kept.value.get())));
  }
  if (std::exchange(events_touched, false)) {
    boost::json::array json;
    for (const auto& [time, event] : events) json.push_back({time, event.name, event.data});
    file.Set("events", boost::json::serialize(json));
  }
  const bool saved = file.Write();
  const auto trouble = saved ? std::nullopt : std::optional(file.HasYielded());
  if (std::exchange(told_trouble, trouble) != trouble && trouble) game.Tell(NotSaved{*trouble});
}

void Game::Inside::SaveAndSend(Game& game) {
  SaveTouched(game);
  for (const auto& [number, body] : std::exchange(outbox, {})) {
    if (send) send(number, body);
  }
}

// Throws if any part has the wrong type.
void Game::Inside::Read(const boost::json::object& json) {
  for (auto& [type, state] : states) {
    state.kept.load(json.if_contains(state.name), state.kept.value.get());
    state.touched = true;
  }
  events.clear();
  events_touched = true;
  if (!json.contains("events")) return;
  for (const auto& each : json.at("events").as_array()) {
    const auto& event = each.as_array();
    Event read{std::string(event.at(1).as_string()), event.at(2)};
    if (const auto act = acts.find(read.name); act != acts.end()) {
      Try(read.name, [&] { read.data = act->second.renew(read.data); });
    }
    events.emplace(event.at(0).to_number<uint32_t>(), std::move(read));
  }
}

void Game::Inside::ScheduleNext(const std::string& name) {
  const uint32_t seconds = repeated.at(name);
  const uint32_t next = seconds == 0 ? NextMidnight(now) : (now / seconds + 1) * seconds;
  std::erase_if(events, [&](const auto& each) { return each.second.name == name; });
  events.emplace(next, Event{name, boost::json::object()});
  events_touched = true;
}

void Game::Inside::RememberEvents() {
  if (undoable && !undo.contains(typeid(Event)))
    undo.emplace(typeid(Event), [this, before = events] { events = before; });
}

Game::Game(World world) : inside_(new Inside{world}) { Keep<Begun>("begun"); }
Game::~Game() = default;

World Game::world() const { return inside_->world; }
uint32_t Game::Now() const { return inside_->now; }
void Game::SetSender(Sender send) { inside_->send = std::move(send); }

void Game::AddState(std::string_view name, std::type_index type, Kept kept) {
  Claim(inside_->state_names.emplace(name).second && !inside_->states.contains(type),
        "the state " + std::string(name));
  inside_->states.emplace(type, Inside::State{std::string(name), std::move(kept)});
}

void Game::Once(std::string_view name, Act begin) {
  auto& all = inside_->beginnings;
  Claim(std::ranges::none_of(all, [name](const auto& each) { return each.first == name; }),
        "the beginning " + std::string(name));
  all.emplace_back(name, begin);
}

void Game::AddAnswer(uint32_t number, std::function<void(Body)> answer) {
  Claim(inside_->answers.emplace(number, std::move(answer)).second,
        "an answer to " + std::to_string(number));
}

void Game::SetReplyNumber(uint32_t request, uint32_t reply) {
  inside_->reply_numbers[request] = reply;
}

void Game::AddTimedEvent(std::string_view name, std::type_index type, Deferred deferred) {
  Claim(inside_->acts.emplace(name, std::move(deferred)).second &&
            inside_->event_names.emplace(type, name).second,
        "the event " + std::string(name));
}

void Game::Repeat(std::string_view name, uint32_t seconds) {
  inside_->repeated.emplace(name, seconds);
}

void* Game::Touch(std::type_index type) {
  Inside::State& state = inside_->states.at(type);
  state.touched = true;
  if (inside_->undoable && !inside_->undo.contains(type))
    inside_->undo.emplace(type, state.kept.remember(state.kept.value.get()));
  return state.kept.value.get();
}

std::shared_ptr<void>& Game::RegistrySlot(std::type_index type) {
  return inside_->registries[type];
}

void Game::Plan(uint32_t time, std::type_index type, boost::json::value data) {
  inside_->RememberEvents();
  inside_->events.emplace(time, Inside::Event{inside_->event_names.at(type), std::move(data)});
  inside_->events_touched = true;
}

bool Game::Unplan(std::type_index type, const boost::json::value& data) {
  const std::string& name = inside_->event_names.at(type);
  const auto found = std::ranges::find_if(inside_->events, [&](const auto& each) {
    return each.second.name == name && each.second.data == data;
  });
  if (found == inside_->events.end()) return false;
  inside_->RememberEvents();
  inside_->events.erase(found);
  return inside_->events_touched = true;
}

void Game::ReplyBytes(Bytes body) {
  inside_->unanswered = false;
  inside_->outbox.emplace_back(inside_->reply_number, std::move(body));
}

void Game::PushBytes(uint32_t number, Bytes body) {
  inside_->pushes.emplace_back(number, std::move(body));
}

void Game::Withdraw(uint32_t number) {
  std::erase_if(inside_->outbox, [=](const auto& message) { return message.first == number; });
}

void Game::Afterwards(Act act) {
  if (std::ranges::count(inside_->afterwards, act) == 0) inside_->afterwards.push_back(act);
}

void Game::Enter() {
  for (const auto& [name, begin] : inside_->beginnings) {
    if (Get<Begun>().names.insert(name).second) inside_->Do(*this, name, [&] { begin(*this); });
  }
  // Planned anew at each login: an earlier version drops repeated events that it doesn't know.
  for (const auto& [name, seconds] : inside_->repeated) inside_->ScheduleNext(name);
  inside_->outbox.clear();  // the client is about to ask for everything
  inside_->SaveTouched(*this);
}

void Game::Answer(uint32_t number, Body request) {
  Inside& in = *inside_;
  const auto other = in.reply_numbers.find(number);
  in.unanswered = true;
  in.reply_number = other == in.reply_numbers.end() ? number : other->second;
  in.Do(*this, std::to_string(number), [&] {
    const auto found = in.answers.find(number);
    // Without any reply the player would keep waiting.
    if (found == in.answers.end()) return ReplyBytes({});
    in.DoAllOrNothing([&] { found->second(request); });
  });
  in.SaveAndSend(*this);
}

void Game::Step(uint32_t now) {
  Inside& in = *inside_;
  // The client now hears what was changed from outside, between two steps.
  if (!in.pushes.empty() || !in.afterwards.empty()) in.Do(*this, "between steps", [] {});
  while (!in.events.empty() && in.events.begin()->first <= now) {
    const auto due = in.events.extract(in.events.begin());
    in.now = due.key();
    in.events_touched = true;
    if (in.repeated.contains(due.mapped().name)) in.ScheduleNext(due.mapped().name);
    if (const auto act = in.acts.find(due.mapped().name); act != in.acts.end()) {
      in.Do(*this, act->first, [&] { act->second.act(due.mapped().data); });
    }
  }
  const bool later = std::exchange(in.now, now) != now;
  in.SaveAndSend(*this);
  if (later) in.file.WriteSpare(/*last=*/false);
}

Game::Loaded Game::Load(const std::filesystem::path& file) {
  return inside_->file.Open(file, [this](const auto& json) { inside_->Read(json); });
}

void Game::Save() {
  for (auto& [type, state] : inside_->states) state.touched = true;
  inside_->SaveTouched(*this);
  inside_->file.WriteSpare(/*last=*/true);
}

}  // namespace server
