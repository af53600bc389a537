using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>What a picture does with the one that it is drawn over.</summary>
enum PictureBlend { Replace, Multiply, Over }

/// <summary>Draws one picture over the whole of another, through a material.</summary>
static class PicturePass
{
    static readonly ShaderProperty mainTexture = "_MainTex";
    static readonly PropertyBlock source = new();
    static readonly string[] steps = [.. Enumerable.Range(0, 16).Select(static number => $"PASS{number}")];

    public static unsafe void Draw(Texture from, FrameBuffer into, Material? material, int pass, PictureBlend blend = PictureBlend.Replace)
    {
        if (material is null && from is RenderTarget { Buffer: { } picture })
        {
            using (Gpu.Draw()) picture.CopyTo(into);
            return;
        }
        var shader = material?.Shader ?? Shader.Find("Internal/Copy")!;
        using var turn = Gpu.Draw();
        if (shader.Layer(shader.Passes > 1 ? steps[pass] : "") is not { } program)
        {
            if (blend == PictureBlend.Replace) GoWithout(from, into);
            return;
        }
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Id);
        Gl.Viewport(0, 0, (uint)into.Width, (uint)into.Height);
        Blend(blend);
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.UseProgram(program.Id);
        source.Set(mainTexture, from);
        program.Apply(null, source, (material ?? white).Properties, shader.Defaults);
        Glow.Quad.Bind();
        Gl.DrawElements(PrimitiveType.Triangles, 6, Glow.Quad.IndexType, null);
        source.Clear();
    }

    /// <summary>The driver refuses the shader, which is logged: the picture stays as it is.</summary>
    static void GoWithout(Texture from, FrameBuffer into)
    {
        if (from is RenderTarget { Buffer: { } picture })
        {
            picture.CopyTo(into);
            return;
        }
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Id);
        Gl.ClearColor(1, 1, 1, 1);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    static void Blend(PictureBlend blend)
    {
        if (blend == PictureBlend.Replace)
        {
            Gl.Disable(EnableCap.Blend);
            return;
        }
        Gl.Enable(EnableCap.Blend);
        // What was covered stays covered.
        var (from, to) = blend == PictureBlend.Multiply ? (BlendingFactor.DstColor, BlendingFactor.Zero) : (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        Gl.BlendFuncSeparate(from, to, BlendingFactor.Zero, BlendingFactor.One);
    }

    static readonly Material white = new((Shader?)null);
}
