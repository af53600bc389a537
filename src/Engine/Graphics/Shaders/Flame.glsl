// A flame: smoke texture rushing upwards through the shape of a drop.

#ifdef VERTEX
out vec2 at;
out vec2 drift;

void main()
{
    vec3 centre = vec3(placeX.w, placeY.w, placeZ.w);
    vec3 side = normalize(cross(vec3(0.0, 1.0, 0.0), centre - Eye.xyz));
    gl_Position = ViewProjection * vec4(centre + side * uv.x * placeX.x + vec3(0.0, uv.y * placeY.y, 0.0), 1.0);
    at = vec2(uv.x, uv.y * 0.5 + 0.5);
    drift = vec2(fract(dot(centre, vec3(0.37, 0.11, 0.71))), -Eye.w * 0.9);
}
#endif

#ifdef FRAGMENT
uniform sampler2D _CloudTex;
uniform vec4 _Color;
in vec2 at;
in vec2 drift;

void main()
{
    float lick = texture(_CloudTex, at * vec2(0.22, 0.30) + drift * vec2(1.0, 0.42)).r - 0.5;
    // It sways like a ribbon that is held at its foot.
    float x = at.x + lick * 1.5 * at.y + 0.34 * at.y * sin(at.y * 5.0 + drift.y * 7.0 + drift.x * 30.0);
    // Round at the foot, drawn out to a tip.
    float width = 0.70 * sqrt(clamp(at.y * 5.0, 0.0, 1.0)) * pow(clamp(1.0 - at.y * max(1.0, 0.94 - lick * 0.5), 0.0, 1.0), 0.75);
    float body = clamp(1.0 - abs(x) / max(width, 0.001), 0.0, 1.0);
    float heat = body * (1.25 - 0.75 * at.y);
    vec3 c = mix(vec3(0.95, 0.22, 0.03), vec3(1.0, 0.62, 0.16), smoothstep(0.1, 0.45, heat));
    c = mix(c, vec3(1.0, 0.94, 0.70), smoothstep(0.40, 0.85, heat));
    float a = smoothstep(0.0, 0.28, body);
    result = vec4(c * _Color.rgb * a, a * 0.65);
}
#endif
