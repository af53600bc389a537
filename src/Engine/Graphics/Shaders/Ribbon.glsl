// The light that follows a blade: U is age, V the place along the blade, alpha the strength.

#ifdef VERTEX
out vec2 place;
out vec4 base;
uniform vec4 _Color;
uniform float _Intensity;

void main()
{
    vec3 world = ToWorld(position);
    gl_Position = ViewProjection * vec4(world, 1.0);
    place = uv;
    base = colour * _Color;
    base.rgb *= _Intensity * (1.0 - FogAt(world));
}
#endif

#ifdef FRAGMENT
in vec2 place;
in vec4 base;

void main()
{
    float age = clamp(place.x, 0.0, 1.0), young = 1.0 - age, across = clamp(place.y, 0.0, 1.0);
    // A crescent along the way of the tip, that grows thinner as it fades: the whole sheet that a blade sweeps would hide who swings it.
    float arc = smoothstep(0.55 + 0.35 * age, 0.95, across) * smoothstep(1.0, 0.93, across);
    // It leaves the blade softly, or a slow turn of the hand would stand there as a pane.
    result = vec4(base.rgb * (young * smoothstep(0.0, 0.3, age) * arc * arc * 0.8 * base.a), 0.0);
}
#endif
