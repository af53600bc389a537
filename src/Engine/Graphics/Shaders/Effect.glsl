// Everything that is light rather than matter: sparks, auras, ribbons, rings on the ground.
// Features: DISTORT, SOFT.

uniform vec4 Blending;   // x: 1 when the blending multiplies by alpha, y: 1 when the light is added to what is there

#ifdef VERTEX
uniform vec4 _Color;
uniform float _Intensity;
uniform vec4 _MainTex_ST;
uniform vec4 _UvScroll;
uniform vec4 _UvTile;
uniform float _Fresnel;
uniform float _FresnelPower;
uniform float _FogOn;
uniform float _NearFade;

out vec2 texturePlace;
out vec4 base;
out vec4 fog;

void main()
{
    vec3 world = ToWorld(position);
    gl_Position = ViewProjection * vec4(world, 1.0);
    texturePlace = (uv * _MainTex_ST.xy + _MainTex_ST.zw) * _UvTile.xy + _UvScroll.xy * Eye.w;
    base = colour * _Color * tint;
    vec3 view = Eye.xyz - world;
    float away = length(view);
    float rim = 1.0 - abs(dot(normalize(TurnToWorld(normal)), view / max(away, 0.001)));
    rim = pow(rim, max(_FresnelPower, 0.01));
    base.rgb *= _Intensity * (1.0 + max(_Fresnel, 0.0) * rim);
    // Nothing may fill the whole picture by coming too close. Below 0 a round shaft melts into the air at its sides.
    float near = clamp((away - Forward.w) / max(_NearFade, 0.001), 0.0, 1.0) * (1.0 - max(-_Fresnel, 0.0) * rim);
    base *= vec4(vec3(mix(near, 1.0, Blending.x)), near);
    fog = vec4(FogTint(world), FogAt(world) * _FogOn);
}
#endif

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Premul;
#ifdef DISTORT
uniform float _Distort;
uniform float _DistortSpeed;
#endif

#ifdef SOFT
uniform float _SoftDistance;
#endif

in vec2 texturePlace;
in vec4 base;
in vec4 fog;

void main()
{
    vec2 at = texturePlace;
#ifdef DISTORT
    at += _Distort * vec2(sin(at.y * 21.0 + Eye.w * _DistortSpeed * 6.3), cos(at.x * 17.0 + Eye.w * _DistortSpeed * 5.1));
#endif
    vec4 picture = texture(_MainTex, at);
    vec4 c = picture * base;
    c.rgb *= mix(mix(picture.a, 1.0, Blending.x), c.a, _Premul);
    // Light that is added fades in the fog; what covers takes the fog's colour.
    vec3 covered = mix(c.rgb, fog.rgb * mix(c.a, 1.0, Blending.x), fog.a);
    c.rgb = mix(covered, c.rgb * (1.0 - fog.a), Blending.y);
#ifdef SOFT
    float before = AwayAt(gl_FragCoord.xy / vec2(Right.w, Up.w)) - Away(gl_FragCoord.z);
    float soft = clamp(before / max(_SoftDistance, 0.01), 0.0, 1.0);
    c *= vec4(vec3(mix(soft, 1.0, Blending.x)), soft);
#endif
    result = c;
}
#endif
