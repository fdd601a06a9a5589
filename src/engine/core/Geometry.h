#pragma once
#include <cstdint>

struct Vector2 {
    float x = 0, y = 0;
    bool operator==(const Vector2&) const = default;
    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;
    Vector3() = default;
    Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vector3(Vector2 v) : x(v.x), y(v.y) {}
    operator Vector2() const { return {x, y}; }
    bool operator==(const Vector3&) const = default;
    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator*(Vector3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};

// A rectangle in units that grow upwards: x and y are its lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    Vector2 Min() const { return {x, y}; }
    Vector2 Max() const { return {x + width, y + height}; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    Vector2 Size() const { return {width, height}; }
    bool Contains(Vector2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
};

// Takes points of a plane to another: x' = a x + c y + x0, y' = b x + d y + y0.
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;
    bool operator==(const Matrix&) const = default;
    Vector2 operator()(Vector2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    friend Matrix operator*(const Matrix& m, const Matrix& n) {
        return {m.a * n.a + m.c * n.b, m.b * n.a + m.d * n.b, m.a * n.c + m.c * n.d, m.b * n.c + m.d * n.d,
            m.a * n.x + m.c * n.y + m.x, m.b * n.x + m.d * n.y + m.y};
    }
    Matrix Inverse() const; // all zero when there is none
};

// The same in space: three axes and a place. What stands above an object puts its local points into the world.
struct Matrix3 {
    Vector3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, place;

    static Matrix3 From(Vector3 place, Vector3 angles, Vector3 scale); // angles in degrees: about z, then x, then y
    Vector3 Direction(Vector3 v) const { return right * v.x + up * v.y + forward * v.z; }
    Vector3 operator()(Vector3 p) const { return Direction(p) + place; }
    friend Matrix3 operator*(const Matrix3& m, const Matrix3& n) {
        return {m.Direction(n.right), m.Direction(n.up), m.Direction(n.forward), m(n.place)};
    }
    Matrix3 Inverse() const; // all zero when there is none
    Vector3 Angles() const;  // each from 0 to 360
    Vector3 Scale() const;   // lengths of the axes
    // As a camera without depth sees it.
    Matrix Flat() const { return {right.x, right.y, up.x, up.y, place.x, place.y}; }
};
