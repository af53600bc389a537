/*
 * Puts one picture over another by a driver copy where no shader is needed, or else by drawing a
 * quad over the whole viewport. Draw serves any material and pass. Lay and Darken share
 * BeginCopies, which sets up the copy shader and the scissor test, and Cover, which then draws
 * rectangle by rectangle. Their callers hold the turn from Gpu.Draw while they work, and the
 * shared property block is filled before a drawing and cleared after it.
 */
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>How a picture is joined to the one that it is drawn over.</summary>
enum PictureBlend { Replace, Multiply, Over }

/// <summary>Draws one picture over the whole of another, through a material.</summary>
static class PicturePass
{
    static readonly ShaderProperty mainTexture = "_MainTex";
    static readonly PropertyBlock source = new();
    /// <summary>
    /// Keywords that choose a pass in shaders with more than one, so pass 3 asks for the layer
    /// "PASS3". A number above 15 would run past the array.
    /// </summary>
    static readonly string[] steps = [.. Enumerable.Range(0, 16).Select(static number => $"PASS{number}")];

    public static unsafe void Draw(Texture from, FrameBuffer into, Material? material, int pass, PictureBlend blend = PictureBlend.Replace)
    {
        if (material is null && from is RenderTarget { Buffer: { } picture })
        {
            // With no material a plain copy is enough, which also stretches the picture when the
            // sizes differ.
            using (Gpu.Draw()) picture.CopyTo(into);
            return;
        }
        var shader = material?.Shader ?? Shader.Find("Internal/Copy")!;
        using var turn = Gpu.Draw();
        if (shader.Layer(shader.Passes > 1 ? steps[pass] : "") is not { } program)
        {
            // Only a replacing picture has a substitute. A copy in place of Multiply or Over would
            // wipe out what lies beneath.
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

    /// <summary>Puts parts of a picture onto another one of the same size, each in its place; in pixels from the top left.</summary>
    public static void Lay(RenderTarget from, FrameBuffer into, List<Rect> parts, PictureBlend blend)
    {
        if (parts.Count == 0 || from.Buffer is not { } picture) return;
        using var turn = Gpu.Draw();
        if (blend == PictureBlend.Over && !BeginCopies(into, from)) return;
        foreach (var part in parts)
        {
            // Rectangles count down from the top, OpenGL counts up from the bottom. In a target
            // 100 high, a part from Y 10 to 30 gets bottom 70 and top 90.
            int left = (int)part.X, right = (int)part.Right, bottom = into.Height - (int)part.Bottom, top = into.Height - (int)part.Y;
            // Without blending the driver needs no shader.
            if (blend == PictureBlend.Replace) picture.CopyTo(into, left, bottom, right, top);
            else Cover(left, bottom, right - left, top - bottom);
        }
        Gl.Disable(EnableCap.ScissorTest);
        source.Clear();
    }

    /// <summary>Lets a share of a picture go under in black.</summary>
    public static void Darken(FrameBuffer picture, float share)
    {
        using var turn = Gpu.Draw();
        if (!BeginCopies(picture, Texture.White)) return;
        // The source counts for nothing and the target is multiplied by the constant alpha: a
        // share of 0.25 turns a colour of 200 into 150. Alpha keeps its value. This must follow
        // BeginCopies, which sets another blend function.
        Gl.BlendColor(0, 0, 0, 1 - share);
        Gl.BlendFuncSeparate(BlendingFactor.Zero, BlendingFactor.ConstantAlpha, BlendingFactor.Zero, BlendingFactor.One);
        Cover(0, 0, picture.Width, picture.Height);
        Gl.Disable(EnableCap.ScissorTest);
        source.Clear();
    }

    /// <summary>
    /// On true the scissor test is left on and the source is set, so the caller must undo both. On
    /// false nothing was changed.
    /// </summary>
    static bool BeginCopies(FrameBuffer into, Texture from)
    {
        var shader = Shader.Find("Internal/Copy")!;
        if (shader.Layer("") is not { } program) return false;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Id);
        Gl.Viewport(0, 0, (uint)into.Width, (uint)into.Height);
        Blend(PictureBlend.Over);
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.Enable(EnableCap.ScissorTest);
        Gl.UseProgram(program.Id);
        source.Set(mainTexture, from);
        program.Apply(null, source, white.Properties, shader.Defaults);
        Glow.Quad.Bind();
        return true;
    }

    /// <summary>
    /// The quad still spans the viewport and the scissor cuts it to the part, so each pixel keeps
    /// its place.
    /// </summary>
    static unsafe void Cover(int left, int bottom, int width, int height)
    {
        Gl.Scissor(left, bottom, (uint)width, (uint)height);
        Gl.DrawElements(PrimitiveType.Triangles, 6, Glow.Quad.IndexType, null);
    }

    /// <summary>The driver refuses the shader, which is logged: the picture stays as it is.</summary>
    static void GoWithout(Texture from, FrameBuffer into)
    {
        if (from is RenderTarget { Buffer: { } picture })
        {
            picture.CopyTo(into);
            return;
        }
        // Without a frame buffer to copy from, the target becomes opaque white.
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
        var (from, to) = blend == PictureBlend.Multiply
            ? (BlendingFactor.DstColor, BlendingFactor.Zero)
            : (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        // Multiply takes 0.5 over 0.8 to 0.4. Over expects premultiplied colour, as the source is
        // added unscaled.
        Gl.BlendFuncSeparate(from, to, BlendingFactor.Zero, BlendingFactor.One);
    }

    /// <summary>
    /// Lends its properties where the caller gives no material.
    /// </summary>
    static readonly Material white = new((Shader?)null);
}
