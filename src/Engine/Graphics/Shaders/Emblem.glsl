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

void main()
{
    vec4 c = texture(_MainTex, texturePlace);
    vec2 inside = (texturePlace - _SymRect.xy) / max(_SymRect.zw, vec2(0.0001));
    if (_HasSym > 0.5 && inside.x >= 0.0 && inside.x <= 1.0 && inside.y >= 0.0 && inside.y <= 1.0)
    {
        vec4 symbol = texture(_SymTex, inside) * _Tint;
        c = vec4(mix(c.rgb, symbol.rgb, symbol.a), max(c.a, symbol.a));
    }
    result = vec4(c.rgb * c.a, c.a);
}
#endif
