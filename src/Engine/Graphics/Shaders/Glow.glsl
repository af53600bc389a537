// The light in the air around a lamp.

#ifdef VERTEX
uniform vec4 _Color;
out vec2 at;
out float rise;
out vec3 light;

void main()
{
    vec3 centre = vec3(placeX.w, placeY.w, placeZ.w);
    float size = placeX.x, flicker = placeY.y, above = placeZ.z;
    vec3 view = Eye.xyz - centre;
    float away = length(view);
    // Drawn a little before the lamp, so that the wall behind does not cut it, and smaller by as much.
    float before = min(size * 0.8, away * 0.7);
    vec3 world = centre + view / away * before + (Right.xyz * uv.x + Up.xyz * uv.y) * size * (1.0 - before / away);
    gl_Position = ViewProjection * vec4(world, 1.0);
    at = uv;
    // Reflections are seen from below the water.
    float surface = centre.y - above;
    rise = Eye.y < surface ? 1.0 : (world.y - surface) / (size * 0.12);
    float phase = dot(centre, vec3(3.1, 1.7, 2.3));
    float waver = 1.0 + flicker * (0.6 * sin(Eye.w * 9.0 + phase) + 0.4 * sin(Eye.w * 23.0 + phase * 2.0));
    // Whoever stands within it sees through it.
    float beyond = clamp(away / (size * 0.8), 0.0, 1.0);
    light = _Color.rgb * tint.rgb * waver * (1.0 - 0.75 * FogAt(centre)) * beyond * beyond;
}
#endif

#ifdef FRAGMENT
in vec2 at;
in float rise;
in vec3 light;

void main()
{
    float away = length(at), near = clamp(1.0 - away, 0.0, 1.0);
    // A wide faint halo, a warm one within it, and a small bright heart.
    float halo = near * near * (0.26 + 0.24 * near) + 0.34 * exp(-away * away * 16.0);
    float strength = halo * smoothstep(0.0, 1.0, rise) + 0.5 * exp(-away * away * 90.0);
    result = vec4(light * strength + Dither() * near, 0.0);
}
#endif
