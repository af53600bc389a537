// Nearly everything solid: ground, houses, props, bodies, minerals.
// Features are switched when the program is made: SKIN, FRAMES, LAMPS, SPOTS, CUTOUT, EMISSION, SHINE, METAL, FLESH, WIND, DISSOLVE, MAP, GROUND, ROOTED, MINERAL, CRYSTAL, LANTERN, SHADOWS.
// A CASTER is seen by a light: it has an outline, and nothing else.

uniform vec4 SunWay;       // towards the sun or moon
uniform vec4 SunColour;

#if defined(GROUND) || defined(ROOTED)
// The light of a country's fixed lamps is painted into the alpha of its picture, where 1 is none.
uniform vec4 _Lamplight;
vec3 Lamplight(float painted) { return _Lamplight.rgb * (1.9 - 1.9 * painted); }
#endif

// Without a graphics processor a pixel is dear. Bodies and leaves have so many corners that nobody sees the difference when their light
// is worked out there; so it is for whatever neither gleams nor stands at a lamp.
#if defined(THRIFTY) && !defined(GROUND) && !defined(SHADOWS) && !defined(MINERAL) && !defined(CRYSTAL) && !defined(LANTERN)
#if defined(FRAMES) || defined(ROOTED) || defined(CUTOUT) || !defined(LAMPS) && !defined(SHINE)
#define LIT_AT_CORNERS
#endif
#endif

#if !defined(LIT_AT_CORNERS) && (defined(LAMPS) || defined(SHINE) || defined(CRYSTAL) || defined(SHADOWS) || defined(EMISSION))
#define PIXELS_NEED_PLACE
#endif

#ifdef SHINE
uniform float _Shine;      // strength
uniform float _Gloss;      // sharpness

// What a light throws back, by the cosine between the surface and the middle of the two ways. Near 1 this is the same as a power, for half the price.
float Gleam(float towards) { return exp2((towards - 1.0) * _Gloss * 1.4427); }

// Bright things mirror their surroundings: the sky above, a light line at the horizon, the ground.
vec3 Mirroring(vec3 lit, vec3 n, vec3 view)
{
    float over = reflect(-view, n).y;
#ifdef METAL
    // A dark floor, a bright rim of the world, and a sky that fades: that contrast is what makes metal look like metal.
    float rim = smoothstep(-0.12, 0.10, over) * (1.0 - 0.75 * smoothstep(0.18, 0.75, over));
    vec3 mirrored = AmbientGround.rgb * 0.45 + (AmbientSky.rgb + AmbientEquator.rgb) * rim * 1.15;
    return lit * 0.45 + mirrored;
#else
    vec3 around = mix(AmbientGround.rgb, AmbientSky.rgb, smoothstep(-0.25, 0.35, over)) + AmbientEquator.rgb * max(0.0, 1.0 - abs(over - 0.12) * 5.0);
    return mix(lit, lit * 0.72 + around * 0.9, clamp(_Shine, 0.0, 1.0));
#endif
}
#endif

#ifdef LAMPS
// Where there are fewer than four, the others are dark: reading them by number would cost more than it saves.
uniform vec4 LampPlace[4]; // w: 1 / range
uniform vec4 LampColour[4];
#ifdef SPOTS
uniform vec4 LampWay[4];   // where a spot shines; w: cosine of half its opening, below -1 for a point
#endif

void AddLamps(vec3 place, vec3 n, vec3 view, inout vec3 lit, inout vec3 gleam)
{
    for (int i = 0; i < 4; i++)
    {
        vec3 to = LampPlace[i].xyz - place;
        float square = dot(to, to) + 0.0001, shorten = inversesqrt(square);
        float reach = max(0.0, 1.0 - square * shorten * LampPlace[i].w);
        to *= shorten;
        vec3 strength = LampColour[i].rgb * (reach * reach);
#ifdef SPOTS
        strength *= clamp((dot(-to, LampWay[i].xyz) - LampWay[i].w) * 12.0, 0.0, 1.0);
#endif
        // A little light reaches round the edge, as it does from a flame that has a size.
        float faces = dot(n, to);
#ifdef METAL
        lit += strength * max(0.0, faces * 0.42 + 0.07);
#elif defined(FLESH)
        // It goes deepest as red light.
        lit += strength * max(vec3(0.0), faces * vec3(0.78, 0.87, 0.91) + vec3(0.22, 0.13, 0.09));
#else
        lit += strength * max(0.0, faces * 0.85 + 0.15);
#endif
#ifdef SHINE
        float thrown = Gleam(dot(n, normalize(to + view)));
        gleam += strength * thrown;
#ifdef METAL
        // Worn metal scatters: a wide soft gleam lies around the sharp one.
        lit += strength * (0.75 * sqrt(sqrt(thrown)));
#endif
#endif
    }
}
#endif

