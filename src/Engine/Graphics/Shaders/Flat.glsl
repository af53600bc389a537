// Lines, outlines and other plain colours.

#ifdef VERTEX
uniform vec4 _Color;
out vec4 base;

void main()
{
    gl_Position = ViewProjection * vec4(ToWorld(position), 1.0);
    base = colour * _Color * tint;
}
#endif

#ifdef FRAGMENT
in vec4 base;
void main() { result = vec4(base.rgb * base.a, base.a); }
#endif
