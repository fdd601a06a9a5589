#include "sampler/Sampler.h"
#include "engine/files/Resources.h"
#include "engine/motion/Sequence.h"
#include "engine/text/Text.h"

CLASS(Sampler)

void Sampler::OnBegin() {
    for (int number = 0; number < 500; ++number) MakeIcon(number);

    auto fill = [this](float to) {
        return Tween::Number(_gauge, "fillAmount", _gauge->fillAmount, to, 2, [this](float part) {
            _gauge->fillAmount = part;
        }).SetEase(Ease::sineInOut);
    };
    Sequence(this).Then([=] { return fill(0.15f); }).Pause(0.5f).Then([=] { return fill(0.7f); }).Pause(0.5f).Repeat();
}

void Sampler::MakeIcon(int number) {
    static constexpr const char* colors[] = {"Red", "Blue", "Yellow", "Green", "Purple"};
    std::string color = colors[number % 5];
    auto icon = _icon->Make(_icons);
    icon->Get<Image>()->sprite = Resources::Load<Sprite>("UI/Icon/Back" + color);
    auto face = icon->Find("Face")->Get<Image>();
    face->sprite = Resources::Load<Sprite>("Sampler/Unit/" + std::to_string(number / 5 % 4 + 1) + color);
    icon->Find("Level")->Get<Text>()->text = "Lv." + std::to_string(number * 7 % 99 + 1);
    for (int star = 5; star > number * 3 % 5 + 1; --star) icon->Find("Stars/" + std::to_string(star))->SetActive(false);
}
