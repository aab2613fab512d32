// What the phone's services share: one of each for an App, a record of what they were asked, and late answers.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/App.h"

namespace Phone {

using Details = std::vector<std::string>;

// The details of every request of a kind ("System.OpenUrl"), oldest first. The record holds the latest thousand
// requests, in memory only; keys, tokens and the clipboard never enter it.
std::vector<Details> Asked(std::string_view what);
// Every request of the record, as one line each.
std::vector<std::string> WholeRecord();
void Note(std::string what, Details details = {});

template <class... Arguments, class... Values>
void AnswerLater(Action<Arguments...> action, Values... values) {
  App::Current().After({}, {Nobody, [pending = Pending(std::move(action)), values...] { pending(values...); }});
}

template <class T>
class Service : public Object {
 public:
  static T& Current() { return App::Current().Get<T>(); }

 protected:
  template <class Function>
  void Later(Function function) {
    App::Current().After({}, {this, std::move(function)});
  }
};

}  // namespace Phone
