// Before every shader: what a vertex brings, what holds for the whole picture, and the light in the air.

layout(std140) uniform View
{
    mat4 ViewProjection;
    vec4 Eye;             // w: seconds since the start
    vec4 Right;           // of the camera; w: width of the picture in pixels
    vec4 Up;              // w: height
    vec4 Forward;         // w: near plane
    vec4 AmbientSky;
    vec4 AmbientEquator;
    vec4 AmbientGround;
    vec4 FogColour;       // w: 1 when there is fog
    vec4 FogRange;        // start, 1 / length
    vec4 GlowWay;         // towards the light that hangs in the fog
    vec4 GlowColour;
    vec4 Mist;            // thickness, level, 1 / height and 1 / distance at which half of it is there
    vec4 ShadowRight;     // the light's view, for places. w: how much its shadows take away
    vec4 ShadowUp;        // w: 1 / depth
    vec4 ShadowAlong;     // w: shift in depth
    vec4 ShadowRange;     // where they begin to fade, 1 / length of that; soft or not; number of slices
    vec4 ShadowSlices[4]; // scale, shift across and up, metres in a texel
    vec4 Lens;            // 2 · near · far, near + far, far - near
    vec4 Lens2;           // half the width and height of what is seen a metre away; 1 when level stones mirror
};

float FogAt(vec3 place)
{
    float away = distance(place, Eye.xyz);
    float far = clamp((away - FogRange.x) * FogRange.y, 0.0, 1.0) * FogColour.w;
    float low = Mist.x * exp2(-max(0.0, place.y - Mist.y) * Mist.z) * (1.0 - exp2(-away * Mist.w));
    return 1.0 - (1.0 - far) * (1.0 - low);
}

// Fog is brighter towards the moon or the low sun, as the sky behind it is.
vec3 FogTowards(vec3 way)
{
    float towards = max(0.0, dot(way, GlowWay.xyz));
    towards *= towards;
    return FogColour.rgb + GlowColour.rgb * towards * towards * towards;
}

vec3 FogTint(vec3 place) { return FogTowards(normalize(place - Eye.xyz)); }

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec2 uv2;
layout(location = 4) in vec4 colour;
layout(location = 5) in float slot;
layout(location = 6) in vec4 bones;
layout(location = 7) in vec4 weights;
// Where the mesh stands: the rows of its matrix, for each instance.
layout(location = 8) in vec4 placeX;
layout(location = 9) in vec4 placeY;
layout(location = 10) in vec4 placeZ;
layout(location = 11) in vec4 tint;

vec3 ToWorld(vec3 p) { vec4 q = vec4(p, 1.0); return vec3(dot(placeX, q), dot(placeY, q), dot(placeZ, q)); }
vec3 TurnToWorld(vec3 d) { return vec3(dot(placeX.xyz, d), dot(placeY.xyz, d), dot(placeZ.xyz, d)); }
#endif

#ifdef FRAGMENT
uniform sampler2D SceneDepth;   // of the solid things, once they stand

// Metres along the view, from what is kept as depth.
float Away(float depth) { return Lens.x / (Lens.y - (depth * 2.0 - 1.0) * Lens.z); }
float AwayAt(vec2 at) { return Away(texture(SceneDepth, at).r); }

out vec4 result;   // red, green and blue are multiplied by alpha already, unless the blending does it

// Half a step of noise, which keeps dark gradients from showing bands.
float Dither() { return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0; }
#endif
