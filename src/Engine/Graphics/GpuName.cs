using System.Collections.Concurrent;

namespace Diya;

/// <summary>Something that lives on the graphics processor. It is given back when it is released, or when nobody holds it any longer.</summary>
sealed class GpuName(uint id, Action<uint> delete)
{
    static readonly ConcurrentQueue<GpuName> forgotten = new();

    bool released;

    public uint Id { get; } = id;
    public int Generation { get; } = Gpu.Generation;

    public static Action<uint> Buffer { get; } = static id => Gpu.Gl.DeleteBuffer(id);
    public static Action<uint> Texture { get; } = static id => Gpu.Gl.DeleteTexture(id);
    public static Action<uint> FrameBuffer { get; } = static id => Gpu.Gl.DeleteFramebuffer(id);
    public static Action<uint> RenderBuffer { get; } = static id => Gpu.Gl.DeleteRenderbuffer(id);
    public static Action<uint> VertexArray { get; } = static id => Gpu.Gl.DeleteVertexArray(id);
    public static Action<uint> Query { get; } = static id => Gpu.Gl.DeleteQuery(id);
    public static Action<uint> Program { get; } = static id => Gpu.Gl.DeleteProgram(id);

    public void Release()
    {
        if (released || Generation != Gpu.Generation) return;
        released = true;
        GC.SuppressFinalize(this);
        delete(Id);
    }

    /// <summary>Deletes what the garbage collector came across; OpenGL hears only the main thread.</summary>
    public static void ReleaseForgotten()
    {
        if (forgotten.IsEmpty) return;
        // Skia may still have to paint with some of it.
        using var turn = Gpu.Draw();
        while (forgotten.TryDequeue(out var name)) name.Release();
    }

    ~GpuName() => forgotten.Enqueue(this);
}