// What is more than daylight adds less and less: a thing on a stage between strong lamps keeps its shape and colour.
vec3 Bearable(vec3 lit)
{
    vec3 much = max(lit - 0.7, 0.0);
    return min(lit, vec3(0.7)) + much / (1.0 + 2.0 * much);
}

#ifdef EMISSION
uniform float _Burns;      // 1 for what shines in its own colour, whatever light falls on it

// Nearly white in the middle, where one looks deepest into it, and dark towards its outline.
vec3 Burning(vec3 own, float faces)
{
    float heat = max(0.0, faces);
    return own * (0.55 + 0.50 * heat) + (vec3(0.4) + own * 0.3) * (heat * heat * heat * 0.62);
}
#endif

#ifdef LANTERN
uniform vec4 _OndaraGlowParams;   // strength, its share by day, flicker, and how bright a picture must be to glow
#endif

#ifdef VERTEX
uniform vec4 _Color;
uniform vec4 _Tint;
uniform vec4 _MainTex_ST;
uniform float _Brightness;
uniform float _AmbientBrightness;
uniform vec4 Slots[17];
#ifdef MAP
uniform float _OndaraDayNight;   // the map's share of the air's light, 0.62 at noon
uniform float _OndaraDirLight;   // and of the sun's or moon's, 0.55 at noon
#endif

#ifdef ROOTED
uniform sampler2D _Country;
uniform vec4 _CountrySquare;   // its corner in X and Z, and its side
#endif

#ifdef SKIN
uniform vec4 Bones[288];   // three rows for each of 96 bones
uniform float _Drapes;     // 1 for cloth, which comes to lie on the floor that its wearer stands on
uniform vec4 Limbs[9];     // what cloth lies over: both ends of each, w: its thickness there. At last the first bone that carries cloth

// Cloth that would lie inside of a limb comes to lie on it.
vec3 LieOver(vec3 world, vec3 n)
{
    float share = dot(weights, step(vec4(Limbs[8].x), bones));
    if (share <= 0.0) return world;
    for (int i = 0; i < 8; i += 2)
    {
        vec3 from = Limbs[i].xyz, along = Limbs[i + 1].xyz - from;
        float at = clamp(dot(world - from, along) / max(dot(along, along), 0.000001), 0.0, 1.0);
        vec3 away = world - from - along * at;
        float inside = mix(Limbs[i].w, Limbs[i + 1].w, at) - length(away);
        if (inside > 0.0) world += normalize(away + n * 0.02) * (inside * min(1.0, share * 2.0));
    }
    return world;
}
#endif
#ifdef FRAMES
uniform sampler2D _VAT;    // a row for each frame, a texel for each vertex: its place, and its normal packed into w
uniform float _FrameA;
uniform float _FrameB;
uniform float _Blend;
uniform float _Grown;      // how many times as large as in the table
#endif
#ifdef WIND
uniform float _WindSpeed;
uniform float _WindStrength;
uniform float _WindMaxSway;
#endif

// What fades is drawn twice, by two programs that have to agree about its depth.
invariant gl_Position;
out vec2 texturePlace;
#ifdef CASTER
out float opacity;
#elif defined(LIT_AT_CORNERS)
out vec4 reflected;        // what the picture is multiplied by
out vec3 added;
#if defined(EMISSION) || defined(DISSOLVE)
out float clearness;       // of the air
#endif
#else
out vec4 base;
out vec3 light;
out vec4 fog;              // colour, share
#endif
#ifdef SHADOWS
out vec3 sunlight;         // the part of the light that something can stand in
#endif
#ifdef PIXELS_NEED_PLACE
out vec3 place;
out vec3 facing;
#endif
#ifdef DISSOLVE
out vec3 grain;
#endif
#ifdef GROUND
out vec2 underfoot;
out vec3 cliff;            // a place on its face, and how much of a cliff it is
#endif

#ifdef LANTERN
uniform float _OndaraSlice;       // this material's number
uniform vec4 _OndaraGlowSlices;   // the numbers of those that glow
uniform float _OndaraGlowArrayW;  // 0 where none does
uniform vec4 _OndaraGlowTint;
out vec3 lantern;

