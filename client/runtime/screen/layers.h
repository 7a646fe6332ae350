#pragma once

/// What stands in front of what on a scene: the `z` of its children. Within a layer the later one is in
/// front.
namespace qv::Layer
{

inline constexpr int window = 0;         // the city, and the stack of full-screen windows
inline constexpr int belowDialogs = 90;  // what must not cover the questions that are open
inline constexpr int dialog = 100;       // dialogs, questions, the chat
inline constexpr int aboveDialogs = 101; // what no question may cover
inline constexpr int endOfLogin = 102;
inline constexpr int shield = 999; // keeps touches away for a moment
inline constexpr int toast = 1000;
inline constexpr int developer = 2320;

} // namespace qv::Layer
