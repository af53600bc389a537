using Selvane;

namespace Qel;

/// <summary>The ribbon of light behind a swung weapon. While a swing plays, every frame notes where the blade was.</summary>
[Order(ComponentStep.Cloth)]
public sealed partial class QelSlashTrail : Component
{
    /// <summary>The samples that all other characters together may add in a frame, and how near they have to be; in metres.</summary>
    const int MaxOthers = 8, OthersRange = 20;

    public static readonly Colour OndaraGrey = new(0.4f, 0.4f, 0.4f);

    /// <summary>Trails at all; named apart from the switch that each component has.</summary>
    public static bool TrailsEnabled = true;
    /// <summary>Stands in for the game's time, to hold a ribbon still.</summary>
    public static double? ClockOverride;

    static int othersFrame = -1, othersThisFrame;

    SelvaneNode? node;
    SelvaneClipMixerDriver? driver;
    HashSet<Clip>? clips;
    Colour tint;
    bool mine, staff;

    static double Now => ClockOverride ?? Clock.Time;

    public static void Attach(SceneObject? display, string? subType, Colour tint, bool mine, SelvaneNode? node)
    {
        if (display is null) return;
        if (subType is null or "" or "Bow" or "Shield")
        {
            display.Get<QelSlashTrail>()?.Enabled = false;
            return;
        }
        var trail = display.GetOrAdd<QelSlashTrail>();
        trail.node = node;
        trail.tint = tint;
        trail.mine = mine;
        trail.staff = subType is "One Hand Staff" or "Two Hand Staff";
        trail.part = null;
        trail.clips = null;
        trail.Enabled = true;
    }

    /// <summary>Notes the blade whether it is swung or not, and says where its points came from.</summary>
    public string ProbeSample()
    {
        part = null;
        nextFind = 0;
        if (!FindPart()) return "no part";
        Push();
        return blade.Source;
    }

    protected override void OnLateFrame()
    {
        if (!TrailsEnabled || QelWeaponGlow.StealthOf(node) >= 1) Clear();
        else if (FindPart() && Swinging() && (mine || TakeTurnAmongOthers())) Push();
        DropOldSamples();
        Draw();
    }

    protected override void OnDisabled()
    {
        Clear();
        Draw();
    }

    protected override void OnDestroyed() => ProbeRelease();

    bool Swinging()
    {
        driver = driver.Live() ?? GetInParents<SelvaneClipMixerDriver>();
        if (driver?.clipMixer.Live() is not { States: var states }) return false;
        clips ??= SwingsOf(driver);
        for (var i = 0; i < states.Count; i++)
            if (states[i] is { Clip: { } clip, Weight: > 0.5f, IsPlaying: true, NormalTime: < 1 } && clips.Contains(clip)) return true;
        return false;
    }

    /// <summary>A staff is only raised for its skills, not swung.</summary>
    HashSet<Clip> SwingsOf(SelvaneClipMixerDriver body)
    {
        var blows = body.attacks.SelectMany(combo => combo.hits);
        var skills = body.skills.SelectMany(skill => skill.perWeapon.Select(variant => variant.clip).Append(skill.clip));
        return [.. (staff ? blows : blows.Concat(skills)).OfType<Clip>()];
    }

    bool TakeTurnAmongOthers()
    {
        if (Camera.Main is not { } camera || Vector3.Distance(camera.Object.Position, part!.Position) > OthersRange) return false;
        if (othersFrame != Clock.Frame) (othersFrame, othersThisFrame) = (Clock.Frame, 0);
        return ++othersThisFrame <= MaxOthers;
    }
}
