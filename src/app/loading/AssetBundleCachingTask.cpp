/*
 * Downloads missing asset bundles before the next task starts. The list is collected before the
 * loading screen is made, and its length decides whether the player sees a download with a
 * confirmation or a plain loading screen. After the confirmation the list is collected anew and
 * downloaded; success leads to GoOn, failure to a message and then to TryAgain, which starts the
 * round over. Dialogs and downloads answer later through callbacks, so the callbacks that touch
 * loadingUI check first that it still exists.
 */
#include "app/loading/AssetBundleCachingTask.h"
#include "app/loading/AssetBundleLoadingUI.h"
#include "engine/draw/Canvas.h"
#include "engine/text/Text.h"
#include "framework/asset/AssetResource.h"
#include "framework/asset/ContainerFactory.h"
#include "framework/camera/BGCamera.h"
#include "framework/util/Util.h"
#include "ui/dialog/MessageDialog.h"

using Kesh::Util;
using Kesh::Asset::AssetResource;

AssetBundleCachingTask::AssetBundleCachingTask() : assetBundleCaching(AssetResource::MakeAssetBundleCaching()) {}

void AssetBundleCachingTask::OnReady(Info) {
    assetBundleCaching->CollectDownloadList({this, &AssetBundleCachingTask::OnCollected});
}

void AssetBundleCachingTask::OnCollected() {
    MakeUI("UI/Dialog/LoadingDialog", {this, &AssetBundleCachingTask::ReadyEnd});
}

void AssetBundleCachingTask::OnOpening(Info info) {
    const bool isMissing = assetBundleCaching->downloadListCount() > 0;
    loadingUI->ProgressVisible(isMissing);
    Util::FindAndGetComponent<Text>(loadingUI->Object(), "Panel/Message")->text =
        isMissing ? "データをダウンロード中..." : "Now Loading...";
    if (isMissing)
        loadingUI->FadeIn({this, &AssetBundleCachingTask::OpeningEnd}); // the next screen can't be read yet
    else
        CoverTask::OnOpening(std::move(info));
}

void AssetBundleCachingTask::OnSwitched(Info) {
    if (!nextTask) return;
    assetBundleCaching->downloadListCount() > 0 ? ShowDownloadConfirm() : GoOn();
}

void AssetBundleCachingTask::OnExit(Info info) {
    // The delay started by GoOn must not switch tasks once this one has been left.
    pause.Kill();
    // Leaving may interrupt a download, which had kept the device awake.
    Util::NeverSleep(false);
    assetBundleCaching->Clear();
    CoverTask::OnExit(std::move(info));
}

// ---- the download
void AssetBundleCachingTask::ShowDownloadConfirm() {
    loadingUI->ShowGauge(false);
    const auto dialog = Game::MessageDialog::MakeDialog2(BGCamera::GetCanvas()->Object());
    dialog->SetConfirmDialog("注意", "ゲームデータの一括ダウンロードを行います。\nこの処理には時間がかかるため、\n"
                                     "Wi-Fi環境での実行を推奨します。\n\n端末の空き領域が少ない場合は、\n"
                                     "あらかじめ空き領域を確保してください。" +
                                         Format("\n({0}程度の空き領域が必要です)", NeedFreeSpaceString()));
    dialog->SetNoButtonEnable(false);
    // The answer is ignored, as the only button left is the one that agrees.
    dialog->OpenWindow({0, 0}, Action(this, [this](bool) {
        if (!loadingUI) return;
        loadingUI->ShowGauge(true);
        StartAssetBundleCaching();
    }));
}

std::string AssetBundleCachingTask::NeedFreeSpaceString() const {
    constexpr int64_t kilo = 1024, mega = kilo * kilo, giga = mega * kilo;
    const int64_t size = assetBundleCaching->downloadListTotalSize();
    // Sizes are rounded down: 1,500,000 bytes show as 1MB, and less than 1,024 bytes as 0KB.
    if (size < mega) return Format("{0}KB", size / kilo);
    if (size < giga) return Format("{0}MB", size / mega);
    // Dividing by kilo first leaves kilobytes, so mega of them make a gigabyte: 1,610,612,736
    // bytes are 1,572,864 kilobytes, shown as 1.5GB.
    return Format("{0:0.0}GB", float(size / kilo) / float(mega));
}

void AssetBundleCachingTask::StartAssetBundleCaching() {
    Util::NeverSleep(true);
    // The function holds its own copy of the pointer rather than the task, so it needs nothing
    // from the task to tell the progress.
    loadingUI->SetProgressUpdateFunction([caching = assetBundleCaching] { return caching->progress(); });
    assetBundleCaching->CollectDownloadList({this, &AssetBundleCachingTask::OnCollectedAgain}); // some may be there now
}

void AssetBundleCachingTask::OnCollectedAgain() {
    assetBundleCaching->StartDownload({this, &AssetBundleCachingTask::OnEndAssetBundleCaching});
}

void AssetBundleCachingTask::OnEndAssetBundleCaching(DownloadStatus status) {
    Util::NeverSleep(false);
    if (status == DownloadStatus::Success) return GoOn();
    Kesh::Log::Warning("status:{0}", NameOf(status));
    // Any failure other than LoadFailure is shown as a problem with saving.
    ShowDownloadErrorMessage(status == DownloadStatus::LoadFailure
                                 ? "通信エラーによりデータダウンロードができません。"
                                 : "データを保存できませんでした。\n空領域が不足している可能性があります。");
}

void AssetBundleCachingTask::ShowDownloadErrorMessage(const std::string& text) {
    const auto dialog = Game::MessageDialog::MakeDialog2(BGCamera::GetCanvas()->Object());
    dialog->SetConfirmDialog("エラー", text);
    dialog->SetYesButtonText("OK");
    dialog->SetNoButtonEnable(false);
    dialog->OpenWindow({0, 0}, Action(this, [this](bool) {
        if (loadingUI) TryAgain();
    }));
}

// The host may have newer versions by now: those of the old table would fail for ever.
void AssetBundleCachingTask::TryAgain() {
    AssetResource::containerFactory().Ready(Action(this, [this](bool success) {
        if (!loadingUI) return;
        // If the table can't be fetched either, this goes the way of a failed download, so that
        // the same message appears and the player can try once more.
        success ? StartAssetBundleCaching() : OnEndAssetBundleCaching(DownloadStatus::LoadFailure);
    }));
}

// Sets the next task at once, or after three seconds if the country background is needed.
// OnSwitched has made sure that there is a next task before anything leads here.
void AssetBundleCachingTask::GoOn() {
    constexpr float secondsForCountry = 3;
    const auto next = [this] { nextTask->SetCurrent(); };
    if (AssetBundleLoadingUI::CheckNeedCountryBG())
        pause = Tween::RealDelay(this, secondsForCountry, next);
    else
        next();
}
