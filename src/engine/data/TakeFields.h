/*
 * Fills one record from another of a different type by matching field names. At the first call for
 * a pair of types, TakeFields pairs the fields of both FIELDS lists and keeps their offsets with a
 * converting function from Taking; later calls only run these steps. Taking is false unless a
 * specialisation fits, and such a pair of types is never matched.
 */
#pragma once
#include "engine/core/Report.h"
#include "engine/core/Shared.h"
#include "engine/data/Fields.h"
#include "engine/data/TextTools.h"

namespace engine {
bool SameWords(std::string_view one, std::string_view other); // quest_name and questName

// How one field is made from another: ids may come as texts, enumerations as numbers, and records through their
// constructors.
template <class From, class To> struct Taking : std::false_type {};
template <class T> struct Taking<T, T> : std::true_type {
    static void Do(const T& from, T& to) { to = from; }
};
// An empty optional sets the field to T() and does not keep its old value.
template <class T> struct Taking<std::optional<T>, T> : std::true_type {
    static void Do(const std::optional<T>& from, T& to) { to = from.value_or(T()); }
};
// A text that gives no number becomes 0.
template <> struct Taking<std::string, int64_t> : std::true_type {
    static void Do(const std::string& from, int64_t& to) { to = TextTools::ToNumber<int64_t>(from).value_or(0); }
};
template <class From, class To>
    requires std::is_same_v<From, int> &&
             (std::is_enum_v<To> || std::is_floating_point_v<To> || std::is_same_v<To, bool>)
struct Taking<From, To> : std::true_type {
    static void Do(From from, To& to) { to = To(from); }
};
// Equal types are left out here because Taking<T, T> already assigns them directly.
template <Record From, Record To>
    requires(!std::is_same_v<From, To> && std::is_constructible_v<To, const From&>)
struct Taking<From, To> : std::true_type {
    static void Do(const From& from, To& to) { to = To(from); }
};
// Makes a new object each time, so others that share the old one do not see the change.
template <Record From, Record To>
    requires std::is_constructible_v<To, const From&>
struct Taking<From, Shared<To>> : std::true_type {
    static void Do(const From& from, Shared<To>& to) { to = std::make_shared<To>(from); }
};
template <class From, class To>
    requires(!std::is_same_v<From, To> && Taking<From, To>::value)
struct Taking<std::vector<From>, std::vector<To>> : std::true_type {
    static void Do(const std::vector<From>& from, std::vector<To>& to) {
        to.resize(from.size());
        for (size_t i = 0; i < from.size(); ++i) Taking<From, To>::Do(from[i], to[i]);
    }
};
} // namespace engine

// Fills every field that the FIELDS line of `to` names from the one of `from` whose name has the same words.
template <class From, class To> void TakeFields(const From& from, To& to) {
    struct Step {
        size_t from, to;
        void (*take)(const void* from, void* to);
    };
    // Built once for each pair of types, from default-made samples that only serve to measure
    // offsets. If it throws, the next call tries again.
    static const std::vector<Step> steps = [] {
        std::vector<Step> made;
        From source{};
        To target{};
        auto offset = [](auto& record, auto& field) {
            return size_t(reinterpret_cast<char*>(&field) - reinterpret_cast<char*>(&record));
        };
        target.VisitFields([&]<class Wanted>(std::string_view name, Wanted& wanted) {
            size_t before = made.size();
            source.VisitFields([&]<class Found>(std::string_view other, Found& found) {
                if constexpr (engine::Taking<Found, Wanted>::value)
                    if (engine::SameWords(name, other))
                        made.push_back({offset(source, found), offset(target, wanted), [](const void* a, void* b) {
                                            engine::Taking<Found, Wanted>::Do(
                                                *static_cast<const Found*>(a), *static_cast<Wanted*>(b));
                                        }});
            });
            // Exactly one source must fit: none is an error, and so are two, such as quest_name
            // beside questName. A field with the right name but a type that Taking cannot convert
            // counts as none. Fields of `from` that nobody wants are passed over.
            if (made.size() != before + 1) throw FatalError("nothing to fill \"" + std::string(name) + "\" from");
        });
        return made;
    }();
    for (auto& step : steps)
        step.take(reinterpret_cast<const char*>(&from) + step.from, reinterpret_cast<char*>(&to) + step.to);
}
