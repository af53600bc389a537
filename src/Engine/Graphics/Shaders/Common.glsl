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
// Where the mesh stands: the rows of its matrix. One for all vertices, or one for each instance.
layout(location = 8) in vec4 placeX;
layout(location = 9) in vec4 placeY;
layout(location = 10) in vec4 placeZ;
layout(location = 11) in vec4 tint;

vec3 ToWorld(vec3 p) { vec4 q = vec4(p, 1.0); return vec3(dot(placeX, q), dot(placeY, q), dot(placeZ, q)); }
vec3 TurnToWorld(vec3 d) { return vec3(dot(placeX.xyz, d), dot(placeY.xyz, d), dot(placeZ.xyz, d)); }
#endif

#ifdef FRAGMENT
out vec4 result;   // red, green and blue are multiplied by alpha already, unless the blending does it

// Half a step of noise, which keeps dark gradients from showing bands.
float Dither() { return (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) / 255.0; }
#endif
