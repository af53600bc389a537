namespace Diya;

/// <summary>
/// Plays bodies whose movement was baked into a texture, one row for each frame: it turns time into two rows and a blend between them, and
/// the shader moves the vertices. Costs next to nothing, however many such bodies there are.
/// </summary>
public sealed class VATPlayer : Component
{
    /// <summary>A stretch of rows. <c>length</c> is in seconds, for whoever must wait for its end.</summary>
    public record struct Clip(string name, int start, int frames, float length);

    /// <summary>Seconds of a fade between clips.</summary>
    public static float Crossfade { get; set; } = 0.15f;

    static readonly ShaderProperty FrameA = "_FrameA", FrameB = "_FrameB", BlendID = "_Blend", Grown = "_Grown";

    public float fps = 30;
    public int totalFrames;
    public List<Clip> clips = [];
    public int currentClip;
    public bool loop = true;
    public float speed = 1;

    /// <summary>Time stands still here, and others choose the frame by <see cref="SetFrameByClip"/>.</summary>
    public bool externalDrive;

    /// <summary>Called with the clip's name when one that does not loop reaches its last frame.</summary>
    public Action<string>? OnClipComplete;

    // What fades out: its number, its time and whether it loops. No fade while the elapsed time is below 0.
    int fromClip = -1;
    float fromTime, fadeElapsed = -1;
    bool fromLoop;

    float time;
    bool hasPlayed, completed;
    Renderer? renderer;
    Dictionary<string, int>? index;
    (int First, int Second, float Blend) last = (-1, -1, -1);

    protected internal override void OnEnabled()
    {
        renderer = (Renderer?)Get<MeshRenderer>() ?? Get<SkinRenderer>();
        BuildIndex();
        time = 0;
        completed = hasPlayed = false;
        fadeElapsed = -1;
        last = (-1, -1, -1);
    }

    /// <summary>Finds the clips anew; of two with one name the first counts.</summary>
    public void BuildIndex()
    {
        index = [];
        for (var i = 0; i < clips.Count; i++) index.TryAdd(clips[i].name, i);
    }

    int Find(string clipName)
    {
        if (index is null) BuildIndex();
        return clipName is not null && index!.TryGetValue(clipName, out var at) && at < clips.Count ? at : -1;
    }

    /// <summary>Starts a clip, faded in over the one before; false when there is none of that name. A loop that runs already goes on.</summary>
    public bool Play(string clipName, bool loopClip)
    {
        var found = Find(clipName);
        if (found < 0) return false;
        if (loopClip && loop && found == currentClip && hasPlayed && !externalDrive) return true;
        if (Crossfade > 0 && hasPlayed && !externalDrive && currentClip >= 0 && currentClip < clips.Count)
        {
            fromClip = currentClip;
            fromTime = time;
            fromLoop = loop;
            fadeElapsed = 0;
        }
        else
        {
            fadeElapsed = -1;
        }
        loop = loopClip;
        currentClip = found;
        time = 0;
        completed = externalDrive = false;
        hasPlayed = true;
        return true;
    }

    /// <summary>Shows a clip at a share of its length, once, whoever drives.</summary>
    public void SetFrameByClip(string clipName, float normalizedTime, bool loopClip)
    {
        var found = Find(clipName);
        if (found < 0 || clips[found].frames < 1) return;
        var clip = clips[found];
        var frame = loopClip
            ? Maths.Clamp01(normalizedTime - MathF.Floor(normalizedTime)) * clip.frames
            : Maths.Clamp01(normalizedTime) * (clip.frames - 1);
        PushFrame(clip, frame, loopClip);
    }

    protected internal override void OnFrame()
    {
        if (externalDrive || renderer is null || clips.Count == 0) return;
        var clip = clips[Math.Clamp(currentClip, 0, clips.Count - 1)];
        if (clip.frames < 1) return;
        var step = Clock.Step;
        time += step * speed;
        var frame = time * fps;
        if (loop)
        {
            frame = Wrap(frame, clip.frames);
        }
        else
        {
            if (frame >= clip.frames - 1 && !completed)
            {
                completed = true;
                OnClipComplete?.Invoke(clip.name);
            }
            frame = MathF.Min(frame, clip.frames - 1);
        }
        if (fadeElapsed >= 0)
        {
            fadeElapsed += step;
            if (fadeElapsed < Crossfade && fromClip >= 0 && fromClip < clips.Count && clips[fromClip] is { frames: > 0 } from)
            {
                fromTime += step * speed;
                var old = fromLoop ? Wrap(fromTime * fps, from.frames) : MathF.Min(fromTime * fps, from.frames - 1);
                PushRows(from.start + Math.Clamp((int)MathF.Floor(old), 0, from.frames - 1),
                    clip.start + Math.Clamp((int)MathF.Floor(frame), 0, clip.frames - 1),
                    Maths.SmoothStep(0, 1, fadeElapsed / Crossfade));
                return;
            }
            fadeElapsed = -1;
            last = (-1, -1, last.Blend);
        }
        PushFrame(clip, frame, loop);
    }

    static float Wrap(float frame, int frames) => Math.Clamp(frame - MathF.Floor(frame / frames) * frames, 0, frames);

    /// <summary>Shows a place between two frames of a clip.</summary>
    public void PushFrame(Clip c, float fic, bool loopClip)
    {
        if (renderer is null || c.frames < 1) return;
        var first = Math.Clamp((int)MathF.Floor(fic), 0, c.frames - 1);
        var second = loopClip ? (first + 1) % c.frames : Math.Min(first + 1, c.frames - 1);
        var blend = fic - MathF.Floor(fic);
        if (first == last.First && second == last.Second && Maths.AboutEqual(blend, last.Blend)) return;
        last = (first, second, blend);
        PushRows(c.start + first, c.start + second, blend);
    }

    /// <summary>Shows a blend of two rows of the texture.</summary>
    public void PushRows(int rowA, int rowB, float blend)
    {
        if (renderer is null) return;
        var values = renderer.Overrides;
        values.Set(FrameA, (float)rowA);
        values.Set(FrameB, (float)rowB);
        values.Set(BlendID, blend);
    }

    /// <summary>The box around the vertices of one frame, in the model's space; null when that row of its table cannot be read.</summary>
    public Bounds? BoundsAt(int row)
    {
        if (Get<MeshRenderer>()?.Material is not { } material
            || material.Texture("_VAT") is not { IsHalfFloat: true } table || row < 0 || row >= table.Height) return null;
        var grown = GrowthOf(material);
        Bounds? box = null;
        for (var vertex = 0; vertex < table.Width; vertex++)
        {
            var place = (Vector3)table.Texel(vertex, row) * grown;
            if (!place.IsFinite) return null;
            box = box?.Including(place) ?? new(place, Vector3.Zero);
        }
        return box;
    }

    /// <summary>How many times as large as in its table of frames a material draws a body.</summary>
    public static float GrowthOf(Material material) => material.Has(Grown) ? material.Float(Grown) : 1;
}
