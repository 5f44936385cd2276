// Ways from a button to a feature that this game may not have yet. Where one ends in nothing, the
// player is told so. PelmCmn::OpenWindow does that by itself, and a layout can hide a way
// altogether with needs="Folder/Win".
#pragma once
#include <any>
#include <functional>
#include <string_view>

void SayNotOpenYet();

// SendMessage for what the player asked for:
//   void CharInfoWin::AddCom() { LeadTo("SkillManager", "OpenAddComWin"); }
void LeadTo(std::string_view object, std::string_view method, const std::any& argument = {});

// A Hook for what the player asked for; the feature that does it sets it.
template <class Signature>
class Way : public std::function<Signature> {
 public:
  using std::function<Signature>::function;
  template <class... Arguments>
  void operator()(const Arguments&... arguments) const {
    *this ? std::function<Signature>::operator()(arguments...) : SayNotOpenYet();
  }
};
