#include "app/scene/SceneLoader.h"
#include "app/asset/AssetResource.h"
#include "app/camera/BGCamera.h"
#include "engine/draw/Canvas.h"
#include "ui/dialog/MessageDialog.h"

using Kesh::Asset::AssetResource;

PerRun<SceneLoader> SceneLoader::loader;

void SceneLoader::Initialize(Action<bool> end) {
    AssetResource::Initialize(nullptr, Action(this, [this, end](bool success) {
        if (success) {
            _holder = AssetResource::MakeAssetHolder();
            return end(true);
        }
        auto dialog = Game::MessageDialog::MakeDialog2(BGCamera::GetCanvas()->Object());
        dialog->SetConfirmDialog("エラー", "設定ファイルの読み込みに失敗しました");
        dialog->SetYesButtonText("リトライ");
        dialog->SetNoButtonText("タイトルへ");
        dialog->OpenWindow({0, 0}, {this, [this, end](bool again) { again ? Initialize(end) : end(false); }});
    }));
}
