// Drops fall in a box that goes with the eye, and burst on a level floor.

#ifdef VERTEX
uniform vec4 _Color;
uniform float _Strength;     // the share of the drops that fall
uniform vec4 _Fall;          // where they go, metres a second; w: length of a streak in metres
uniform vec4 _Floor;         // the area on which they burst: from x, from z, to x, to z
uniform float _FloorLevel;
out vec2 at;
out float cover;

const vec3 Room = vec3(13.0, 10.0, 13.0);

vec3 Wrapped(vec3 p, vec3 middle) { return mod(p - middle + Room * 0.5, Room) + middle - Room * 0.5; }

void main()
{
    // Colour: x: which drop, 0 to 1; y: 1 for a burst.
    float own = colour.r;
    vec3 centre = Eye.xyz + vec3(Forward.x, 0.0, Forward.z) * 5.0;
    at = uv;
    vec3 world;
    if (colour.g < 0.5)
    {
        vec3 p = Wrapped(position * Room + _Fall.xyz * Eye.w * (0.85 + 0.3 * own), centre);
        vec3 view = p - Eye.xyz, way = normalize(_Fall.xyz);
        float away = length(view);
        // Never thinner than a pixel or so; it grows fainter instead.
        float wide = 0.0035, least = away * 0.9 / Up.w;
        world = p + way * uv.y * _Fall.w * 0.5 + normalize(cross(way, view)) * uv.x * max(wide, least);
        cover = clamp(wide / least, 0.35, 1.0) * smoothstep(0.4, 1.5, away) * (1.0 - smoothstep(5.0, 12.0, away));
    }
    else
    {
        float beat = Eye.w * 2.6 + own * 17.0, age = fract(beat), turn = floor(beat);
        vec2 spot = fract(position.xz + vec2(0.618, 0.381) * turn);
        vec3 p = Wrapped(vec3(spot.x, 0.0, spot.y) * Room, centre);
        float size = 0.015 + 0.055 * age;
        world = vec3(p.x + uv.x * size, _FloorLevel + 0.012, p.z + uv.y * size);
        bool inside = p.x > _Floor.x && p.z > _Floor.y && p.x < _Floor.z && p.z < _Floor.w;
        cover = inside ? (1.0 - age) * 0.8 * (1.0 - smoothstep(4.0, 10.0, distance(p.xz, Eye.xz))) : 0.0;
    }
    cover *= _Color.a * step(own, _Strength);
    gl_Position = cover > 0.0 ? ViewProjection * vec4(world, 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
    at.x += colour.g * 10.0;
}
#endif

#ifdef FRAGMENT
uniform vec4 _Color;
in vec2 at;
in float cover;

void main()
{
    float a;
    if (at.x < 5.0)
    {
        a = (1.0 - at.x * at.x) * (1.0 - at.y * at.y);
    }
    else
    {
        float away = length(at - vec2(10.0, 0.0));
        a = smoothstep(0.45, 0.8, away) * (1.0 - smoothstep(0.8, 1.0, away));
    }
    a *= cover;
    result = vec4(_Color.rgb * a, a);
}
#endif
