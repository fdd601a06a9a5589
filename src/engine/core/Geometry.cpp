/*
 * Builds, inverts and takes apart the affine transforms of the plane and of space. A Matrix3 keeps
 * its axes already multiplied by the scale, so Scale and Angles recover their values from the axes
 * alone. Angles undoes the order of turns that From applies, so the two must change together.
 */
#include "engine/core/Geometry.h"

#include <cmath>
#include <numbers>

static constexpr float degrees = std::numbers::pi_v<float> / 180;

Matrix Matrix::Inverse() const {
    float det = a * d - b * c;
    if (det == 0) return {0, 0, 0, 0, 0, 0};
    float scale = 1 / det;
    Matrix turned{d * scale, -b * scale, -c * scale, a * scale, 0, 0};
    // The place is still 0 here, so this only turns and scales the old one; its negative leads
    // back: scale 2 with x = 6 gives 0.5 and x = -3.
    Vector2 place = turned({x, y});
    turned.x = -place.x;
    turned.y = -place.y;
    return turned;
}

Matrix3 Matrix3::From(Vector3 place, Vector3 angles, Vector3 scale) {
    Matrix3 m;
    m.place = place;
    if (angles.x == 0 && angles.y == 0) { // nearly everything in a flat game
        if (angles.z != 0) {
            float c = std::cos(angles.z * degrees), s = std::sin(angles.z * degrees);
            m.right = {c, s, 0};
            m.up = {-s, c, 0};
        }
    } else {
        float cx = std::cos(angles.x * degrees), sx = std::sin(angles.x * degrees);
        float cy = std::cos(angles.y * degrees), sy = std::sin(angles.y * degrees);
        float cz = std::cos(angles.z * degrees), sz = std::sin(angles.z * degrees);
        // The turns about y, x and z multiplied out, with z applied first.
        m.right = {cy * cz + sy * sx * sz, cx * sz, cy * sx * sz - sy * cz};
        m.up = {sy * sx * cz - cy * sz, cx * cz, sy * sz + cy * sx * cz};
        m.forward = {sy * cx, -sx, cy * cx};
    }
    m.right = m.right * scale.x;
    m.up = m.up * scale.y;
    m.forward = m.forward * scale.z;
    return m;
}

static Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
static float Dot(Vector3 a, Vector3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

Matrix3 Matrix3::Inverse() const {
    // These are the rows of the inverse times the determinant, so they are spread across the three
    // axes below.
    Vector3 x = Cross(up, forward), y = Cross(forward, right), z = Cross(right, up);
    float det = Dot(right, x);
    float scale = det == 0 ? 0 : 1 / det;
    x = x * scale;
    y = y * scale;
    z = z * scale;
    Matrix3 m;
    m.right = {x.x, y.x, z.x};
    m.up = {x.y, y.y, z.y};
    m.forward = {x.z, y.z, z.z};
    // Direction uses the new axes, which must be complete by now.
    m.place = m.Direction(place) * -1;
    return m;
}

Vector3 Matrix3::Scale() const {
    return {std::sqrt(Dot(right, right)), std::sqrt(Dot(up, up)), std::sqrt(Dot(forward, forward))};
}

Vector3 Matrix3::Angles() const {
    Vector3 scale = Scale();
    // An axis without length has no direction to read an angle from.
    if (scale.x == 0 || scale.y == 0 || scale.z == 0) return {};
    Vector3 r = right * (1 / scale.x), u = up * (1 / scale.y), f = forward * (1 / scale.z);
    // Brings -90 to 270.
    auto full = [](float angle) { return angle < 0 ? angle / degrees + 360 : angle / degrees; };
    float sine = -f.y;
    // With x at 90 or 270 degrees, y and z turn about the same line: y gets the whole turn and z
    // is 0.
    if (std::abs(sine) > 0.99999f) return {full(std::copysign(90 * degrees, sine)), full(std::atan2(-r.z, r.x)), 0};
    return {full(std::asin(sine)), full(std::atan2(f.x, f.z)), full(std::atan2(r.y, u.y))};
}
