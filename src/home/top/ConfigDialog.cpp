/*
 * Lets the player change three volumes and the push setting, working on copies held in the window.
 * Opening loads the copies from the saved settings, the controls change them, and closing writes
 * them back. Volume changes reach the sound system at once through UpdateSoundConfig, while the
 * push setting is applied only on closing. The handler for sliders plays a sample through the
 * window when the finger lifts.
 */
#include "home/top/ConfigDialog.h"
#include "engine/app/PushNotifications.h"
#include "framework/sound/SoundUtil.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"

using Kesh::SoundUtil;

namespace Game {
CLASS(ConfigDialog)
CLASS(SliderPointerUP)

void ConfigDialog::OnBegin() {
    const auto& saved = UserSaveData::GetUserLocalSetting();
    bgm_volume = saved.bgm_volume;
    se_volume = saved.se_volume;
    voice_volume = saved.voice_volume;
    SetPushNotification(PushNotifications::IsOn());
    UpdateSoundConfig();
    Log("LoadConfig bgm:{0} se:{1} voice:{2} push:{3}");

    // The controls are bound after the loaded values have been put into the sliders, so that first
    // setting doesn't run these handlers. Music gets no sample.
    Bind(bgm_volume, _slider_BGM, _button_BGM_Mute, _button_BGM_Max, nullptr);
    Bind(se_volume, _slider_SE, _button_SE_Mute, _button_SE_Max, &ConfigDialog::PlaySampleSe);
    Bind(voice_volume, _slider_VOICE, _button_VOICE_Mute, _button_VOICE_Max, &ConfigDialog::PlaySampleVoice);
    _button_Push_On->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { SetPushNotification(false); }});
    _button_Push_Off->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { SetPushNotification(true); }});
    _button_Return->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] {
                                                                       // A voice sample may still be playing and would
                                                                       // otherwise go on after the window has closed.
                                                                       SoundUtil::StopVoiceAll();
                                                                       CloseWindow(true);
                                                                   }});
    ZoomDialog::OnBegin();
}

void ConfigDialog::Bind(float& volume, const Ref<Slider>& slider, const Ref<PushZoomButton>& mute,
    const Ref<PushZoomButton>& max, void (ConfigDialog::*playSample)()) {
    // The volume is captured by reference and is a member of this window, so it outlasts the call.
    // A local variable must not be passed here. All three controls share this one setter.
    const auto set = [this, &volume](float value) {
        volume = value;
        UpdateSoundConfig();
    };
    slider->onChange += {this, set};
    mute->onClickAction = {this, [set] { set(0); }};
    // The volume is raised first, so the sample is heard at full strength. Muting plays nothing.
    max->onClickAction = {this, [this, set, playSample] {
                              set(1);
                              if (playSample) (this->*playSample)();
                          }};
}

void ConfigDialog::UpdateSoundConfig() {
    // All three volumes are set on every change, and the sliders too, so the mute and max buttons
    // also move the handle.
    SoundUtil::SetBgmVolume(bgm_volume);
    SoundUtil::SetSeVolume(se_volume);
    SoundUtil::SetVoiceVolume(voice_volume);
    _slider_BGM->SetValue(bgm_volume);
    _slider_SE->SetValue(se_volume);
    _slider_VOICE->SetValue(voice_volume);
}

void ConfigDialog::SetPushNotification(bool isOn) {
    // Only the copy and the two shown objects change here; PushNotifications learns of it in
    // CloseWindow.
    pushNotification = isOn;
    _objPush_On->SetActive(isOn);
    _objPush_Off->SetActive(!isOn);
}

void ConfigDialog::PlaySampleSe() {
    SoundUISE::PlaySe(SEID::DECIDE);
}

void ConfigDialog::PlaySampleVoice() {
    // Stopping first keeps samples from overlapping when the slider is released several times. The
    // task must be set by whoever opens the window, as the clip comes from its assets.
    SoundUtil::StopVoiceAll();
    SoundUtil::PlayVoice(task->assetResourceManager->GetAsset<SoundClip>("ID_VOICE_CONFIG_VOICE", "voice"));
}

void ConfigDialog::CloseWindow(bool yes) {
    // The reference leads into the settings themselves. They are stored whatever yes is, so there
    // is no closing that discards changes, and this is done before the base class closes the
    // window.
    auto& saved = UserSaveData::GetUserLocalSetting();
    saved.bgm_volume = bgm_volume;
    saved.se_volume = se_volume;
    saved.voice_volume = voice_volume;
    PushNotifications::SetOn(pushNotification);
    Log("SaveConfig bgm:{0} se:{1} voice:{2} push:{3}");
    ZoomDialog::CloseWindow(yes);
}

void ConfigDialog::Log(const char* what) const {
    // The four values fill the places {0} to {3} in this order, so each text passed in has to
    // follow it.
    Kesh::Log::Info(what, bgm_volume, se_volume, voice_volume, pushNotification);
}

void SliderPointerUP::OnPointerUp(const PointerEvent&) {
    // Any other param, such as the default 0, stays silent.
    if (param == 1) _configDialog->PlaySampleSe();
    if (param == 2) _configDialog->PlaySampleVoice();
}

} // namespace Game
