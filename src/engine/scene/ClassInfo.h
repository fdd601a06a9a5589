#pragma once
#include "engine/scene/Component.h"

#include <typeinfo>

// What is known of a class at run time. CLASS(Name) in its .cpp puts it here, so that scene files and messages find it.
class ClassInfo {
public:
    enum Wants : unsigned {
        wantsBegin = 1,
        wantsFixed = 2,
        wantsFrame = 4,
        wantsLate = 8,
        wantsGui = 16,
        wantsEnabled = 32,
        wantsApp = 64
    };

    std::string fullName, name;                     // "Game.HomeTopScene", "HomeTopScene"
    std::unique_ptr<Component> (*make)() = nullptr; // null for what is no component, or abstract
    const FieldTable& (*fields)() = nullptr;
    void* (*self)(Component&) = nullptr; // the object of the class itself, where its fields are counted from
    unsigned wants = 0;                  // notifications that the class overrides

    static const ClassInfo* Find(std::string_view name); // with or without its namespace
    static const ClassInfo& Of(const Component& component);
    static std::string FullNameOf(const std::type_info& type); // of any class, listed here or not
    static std::string NameOf(const std::type_info& type);     // without its namespace

    template <class T> static bool Add() { return Add(typeid(T), Make<T>()); }

private:
    static bool Add(const std::type_info& type, ClassInfo info);
    template <class T> static ClassInfo Make();
    template <class T> static constexpr unsigned WantsOf();
};

#define CLASS(Type) static const bool JOIN_WORDS(registered, __COUNTER__) = ClassInfo::Add<Type>();
#define JOIN_WORDS(a, b) JOIN_WORDS2(a, b)
#define JOIN_WORDS2(a, b) a##b

// A notification that a class overrides is a member of it, or of a base below Component.
template <class T> constexpr unsigned ClassInfo::WantsOf() {
    constexpr auto flag = [](auto method, auto original, Wants wanted) {
        return std::is_same_v<decltype(method), decltype(original)> ? 0u : unsigned(wanted);
    };
    return flag(&T::OnBegin, &Component::OnBegin, wantsBegin) |
           flag(&T::OnFixedFrame, &Component::OnFixedFrame, wantsFixed) |
           flag(&T::OnFrame, &Component::OnFrame, wantsFrame) |
           flag(&T::OnLateFrame, &Component::OnLateFrame, wantsLate) |
           flag(&T::OnGuiPass, &Component::OnGuiPass, wantsGui) |
           flag(&T::OnEnabled, &Component::OnEnabled, wantsEnabled) |
           flag(&T::OnDisabled, &Component::OnDisabled, wantsEnabled) |
           flag(&T::OnAppPause, &Component::OnAppPause, wantsApp) |
           flag(&T::OnAppFocus, &Component::OnAppFocus, wantsApp) |
           flag(&T::OnAppQuit, &Component::OnAppQuit, wantsApp);
}

template <class T> ClassInfo ClassInfo::Make() {
    ClassInfo info;
    if constexpr (std::is_base_of_v<Component, T>) {
        if constexpr (!std::is_abstract_v<T>) {
            info.make = [] { return std::unique_ptr<Component>(new T); };
            info.fields = []() -> const FieldTable& { return FieldsOf<T>(); };
            info.self = [](Component& component) -> void* { return static_cast<T*>(&component); };
        }
        info.wants = WantsOf<T>();
    }
    return info;
}
