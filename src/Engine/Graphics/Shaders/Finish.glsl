// The last steps to the player's picture, over the whole of it. Numbers as in PictureFinish.

uniform sampler2D _MainTex;

#ifdef VERTEX
out vec2 at;
void main() { gl_Position = vec4(position.xy, 0.0, 1.0); at = position.xy * 0.5 + 0.5; }
#endif

#ifdef FRAGMENT
in vec2 at;

float Grey(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

#if defined(PASS4) || defined(PASS5) || defined(PASS6) || defined(PASS7) || defined(PASS9)
#define KNOWS_DEPTH
uniform float _Strength;

// Where the solid thing in a pixel stands, from the eye: to the right, up and forward.
vec3 PlaceAt(vec2 at)
{
    float away = AwayAt(at);
    return vec3((at * 2.0 - 1.0) * Lens2.xy * away, away);
}

// Where a place before the eye is in the picture.
vec2 SeenAt(vec3 p) { return p.xy / (Lens2.xy * p.z) * 0.5 + 0.5; }

vec3 World(vec3 p) { return Eye.xyz + Right.xyz * p.x + Up.xyz * p.y + Forward.xyz * p.z; }

// The side that a pixel's surface turns to the eye. Of two neighbours the nearer in depth lies on the same surface.
vec3 FacingAt(vec2 at, vec3 p)
{
    vec2 pixel = 1.0 / vec2(textureSize(SceneDepth, 0));
    vec3 left = p - PlaceAt(at - vec2(pixel.x, 0.0)), right = PlaceAt(at + vec2(pixel.x, 0.0)) - p;
    vec3 down = p - PlaceAt(at - vec2(0.0, pixel.y)), up = PlaceAt(at + vec2(0.0, pixel.y)) - p;
    return normalize(cross(abs(down.z) < abs(up.z) ? down : up, abs(left.z) < abs(right.z) ? left : right));
}
#endif

#ifdef PASS3
uniform sampler2D _Light;
uniform sampler2D _Adapted;
uniform float _Bloom;
uniform float _Vignette;
uniform float _Grading;
uniform float _Fringe;
uniform float _Dither;
uniform float _Exposure;

vec3 Graded(vec3 c)
{
    // A soft curve gives depth, the dark turns to the night's blue and the light to a lamp's gold.
    vec3 curved = mix(c, c * c * (3.0 - 2.0 * c), 0.24);
    float grey = Grey(curved);
    curved = mix(vec3(grey), curved, 1.10);
    curved += mix(vec3(-0.008, -0.002, 0.016), vec3(0.018, 0.006, -0.016), smoothstep(0.05, 0.75, grey));
    return max(curved, 0.0);
}
#endif
#ifdef PASS2
uniform sampler2D _Spread;
#endif
#ifdef PASS6
uniform vec4 _Earlier[4];
#endif
#if defined(PASS7) || defined(PASS9)
uniform sampler2D _Blurred;
#endif
#ifdef PASS8
uniform sampler2D _Adapted;
uniform float _Share;
#endif

void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec4 c = vec4(0.0, 0.0, 0.0, 1.0);
#if defined(PASS0) || defined(PASS1)
    for (int i = 0; i < 4; i++)
    {
        vec3 part = texture(_MainTex, at + (vec2(i & 1, i >> 1) * 2.0 - 1.0) * pixel).rgb;
#ifdef PASS0
        // Only what is nearly as bright as can be: flames, lit windows, the moon, a blow.
        float most = max(part.r, max(part.g, part.b));
        part *= smoothstep(0.72, 1.0, most);
#endif
        c.rgb += part * 0.25;
    }
#endif
#ifdef PASS2
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            c.rgb += texture(_MainTex, at + vec2(x, y) * pixel).rgb * float((2 - abs(x)) * (2 - abs(y))) / 16.0;
    c.rgb = c.rgb * 0.62 + texture(_Spread, at).rgb * 0.38;
#endif
#ifdef PASS3
    vec2 out2 = at * 2.0 - 1.0;
    c = texture(_MainTex, at);
    if (_Fringe > 0.0)
    {
        // Towards the corners the colours part a little, as in a lens.
        vec2 shift = out2 * dot(out2, out2) * _Fringe * 0.0011;
        c.r = texture(_MainTex, at + shift).r;
        c.b = texture(_MainTex, at - shift).b;
    }
    vec2 kept = texture(_Adapted, vec2(0.5)).rg;
    float bright = kept.r + kept.g / 255.0;
    // Light glares in the dark; by day even white clouds hardly do. What is bright itself keeps its face.
    vec3 glow = texture(_Light, at).rgb * _Bloom * mix(1.0, 0.18, smoothstep(0.22, 0.45, bright));
    c.rgb += glow * (1.0 - clamp(c.rgb, 0.0, 1.0));
    c.rgb *= mix(1.0, clamp(pow(0.30 / max(bright, 0.02), 0.22), 0.92, 1.15), _Exposure);
    if (_Grading > 0.0) c.rgb = mix(c.rgb, Graded(clamp(c.rgb, 0.0, 1.0)), _Grading);
    c.rgb *= 1.0 - _Vignette * 0.42 * smoothstep(0.45, 2.1, dot(out2, out2));
    c.rgb += Dither() * 2.0 * _Dither;
    c.a = 1.0;
#endif
#ifdef PASS4
    // How much of the sky the neighbours hide, within little more than half a metre.
    vec3 p = PlaceAt(at);
    float open = 1.0;
    if (p.z < 60.0)
    {
        vec3 n = FacingAt(at, p);
        float turn = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) * 6.2832, hidden = 0.0;
        vec2 reach = min(0.55 / (Lens2.xy * p.z) * 0.5, vec2(0.12));
        for (int i = 0; i < 10; i++)
        {
            float far = (float(i) + 0.5) / 10.0, angle = turn + float(i) * 2.4;
            vec3 to = PlaceAt(at + vec2(cos(angle), sin(angle)) * reach * far) - p;
            float square = dot(to, to);
            hidden += max(0.0, dot(to, n) * inversesqrt(square + 0.0001) - 0.12) * clamp(1.0 - square / 0.5, 0.0, 1.0);
        }
        open = 1.0 - clamp(hidden * 0.17, 0.0, 0.75) * _Strength * (1.0 - smoothstep(30.0, 60.0, p.z));
    }
    c = vec4(vec3(open), 1.0);
