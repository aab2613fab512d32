// Not called by the game.
// Control sequences of ECMA-48, written to the console.
#pragma once

#include <initializer_list>
#include <string_view>

namespace G::Util::Terminal {

// Escape, "[", the parameters with ";" between them, and the ending.
void Send(std::initializer_list<int> parameters, std::string_view ending);

inline void Up(int n) { Send({n}, "A"); }
inline void Down(int n) { Send({n}, "B"); }
inline void Forward(int n) { Send({n}, "C"); }
inline void Back(int n) { Send({n}, "D"); }
inline void MoveLine(int n) {
  if (n >= 0) {
    Send({n}, "E");
  } else {
    Send({-n}, "F");
  }
}
inline void MoveHorizontal(int n) { Send({n}, "G"); }
inline void Position(int row, int col) { Send({row, col}, "H"); }
inline void Move(int row, int col) { Send({row, col}, "f"); }
inline void SaveCursorPosition() { Send({}, "s"); }
inline void RestoreCursorPosition() { Send({}, "u"); }
inline void HideCursor() { Send({}, "?25l"); }
inline void ShowCursor() { Send({}, "?25h"); }

inline void EraseDisplay(int n) { Send({n}, "J"); }
inline void EraseLine(int n) { Send({n}, "K"); }
inline void ScrollUp(int n) { Send({n}, "S"); }
inline void ScrollDown(int n) { Send({n}, "T"); }

inline void Reset() { Send({0}, "m"); }
inline void Bold(bool flag) { Send({flag ? 1 : 21}, "m"); }
inline void Faint() { Send({2}, "m"); }
inline void SetNormal() { Send({22}, "m"); }
inline void Italic(bool flag) { Send({flag ? 3 : 23}, "m"); }
inline void UnderLine(bool flag) { Send({flag ? 4 : 24}, "m"); }
inline void BlinkSlow() { Send({5}, "m"); }
inline void BlinkRapid() { Send({6}, "m"); }
inline void BlinkOff() { Send({25}, "m"); }
inline void ImageNegative() { Send({7}, "m"); }
inline void ImagePositive() { Send({27}, "m"); }
inline void Conceal() { Send({8}, "m"); }
inline void Reveal() { Send({28}, "m"); }
inline void CrossedOut(bool flag) { Send({flag ? 9 : 29}, "m"); }
inline void SetFont(int n) { Send({n + 10}, "m"); }
inline void Framed(bool flag) { Send({flag ? 51 : 54}, "m"); }
inline void Encircled(bool flag) { Send({flag ? 52 : 54}, "m"); }
inline void Overlined(bool flag) { Send({flag ? 53 : 55}, "m"); }

// The indexes 0 to 7 are the plain colours, and 8 to 15 the bright ones.
void SetTextColor(int colorIndex, bool bold);
void SetBackgroundColor(int colorIndex);
inline void SetTextColor(int red, int green, int blue) { Send({38, 2, red, green, blue}, "m"); }
inline void SetBackgroundColor(int red, int green, int blue) { Send({48, 2, red, green, blue}, "m"); }
inline void SetTextColor256(int colorIndex) { Send({38, 5, colorIndex}, "m"); }
inline void SetBackgroundColor256(int colorIndex) { Send({48, 5, colorIndex}, "m"); }
inline void ResetColor() { Send({39, 49}, "m"); }
inline void ResetTextColor() { Send({39}, "m"); }
inline void ResetBackgroundColor() { Send({49}, "m"); }

inline void EnableAux() { Send({5}, "i"); }
inline void DisableAux() { Send({4}, "i"); }
inline void DeviceStatusReport() { Send({6}, "n"); }

}  // namespace G::Util::Terminal
