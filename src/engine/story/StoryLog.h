#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/ui/ScrollView.h"

// What has been said so far, to be read again.
class StoryLog : public Component {
public:
    FIELDS(Component, _view, _line, _player, _playerColor)

    void Add(std::string who, Color color, std::string words);
    void AddAnswer(std::string words) { Add(_player, _playerColor, std::move(words)); }
    void Clear() { _lines.clear(); }
    size_t Count() const { return _lines.size(); }
    void Open();
    void Close();

private:
    struct Line {
        std::string who;
        Color color;
        std::string words;
    };
    std::string _player; // the player's name in here
    Color _playerColor;
    std::vector<Line> _lines;
    Ref<ScrollView> _view;
    Shared<Template> _line; // a row with the texts "Name" and "Words"
};
