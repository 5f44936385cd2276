#pragma once

#include <filesystem>
#include <functional>
#include <typeindex>

#include "net/codec.h"
#include "server/core/save.h"

// What each feature of the local server works with. A feature is a file or a folder with one
// function that features.cpp names. It says what the feature keeps and what it answers:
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
//     game.Keep("city", game.Grown() ? GrownCity() : NewCity());
//     game.On(Build);
//     game.OnTime("built", Finish);
//   }
//
// Whatever a request or an event changed is saved before the client hears of it. The names in a
// save are those given to Keep, Once and OnTime, and those of the structs' fields: who renames one
// takes from every player what it held. New ones may come at any time.
namespace server {

// By their ids in the server list. On North Gate a ruler starts from nothing; on Ironhold a grown
// city waits for him, with every feature open.
enum class World : int32_t { kNorthGate = 1, kIronhold = 2 };

class Game {
 public:
  using Act = void (*)(Game&);

  explicit Game(World world = World::kIronhold);
  ~Game();

  // ---- What a feature says of itself. A name, number or type that is taken throws.

  World world() const;
  bool Grown() const { return world() == World::kIronhold; }

  // A feature's own state, saved under this name, and how a new player finds it. (GCC 12 breaks
  // down over filled vectors and maps that a struct has as its own initial values.)
  template <class State>
  void Keep(std::string_view name, State initial = {});
  // For a beginning that needs the clock or other features: first letters, first timed events. It
  // is made at the ruler's first login that has this feature, and pushes nothing.
  void Once(std::string_view name, Act begin);
  // The answer to a request; its number is the one that the record begins with.
  template <class Request>
  void On(void (*answer)(Game&, const Request&), uint32_t number = Request{}.nGameCmd2);
  // The same for a request with rows behind it, which DataConvert::TakeRows reads.
  template <class Request>
  void On(void (*answer)(Game&, const Request&, Body rows), uint32_t number = Request{}.nGameCmd2);
  // For the few requests whose reply has another number.
  void RepliesUnder(uint32_t request, uint32_t reply);
  // What happens when an event of this kind is due.
  template <class Event>
  void OnTime(std::string_view name, void (*act)(Game&, const Event&));
  // The same for what happens each midnight. Its event holds nothing.
  template <class Event>
  void Daily(std::string_view name, void (*act)(Game&, const Event&)) {
    OnTime(name, act);
    Repeat(name, 0);
  }
  // And each time that so many seconds are over by the clock: with 7200 at 2:00, 4:00 ... UTC.
  template <class Event>
  void Every(uint32_t seconds, std::string_view name, void (*act)(Game&, const Event&)) {
    OnTime(name, act);
    Repeat(name, seconds);
  }
  // Hears what another feature tells, at once.
  template <class News>
  void Listen(void (*hear)(Game&, const News&));

  // ---- While the game runs

  // The state of any feature.
  template <class State>
  State& Get();
  // What features register with each other. It is made on first use and never saved.
  template <class T>
  T& Registry();
  template <class News>
  void Tell(const News& news);

  // Unix time; while an event is handled, the time at which it was due.
  uint32_t Now() const;
  // Events are kept with the account: those that fall due while the server is off come at its next
  // start, in their order.
  template <class Event>
  void At(uint32_t time, const Event& event) {
    Plan(time, typeid(Event), ToJson(event));
  }
  // Takes back an event that is equal to this one; false when there is none.
  template <class Event>
  bool Cancel(const Event& event) {
    return Unplan(typeid(Event), ToJson(event));
  }

  // The reply to the request in hand, and the rows behind it. Bytes are rows too.
  template <class Record, class... Row>
  void Reply(const Record& record, const std::vector<Row>&... rows) {
    ReplyBytes(Encode(record, rows...));
  }
  // Something that the player did not ask for. It follows the reply.
  template <class Record, class... Row>
  void Push(uint32_t number, const Record& record, const std::vector<Row>&... rows) {
    PushBytes(number, Encode(record, rows...));
  }
  void ReplyBytes(Bytes body);
  void PushBytes(uint32_t number, Bytes body);
  // Takes back what is still to be sent under this number, for a push that makes it old.
  void Withdraw(uint32_t number);
  // Runs when the request or event in hand is done, once however often it was named: for a push
  // that tells how things stand in the end.
  void Afterwards(Act act);

