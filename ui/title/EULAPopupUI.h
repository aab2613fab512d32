// The game's terms popup. In Korean every text has a check box of its own; elsewhere one button accepts them all.
// It cannot be cancelled, and after reporting it stays, deaf to taps, until the next step of the title removes it.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "services/terms/EULA.h"

class Label;
class Toggle;

class EULAPopupUI : public Screen {
 public:
  // Only the length of `isChecked` counts: every box starts the same.
  void Setting(const std::vector<std::string>& titles, const std::vector<std::string>& contents,
               const std::vector<bool>& isChecked, bool checkAge, int age, Vastel::EULA::OnConfirmEULA onConfirm);

 private:
  static constexpr size_t RowCount = 3;
  template <class T>
  using Rows = std::array<Ref<T>, RowCount>;

  void Fill(Layout& layout) override;
  void OnStart() override;
  void OnDestroy() override;

  void SetRows(const Rows<SceneObject>& lines, const Rows<Label>& labels, size_t count);
  void SetKoreanLayout();
  void SetOtherLayout();

  bool RequiredAreAccepted() const;
  void OnChangeToggle(size_t idx);
  void OnClickDetail(int idx);
  void OnClickConfirmAll();
  void OnClickConfirm();
  void Agree(int how);
  void Confirm();
  void Report(const Text& parentalConsentEmail);

  Ref<Label> Title, ageLabel, confirmText, confirmOffText, confirmAllText;
  Ref<SceneObject> Kr, Eng, check_ageObj;
  Rows<SceneObject> Lines, Lines2;
  Rows<Label> cTitles, cTitles2;
  Rows<Toggle> check;
  Ref<Toggle> check_age;
  Ref<SceneObject> ConfirmButton, ConfirmOffButton, ConfirmAllButton;

  Ref<SceneObject> parentDialog;
  Held<bool, bool, bool, bool, Text> onConfirm{this};
  std::vector<std::string> titles, contents;
  std::array<bool, RowCount> IgnorToggleSound{};  // The toggle's next change is silent.
  int age = 0;
};
