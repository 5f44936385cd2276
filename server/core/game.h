#pragma once

#include <filesystem>
#include <functional>
#include <typeindex>

#include "net/codec.h"
#include "server/core/save.h"

// What each feature of the local server works with. A feature is one file with one function, named
// in features.cpp, that says what it keeps and what it answers:
//
//   struct City { std::vector<Building> buildings{}; };
//   struct Built { uint32_t slot = 0; };
//
//   void Build(Game& game, const CTS_GAMECMD_BUILD_BUILDING_T& request) {
//     City& city = game.Get<City>();
//     game.At(game.Now() + 60, Built{request.nAutoID4});
//     game.Reply(STC_GAMECMD_BUILD_BUILDING_T{...});
//   }
//   void Finish(Game& game, const Built& built) { game.Push(GAMECMD_BUILDING_TE, ...); }
//
//   void AddCity(Game& game) {
//     game.Keep("city", City{.buildings = {...}});
//     game.On(Build);
//     game.OnTime("built", Finish);
//   }
namespace server {

class Game {
 public:
  // A feature's own state, saved under this name, and how a new player finds it. (GCC 12 breaks
  // down over filled vectors and maps that a struct has as its own initial values.)
  template <class State>
  void Keep(std::string_view name, State initial = {});
  // The answer to a request; its number is the one that the record begins with.
  template <class Request>
  void On(void (*answer)(Game&, const Request&), uint32_t number = Request{}.nGameCmd2);
  // What happens when an event of this kind is due.
  template <class Event>
  void OnTime(std::string_view name, void (*act)(Game&, const Event&));

  // The state of any feature.
  template <class State>
  State& Get();

  // Unix time; while an event is handled, the time at which it was due.
  uint32_t Now() const { return now_; }
  // Events are kept with the account: those that fall due while the server is off come at its next
  // start, in their order.
  template <class Event>
  void At(uint32_t time, const Event& event);
  // Takes back an event that is equal to this one; false when there is none.
  template <class Event>
  bool Cancel(const Event& event);

  // The reply to the request in hand, and the rows behind it.
  template <class Record, class... Row>
  void Reply(const Record& record, const std::vector<Row>&... rows);
  // Something that the player did not ask for. It follows the reply.
  template <class Record, class... Row>
  void Push(uint32_t number, const Record& record, const std::vector<Row>&... rows);

  // For the servers.
  using Sender = std::function<void(uint32_t number, Body body)>;
  void SetSender(Sender send) { send_ = std::move(send); }
  void Answer(uint32_t number, Body request);
  void Step(uint32_t now);
  // A file that cannot be used is put aside, never overwritten.
  void Load(const std::filesystem::path& file);
  void Save();

 private:
  struct State {
    std::string name;
    std::shared_ptr<void> value;
    boost::json::value (*save)(const void* value);
    void (*load)(const boost::json::value& json, void* value);
  };
  struct Event {
    std::string name;
    boost::json::value data;
  };

  void SetAside(const std::string& why);
  void Try(const std::string& what, const std::function<void()>& act);
  void SendPushes();
  template <class Record, class... Row>
  static Bytes Encode(const Record& record, const std::vector<Row>&... rows);

  std::filesystem::path file_;
  boost::json::object saved_;  // with what belongs to features that are not there now
  std::map<std::type_index, State> states_;
  std::map<uint32_t, std::function<void(Body request)>> answers_;
  std::map<std::type_index, std::string> event_names_;
  std::map<std::string, std::function<void(const boost::json::value& data)>, std::less<>> acts_;
  std::multimap<uint32_t, Event> events_;

  uint32_t now_ = 0;
  bool changed_ = false;
  Sender send_;
  uint32_t asked_ = 0;  // the number of the request in hand
  std::vector<std::pair<uint32_t, Bytes>> pushes_;
};

template <class T>
void Game::Keep(std::string_view name, T initial) {
  const State state{std::string(name), std::make_shared<T>(std::move(initial)),
                    [](const void* value) { return ToJson(*static_cast<const T*>(value)); },
                    [](const boost::json::value& json, void* value) {
                      T loaded = *static_cast<T*>(value);
                      FromJson(json, loaded);
                      *static_cast<T*>(value) = std::move(loaded);
                    }};
  states_.emplace(typeid(T), state);
}

template <class Request>
void Game::On(void (*answer)(Game&, const Request&), uint32_t number) {
  answers_[number] = [this, answer](Body request) {
    answer(*this, DataConvert::ByteToStruct<Request>(request));
  };
}

template <class T>
void Game::OnTime(std::string_view name, void (*act)(Game&, const T&)) {
  event_names_[typeid(T)] = name;
  acts_[std::string(name)] = [this, act](const boost::json::value& data) {
    T event;
    FromJson(data, event);
    act(*this, event);
  };
}

template <class T>
T& Game::Get() {
  return *static_cast<T*>(states_.at(typeid(T)).value.get());
}

template <class T>
void Game::At(uint32_t time, const T& event) {
  events_.emplace(time, Event{event_names_.at(typeid(T)), ToJson(event)});
}

template <class T>
bool Game::Cancel(const T& event) {
  const std::string& name = event_names_.at(typeid(T));
  const boost::json::value data = ToJson(event);
  const auto found = std::find_if(events_.begin(), events_.end(), [&](const auto& each) {
    return each.second.name == name && each.second.data == data;
  });
  if (found == events_.end()) return false;
  events_.erase(found);
  return true;
}

template <class Record, class... Row>
Bytes Game::Encode(const Record& record, const std::vector<Row>&... rows) {
  Bytes bytes = DataConvert::StructToByte(record);
  [[maybe_unused]] const auto add = [&bytes](const Bytes& more) {
    bytes.insert(bytes.end(), more.begin(), more.end());
  };
  (add(DataConvert::StructArrayToByte(rows)), ...);
  return bytes;
}

template <class Record, class... Row>
void Game::Reply(const Record& record, const std::vector<Row>&... rows) {
  send_(asked_, Encode(record, rows...));
}

template <class Record, class... Row>
void Game::Push(uint32_t number, const Record& record, const std::vector<Row>&... rows) {
  pushes_.emplace_back(number, Encode(record, rows...));
}

}  // namespace server
