#pragma once

#include <functional>
#include <string>
#include <vector>

#include "net/bytes.h"

// Passes every reply and push of the game server to the handler that is registered for its number.
namespace GameLogicMsg {

void Register(uint32_t number, std::string_view handler, void (*call)(Body));
bool Handles(uint32_t number);  // whether a feature or a window has registered for it

// How many messages have arrived so far, not counting chat lines: a window that remembers another
// number may be out of date.
inline uint64_t messages = 0;

// The numbers of the messages that AwaitAtStart() waits for.
inline std::vector<uint32_t> start_up_replies;

// Handles a whole message of login-level command 6, including its head.
void DealCmdIn(Body pData);

// "void F() [with auto Handler = &BuildingManager::ReqBuidRst]" names the handler.
std::string HandlerName(std::string_view signature);

template <class Class>
Class* ClassOf(void (Class::*)(Body));

template <auto Handler>
void Call(Body body) {
  if constexpr (std::is_member_function_pointer_v<decltype(Handler)>) {
    using Manager = std::remove_pointer_t<decltype(ClassOf(Handler))>;
    std::invoke(Handler, Manager::instance(), body);
  } else {
    Handler(body);
  }
}

}  // namespace GameLogicMsg

// Each feature registers its replies once, at the start:
//   OnReply<&BuildingManager::ReqBuidRst>(GAMECMD_BUILD_BUILDING);
// The handler is a method of a manager that has an instance(), or a plain function. The body that
// it gets is valid only until it returns.
template <auto Handler>
void OnReply(uint32_t number) {
  GameLogicMsg::Register(number, GameLogicMsg::HandlerName(__PRETTY_FUNCTION__),
                         &GameLogicMsg::Call<Handler>);
}

// Registers a window's method, which is called by name, and only while the window is open. Several
// windows may receive the same reply; they get it before the feature's handler does.
void OnReplyWhileOpen(uint32_t number, const char* window, const char* method);

// The city is playable once a message of each of these numbers has arrived.
inline void AwaitAtStart(std::initializer_list<uint32_t> numbers) {
  GameLogicMsg::start_up_replies.insert(GameLogicMsg::start_up_replies.end(), numbers);
}