  // ---- For the servers

  using Sender = std::function<void(uint32_t number, Body body)>;
  void SetSender(Sender send);
  void Enter();  // the ruler has logged in
  void Answer(uint32_t number, Body request);
  void Step(uint32_t now);

  enum class Loaded { kNew, kWhole, kLastGood, kLost };
  // Begins again from this file. One that cannot be used is put aside, never overwritten.
  Loaded Load(const std::filesystem::path& file);
  void Save();

 private:
  struct Kept {
    std::shared_ptr<void> value;
    boost::json::value (*save)(const void* value);
    // From the initial value on; what the JSON lacks stays so.
    std::function<void(const boost::json::value* json, void* value)> load;
  };
  void AddState(std::string_view name, std::type_index type, Kept kept);
  void AddAnswer(uint32_t number, std::function<void(Body)> answer);
  struct Deferred {
    std::function<void(const boost::json::value& data)> act;
    // The data as the event's struct has it now, or Cancel would not know older ones.
    boost::json::value (*renew)(const boost::json::value& data);
  };
  void AddAct(std::string_view name, std::type_index type, Deferred deferred);
  void Repeat(std::string_view name, uint32_t seconds);  // 0: each midnight
  void* Touch(std::type_index type);
  std::shared_ptr<void>& Registered(std::type_index type);
  void Plan(uint32_t time, std::type_index type, boost::json::value data);
  bool Unplan(std::type_index type, const boost::json::value& data);

  template <class News>
  using Listeners = std::vector<void (*)(Game&, const News&)>;
  template <class Record, class... Row>
  static Bytes Encode(const Record& record, const std::vector<Row>&... rows);

  struct Inside;  // apart, since every feature is compiled with this header
  std::unique_ptr<Inside> inside_;
};

template <class T>
void Game::Keep(std::string_view name, T initial) {
  AddState(name, typeid(T),
           {std::make_shared<T>(initial),
            [](const void* value) { return ToJson(*static_cast<const T*>(value)); },
            [initial](const boost::json::value* json, void* value) {
              T loaded = initial;
              if (json) FromJson(*json, loaded);
              *static_cast<T*>(value) = std::move(loaded);
            }});
}

template <class Request>
void Game::On(void (*answer)(Game&, const Request&), uint32_t number) {
  AddAnswer(number, [this, answer](Body request) {
    answer(*this, DataConvert::ByteToStruct<Request>(request));
  });
}

template <class Request>
void Game::On(void (*answer)(Game&, const Request&, Body), uint32_t number) {
  AddAnswer(number, [this, answer](Body rest) {
    const auto request = DataConvert::Take<Request>(rest);
    answer(*this, request, rest);
  });
}

template <class T>
void Game::OnTime(std::string_view name, void (*act)(Game&, const T&)) {
  static constexpr auto read = [](const boost::json::value& data) {
    T event;
    FromJson(data, event);
    return event;
  };
  AddAct(name, typeid(T),
         {[this, act](const boost::json::value& data) { act(*this, read(data)); },
          [](const boost::json::value& data) { return ToJson(read(data)); }});
}

template <class News>
void Game::Listen(void (*hear)(Game&, const News&)) {
  Registry<Listeners<News>>().push_back(hear);
}

template <class News>
void Game::Tell(const News& news) {
  for (const auto hear : Registry<Listeners<News>>()) hear(*this, news);
}

template <class T>
T& Game::Get() {
  return *static_cast<T*>(Touch(typeid(T)));
}

template <class T>
T& Game::Registry() {
  std::shared_ptr<void>& value = Registered(typeid(T));
  if (!value) value = std::make_shared<T>();
  return *static_cast<T*>(value.get());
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

}  // namespace server
