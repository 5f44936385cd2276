#pragma once

#include <filesystem>
#include <functional>
#include <typeindex>

#include "net/codec.h"
#include "server/core/save.h"

// What every feature of the local server is built on. A feature is a file or a folder with a
// function that features.cpp calls, which registers what the feature keeps and what it answers:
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
//     game.Keep("city", game.StartsGrown() ? GrownCity() : NewCity());
//     game.On(Build);
//     game.OnTime("built", Finish);
//   }
//
// Whatever a request or an event changes is saved before the client hears of it. If the answer to a
// request throws, everything that it did through Game is undone, and the client hears of a failure.
//
// A save uses the names given to Keep, Once and OnTime, and those of the structs' fields: renaming
// one loses what every player has saved under it. New ones may be added at any time.
namespace server {

// The values are the ids in the server list. On North Gate the player starts from nothing; on
// Ironhold, with a grown city and every feature open.
enum class World : int32_t { kNorthGate = 1, kIronhold = 2 };

class Game {
 public:
  using Act = void (*)(Game&);

  explicit Game(World world = World::kIronhold);
  ~Game();

  // ---- What a feature registers. Throws if the name, number or type is already taken.

  World world() const;
  bool StartsGrown() const { return world() == World::kIronhold; }

  // A feature's own state, saved under this name, and its value for a new player. (GCC 12 crashes
  // on structs whose own initial values are filled vectors or maps.)
  template <class State>
  void Keep(std::string_view name, State initial = {});
  // Runs `begin` at the player's first login with this feature: for initial state that needs the
  // clock or other features, such as first letters and first timed events. Its pushes are dropped.
  void Once(std::string_view name, Act begin);
  // The answer to a request. `number` is by default the one in the request's own record.
  template <class Request>
  void On(void (*answer)(Game&, const Request&), uint32_t number = Request{}.nGameCmd2);
  // The answer to a request that is followed by rows: read them with DataConvert::TakeRows.
  template <class Request>
  void On(void (*answer)(Game&, const Request&, Body rows), uint32_t number = Request{}.nGameCmd2);
  // For the few requests whose reply has another number.
  void SetReplyNumber(uint32_t request, uint32_t reply);
  // What happens when an event of this kind is due.
  template <class Event>
  void OnTime(std::string_view name, void (*act)(Game&, const Event&));
  // What happens at every midnight. `Event` is an empty struct.
  template <class Event>
  void Daily(std::string_view name, void (*act)(Game&, const Event&)) {
    OnTime(name, act);
    Repeat(name, 0);
  }
  // What happens at each multiple of `seconds` on the clock: with 7200 at 2:00, 4:00 ... UTC.
  // `Event` is an empty struct here, too.
  template <class Event>
  void Every(uint32_t seconds, std::string_view name, void (*act)(Game&, const Event&)) {
    OnTime(name, act);
    Repeat(name, seconds);
  }
  // Calls `hear` at once whenever any feature tells such news.
  template <class News>
  void Listen(void (*hear)(Game&, const News&));

  // ---- While the game runs

  // The state of any feature.
  template <class State>
  State& Get();
  // Shared by all features, to register things with each other. Made on first use, never saved.
  template <class T>
  T& Registry();
  template <class News>
  void Tell(const News& news);

  // Unix time; while an event is handled, the time at which it was due.
  uint32_t Now() const;
  // Events are saved with the city: those that fall due while the server is off are handled at its
  // next start, in order.
  template <class Event>
  void At(uint32_t time, const Event& event) {
    Plan(time, typeid(Event), ToJson(event));
  }
  // Cancels an event that is equal to this one; false if there is none.
  template <class Event>
  bool Cancel(const Event& event) {
    return Unplan(typeid(Event), ToJson(event));
  }

  // Replies to the current request with a record and any rows after it. Bytes count as rows, too.
  // The number of rows in which a record ends is filled in, unless two kinds of rows follow.
  template <class Record, class... Row>
  void Reply(const Record& record, const std::vector<Row>&... rows) {
    ReplyBytes(Encode(record, rows...));
  }
  // Sends something that the client did not ask for. It follows the reply.
  template <class Record, class... Row>
  void Push(uint32_t number, const Record& record, const std::vector<Row>&... rows) {
    PushBytes(number, Encode(record, rows...));
  }
  void ReplyBytes(Bytes body);
  void PushBytes(uint32_t number, Bytes body);
  // Drops what is still to be sent under this number, before a push that replaces it.
  void Withdraw(uint32_t number);
  // Runs `act` at the end of the current request or event, only once however often it is passed in:
  // for a push of the final state.
  void Afterwards(Act act);

  // ---- For the servers

  using Sender = std::function<void(uint32_t number, Body body)>;
  void SetSender(Sender send);
  void Enter();  // called at each login
  void Answer(uint32_t number, Body request);
  void Step(uint32_t now);

  enum class Loaded { kNew, kWhole, kLastGood, kLost };
  // Replaces the whole state with this file's. A damaged file is set aside, never overwritten.
  Loaded Load(const std::filesystem::path& file);
  void Save();

 private:
  struct Kept {
    std::shared_ptr<void> value;
    std::function<void()> (*remember)(void* value);  // returns what puts the present value back
    boost::json::value (*save)(const void* value);
    // Starts from the initial value, which stays wherever the JSON has nothing.
    std::function<void(const boost::json::value* json, void* value)> load;
  };
  void AddState(std::string_view name, std::type_index type, Kept kept);
  void AddAnswer(uint32_t number, std::function<void(Body)> answer);
  struct Deferred {
    std::function<void(const boost::json::value& data)> act;
    // Brings data from an older save into the struct's present form, or Cancel would not match it.
    boost::json::value (*renew)(const boost::json::value& data);
  };
  void AddTimedEvent(std::string_view name, std::type_index type, Deferred deferred);
  void Repeat(std::string_view name, uint32_t seconds);  // 0: each midnight
  void* Touch(std::type_index type);
  std::shared_ptr<void>& RegistrySlot(std::type_index type);
  void Plan(uint32_t time, std::type_index type, boost::json::value data);
  bool Unplan(std::type_index type, const boost::json::value& data);

  template <class News>
  using Listeners = std::vector<void (*)(Game&, const News&)>;
  template <class Record, class... Row>
  static Bytes Encode(Record record, const std::vector<Row>&... rows);

  struct Inside;  // kept in game.cpp, since every feature includes this header
  std::unique_ptr<Inside> inside_;
};

template <class T>
void Game::Keep(std::string_view name, T initial) {
  AddState(name, typeid(T),
           {std::make_shared<T>(initial),
            [](void* value) -> std::function<void()> {
              T& state = *static_cast<T*>(value);
              return [&state, before = state] { state = before; };
            },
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
  AddTimedEvent(name, typeid(T),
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
  std::shared_ptr<void>& value = RegistrySlot(typeid(T));
  if (!value) value = std::make_shared<T>();
  return *static_cast<T*>(value.get());
}

template <class Record, class... Row>
Bytes Game::Encode(Record record, const std::vector<Row>&... rows) {
  if constexpr (sizeof...(Row) == 1) {
    if constexpr (wire::ends_in_number<Record>)
      boost::pfr::get<boost::pfr::tuple_size_v<Record> - 1>(record) = (rows.size(), ...);
  }
  Bytes bytes = DataConvert::StructToByte(record);
  [[maybe_unused]] const auto add = [&bytes](const Bytes& more) {
    bytes.insert(bytes.end(), more.begin(), more.end());
  };
  (add(DataConvert::StructArrayToByte(rows)), ...);
  return bytes;
}

}  // namespace server
