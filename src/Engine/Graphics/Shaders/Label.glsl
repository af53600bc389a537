// Names and numbers in the world, from pictures of finished text.

#ifdef VERTEX
uniform vec4 _Color;
uniform float _FogOn;
out vec2 texturePlace;
out vec4 base;

void main()
{
    vec3 world = ToWorld(position);
    gl_Position = ViewProjection * vec4(world, 1.0);
    texturePlace = uv;
    base = colour * _Color;
    base *= 1.0 - FogAt(world) * _FogOn;
}
#endif

#ifdef FRAGMENT
uniform sampler2D _MainTex;
in vec2 texturePlace;
in vec4 base;
void main() { result = texture(_MainTex, texturePlace) * base; }   // both are premultiplied
#endif
