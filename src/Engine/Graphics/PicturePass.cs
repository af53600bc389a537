/*
 * Fills a frame buffer with a texture. Without a material, a render texture that has a buffer is
 * copied directly; anything else is drawn as a quad with the program of the material's shader or
 * of the plain copy shader. The static block carries the source texture during one draw, so draws
 * must not overlap.
 */
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>Draws one picture over the whole of another, through a material.</summary>
static class PicturePass
{
    static readonly ShaderProperty mainTexture = "_MainTex";
    static readonly PropertyBlock source = new();

    public static unsafe void Draw(Texture from, FrameBuffer into, Material? material, int pass)
    {
        if (material is null && from is RenderTarget { Buffer: { } picture })
        {
            using (Gpu.Draw()) picture.CopyTo(into);
            return;
        }
        var shader = material?.Shader ?? Shader.Find("Internal/Copy")!;
        using var turn = Gpu.Draw();
        // Only a shader with several passes is asked by pass, as "PASS1" for 1; without a program
        // the target stays untouched.
        if (shader.Layer(shader.Passes > 1 ? $"PASS{pass}" : "") is not { } program) return;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Id);
        Gl.Viewport(0, 0, (uint)into.Width, (uint)into.Height);
        Gl.Disable(EnableCap.Blend);
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.UseProgram(program.Id);
        source.Set(mainTexture, from);
        program.Apply(null, source, (material ?? white).Properties, shader.Defaults);
        Glow.Quad.Bind();
        Gl.DrawElements(PrimitiveType.Triangles, 6, Glow.Quad.IndexType, null);
        // Otherwise the static block would keep the texture referenced after the draw.
        source.Clear();
    }

    static readonly Material white = new((Shader?)null);
}
