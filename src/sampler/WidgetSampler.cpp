/*
 * Wires each sample button to something that can be seen or heard, so that the widgets can be
 * tried by hand. OnBegin sets all actions once and makes the rows of the list. From then on the
 * widgets drive the code: most taps play a sound and end in Say, which shows and reports what was
 * heard, and others open a dialog whose answer goes to Say too.
 */
#include "sampler/WidgetSampler.h"
#include "ui/dialog/CommonInputDialog.h"
#include "ui/sound/SoundUISE.h"

using namespace Game;

CLASS(WidgetSampler)

void WidgetSampler::OnBegin() {
    SoundUISE::Get()->LoadSe(nullptr);
    auto play = [](const char* id) { SoundUISE::PlaySe(id); };
    _notice->onClickAction = {this, [this] { OpenNotice(_notice, "「翠森の巫女」を売却しますか？"); }};
    // The order counts: the second window is opened last, so as to lie over the first and be
    // answered before it.
    _two->onClickAction = Action(this, [this] {
        OpenNotice(_notice, "先に開いた確認です。\n閉じると終わりです。");
        OpenNotice(_two, "後から開いた確認です。\n先にこちらへ答えてください。\n\n下の確認はまだ押せません。\n\n\n\n");
    });
    _long->onClickAction = {this, [this] { OpenLongNotice(); }};
    _input->onClickAction = {this, [this] { OpenInput(); }};
    _input2->onClickAction = {this, [this] { OpenInput2(); }};

    _hold->SetLongTapEnable(true);
    _hold->onClickAction = {this, [=, this] { play(SEID::DECIDE), Say("タップ"); }};
    _hold->onLongTapAction = {this, [=, this] { play(SEID::POSSITIVE), Say("長押し"); }};
    // The same action serves the click and the repeated taps, so both raise one count.
    const Action<> count = {this, [=, this] { play(SEID::CHOICE), Say("数 " + std::to_string(++_count)); }};
    _repeat->onClickAction = count;
    _repeat->onRepeatableTapAction = count;
    _slide->onClickAction = {this, [=, this] { play(SEID::DECIDE), Say("スライド"); }};
    _off->Enable(false);

    // Pages run from 0 to 6: after 6 comes (6 + 1) % 7 = 0. The remainder and the number given to
    // _dots must stay the same.
    _next->onClickAction = {this, [=, this] { play(SEID::FLICK), _dots->SetPage(_page = (_page + 1) % 7, 7); }};
    _dots->SetPage(0, 7);
    _move->onClickAction = Action(this, [=, this] {
        play(SEID::CHOICE);
        // Flipped before the call, so that SetHide gets the new state and not the old one.
        _isPanelOut = !_isPanelOut;
        _panel->SetHide(_isPanelOut, false, SlideHideObject::SlideOutDirection::NONE);
    });

    for (int number = 1; number <= 12; ++number) {
        auto row = _row->Make(_rows);
        // A copy of the name goes into each row's action, since the action outlives this turn of
        // the loop.
        const std::string name = "クエスト" + std::to_string(number);
        row->Find("Text")->Get<Text>()->text = name;
        row->Get<PushZoomButton>()->onClickAction = {this, [=, this] { play(SEID::DECIDE), Say(name); }};
    }
}

void WidgetSampler::Say(const std::string& what) {
    _heard->text = what;
    Report::Plain(what);
}

// Makes a new dialog from the template at each call, so two can be open at once. It is given the
// place of the button that was tapped.
void WidgetSampler::OpenNotice(const Ref<PushZoomButton>& from, const std::string& caption) {
    auto dialog = _noticeTemplate->Make<CommonConfirmDialog>(Object());
    dialog->SetConfirmDialog("確認", caption);
    dialog->OpenWindow(from->Object()->WorldPosition(), {this, [this](bool yes) { Say(yes ? "はい" : "いいえ"); }});
}

void WidgetSampler::OpenLongNotice() {
    auto dialog = _scrollTemplate->Make<CommonConfirmDialog>(Object());
    std::string text;
    // Forty entries make a text long enough to scroll. The remainder keeps the date between 1 and
    // 31: day 1 gives 2, day 30 gives 31, day 31 gives 1 again.
    for (int day = 1; day <= 40; ++day)
        text += "<color=#FFE27A>5月" + std::to_string(day % 31 + 1) + "日</color>\n魔宝珠 x" + std::to_string(day * 5) +
                "\n";
    dialog->SetConfirmDialog("受取履歴", "過去に受け取ったプレゼントです");
    dialog->SetScrollText(text);
    dialog->SetNoButtonEnable(false);
    dialog->SetYesButtonText("OK");
    dialog->OpenWindow(_long->Object()->WorldPosition());
}

void WidgetSampler::OpenInput() {
    auto dialog = _inputTemplate->Make<CommonInputDialog>(Object());
    dialog->SetInputDialog("名前の変更", "新しい名前を入力してください\n（8文字まで）", "翠の旅人", {}, 8);
    dialog->OpenWindow(_input->Object()->WorldPosition(),
        {this, [this](bool yes, std::string text) { Say((yes ? "決定：" : "取消：") + text); }});
}

void WidgetSampler::OpenInput2() {
    auto dialog = _input2Template->Make<CommonInputDialog2>(Object());
    dialog->SetInputDialog("データ引継ぎ", "IDとパスワードを入力してください", {}, "引継ぎID", 8, {}, "パスワード", 7);
    dialog->OpenWindow(
        _input2->Object()->WorldPosition(), Action(this, [this](bool yes, std::string id, std::string password) {
            Say((yes ? "決定：" : "取消：") + id + " / " + password);
        }));
}
