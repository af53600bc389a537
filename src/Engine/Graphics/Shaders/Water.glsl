// Still water at night, or bright water by day: it mirrors the world, a little broken by ripples.
// Layers: MIRROR, when a picture of the mirrored world is there; without it the sky's colours serve.

#ifdef VERTEX
#ifdef MIRROR
uniform vec4 _MirrorView[3];    // what takes a place to the mirrored picture: the rows for x, y and w
out vec3 mirrorPlace;
#endif
out vec3 place;

void main()
{
    place = ToWorld(position);
#ifdef MIRROR
    vec4 p = vec4(place, 1.0);
    mirrorPlace = vec3(dot(_MirrorView[0], p), dot(_MirrorView[1], p), dot(_MirrorView[2], p));
#endif
    gl_Position = ViewProjection * vec4(place, 1.0);
}
#endif

#ifdef FRAGMENT
uniform vec4 SunWay;
uniform vec4 SunColour;
uniform sampler2D _Ripples;     // slopes in red and green
uniform float _RippleSize;      // metres
uniform float _RippleHeight;
uniform float _Flow;            // metres a second
uniform vec4 _Deep;             // what shines up from below
uniform float _Clearness;       // how much one sees of it straight down
#ifdef MIRROR
uniform sampler2D _Mirror;
in vec3 mirrorPlace;
#endif
in vec3 place;

void main()
{
    vec3 view = Eye.xyz - place;
    float away = length(view);
    view /= away;
    vec2 drift = vec2(0.8, 0.6) * Eye.w * _Flow;
    vec2 slope = texture(_Ripples, (place.xz + drift) / _RippleSize).rg + texture(_Ripples, (place.zx * 1.7 - drift * 1.3) / _RippleSize).gr - 1.0;
    // Far ripples melt together, but keep stretching what they mirror.
    float calm = 1.0 / (1.0 + away * 0.02);
    vec3 n = normalize(vec3(slope.x * _RippleHeight * calm, 1.0, slope.y * _RippleHeight * calm));
    float facing = max(0.0, dot(n, view));
    float mirrored = 1.0 - facing;
    mirrored = 0.05 + 0.95 * mirrored * mirrored * mirrored * mirrored * mirrored;
    vec3 bounce = reflect(-view, n);
#ifdef MIRROR
    // Ripples shift the picture more up and down than sideways, which draws lights out into long streaks.
    // The picture may be a frame old: each place of the water looks up where it lay then.
    vec2 at = mirrorPlace.xy / mirrorPlace.z * 0.5 + 0.5 + slope * calm * calm * vec2(0.25, 0.9) * _RippleHeight;
    // The picture is coarse; a little noise hides its steps.
    at.y += Dither() * 255.0 * 4.0 / Up.w;
    vec3 world = texture(_Mirror, clamp(at, 0.002, 0.998)).rgb;
#else
    vec3 world = FogTowards(bounce);
#endif
    // Sun and moon stand in the mirrored picture already. Ripples beside them catch their light, too, but nothing is brighter than they are.
    vec3 glitter = min(SunColour.rgb, vec3(0.8)) * (exp2((dot(bounce, SunWay.xyz) - 1.0) * 340.0) * min(1.0, mirrored * 2.0));
    vec3 c = max(mix(_Deep.rgb * _Clearness, world, mirrored), glitter);
    // What it mirrors is foggy already.
    c = mix(c, FogTowards(-view), clamp((away - FogRange.x) * FogRange.y, 0.0, 1.0) * FogColour.w * 0.35);
    result = vec4(c + Dither(), 1.0);
}
#endif
