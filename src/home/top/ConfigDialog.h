#pragma once
#include "app/scene/HomeSceneBaseTask.h"
#include "engine/ui/Slider.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// The settings. Volumes can be heard at once; everything is kept when the window closes.
class ConfigDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _button_BGM_Mute, _button_BGM_Max, _button_SE_Mute, _button_SE_Max, _button_VOICE_Mute,
        _button_VOICE_Max, _button_Push_On, _button_Push_Off, _button_Return, _objPush_On, _objPush_Off, _slider_BGM,
        _slider_SE, _slider_VOICE)

    Ref<HomeSceneBaseTask> task; // of the screen that opens it: its assets have the voice to try

    void PlaySampleSe();
    void PlaySampleVoice();

    void OnBegin() override;
    void CloseWindow(bool yes) override;

private:
    void Bind(float& volume, const Ref<Slider>& slider, const Ref<PushZoomButton>& mute, const Ref<PushZoomButton>& max,
        void (ConfigDialog::*playSample)());
    void UpdateSoundConfig();
    void SetPushNotification(bool isOn);
    void Log(const char* what) const;

    Ref<PushZoomButton> _button_BGM_Mute, _button_BGM_Max, _button_SE_Mute, _button_SE_Max, _button_VOICE_Mute,
        _button_VOICE_Max, _button_Return;
    Ref<PushZoomButton> _button_Push_On, _button_Push_Off; // each is shown in its state, and leads to the other one
    Ref<SceneObject> _objPush_On, _objPush_Off;
    Ref<Slider> _slider_BGM, _slider_SE, _slider_VOICE;
    float bgm_volume = 1, se_volume = 1, voice_volume = 1;
    bool pushNotification = true;
};

// On a slider of that window: lets the volume be heard when the finger leaves it.
class SliderPointerUP : public Component, public PressHandler {
public:
    FIELDS(Component, param, _configDialog)

    int param = 0; // 1: an effect, 2: a voice
    void OnPointerUp(const PointerEvent&) override;

private:
    Ref<ConfigDialog> _configDialog;
};

} // namespace Game
