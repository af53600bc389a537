// Light around a weapon: a few shells, each wider and weaker than the one inside it. Two colours take turns and run along the blade.
// Features: FRAMED, when the mesh lies along X with U from the grip to the tip; SKIN.

uniform float _Period;

#ifdef VERTEX
uniform float _WidthA;
uniform float _WidthB;
uniform float _StretchA;
uniform float _StretchB;
uniform float _TipReachMax;
uniform float _WidthMaxFrac;
uniform float _Wobble;
uniform vec4 _ScaleA;
uniform vec4 _ScaleB;
uniform float _FadeFar;
uniform float _TierNear;
#ifndef FRAMED
uniform vec4 _GlowAxis;      // along the blade, in the mesh's own space; w: its length
uniform vec4 _GlowGrip;      // x: where it starts on that axis, y: its width
uniform vec4 _GlowThin;
uniform vec4 _GlowCentre;
#endif
#ifdef SKIN
uniform vec4 Bones[288];
#endif

out float along;             // 0 at the grip, 1 at the tip
out float strength;
out float heart;             // 1 in the innermost shell
out float near;

void main()
{
    float shell = float(gl_InstanceID) / 4.0;
    float turn = 0.5 + 0.5 * sin(Eye.w * 6.2831853 / max(_Period, 0.1));
#ifdef FRAMED
    vec3 axis = vec3(1.0, 0.0, 0.0), thin = vec3(0.0, 1.0, 0.0), around = vec3(0.0, position.yz);
    along = uv.x;
#else
    vec3 axis = _GlowAxis.xyz, thin = _GlowThin.xyz, around = position - _GlowCentre.xyz;
    around -= axis * dot(around, axis);
    along = clamp((dot(position, axis) - _GlowGrip.x) / max(_GlowAxis.w, 0.001), 0.0, 1.0);
#endif
    // How far the light reaches: given as a width, or as a scale of the whole weapon.
    float reach = max(mix(_WidthA, _WidthB, turn) * 5.0, (mix(_ScaleA.y, _ScaleB.y, turn) - 1.0) * 0.11);
    reach = clamp(reach * 1.5, 0.04, 0.12) * (0.55 + 0.45 * along);
    reach *= 1.0 + _Wobble * 0.3 * sin(Eye.w * 5.0 + along * 14.0);
    // The flat of a blade has no normals to its sides, so it is pushed away from the middle instead.
    float flatness = dot(normal, thin);
    flatness *= flatness;
    vec3 outwards = normalize(normal + around * (3.0 * flatness * flatness / max(length(around), 0.0001)));
    float tip = min(mix(_StretchA, _StretchB, turn) + 0.5 * reach, max(_TipReachMax, 0.02));
    vec3 p = position + outwards * (0.004 + reach * shell) + axis * (along * 2.0 - 1.0) * tip * shell;
#ifdef SKIN
    ivec4 b = ivec4(bones) * 3;
    vec4 rest = vec4(p, 1.0);
    vec4 x = Bones[b.x] * weights.x + Bones[b.y] * weights.y, y = Bones[b.x + 1] * weights.x + Bones[b.y + 1] * weights.y, z = Bones[b.x + 2] * weights.x + Bones[b.y + 2] * weights.y;
    vec3 world = vec3(dot(x, rest), dot(y, rest), dot(z, rest));
#else
    vec3 world = ToWorld(p);
#endif
    gl_Position = ViewProjection * vec4(world, 1.0);
    float away = distance(Eye.xyz, world);
    heart = 1.0 - shell;
    near = clamp(1.5 - away / max(_TierNear, 1.0), 0.0, 1.0);
    strength = (0.35 + 0.65 * heart) * clamp((_FadeFar - away) / max(_FadeFar * 0.25, 0.1), 0.0, 1.0) * (1.0 - FogAt(world));
}
#endif

#ifdef FRAGMENT
uniform vec4 _ColorA;
uniform vec4 _ColorB;
uniform float _Intensity;
uniform float _Sweep;        // the patron's tier, 0 to 2
uniform float _Flow;
uniform float _Roll;
uniform float _Sparkle;
uniform float _Floor;
uniform float _PeakBoost;
uniform float _GammaTrue;

in float along;
in float strength;
in float heart;
in float near;

void main()
{
    float time = Eye.w / max(_Period, 0.1);
    float turn = 0.5 + 0.5 * sin(6.2831853 * (time - along * (_Roll + _Flow)));
    // Without a second colour the first one breathes instead.
    float hasSecond = step(0.004, max(_ColorB.r, max(_ColorB.g, _ColorB.b)));
    vec3 c = mix(_ColorA.rgb * mix(max(_Floor, 0.45), 1.0, turn), mix(_ColorB.rgb, _ColorA.rgb, turn), hasSecond);
    c = mix(sqrt(max(c, 0.0)), c, _GammaTrue) * (1.0 + _PeakBoost * 0.4 * turn);
    // A bright wave runs up the blades of patrons, and sparks jump on the finest ones.
    float wave = clamp(1.0 - abs(fract(time * 0.5) * 1.6 - 0.3 - along) * 5.0, 0.0, 1.0);
    float spark = _Sparkle * step(0.985, fract(sin(floor(along * 60.0) * 12.9898 + floor(Eye.w * 9.0) * 78.233) * 43758.5453));
    c += (wave * wave * min(_Sweep, 2.0) * 0.5 + spark) * heart * near * (c + 0.3);
    result = vec4(c * _Intensity * strength * 0.5, 0.0);
}
#endif