vec3 LanternAt(vec3 world)
{
    if (_OndaraGlowArrayW <= 0.0 || !any(equal(_OndaraGlowSlices, vec4(_OndaraSlice)))) return vec3(0.0);
    float day = smoothstep(0.25, 0.5, AmbientSky.g);
    float flicker = 1.0 + _OndaraGlowParams.z * sin(Eye.w * 7.0 + world.x * 0.6 + world.z * 0.9);
    return _OndaraGlowTint.rgb * _OndaraGlowParams.x * mix(1.0, _OndaraGlowParams.y, day) * flicker;
}
#endif

#ifdef FRAMES
vec3 Unpack(float code)
{
    float whole = code + 2047.0;
    vec2 f = vec2(floor(whole / 64.0), mod(whole, 64.0)) / 31.5 - 1.0;
    vec3 n = vec3(f, 1.0 - abs(f.x) - abs(f.y));
    float fold = max(-n.z, 0.0);
    n.xy -= vec2(n.x >= 0.0 ? fold : -fold, n.y >= 0.0 ? fold : -fold);
    return n;
}
#endif

void main()
{
    vec3 p = position, n = normal;
#ifdef SKIN
    ivec4 b = ivec4(bones) * 3;
    vec4 x = Bones[b.x] * weights.x + Bones[b.y] * weights.y + Bones[b.z] * weights.z + Bones[b.w] * weights.w;
    vec4 y = Bones[b.x + 1] * weights.x + Bones[b.y + 1] * weights.y + Bones[b.z + 1] * weights.z + Bones[b.w + 1] * weights.w;
    vec4 z = Bones[b.x + 2] * weights.x + Bones[b.y + 2] * weights.y + Bones[b.z + 2] * weights.z + Bones[b.w + 2] * weights.w;
    vec4 rest = vec4(p, 1.0);
    vec3 world = vec3(dot(x, rest), dot(y, rest), dot(z, rest));
    n = normalize(vec3(dot(x.xyz, n), dot(y.xyz, n), dot(z.xyz, n)));
    world = LieOver(world, n);
    // What would hang lower still stays below the rest, just above the ground and the shadow on it.
    float above = world.y - placeY.w - 0.036;
    if (_Drapes > 0.0 && above < 0.0) world.y = placeY.w + 0.014 + 0.022 * exp2(above * 65.0);
#else
#ifdef FRAMES
    vec4 a = texelFetch(_VAT, ivec2(gl_VertexID, int(_FrameA)), 0), c = texelFetch(_VAT, ivec2(gl_VertexID, int(_FrameB)), 0);
    p = mix(a.xyz, c.xyz, _Blend) * _Grown;
    n = mix(Unpack(a.w), Unpack(c.w), _Blend);
#endif
    vec3 world = ToWorld(p);
#ifdef WIND
    // Only what stands above the root sways, and neighbours not in step.
    float phase = Eye.w * _WindSpeed + world.x * 0.35 + world.z * 0.27;
    float sway = min(_WindStrength * max(0.0, p.y), _WindMaxSway);
    world.xz += vec2(sin(phase) + 0.4 * sin(phase * 2.3 + 1.7), 0.6 * sin(phase * 0.8 + 0.9)) * sway;
#endif
    n = normalize(TurnToWorld(n));
#endif
    gl_Position = ViewProjection * vec4(world, 1.0);
    texturePlace = uv * _MainTex_ST.xy + _MainTex_ST.zw;
#ifdef DISSOLVE
    grain = p * 9.0;
#endif
#ifdef CASTER
    opacity = colour.a * _Color.a * tint.a;
#else
#ifdef LIT_AT_CORNERS
    vec4 base, fog;
    vec3 light;
#endif
    base = colour * _Color * _Tint * tint * Slots[int(slot + 0.5)];
    vec3 ambient = mix(AmbientEquator.rgb, n.y > 0.0 ? AmbientSky.rgb : AmbientGround.rgb, abs(n.y));
    vec3 sun = SunColour.rgb * max(0.0, dot(n, SunWay.xyz));
#ifdef MAP
    ambient *= _OndaraDayNight / 0.62;
    sun *= _OndaraDirLight / 0.55;
#endif
#ifdef SHADOWS
    light = ambient * _AmbientBrightness * _Brightness;
    sunlight = sun * _Brightness;
#else
    light = (ambient * _AmbientBrightness + sun) * _Brightness;
#endif
#ifdef ROOTED
    light += Lamplight(textureLod(_Country, (world.xz - _CountrySquare.xy) / _CountrySquare.z, 0.0).a) * max(0.0, 1.1 - p.y / 9.0);
#endif
    fog = vec4(FogTint(world), FogAt(world));
#if defined(SKIN) || defined(FRAMES)
    // Bodies catch the sky's light on their outlines, which sets them off from the dark behind them.
    float rim = 1.0 - abs(dot(n, normalize(Eye.xyz - world)));
    rim *= rim * rim * 0.42 * (1.0 - fog.a);
    fog = vec4((fog.rgb * fog.a + (AmbientSky.rgb * 1.5 + GlowColour.rgb * 2.0) * rim) / max(fog.a + rim, 0.001), fog.a + rim);
#endif
#ifdef LIT_AT_CORNERS
    vec3 gleam = vec3(0.0);
#ifdef FLESH
    light *= 1.3;
#endif
#if defined(SHINE) || defined(LAMPS)
    vec3 view = normalize(Eye.xyz - world);
#endif
#ifdef SHINE
    light = Mirroring(light, n, view);
    gleam = SunColour.rgb * Gleam(dot(n, normalize(SunWay.xyz + view)));
#endif
#ifdef LAMPS
    AddLamps(world, n, view, light, gleam);
#endif
#if defined(LAMPS) || defined(ROOTED)
    light = Bearable(light);
#endif
#ifdef METAL
    gleam *= _Shine * (base.rgb * 1.4 + 0.35);
#elif defined(SHINE)
    gleam *= _Shine;
#endif
    vec3 shown = base.rgb * light;
#ifdef EMISSION
    if (_Burns > 0.0) shown = Burning(base.rgb, dot(n, normalize(Eye.xyz - world)));
#endif
    reflected = vec4(shown * (1.0 - fog.a), base.a);
    added = gleam * (1.0 - fog.a) + fog.rgb * fog.a;
#if defined(EMISSION) || defined(DISSOLVE)
    clearness = 1.0 - fog.a;
#endif
#endif
#ifdef PIXELS_NEED_PLACE
    place = world;
    facing = n;
#endif
#ifdef GROUND
    // Where it is steep it is unrolled along the slope, or it would be drawn out into streaks.
    float steep = clamp((0.85 - n.y) * 4.0, 0.0, 1.0);
    underfoot = (world.xz - n.xz * (steep * world.y / (1.0 + n.y))) / 4.5;
    cliff = vec3((world.x + world.z) / 34.0, world.y / 21.0, clamp((0.80 - n.y) * 6.0, 0.0, 1.0));
#endif
#ifdef LANTERN
    lantern = LanternAt(world);
#endif
#endif
}
#endif

