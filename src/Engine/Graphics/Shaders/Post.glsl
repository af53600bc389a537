// Works on a finished picture. PASS0: what is bright; PASS1 and PASS2: spread it sideways and up; PASS3: put everything together. COPY: leaves it as it is.

#ifdef VERTEX
out vec2 at;
void main() { gl_Position = vec4(position.xy, 0.0, 1.0); at = position.xy * 0.5 + 0.5; }
#endif

#ifdef FRAGMENT
uniform sampler2D _MainTex;
in vec2 at;

#ifdef PASS0
uniform float _BloomThreshold;
#endif
#ifdef PASS3
uniform sampler2D _BloomTex;
uniform float _BloomIntensity;
uniform float _Brightness;
uniform float _Contrast;
uniform float _Saturation;
uniform float _Vibrance;
uniform float _VignetteIntensity;
uniform vec4 _VignetteColor;
#endif

float Grey(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

vec4 Spread(vec2 way)
{
    vec2 pixel = way / vec2(textureSize(_MainTex, 0));
    return texture(_MainTex, at) * 0.2270 + (texture(_MainTex, at + pixel * 1.385) + texture(_MainTex, at - pixel * 1.385)) * 0.3162
        + (texture(_MainTex, at + pixel * 3.231) + texture(_MainTex, at - pixel * 3.231)) * 0.0703;
}

void main()
{
    vec4 c = texture(_MainTex, at);
#ifdef PASS0
    c *= smoothstep(_BloomThreshold, _BloomThreshold + 0.4, Grey(c.rgb));
#endif
#ifdef PASS1
    c = Spread(vec2(1.0, 0.0));
#endif
#ifdef PASS2
    c = Spread(vec2(0.0, 1.0));
#endif
#ifdef PASS3
    c.rgb += texture(_BloomTex, at).rgb * _BloomIntensity * 0.6;
    c.rgb = (c.rgb + _Brightness - 0.5) * _Contrast + 0.5;
    float grey = Grey(c.rgb), colourful = max(c.r, max(c.g, c.b)) - min(c.r, min(c.g, c.b));
    c.rgb = mix(vec3(grey), c.rgb, 1.0 + _Saturation + _Vibrance * (1.0 - colourful));
    vec2 out2 = at * 2.0 - 1.0;
    c.rgb = mix(c.rgb, _VignetteColor.rgb, _VignetteIntensity * smoothstep(0.35, 1.9, dot(out2, out2)));
#endif
    result = c;
}
#endif
