// Everything behind the world, in layers: DOME (with SUNLIT clouds by day), STARS, SUN, MOON, RIDGE, MIST. All of it stands infinitely far away.

uniform vec4 _Tint;             // what the day's colours are multiplied by
uniform float _Exposure;
uniform vec4 _DayZenith;
uniform vec4 _DayHorizon;
uniform vec4 _SkyNightColor;    // low in the night sky
uniform vec4 _NightTintColor;   // high in it
uniform vec4 _FogColor;
uniform float _FogAmount;
uniform vec4 _SunColor;
uniform vec4 _SunsetTint;       // alpha: its strength
uniform float _HorizonWarmth;
uniform vec4 _MoonColor;
uniform float _MoonSize;        // half its width, in radians
uniform vec4 _MoonDir;
uniform float _MoonPhase;       // 0 new, 0.5 full
uniform vec4 _OndaraSunDir;     // towards the sun
uniform float _Overcast;        // 0 a clear sky, 1 closed clouds

float Moonlit() { return (0.5 - 0.5 * cos(_MoonPhase * 6.2832)) * (1.0 - 0.8 * _Overcast); }

float Day() { return smoothstep(-0.14, 0.16, _OndaraSunDir.y); }

// Stars come out only when the last light has gone.
float Night() { return 1.0 - smoothstep(-0.26, -0.04, _OndaraSunDir.y); }

// How much of the moon's light a direction gets.
vec3 MoonHaze(float angle)
{
    float up = smoothstep(-0.12, 0.02, _MoonDir.y) * (1.0 - Day()) * Moonlit();
    return (vec3(0.105, 0.135, 0.195) * exp(-angle * 3.2) + vec3(0.11, 0.12, 0.12) * exp(-max(0.0, angle - _MoonSize) * 11.0)) * _MoonColor.rgb * up;
}

vec3 SkyColour(vec3 way)
{
    float height = max(way.y, 0.0), day = Day();
    // However warm the horizon, the height of the sky stays cool.
    vec3 cool = mix(_NightTintColor.rgb, dot(_NightTintColor.rgb, vec3(0.299, 0.587, 0.114)) * vec3(0.75, 0.85, 1.5), 0.6);
    vec3 high = mix(cool * 0.42, _DayZenith.rgb * _Tint.rgb, day);
    vec3 low = mix(_SkyNightColor.rgb, _DayHorizon.rgb * _Tint.rgb, day);
    vec3 c = mix(low, high, pow(smoothstep(0.0, 0.75, height), 0.55)) * _Exposure;
    c += vec3(0.075, 0.035, 0.020) * _HorizonWarmth * exp(-height * 11.0) * (1.0 - 0.7 * day);
    vec2 heading = way.xz / max(length(way.xz), 0.001), sun = _OndaraSunDir.xz / max(length(_OndaraSunDir.xz), 0.001);
    c += _SunsetTint.rgb * _SunsetTint.a * exp(-height * 5.0) * (0.25 + 0.75 * pow(max(0.0, dot(heading, sun)), 2.0)) * 0.5;
    float toSun = max(0.0, dot(way, _OndaraSunDir.xyz));
    c += _SunColor.rgb * day * pow(toSun, 12.0) * 0.18;
    c = mix(c, _FogColor.rgb, _FogAmount * exp(-height * 7.0));
    return c;
}

#ifdef VERTEX
out vec2 at;
out vec4 base;
#ifdef DOME
out vec3 cloud;
#endif

vec4 FarAway(vec3 way)
{
    vec4 place = ViewProjection * vec4(Eye.xyz + way * 100.0, 1.0);
    return vec4(place.xy, place.w, place.w);
}

// Round wherever it stands in the picture: wide views would draw it out to an egg.
vec4 Disc(vec3 way, float size)
{
    vec4 centre = FarAway(way);
    vec2 zoom = vec2((ViewProjection * vec4(Right.xyz, 0.0)).x, (ViewProjection * vec4(Up.xyz, 0.0)).y);
    return centre + vec4(uv * size * zoom * centre.w, 0.0, 0.0);
}

#if defined(RIDGE) || defined(MIST)
uniform float _RidgeHeight;
#endif

