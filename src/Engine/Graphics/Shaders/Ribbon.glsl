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
    float young = 1.0 - clamp(place.x, 0.0, 1.0);
    float body = young * young * smoothstep(0.0, 0.25, place.y);
    // A bright thread where the tip went.
    float tip = pow(clamp(place.y, 0.0, 1.0), 10.0) * young;
    vec3 c = base.rgb * (body * 0.65 + tip * 0.9) + vec3(tip * young * 0.35) * base.rgb;
    result = vec4(c * base.a, 0.0);
}
#endif
