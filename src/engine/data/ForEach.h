#pragma once

// FOR_EACH(X, a, b, c) gives X(a) X(b) X(c), for up to 340 names.
#define EXPAND(...) EXPAND4(EXPAND4(EXPAND4(EXPAND4(__VA_ARGS__))))
#define EXPAND4(...) EXPAND3(EXPAND3(EXPAND3(EXPAND3(__VA_ARGS__))))
#define EXPAND3(...) EXPAND2(EXPAND2(EXPAND2(EXPAND2(__VA_ARGS__))))
#define EXPAND2(...) EXPAND1(EXPAND1(EXPAND1(EXPAND1(__VA_ARGS__))))
#define EXPAND1(...) __VA_ARGS__
#define PARENTHESES ()
#define FOR_EACH(X, ...) __VA_OPT__(EXPAND(FOR_EACH_NEXT(X, __VA_ARGS__)))
#define FOR_EACH_NEXT(X, name, ...) X(name) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES(X, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_NEXT