#ifdef FRAGMENT
uniform sampler2D _MainTex;
#ifdef CUTOUT
uniform float _Cutoff;
#endif
#ifdef EMISSION
uniform vec4 _EmissionColor;
uniform sampler2D _EmissionMap;
#endif
#ifdef SHINE
uniform float _Wet;        // how much it mirrors what stands behind it, where it lies level
#endif
#ifdef DISSOLVE
uniform float _DissolveAmount;
uniform float _GlowWidth;
#endif
#if defined(DISSOLVE) || defined(MINERAL)
uniform vec4 _GlowTint;
#endif
#ifdef MINERAL
uniform vec4 _MineralTintNoise;
uniform float _Lift;
uniform float _GlowStrength;
#endif
#ifdef CRYSTAL
uniform vec4 _Deep;
uniform vec4 _Mid;
uniform vec4 _Edge;
uniform vec4 _Glow;
uniform float _GlowStrength;
#endif

#ifdef DISSOLVE
in vec3 grain;

void Dissolve(out float hole)
{
    hole = 0.5 + 0.25 * (sin(grain.x + 2.0 * sin(grain.y * 0.7)) + sin(grain.z * 1.3 + 2.0 * sin(grain.x * 0.6)) * sin(grain.y));
    if (hole < _DissolveAmount) discard;
}
#endif

in vec2 texturePlace;
#ifdef CASTER
in float opacity;

