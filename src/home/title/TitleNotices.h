/*
 * Keeps the wording of the title's notices as constants, and Fill puts one of them into a
 * CommonConfirmDialog. A notice without a text for no becomes a window with a single button.
 */
#pragma once
#include "ui/dialog/CommonConfirmDialog.h"

// What the title has to say in a window with one or two buttons.
struct TitleNotice {
    // Plain pointers that own nothing. The notices below point to string literals, which last as
    // long as the program.
    const char *title, *caption, *yes;
    const char* no = nullptr; // without one there is no such button
    const char* noSound = Game::SEID::CANCEL;

    void Fill(Game::CommonConfirmDialog& dialog) const {
        dialog.SetConfirmDialog(title, caption);
        dialog.SetYesButtonText(yes);
        // The pointer serves as the condition: null switches the button off, and the next line
        // then leaves its text alone.
        dialog.SetNoButtonEnable(no);
        if (no) dialog.SetNoButtonText(no);
        dialog.cancelButtonSEID = noSound;
    }
};

namespace TitleNotices {
// The answers are turned round here: yes is the button that stays, so TitleScene quits when the
// answer is false.
inline constexpr TitleNotice exit{"終了確認", "アプリを終了しますか？", "いいえ", "はい"};
inline constexpr TitleNotice connection{"エラー", "通信に失敗しました。", "戻る"};
inline constexpr TitleNotice noRoom{
    "エラー", "データを保存できませんでした。\n空領域が不足している可能性があります。", "戻る"};
// Both buttons lead on, so the second one gets the sound of a decision instead of that of a
// cancel.
inline constexpr TitleNotice newData{"新規データ作成",
    "初めてゲームを開始するには「最初から」、\nデータを引継ぐ場合には「引継ぎ」を押してください", "最初から", "引継ぎ",
    Game::SEID::DECIDE};
inline constexpr TitleNotice emptyName{"ユーザー名入力", "ユーザー名を入力してください", "閉じる"};
inline constexpr TitleNotice emptyPassCode{"引継ぎID入力", "引継ぎIDを入力してください。", "閉じる"};
inline constexpr TitleNotice transferred{"データ引継ぎ", "データの引継ぎに成功しました。", "決定"};
inline constexpr TitleNotice wrongPassCode{"データ引継ぎ", "引継ぎIDが間違っています。", "決定"};
// TitleScene forgets the account after this one, so the player is back at the choice between a new
// start and a transfer.
inline constexpr TitleNotice invalidated{"お知らせ",
    "他の端末へのデータ引継ぎ、\nまたは、その他の理由により、\nこの端末は無効化されたため\n"
    "ゲームを始めることができません\n\n新規で始めるか\nデータを引継いで始めてください\n",
    "決定"};
inline constexpr TitleNotice damagedSave{"お知らせ",
    "セーブデータが壊れていたため\nアカウントを読み込めませんでした\n\n"
    "新規で始めるか\nデータを引継いで始めてください",
    "決定"};
// Unlike the notice above, this one comes when there still is an account, and the login follows
// it.
inline constexpr TitleNotice deletedSave{"お知らせ",
    "save.dbがなかったため、控えを読み込み\nこれまでの続きから始めます\n\n"
    "最初から始めるには、ゲームを閉じて\nsave.dbで始まるファイルを\nすべて別の場所へ移してください",
    "決定"};
inline constexpr TitleNotice begunBefore{
    "お知らせ", "この端末では、別のウィンドウで\nすでに旅をはじめています。\nその続きから始めます。", "決定"};
inline constexpr TitleNotice leftMatch{"お知らせ", "前回の対戦は、途中で終わったため\n負けになりました。", "OK"};
inline constexpr TitleNotice forbiddenName{
    "<color=yellow>※警告※</color>", "名前に使用できない文字が含まれています。\n名前を入力し直してください。", "決定"};
inline constexpr TitleNotice latePurchase{"お知らせ",
    "正常に終了することのできなかった\n購入処理を完了させました。\n（この処理で追加の購入は発生していません）\n\n"
    "※通信切断などで購入処理が中断された場合\nこの画面が表示されることがあります。",
    "OK"};
inline constexpr TitleNotice refusedPurchase{"お知らせ",
    "購入の確認が取れなかったため\n商品をお渡しできませんでした。\n\n"
    "代金をお支払い済みの場合は\nゲームの開始時か、次の購入の前に\nもう一度確認してお渡しします。",
    "OK"};
} // namespace TitleNotices
