using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static Diya.Gpu;

namespace Diya;

// The mesh as the graphics processor holds it: one buffer with a block for each kind of data, and one for the triangles.
public sealed partial class Mesh
{
    GpuName? array, vertices, indices;
    int uploadedVersion, uploadedFollows;
    (int Layout, int Room) arrangement;

    /// <summary>32 bits for each index are only needed from 65,536 vertices on.</summary>
    internal DrawElementsType IndexType => VertexCount < 65536 ? DrawElementsType.UnsignedShort : DrawElementsType.UnsignedInt;
    internal int IndexSize => VertexCount < 65536 ? 2 : 4;

    /// <summary>Which kinds of data the vertices have, as one number: drivers translate a shader anew for each combination.</summary>
    internal int Layout => Bit(Normals, 1) | Bit(Uv, 2) | Bit(Uv2, 4) | Bit(Colours, 8) | Bit(Slots, 16) | Bit(Weights, 32);

    int Bit<T>(T[] data, int bit) => data.Length > 0 && data.Length >= VertexCount ? bit : 0;

    /// <summary>How many of the triangles' corners can be drawn.</summary>
    internal int UploadedIndices { get; private set; }

    /// <summary>The buffer from which the mesh reads where it stands.</summary>
    internal GpuName? Places { get; set; }

    /// <summary>Makes the mesh the one that is drawn next, after uploading what has changed.</summary>
    internal void Bind()
    {
        if (vertices is null || vertices.Generation != Generation)
        {
            vertices = new(Gl.GenBuffer(), GpuName.Buffer);
            indices = new(Gl.GenBuffer(), GpuName.Buffer);
            array = null;
            uploadedVersion = 0;
        }
        if (array is not null) Gl.BindVertexArray(array.Id);
        var follows = Weights.Length > 0 ? Math.Clamp(Quality.SkinWeights, 1, 4) : 0;
        if (uploadedVersion == Version && uploadedFollows == follows) return;
        uploadedVersion = Version;
        uploadedFollows = follows;
        UploadVertices();
        UploadIndices();
    }

    unsafe void UploadVertices()
    {
        // Nearer blocks count as one for drivers, which then translate a shader anew for every distance between them: for every small mesh.
        const int Apart = 2048;
        var count = VertexCount;
        // What changes all the time keeps its places in the buffer while it grows a little.
        var room = IsDynamic ? (int)BitOperations.RoundUpToPowerOf2((uint)count) : count;
        int Size<T>(T[] data, int bytes) => data.Length >= count && count > 0 ? Math.Max((bytes * room + 3) / 4 * 4, Apart) : 0;
        var skin = Size(Weights, 8);
        var total = Size(Positions, 12) + Size(Normals, 12) + Size(Uv, 8) + Size(Uv2, 8) + Size(Colours, 16) + Size(Slots, 1) + skin;
        var isNew = Arrange((Layout, room));
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices!.Id);
        Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)total, null, IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw);
        nint at = 0;
        void Block<T>(uint attribute, T[] data, int parts, VertexAttribPointerType type = VertexAttribPointerType.Float) where T : unmanaged
        {
            if (count == 0 || data.Length < count) return;
            Gl.BufferSubData<byte>(BufferTargetARB.ArrayBuffer, at, MemoryMarshal.AsBytes(data.AsSpan(0, count)));
            if (isNew)
            {
                Gl.EnableVertexAttribArray(attribute);
                Gl.VertexAttribPointer(attribute, parts, type, false, (uint)sizeof(T), (void*)at);
            }
            at += Size(data, sizeof(T));
        }
        Block(0, Positions, 3);
        Block(1, Normals, 3);
        Block(2, Uv, 2);
        Block(3, Uv2, 2);
        Block(4, Colours, 4);
        Block(5, Slots, 1, VertexAttribPointerType.UnsignedByte);
        if (skin > 0) UploadWeights(at, count, isNew);
    }

    /// <summary>
    /// Whether the driver has to be told where in the buffer each kind of data lies. It takes an arrangement that is told more than a few
    /// times for one that never settles, and translates every shader anew for the mesh: so it is told once, and each gets a name of its
    /// own.
    /// </summary>
    bool Arrange((int, int) next)
    {
        if (array is not null && arrangement == next) return false;
        array?.Release();
        array = new(Gl.GenVertexArray(), GpuName.VertexArray);
        arrangement = next;
        Places = null;
        Gl.BindVertexArray(array.Id);
        return true;
    }

    /// <summary>
    /// Four bytes for the bones, four for their shares, which are made to add up to 255: the first and strongest takes over from those that
    /// the quality leaves out.
    /// </summary>
    unsafe void UploadWeights(nint at, int count, bool isNew)
    {
        var bones = Math.Min(BindPoses.Length, SkinPose.MostBones);
        if (BindPoses.Length > bones) Log.Warning($"The mesh \"{Name}\" has {BindPoses.Length} bones; only the first {bones} move it.", this);
        byte Share(float weight, int place) => place <= uploadedFollows ? (byte)(weight * 255) : (byte)0;
        byte Bone(int number) => (byte)(number >= 0 && number < bones ? number : 0);
        var packed = ArrayPool<byte>.Shared.Rent(count * 8);
        for (var i = 0; i < count; i++)
        {
            var weights = Weights[i];
            var to = packed.AsSpan(i * 8, 8);
            to[0] = Bone(weights.Bone0);
            to[1] = Bone(weights.Bone1);
            to[2] = Bone(weights.Bone2);
            to[3] = Bone(weights.Bone3);
            to[5] = Share(weights.Weight1, 2);
            to[6] = Share(weights.Weight2, 3);
            to[7] = Share(weights.Weight3, 4);
            to[4] = (byte)(255 - to[5] - to[6] - to[7]);
        }
        Gl.BufferSubData<byte>(BufferTargetARB.ArrayBuffer, at, packed.AsSpan(0, count * 8));
        ArrayPool<byte>.Shared.Return(packed);
        if (!isNew) return;
        Gl.EnableVertexAttribArray(6);
        Gl.VertexAttribPointer(6, 4, VertexAttribPointerType.UnsignedByte, false, 8, (void*)at);
        Gl.EnableVertexAttribArray(7);
        Gl.VertexAttribPointer(7, 4, VertexAttribPointerType.UnsignedByte, true, 8, (void*)(at + 4));
    }

    unsafe void UploadIndices()
    {
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices!.Id);
        var usage = IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        var corners = Triangles.AsSpan(0, IndexCount);
        if (!AreThere(corners)) corners = [];
        UploadedIndices = corners.Length;
        if (IndexSize == 4)
        {
            fixed (int* first = corners) Gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)corners.Length * 4, first, usage);
            return;
        }
        var small = ArrayPool<ushort>.Shared.Rent(Math.Max(1, corners.Length));
        for (var i = 0; i < corners.Length; i++) small[i] = (ushort)corners[i];
        fixed (ushort* first = small) Gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)corners.Length * 2, first, usage);
        ArrayPool<ushort>.Shared.Return(small);
    }

    /// <summary>A triangle that reaches past the vertices could crash the driver.</summary>
    bool AreThere(ReadOnlySpan<int> corners)
    {
        var count = (uint)VertexCount;
        foreach (var corner in corners)
        {
            if ((uint)corner < count) continue;
            Log.Error($"The mesh \"{Name}\" is not drawn: a triangle asks for vertex {corner} of {count}.", this);
            return false;
        }
        return true;
    }

    protected override void OnRelease()
    {
        array?.Release();
        vertices?.Release();
        indices?.Release();
    }
}