void main()
{
#ifdef DOME
    vec3 way = normalize(position);
    gl_Position = FarAway(position);
    float angle = acos(clamp(dot(way, _MoonDir.xyz), -1.0, 1.0));
    vec3 haze = MoonHaze(angle);
    base = vec4(SkyColour(way) + haze, smoothstep(0.0, 0.14, way.y));
    // Clouds lie on a plane high above, so they crowd together towards the horizon.
    at = way.xz / (max(way.y, 0.0) + 0.16) * 0.16 + vec2(Eye.w * 0.0011, Eye.w * 0.0004);
    cloud = base.rgb * 0.35 + haze * 0.8 + vec3(0.05);
#endif
#ifdef STARS
    vec4 centre = FarAway(position);
    float twinkle = 0.75 + 0.25 * sin(Eye.w * (1.5 + uv2.y * 3.0) + uv2.y * 40.0);
    gl_Position = centre + vec4(uv * uv2.x / vec2(Right.w, Up.w) * 2.0 * centre.w, 0.0, 0.0);
    at = uv;
    float moon = acos(clamp(dot(position, _MoonDir.xyz), -1.0, 1.0));
    float dark = Night() * smoothstep(0.03, 0.35, position.y) * smoothstep(_MoonSize * 0.9, _MoonSize * 3.0, moon) * (1.0 - _Overcast);
    base = vec4(colour.rgb * colour.a * twinkle * dark, 0.0);
#endif
#ifdef SUN
    gl_Position = Disc(_OndaraSunDir.xyz, 0.32);
    at = uv;
    // Low down it glows red through the air.
    base = vec4(mix(vec3(1.0, 0.62, 0.36), _SunColor.rgb, clamp(_OndaraSunDir.y * 3.0, 0.0, 1.0)), smoothstep(-0.12, 0.0, _OndaraSunDir.y) * (1.0 - _Overcast));
#endif
#ifdef MOON
    gl_Position = Disc(_MoonDir.xyz, _MoonSize * 3.0);
    at = uv * 3.0;
    base = _MoonColor * smoothstep(-0.12, 0.02, _MoonDir.y) * (1.0 - Day() * 0.8) * (1.0 - _Overcast);
#endif
#ifdef RIDGE
    // U: 1 above the crest; V: height as a share; colour: how far the range is, 0 to 1, and whether it covers.
    float far = colour.r;
    vec3 way = normalize(vec3(position.x, uv.y * _RidgeHeight - 0.012, position.z));
    gl_Position = FarAway(vec3(position.x, uv.y > 0.0 ? uv.y * _RidgeHeight + uv.x * 2.5 / Up.w : -0.06, position.z));
    vec3 air = SkyColour(vec3(way.x, 0.015, way.z)) + MoonHaze(acos(clamp(dot(way, _MoonDir.xyz), -1.0, 1.0))) * 0.35;
    // Woods show by day.
    vec3 rock = air * mix(mix(vec3(0.28), vec3(0.40, 0.53, 0.47), Day()), vec3(mix(0.62, 0.76, Day())), far);
    // Haze gathers at the feet.
    base = vec4(mix(air * mix(mix(0.40, 0.66, Day()), 0.84, far), rock, clamp(uv.y * 1.2, 0.0, 1.0)), colour.a);
    at = vec2(0.0);
#endif
#ifdef MIST
    gl_Position = FarAway(vec3(position.x, position.y * _RidgeHeight, position.z));
    vec3 way = normalize(vec3(position.x, 0.02, position.z));
    base = vec4(SkyColour(way) + MoonHaze(acos(clamp(dot(way, _MoonDir.xyz), -1.0, 1.0))) * 0.5, colour.a);
    at = uv + vec2(Eye.w * 0.002, 0.0);
#endif
}
#endif

#ifdef FRAGMENT
in vec2 at;
in vec4 base;
#ifdef DOME
in vec3 cloud;
uniform sampler2D _CloudTex;
uniform float _Clouds;
uniform vec4 _CloudColor;       // in the light; alpha: how much they hide
#endif
#ifdef MOON
uniform sampler2D _MoonTex;
#endif
#ifdef MIST
uniform sampler2D _CloudTex;
uniform float _Mist;
#endif

void main()
{
#ifdef DOME
    float thick = texture(_CloudTex, at * vec2(0.7, 1.5)).r;
    // At night clouds are a veil that takes the sky's light.
    vec3 c = base.rgb + (cloud - base.rgb * 0.25) * (smoothstep(0.44, 0.86, thick) * _Clouds * base.a);
#ifdef SUNLIT
    {
        // By day they have a bright side and a shaded one. Two turned copies hide the grid that the texture is made on.
        vec2 one = mat2(0.8, 0.6, -0.6, 0.8) * at * 1.3, two = mat2(0.6, -0.8, 0.8, 0.6) * at * 3.1;
        float fine = texture(_CloudTex, two).r;
        float body = texture(_CloudTex, one).r * 0.68 + fine * 0.32;
        float lit = body - texture(_CloudTex, one + vec2(0.010, 0.022)).r * 0.68 - fine * 0.32;
        float edge = mix(0.57, 0.10, max(_Overcast, _Clouds * 0.25));
        float cover = smoothstep(edge, edge + 0.16, body) * base.a;
        float shade = clamp(0.90 + lit * 1.6 - max(0.0, body - max(edge + 0.1, 0.40)) * 1.5, 0.35, 1.0);
        // Their shade is blue by the sky.
        vec3 white = _CloudColor.rgb * mix(vec3(0.58, 0.66, 0.80), vec3(1.0), shade);
        c = mix(c, mix(base.rgb, white, cover), _CloudColor.a);
    }
#endif
    result = vec4(c + Dither(), 1.0);
#endif
#ifdef STARS
    result = base * max(0.0, 1.0 - dot(at, at));
#endif
#ifdef SUN
    float away = length(at), near = clamp(1.0 - away, 0.0, 1.0);
    result = vec4(base.rgb * base.a * (smoothstep(0.13, 0.10, away) + near * near * near * 0.55), 0.0);
#endif
#ifdef MOON
    float away = length(at);
    float edge = fwidth(away);
    float disc = 1.0 - smoothstep(1.0 - edge, 1.0 + edge, away);
    vec3 face = texture(_MoonTex, at * 0.5 + 0.5).rgb * (1.0 - 0.10 * away * away * away);
    // The sun lights one side of the ball. The other is hardly there.
    float turn = _MoonPhase * 6.2832;
    vec3 ball = vec3(at, sqrt(max(0.0, 1.0 - away * away)));
    disc *= 0.04 + 0.96 * smoothstep(-0.04, 0.16, dot(ball, vec3(sin(turn), 0.0, -cos(turn))));
    vec3 halo = vec3(0.10, 0.11, 0.13) * Moonlit() * exp(-max(0.0, away - 1.0) * 2.6) * clamp((3.0 - away) / 1.5, 0.0, 1.0);
    result = vec4((face * disc + halo * (1.0 - disc)) * base.rgb, disc * base.a);
#endif
#ifdef RIDGE
    result = vec4((base.rgb + Dither()) * base.a, base.a);
#endif
#ifdef MIST
    float a = base.a * _Mist * (0.35 + 0.9 * texture(_CloudTex, at).r);
    result = vec4((base.rgb + Dither()) * a, a);
#endif
}
#endif