#endif
#ifdef PASS5
    // Smoothed, but not across the edge of a thing.
    float here = AwayAt(at), sum = 0.0, weight = 0.0;
    for (int y = -2; y <= 2; y++)
        for (int x = -2; x <= 2; x++)
        {
            vec2 other = at + vec2(x, y) * pixel;
            float counts = 1.0 / (0.02 + abs(AwayAt(other) - here) / here);
            sum += texture(_MainTex, other).r * counts;
            weight += counts;
        }
    c = vec4(vec3(sum / weight), 1.0);
#endif
#ifdef PASS6
    // Where this place was a moment ago. What is near goes with the camera, and stays sharp.
    vec3 p = PlaceAt(at);
    vec4 was = mat4(_Earlier[0], _Earlier[1], _Earlier[2], _Earlier[3]) * vec4(World(p), 1.0);
    vec2 way = at - (was.xy / max(was.w, 0.01) * 0.5 + 0.5);
    way *= _Strength * 0.5 * smoothstep(7.0, 16.0, p.z);
    way *= min(1.0, 0.03 / max(length(way), 0.0001));
    for (int i = 0; i < 8; i++) c.rgb += texture(_MainTex, at - way * (float(i) / 7.0 - 0.5)).rgb / 8.0;
#endif
#ifdef PASS7
    float far = AwayAt(at);
    c = mix(texture(_MainTex, at), texture(_Blurred, at), smoothstep(45.0, 190.0, far) * 0.85 * _Strength);
#endif
#ifdef PASS8
    float bright = 0.0;
    for (int y = 0; y < 8; y++)
        for (int x = 0; x < 8; x++) bright += Grey(texture(_MainTex, (vec2(x, y) + 0.5) / 8.0).rgb) / 64.0;
    vec2 kept = texture(_Adapted, vec2(0.5)).rg;
    float now = mix(kept.r + kept.g / 255.0, bright, _Share) * 255.0;
    c = vec4(floor(now) / 255.0, fract(now), 0.0, 1.0);
#endif
#ifdef PASS9
    // Wet stone and polished floors: what lies level mirrors a little of what stands behind it.
    vec3 p = PlaceAt(at), n = FacingAt(at, p);
    float level = dot(n, vec3(Right.y, Up.y, Forward.y)), mirrors = 1.0 - texture(_MainTex, at).a;
    c = vec4(0.0);
    if (mirrors > 0.01 && level > 0.9 && p.z < 60.0)
    {
        vec3 above = vec3(Right.y, Up.y, Forward.y), view = normalize(p), way = reflect(view, above);
        float facing = 1.0 - max(0.0, -dot(view, above)), step = p.z * 0.03;
        vec3 ray = p + above * 0.03;
        float hit = 0.0;
        for (int i = 0; i < 36; i++)
        {
            ray += way * step;
            if (ray.z <= 0.2) break;
            float behind = ray.z - AwayAt(SeenAt(ray));
            // A pole, or whoever stands on the stones, hides some of the way, but does not end it.
            if (behind > 0.0 && behind < step + 0.2)
            {
                // Half back and half on, until the place is found.
                for (int k = 0; k < 5; k++)
                {
                    step *= 0.5;
                    ray += way * (ray.z > AwayAt(SeenAt(ray)) ? -step : step);
                }
                hit = 1.0 - smoothstep(0.1, 0.35, abs(ray.z - AwayAt(SeenAt(ray))));
                break;
            }
            step *= 1.09;
        }
        vec2 seen = SeenAt(ray), edge = smoothstep(vec2(0.0), vec2(0.15), seen) * smoothstep(vec2(0.0), vec2(0.15), 1.0 - seen);
        c.a = hit * edge.x * edge.y * mirrors * facing * facing * facing * _Strength * 0.8;
        c.rgb = texture(_Blurred, seen).rgb * c.a;
    }
#endif
    result = c;
}
#endif
