namespace Qel;

/// <summary>
/// How tall a vertex-animated body stands. Its bounds hold every frame of every clip, so the height is read from the table of frames itself.
/// </summary>
public static class QelVatStandingHeight
{
    public const string VatTextureProperty = "_VAT";
    public const int MaxRows = 16;

    public static readonly string[] StandingSuffixes = ["_STD", "_IDL"];

    static readonly ShaderProperty framesValue = VatTextureProperty;
    /// <summary>By the id of the table; not a number for one that could not be read.</summary>
    static readonly Dictionary<int, float> tops = [];
    static readonly HashSet<int> pending = [];

    /// <summary>Counts up with each height that becomes known, so that whoever went without can ask again.</summary>
    public static int Version { get; private set; }

    public static bool IsVatBody(Renderer? renderer) => FramesOf(renderer) is not null;

    /// <summary>In the body's own space. The first question is answered with false, and has the height read in the next frame.</summary>
    public static bool TryGetLocalTop(Renderer? renderer, out float top)
    {
        top = 0;
        if (FramesOf(renderer) is not { } frames) return false;
        if (tops.TryGetValue(frames.Id, out var known))
        {
            if (float.IsNaN(known)) return false;
            top = known * VATPlayer.GrowthOf(renderer!.Material!);
            return true;
        }
        if (pending.Add(frames.Id)) ReadSoon(frames, renderer!.GetInParents<VATPlayer>());
        return false;
    }

    static Texture? FramesOf(Renderer? renderer) => renderer.Live()?.Material.Live()?.Texture(framesValue).Live();

    /// <summary>The first frames of the clip in which the body stands.</summary>
    public static void StandingRows(VATPlayer? player, int textureHeight, out int start, out int rows)
    {
        start = 0;
        rows = 1;
        if (player is { clips.Count: > 0 })
        {
            var clip = StandingClip(player.clips);
            start = Math.Max(0, clip.start);
            rows = clip.frames;
        }
        if (start >= textureHeight) start = 0;
        rows = Math.Clamp(rows, 1, Math.Clamp(textureHeight - start, 1, MaxRows));
    }

    static VATPlayer.Clip StandingClip(List<VATPlayer.Clip> clips) => (
        from suffix in StandingSuffixes
        from comparison in new[] { StringComparison.Ordinal, StringComparison.OrdinalIgnoreCase }
        from clip in clips
        where clip.name.EndsWith(suffix, comparison)
        select clip).FirstOrDefault(clips[0]);

    static void ReadSoon(Texture frames, VATPlayer? player)
    {
        StandingRows(player, frames.Height, out var start, out var rows);
        Clock.Later(0.001, () => OnReadback(frames, start, rows));
    }

    static void OnReadback(Texture frames, int start, int rows)
    {
        pending.Remove(frames.Id);
        if (frames.Destroyed) return;
        tops[frames.Id] = float.NaN;
        if (!frames.IsHalfFloat)
        {
            Log.Warning($"[QelVatStandingHeight] readback failed for {frames.Name}; nameplate falls back to renderer bounds");
            return;
        }
        var texels = frames.Halves.Slice(start * frames.Width * 4, rows * frames.Width * 4);
        var top = float.NegativeInfinity;
        for (var height = 1; height < texels.Length; height += 4) top = MathF.Max(top, (float)texels[height]);
        if (!float.IsFinite(top)) return;
        tops[frames.Id] = top;
        Version++;
    }
}
