// Bakes a guild's emblem: a shape in the guild's colour with a symbol on it.

#ifdef VERTEX
out vec2 texturePlace;
void main() { gl_Position = vec4(position.xy, 0.0, 1.0); texturePlace = position.xy * 0.5 + 0.5; }
#endif

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _SymTex;
uniform vec4 _SymRect;       // x, y, width and height of the symbol in the picture
uniform vec4 _Tint;          // the symbol's colour
uniform float _HasSym;
in vec2 texturePlace;

// The symbol comes white with a black edge. A dark colour gets a pale edge instead, or it would sink into the shape.
vec3 colourOf(float whiteness)
{
    float light = dot(_Tint.rgb, vec3(0.30, 0.59, 0.11));
    vec3 edge = light < 0.465 ? vec3(0.96, 0.92, 0.86) : vec3(0.05, 0.03, 0.02);
    return mix(edge, _Tint.rgb, whiteness);
}

void main()
{
    vec4 c = texture(_MainTex, texturePlace);
    vec2 inside = (texturePlace - _SymRect.xy) / max(_SymRect.zw, vec2(0.0001));
    if (_HasSym > 0.5 && inside.x >= 0.0 && inside.x <= 1.0 && inside.y >= 0.0 && inside.y <= 1.0)
    {
        vec4 symbol = texture(_SymTex, inside);
        c = vec4(mix(c.rgb, colourOf(symbol.g), symbol.a), max(c.a, symbol.a));
    }
    result = vec4(c.rgb * c.a, c.a);
}
#endif