void main()
{
#ifdef CUTOUT
    if (texture(_MainTex, texturePlace).a * opacity < _Cutoff) discard;
#endif
#ifdef DISSOLVE
    float hole;
    Dissolve(hole);
#endif
    result = vec4(1.0);
}
#elif defined(LIT_AT_CORNERS)
in vec4 reflected;
in vec3 added;
#if defined(EMISSION) || defined(DISSOLVE)
in float clearness;
#endif

void main()
{
    vec4 c = texture(_MainTex, texturePlace) * reflected;
#ifdef CUTOUT
    if (c.a < _Cutoff) discard;
    c.a = 1.0;
#endif
    c.rgb += added;
#ifdef EMISSION
    if (_Burns <= 0.0) c.rgb += _EmissionColor.rgb * texture(_EmissionMap, texturePlace).rgb * clearness;
#endif
#ifdef DISSOLVE
    float hole;
    Dissolve(hole);
    c.rgb += _GlowTint.rgb * (clamp(1.0 - (hole - _DissolveAmount) / max(_GlowWidth, 0.001), 0.0, 1.0) * step(0.001, _DissolveAmount) * clearness);
#endif
    result = c;
}
#else

in vec4 base;
in vec3 light;
in vec4 fog;
#ifdef SHADOWS
in vec3 sunlight;
uniform sampler2DArrayShadow ShadowMap;

// How much of the light comes through in one slice, at a place in the light's view.
float Through(int slice, vec3 seen, vec3 outwards)
{
    vec4 of = ShadowSlices[slice];
    // A little off the surface, as far as a texel reaches: or it would shade itself in stripes.
    vec3 at = seen + outwards * (of.w * 1.4);
    vec4 place = vec4(at.xy * of.x + of.yz, float(slice), at.z * ShadowUp.w + ShadowAlong.w);
    if (ShadowRange.z < 0.5) return texture(ShadowMap, place);
    float texel = 1.25 / float(textureSize(ShadowMap, 0).x), sum = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            sum += texture(ShadowMap, place + vec4(float(x) * texel, float(y) * texel, 0.0, 0.0)) * float((2 - abs(x)) * (2 - abs(y)));
    return sum / 16.0;
}

// How far a place is from the middle of a slice, 1 at its edge.
float Outwards(int slice, vec2 seen)
{
    vec2 at = abs(seen * ShadowSlices[slice].x + ShadowSlices[slice].yz - 0.5) * 2.0;
    return max(at.x, at.y);
}

float Sunlit(vec3 place, vec3 n)
{
    float gone = clamp((distance(place, Eye.xyz) - ShadowRange.x) * ShadowRange.y, 0.0, 1.0);
    if (gone >= 1.0) return 1.0;
    vec3 seen = vec3(dot(ShadowRight.xyz, place), dot(ShadowUp.xyz, place), dot(ShadowAlong.xyz, place));
    vec3 outwards = vec3(dot(ShadowRight.xyz, n), dot(ShadowUp.xyz, n), dot(ShadowAlong.xyz, n));
    int last = int(ShadowRange.w) - 1, slice = 0;
    while (slice < last && Outwards(slice, seen.xy) > 0.97) slice++;
    float lit = Through(slice, seen, outwards), next = smoothstep(0.82, 0.97, Outwards(slice, seen.xy));
    // One slice runs into the next, or a line would walk before the player.
    if (next > 0.0 && slice < last) lit = mix(lit, Through(slice + 1, seen, outwards), next);
    return mix(lit, 1.0, gone);
}
#endif
#ifdef PIXELS_NEED_PLACE
in vec3 place;
in vec3 facing;
#endif
#ifdef GROUND
uniform sampler2D _Grain;  // around a middle grey: red for grass, green for bare ground, blue for the layers of a cliff
in vec2 underfoot;
in vec3 cliff;
#endif
#ifdef LANTERN
in vec3 lantern;
#endif

