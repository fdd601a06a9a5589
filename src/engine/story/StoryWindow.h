#pragma once
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

// Where the words of a story stand: letter by letter, with a breath where a speaker would take one.
class StoryWindow : public Component {
public:
    FIELDS(Component, _name, _plate, _words, _arrow, letterSeconds)

    float letterSeconds = 0.028f;

    void Say(const std::string& who, Shared<Sprite> plate, std::string words);
    bool IsTyping() const { return _typed < _ends.size(); }
    void Finish();
    void HideArrow() { _arrow->SetActive(false); } // until the next words
    void SetShown(bool isShown);

    void OnFrame() override;

private:
    struct Letter {
        size_t end; // in the text
        float time; // when it stands there
    };
    void Show();

    Ref<Text> _name, _words;
    Ref<Image> _plate;
    Ref<SceneObject> _arrow; // a touch leads on
    std::string _all;
    std::vector<Letter> _ends;
    size_t _typed = 0;
    float _time = 0;
    bool _isShown = false;
};
