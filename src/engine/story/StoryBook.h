#pragma once
#include "engine/data/Fields.h"
#include "engine/files/Asset.h"

// Stories by their labels, as the packer writes them. NAME.asset
class StoryBook : public Asset {
public:
    enum class Kind : uint8_t { none, place, music, sound, wait, shake, stand, out, look, say, choice };
    enum class Spot : uint8_t { left, middle, right };
    struct Answer;
    struct Step { // each kind has some of these
        Kind kind = Kind::none;
        std::string who;
        Spot spot = Spot::left;
        std::string mood;
        std::string file;  // the picture of the place or of who it is about, or the sound; no music: silence
        std::string voice; // of who speaks
        std::string words;
        float seconds = 0;
        std::vector<Answer> answers;
        FIELDS(NoBase, kind, who, spot, mood, file, voice, words, seconds, answers)
    };
    struct Answer { // and what follows from it
        std::string words;
        std::vector<Step> steps;
        FIELDS(NoBase, words, steps)
    };
    struct Person {
        std::string name;
        Color color;       // the light on him
        std::string plate; // behind his name
        FIELDS(NoBase, name, color, plate)
    };
    struct Story {
        std::string label, title;
        std::vector<Step> steps;
        FIELDS(NoBase, label, title, steps)
    };

    std::string start; // the label where none is named
    std::vector<Person> people;
    std::vector<Story> stories;
    FIELDS(NoBase, start, people, stories)

    const Story* Find(std::string_view label) const; // null when there is none; an empty label means the start
    const Person& Who(std::string_view name) const;  // for a stranger an empty one
};