void main()
{
    vec4 c = texture(_MainTex, texturePlace) * base;
#ifdef CUTOUT
    if (c.a < _Cutoff) discard;
    c.a = 1.0;
#endif
#ifdef GROUND
    // One picture covers the whole country; a small one that repeats gives what is seen from close by.
    vec2 fine = texture(_Grain, underfoot).rg, across = dFdx(cliff.xy), down = dFdy(cliff.xy);
    float grain = mix(fine.g, fine.r, clamp((c.g - max(c.r, c.b)) * 20.0, 0.0, 1.0));
    if (cliff.z > 0.0) grain = mix(grain, textureGrad(_Grain, cliff.xy, across, down).b, cliff.z);
    c.rgb *= 2.0 * grain;
#endif
#ifdef MINERAL
    // Streaks run through the stone where its picture is clear. They shine in a tint of their own; the rest does as far as it is coloured.
    float streak = 1.0 - c.a;
    c = vec4(mix(c.rgb, _MineralTintNoise.rgb, streak) * _Lift, 1.0);
    vec3 inner = mix(c.rgb * (max(c.r, max(c.g, c.b)) - min(c.r, min(c.g, c.b))), _GlowTint.rgb, streak);
#endif
#ifdef PIXELS_NEED_PLACE
    vec3 n = normalize(facing);
    vec3 view = normalize(Eye.xyz - place);
#endif
    vec3 lit = light;
#ifdef SHADOWS
    // Thin things may have no side at all in a pixel, and nothing to hide the sun from.
    float sunlit = dot(facing, facing) > 0.0001 ? mix(1.0, Sunlit(place, n), ShadowRight.w) : 1.0;
    lit += sunlight;
    // What hides the sun also hides some of the sky. Where the sun gives nothing, nothing can hide it.
    float share = dot(sunlight, vec3(1.0)) / max(dot(lit, vec3(1.0)), 0.001);
    float shade = 1.0 - (1.0 - sunlit) * 1.6 * share / (share + 0.85);
#else
    const float sunlit = 1.0;
#endif
#ifdef FLESH
    lit *= 1.3;   // thin skin over red blood is never as dark as cloth
#endif
    vec3 gleam = vec3(0.0);
#ifdef SHINE
    lit = Mirroring(lit, n, view);
    gleam = SunColour.rgb * sunlit * Gleam(dot(n, normalize(SunWay.xyz + view)));
#endif
#ifdef SHADOWS
    float daylight = dot(lit, vec3(1.0));
#endif
#ifdef GROUND
    lit += Lamplight(c.a);
    c.a = 1.0;
#endif
#ifdef LAMPS
    AddLamps(place, n, view, lit, gleam);
#endif
#ifdef SHADOWS
    // Lamps shine into the shadows.
    shade = mix(1.0, shade, daylight / max(dot(lit, vec3(1.0)), 0.001));
#endif
#if defined(LAMPS) || defined(GROUND) || defined(ROOTED)
    lit = Bearable(lit);
#endif
#ifdef SHADOWS
    if (shade < 1.0) lit *= max(shade, 0.0);
#endif
#ifdef CRYSTAL
    float rim = 1.0 - max(0.0, dot(n, view));
    c.rgb *= mix(_Deep.rgb, _Mid.rgb, clamp(rim * 2.0, 0.0, 1.0));
    c.rgb += _Edge.rgb * pow(rim, 3.0) * 0.6;
#endif
#ifdef LANTERN
    // The paper glows, not the dark frame around it.
    lit += lantern * smoothstep(_OndaraGlowParams.w, _OndaraGlowParams.w + 0.2, max(c.r, max(c.g, c.b)));
#endif
#ifdef EMISSION
    vec3 own = c.rgb;
#endif
    c.rgb *= lit;
#ifdef METAL
    c.rgb += gleam * _Shine * (base.rgb * 1.4 + 0.35);
#elif defined(SHINE)
    c.rgb += gleam * _Shine;
#endif
#ifdef EMISSION
    if (_Burns > 0.0) c.rgb = Burning(own, dot(n, view));
    else c.rgb += _EmissionColor.rgb * texture(_EmissionMap, texturePlace).rgb;
#endif
#ifdef MINERAL
    c.rgb += inner * _GlowStrength;
#endif
#ifdef CRYSTAL
    c.rgb += _Glow.rgb * _GlowStrength * (0.15 + 0.85 * rim * rim);
#endif
#ifdef DISSOLVE
    float hole;
    Dissolve(hole);
    c.rgb += _GlowTint.rgb * clamp(1.0 - (hole - _DissolveAmount) / max(_GlowWidth, 0.001), 0.0, 1.0) * step(0.001, _DissolveAmount);
#endif
    c.rgb = mix(c.rgb, fog.rgb, fog.a);
#if defined(SHINE) && !defined(METAL)
    // What is covered counts as whole; what lacks is how much it mirrors.
    if (Lens2.z > 0.0 && c.a > 0.99) c.a = 1.0 - 0.9 * clamp(_Wet, 0.0, 1.0);
#endif
    result = c;
}
#endif
#endif
