namespace Diya;

/// <summary>The plan of a skeleton: names, parents before children, and where each joint lies at rest, all bones unturned.</summary>
public sealed record BonePlan(string[] Names, int[] Parents, Vector3[] Places)
{
    /// <summary>Fills in a matrix for each bone, which takes points of the mesh at rest to where the clip has them at that time.</summary>
    public void PoseAt(Clip clip, float time, Span<Matrix> pose)
    {
        var (from, to, share) = clip.FrameAt(time);
        for (var i = 0; i < Names.Length; i++)
        {
            var track = clip.Tracks.FirstOrDefault(track => track.Bone == Names[i]);
            var place = Parents[i] < 0 ? Places[i] : Places[i] - Places[Parents[i]];
            if (track?.Places is { } moved) place += Vector3.Lerp(moved[from], moved[to], share) - track.Rest;
            var own = Matrix.From(place, track?.TurnAt(from, to, share) ?? Quaternion.Identity, Vector3.One);
            pose[i] = Parents[i] < 0 ? own : pose[Parents[i]] * own;
        }
        for (var i = 0; i < Names.Length; i++) pose[i] *= Matrix.Translation(-Places[i]);
    }
}

/// <summary>
/// Writes the movement of a skinned mesh into a texture for the shader "Qel/VertexAnimated": a row for each frame, a texel for each vertex.
/// </summary>
public static class VertexBaker
{
    /// <summary>Bakes clips one below the other. The mesh's bounds are set to hold every frame.</summary>
    /// <param name="size">How much larger than mesh and skeleton the body shall be.</param>
    public static (Texture Frames, List<VATPlayer.Clip> Clips) Bake(Mesh mesh, BonePlan plan, IReadOnlyList<Clip> clips,
        float fps = 30, float size = 1)
    {
        var table = new List<VATPlayer.Clip>();
        var rows = 0;
        foreach (var clip in clips)
        {
            var frames = Math.Max(1, (int)MathF.Round(clip.Length * fps) + (clip.Loops ? 0 : 1));
            table.Add(new(clip.Name, rows, frames, clip.Length));
            rows += frames;
        }
        var width = mesh.VertexCount;
        var texels = new Half[width * rows * 4];
        // Many thousand points for each frame: the processor's cores share them.
        var reaches = new (Vector3 Min, Vector3 Max)[rows];
        Parallel.For(0, rows, row =>
        {
            var at = table.FindLastIndex(entry => entry.start <= row);
            var clip = clips[at];
            var frames = table[at].frames;
            var time = clip.Length * (row - table[at].start) / Math.Max(1, clip.Loops ? frames : frames - 1);
            reaches[row] = BakeRow(mesh, plan, clip, time, size, texels.AsSpan(row * width * 4, width * 4));
        });
        mesh.Bounds = Bounds.FromCorners(reaches.Aggregate(reaches[0].Min, static (min, row) => Vector3.Min(min, row.Min)),
            reaches.Aggregate(reaches[0].Max, static (max, row) => Vector3.Max(max, row.Max)));
        return (Texture.FromHalves(width, rows, texels), table);
    }

    /// <summary>Writes one moment, and tells how far the body reaches in it.</summary>
    static (Vector3 Min, Vector3 Max) BakeRow(Mesh mesh, BonePlan plan, Clip clip, float time, float size, Span<Half> texels)
    {
        Span<Matrix> pose = new Matrix[plan.Names.Length];
        plan.PoseAt(clip, time, pose);
        Vector3 min = new(1e9f, 1e9f, 1e9f), max = -min;
        for (var vertex = 0; vertex < mesh.VertexCount; vertex++)
        {
            var w = mesh.Weights[vertex];
            Vector3 place = mesh.Positions[vertex], normal = mesh.Normals[vertex], moved = default, turned = default;
            Add(pose[w.Bone0], w.Weight0);
            Add(pose[w.Bone1], w.Weight1);
            Add(pose[w.Bone2], w.Weight2);
            Add(pose[w.Bone3], w.Weight3);
            void Add(in Matrix bone, float weight)
            {
                if (weight <= 0) return;
                moved += bone.Point(place) * weight;
                turned += bone.Direction(normal) * weight;
            }
            moved *= size;
            (min, max) = (Vector3.Min(min, moved), Vector3.Max(max, moved));
            var texel = texels.Slice(vertex * 4, 4);
            texel[0] = (Half)moved.X;
            texel[1] = (Half)moved.Y;
            texel[2] = (Half)moved.Z;
            texel[3] = (Half)VertexFrames.Pack(turned);
        }
        return (min, max);
    }
}
