#pragma once

#include <functional>
#include <string>
#include <vector>

#include "net/bytes.h"

// Hands every reply and push of the game server to the one handler that its number belongs to.
namespace GameLogicMsg {

void Register(uint32_t number, std::string_view handler, void (*call)(Body));
bool Handles(uint32_t number);  // a feature has registered for it, or a window takes it

// How many have come so far, without the chat's lines: a window that has seen another number may be
// out of date.
inline uint64_t messages = 0;

// What the features wait for when the main scene starts.
inline std::vector<uint32_t> start_up_replies;

// Takes a whole message of login-level command 6, its head included.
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
// The handler is a method of a manager that has an instance(), or a plain function. The body it
// gets is gone when it returns.
template <auto Handler>
void OnReply(uint32_t number) {
  GameLogicMsg::Register(number, GameLogicMsg::HandlerName(__PRETTY_FUNCTION__),
                         &GameLogicMsg::Call<Handler>);
}

// The same for a window, which hears its reply by name and only while it is open. Several windows
// may hear one, before the handler.
void OnReplyWhileOpen(uint32_t number, const char* window, const char* method);

// The city is playable when all of these have come.
inline void AwaitAtStart(std::initializer_list<uint32_t> numbers) {
  GameLogicMsg::start_up_replies.insert(GameLogicMsg::start_up_replies.end(), numbers);
}
