/*
 * Turns the door's state into what is seen. EnsureVat finds the model's player and chooses its
 * closed and opening clips by the endings of their names, and ApplyVisual then starts the one that
 * the state calls for. TickSink runs with each frame, because it moves an opened gate by the
 * clock. While sinkBase has a value, SizeBlocker leaves the blocker as it is.
 */
namespace Qel;

// How a door shows its state: leaves swing open, and a gate breaks and then sinks into the ground.
public sealed partial class QelDoor
{
    public const float SinkSeconds = 1.5f, SinkExtraMetres = 0.5f;
    const string Standing = "_STD", Idle = "_IDL", Dying = "_DIE";
    /// <summary>In metres, for a model that cannot be measured.</summary>
    const float UsualHeight = 10;

    VATPlayer? vat;
    string? openClip, idleClip;
    /// <summary>Where the model stood before it began to sink.</summary>
    Vector3? sinkBase;
    bool sinkHidden;

    public static bool SinkOpenGates { get; set; } = true;

    bool IsGateBake => openClip is not null && Ends(openClip, Dying);

    /// <summary>Which of a model's clips shows the door closed, and which opens it.</summary>
    public static (string? Idle, string? Open) ResolveClips(IEnumerable<string> clips)
    {
        var names = clips.Where(static name => !string.IsNullOrEmpty(name)).ToList();
        var standing = names.Find(static name => Ends(name, Standing));
        var idle = names.Find(static name => Ends(name, Idle));
        // A lone idle clip shows the door closed and leaves nothing to open it with. Beside a
        // standing clip it serves as the opening: X_STD and X_IDL give X_STD for closed and X_IDL
        // for open.
        var open = names.Find(static name => Ends(name, Dying))
            ?? names.Find(static name => !Ends(name, Standing) && !Ends(name, Idle))
            ?? (standing is null ? null : idle);
        return (standing ?? idle ?? names.Find(name => name != open), open);
    }

    static bool Ends(string name, string ending) => name.EndsWith(ending, StringComparison.OrdinalIgnoreCase);

    void EnsureVat()
    {
        if (vat.Live() is not null) return;
        vat = Object.GetInChildren<VATPlayer>(inactive: true);
        if (vat is not null) (idleClip, openClip) = ResolveClips(vat.clips.Select(static clip => clip.name));
    }

    void ApplyVisual()
    {
        if (vat is not { clips.Count: > 0 } || (IsOpen ? openClip : idleClip) is not { } wanted) return;
        // The name is compared first, so that a repeated look does not start the clip over. While
        // the door is opening it still shows the closed clip, which loops; the opening clip plays
        // once.
        if (vat.clips[Math.Clamp(vat.currentClip, 0, vat.clips.Count - 1)].name != wanted) vat.Play(wanted, loopClip: !IsOpen);
    }

    void TickSink()
    {
        if (vat.Live()?.Object is not { } model) return;
        if (!SinkOpenGates || !IsOpen || !IsGateBake)
        {
            // A gate that closes again, even halfway down, goes back to where it stood.
            if (sinkBase is { } standing) model.LocalPosition = standing;
            sinkBase = null;
            SetHidden(model, false);
            return;
        }
        if (sinkHidden) return;
        // The sinking waits for the breaking clip to end. With a clip of 2 seconds it starts 2
        // seconds after the open state was seen, is half done at 2.75 and complete at 3.5.
        var sunk = Maths.Clamp01((float)(Clock.UnscaledTime - StateObservedAt - ClipNamed(openClip).length) / SinkSeconds);
        if (sunk == 0) return;
        sinkBase ??= model.LocalPosition;
        var scale = MathF.Max(MathF.Abs(model.Parent?.Scale.Y ?? 1), 0.0001f);
        // LocalPosition counts in the parent's units, so metres are divided by its scale: a height
        // of 10 under a scale of 2 sinks by (10 + 0.5) / 2 = 5.25.
        model.LocalPosition = sinkBase.Value + Vector3.Down * (sunk * (GateHeightWorld(model) + SinkExtraMetres) / scale);
        SetHidden(model, sunk == 1);
    }

    VATPlayer.Clip ClipNamed(string? name) => vat!.clips.Find(clip => clip.name == name);

    float GateHeightWorld(SceneObject model)
    {
        if (poseKind != PoseKind.None && pose.Size.Y > 0) return pose.Size.Y * MathF.Abs(model.Scale.Y);
        var heights = RenderersOf(model).Select(static renderer => renderer.Bounds.Size.Y);
        return heights.Where(static height => height > 0).DefaultIfEmpty(UsualHeight).Max();
    }

    void SetHidden(SceneObject model, bool hidden)
    {
        if (hidden == sinkHidden) return;
        sinkHidden = hidden;
        foreach (var renderer in RenderersOf(model)) renderer.Enabled = !hidden;
    }

    static IEnumerable<Renderer> RenderersOf(SceneObject model) => model.Tree().SelectMany(static part => part.GetAll<Renderer>());
}
