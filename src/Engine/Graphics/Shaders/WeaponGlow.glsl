// A shell of light around a weapon. Two colours take turns and run along the blade.
// Features: FRAMED, when the mesh's U runs from the grip to the tip; SKIN.

uniform vec4 _ColorA;
uniform vec4 _ColorB;
uniform float _Period;
uniform float _Intensity;
uniform float _Sweep;        // the patron's tier, 0 to 2
uniform float _Flow;
uniform float _Sparkle;
uniform float _Floor;
uniform float _Edge;
uniform float _PeakBoost;
uniform float _Roll;
uniform float _TierNear;
uniform float _FadeFar;
uniform float _GammaTrue;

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
uniform vec4 _GlowAxis;      // along the blade, in the mesh's own space; w: its length
uniform vec4 _GlowGrip;      // x: where it starts on that axis, y: its width
uniform vec4 _GlowThin;
uniform vec4 _GlowCentre;
#ifdef SKIN
uniform vec4 Bones[288];
#endif

out float along;             // 0 at the grip, 1 at the tip
out float facing;
out float strength;

void main()
{
    float turn = 0.5 + 0.5 * sin(Eye.w * 6.2831853 / max(_Period, 0.1));
    vec3 p = position;
#ifdef FRAMED
    along = uv.x;
    // X along the blade, Y through it: the shell breathes between two sizes.
    vec3 size = mix(_ScaleA.xyz, _ScaleB.xyz, turn);
    p *= vec3(1.0 + (size.x - 1.0) * 0.4, max(size.y, 1.01), max(size.z, 1.01));
#else
    float reach = max(_GlowAxis.w, 0.001);
    along = clamp((dot(position, _GlowAxis.xyz) - _GlowGrip.x) / reach, 0.0, 1.0);
    float width = mix(_WidthA, _WidthB, turn) + max(_ScaleA.x, 1.0) * 0.004;
    width = min(width, max(_WidthMaxFrac * _GlowGrip.y, 0.004));
    p += normal * width * (1.0 + _Wobble * 0.5 * sin(Eye.w * 5.0 + along * 14.0));
    p += _GlowAxis.xyz * min(mix(_StretchA, _StretchB, turn) * reach * along, _TipReachMax);
#endif
#ifdef SKIN
    ivec4 b = ivec4(bones) * 3;
    vec4 rest = vec4(p, 1.0);
    vec4 x = Bones[b.x] * weights.x + Bones[b.y] * weights.y, y = Bones[b.x + 1] * weights.x + Bones[b.y + 1] * weights.y, z = Bones[b.x + 2] * weights.x + Bones[b.y + 2] * weights.y;
    vec3 world = vec3(dot(x, rest), dot(y, rest), dot(z, rest));
    vec3 n = normalize(vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal)));
#else
    vec3 world = ToWorld(p);
    vec3 n = normalize(TurnToWorld(normal));
#endif
    gl_Position = ViewProjection * vec4(world, 1.0);
    vec3 view = Eye.xyz - world;
    float away = length(view);
    facing = abs(dot(n, view / max(away, 0.001)));
    strength = clamp((_FadeFar - away) / max(_FadeFar * 0.25, 0.1), 0.0, 1.0) * (1.0 - FogAt(world));
}
#endif

#ifdef FRAGMENT
in float along;
in float facing;
in float strength;

void main()
{
    float time = Eye.w / max(_Period, 0.1);
    // Without a second colour the first one breathes instead.
    float turn = 0.5 + 0.5 * sin(6.2831853 * (time - along * (_Roll + _Flow)));
    float hasSecond = step(0.004, max(_ColorB.r, max(_ColorB.g, _ColorB.b)));
    vec3 c = mix(_ColorA.rgb * mix(max(_Floor, 0.35), 1.0, turn), mix(_ColorB.rgb, _ColorA.rgb, turn), hasSecond);
    c = mix(sqrt(max(c, 0.0)), c, _GammaTrue);
    // Soft towards the outline, so that the shell has no edge of its own.
    float soft = smoothstep(0.0, max(_Edge, 0.02) * 2.0, facing);
    float wave = pow(max(0.0, 1.0 - abs(fract(time * 0.5) * 1.6 - 0.3 - along) * 5.0), 2.0);
    float sweep = wave * min(_Sweep, 2.0) * 0.6;
    float spark = _Sparkle * step(0.985, fract(sin(floor(along * 60.0) * 12.9898 + floor(Eye.w * 9.0) * 78.233) * 43758.5453));
    c *= soft * (0.45 + 0.55 * along) * (1.0 + _PeakBoost * 0.35 * turn) + sweep + spark;
    result = vec4(c * _Intensity * strength * 0.6, 0.0);
}
#endif
