using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

/// <summary>OpenGL's settings while a picture is drawn, so that nothing is set twice.</summary>
sealed class DrawState
{
    const uint PlaceX = 8;

    static readonly ShaderProperty[] slots = [.. ColourSlots.Properties.Skip(1).Select(name => (ShaderProperty)name)];

    readonly Vector4[] slotColours = new Vector4[slots.Length + 1];
    /// <summary>One for all pictures, each of which fills it anew.</summary>
    static GpuName? places;
    uint program;
    (int, int) blend;
    int depth, cull;
    bool ignoresDepth;

    /// <summary>Forgets everything: somebody else was at it.</summary>
    public void Begin()
    {
        program = 0;
        blend = (-1, -1);
        depth = cull = -1;
        ignoresDepth = false;
        Gl.Enable(EnableCap.DepthTest);
        Gl.DepthFunc(DepthFunction.Lequal);
        // What a vertex has where its mesh says nothing.
        Gl.VertexAttrib4(1, 0f, 1f, 0f, 0f);
        Gl.VertexAttrib4(2, 0f, 0f, 0f, 0f);
        Gl.VertexAttrib4(3, 0f, 0f, 0f, 0f);
        Gl.VertexAttrib4(4, 1f, 1f, 1f, 1f);
        Gl.VertexAttrib4(5, 0f, 0f, 0f, 0f);
    }

    public void Use(ShaderProgram next)
    {
        if (program == next.Id) return;
        program = next.Id;
        Gl.UseProgram(program);
    }

    public void Blend(int source, int target)
    {
        if (blend == (source, target)) return;
        blend = (source, target);
        if (blend == (1, 0))
        {
            Gl.Disable(EnableCap.Blend);
            return;
        }
        Gl.Enable(EnableCap.Blend);
        // Alpha always counts what is covered: added light covers nothing, everything else covers by its own alpha.
        var adds = target == 1;
        Gl.BlendFuncSeparate(Factor(source), Factor(target), adds ? BlendingFactor.Zero : BlendingFactor.One,
            adds ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha);
    }

    /// <summary>The factors by the numbers under which materials store them.</summary>
    static BlendingFactor Factor(int number) => number switch
    {
        0 => BlendingFactor.Zero,
        2 => BlendingFactor.DstColor,
        3 => BlendingFactor.SrcColor,
        4 => BlendingFactor.OneMinusDstColor,
        5 => BlendingFactor.SrcAlpha,
        6 => BlendingFactor.OneMinusSrcColor,
        7 => BlendingFactor.DstAlpha,
        8 => BlendingFactor.OneMinusDstAlpha,
        9 => BlendingFactor.SrcAlphaSaturate,
        10 => BlendingFactor.OneMinusSrcAlpha,
        _ => BlendingFactor.One,
    };

    public void Depth(bool writes)
    {
        if (depth == (writes ? 1 : 0)) return;
        depth = writes ? 1 : 0;
        Gl.DepthMask(writes);
    }

    /// <summary>Lets the next things show also where something nearer stands before them.</summary>
    public void IgnoreDepth(bool ignores)
    {
        if (ignoresDepth == ignores) return;
        ignoresDepth = ignores;
        Gl.DepthFunc(ignores ? DepthFunction.Always : DepthFunction.Lequal);
    }

    /// <summary>0 draws both sides, 1 the back, 2 the front.</summary>
    public void Cull(int side)
    {
        if (cull == side) return;
        cull = side;
        if (side == 0)
        {
            Gl.Disable(EnableCap.CullFace);
            return;
        }
        Gl.Enable(EnableCap.CullFace);
        Gl.CullFace(side == 1 ? TriangleFace.Front : TriangleFace.Back);
    }

    public void Set(int location, Vector4 value) => Gl.Uniform4(location, value.X, value.Y, value.Z, value.W);

    /// <summary>Gives the colour slots what the wearer chose; white where nothing was.</summary>
    public void ApplySlots(ShaderProgram to, PropertyBlock? own, PropertyBlock material)
    {
        slotColours[0] = Vector4.One;
        var main = material.Int(ColourSlots.MainSlot);
        for (var i = 0; i < slots.Length; i++)
        {
            var source = i + 1 == main ? ColourSlots.MainColour : slots[i];
            if (!(own is not null && own.TryGet(slots[i].Id, out Vector4 colour)) && !material.TryGet(source.Id, out colour)) colour = Vector4.One;
            slotColours[i + 1] = colour;
        }
        ShaderProgram.Set(to.Slots, slotColours);
    }

    /// <summary>Three rows of a matrix and a colour for each instance.</summary>
    public unsafe void UploadPlaces(ReadOnlySpan<Vector4> rows)
    {
        if (places is null || places.Generation != Generation) places = new(Gl.GenBuffer(), GpuName.Buffer);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, places.Id);
        fixed (Vector4* first = rows)
            Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(rows.Length * sizeof(Vector4)), first, BufferUsageARB.StreamDraw);
    }

    /// <summary>
    /// Lets the mesh that was bound last read where it stands from there on. Returns the instance to begin with: where a draw can begin anywhere,
    /// a mesh is told of the buffer once.
    /// </summary>
    public unsafe uint ReadPlaces(Mesh mesh, int first)
    {
        var (start, told) = BeginsAnywhere ? (0, mesh.Places == places) : (first, false);
        if (told) return (uint)first;
        mesh.Places = places;
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, places!.Id);
        for (uint i = 0; i < 4; i++)
        {
            Gl.EnableVertexAttribArray(PlaceX + i);
            Gl.VertexAttribPointer(PlaceX + i, 4, VertexAttribPointerType.Float, false, 64, (void*)(start * 64 + i * 16));
            Gl.VertexAttribDivisor(PlaceX + i, 1);
        }
        return (uint)(first - start);
    }
}
