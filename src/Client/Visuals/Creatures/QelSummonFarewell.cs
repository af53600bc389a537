namespace Qel;

/// <summary>A summon whose time is over is taken away alive. A lifeless copy of it stays behind, falls, lies and sinks.</summary>
public static class QelSummonFarewell
{
    /// <summary>In metres.</summary>
    public const float Range = 45, SinkDepth = 0.9f;

    public const float SinkSeconds = 1.6f, MaxDieSeconds = 3;

    public static bool Enabled = true;

    /// <summary>A creature with one of these in its name is a summon.</summary>
    public static readonly string[] SummonNames = ["Kudu", "SUMMON_"];

    static EffectHost? host;

    public static bool IsSummon(SceneObject body) => IsSummonName(body.Name) || IsSummonName(body.Root.Name);

    /// <summary>Whether a copy was left.</summary>
    public static bool Play(Component? wrapper, VATPlayer? vat, string? dieClip) => QelMobOndaraFx.Warnings.Guard("summon farewell", () =>
    {
        if (!Enabled || wrapper is null || vat.Live() is not { Object: { Active: true } model } || dieClip is null) return false;
        if (!IsSummon(wrapper.Object) || !Sight.InWorld || !Sight.IsNear(model.Position, Range)) return false;
        var clip = vat!.clips.FindIndex(known => known.name == dieClip);
        if (clip < 0) return false;

        var copy = LifelessCopy(model);
        copy.Name = "Summon_farewell_" + wrapper.Name;
        copy.Get<VATPlayer>()!.Play(dieClip, loopClip: false);
        var falling = vat.clips[clip].length is > 0 and var length ? MathF.Min(length, MaxDieSeconds) : MaxDieSeconds;
        (host ??= EffectHost.Start(nameof(QelSummonFarewell))).StartRoutine(Sink(copy, falling));
        return true;
    });

    static bool IsSummonName(string name) => SummonNames.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase));

    /// <summary>Taken apart in its sleep: a controller that woke on the copy would ask for the next farewell.</summary>
    static SceneObject LifelessCopy(SceneObject model)
    {
        var copy = model.Copy(inactive: true);
        foreach (var child in copy.Children.ToArray()) child.DestroyNow();
        foreach (var part in copy.Components.Where(static part => part is not (Renderer or VATPlayer)).ToArray()) part.DestroyNow();
        copy.SetPlace(model.Position, model.Rotation);
        copy.LocalScale = model.Scale;
        copy.Active = true;
        return copy;
    }

    static IEnumerable<Wait?> Sink(SceneObject copy, float falling)
    {
        yield return Wait.Seconds(falling);
        var start = copy.Position;
        for (var sunk = 0f; sunk < SinkSeconds && copy.Exists();)
        {
            sunk += Clock.Step;
            copy.Position = start + Vector3.Down * (SinkDepth * MathF.Min(1, sunk / SinkSeconds));
            yield return null;
        }
        copy.Live()?.Destroy();
    }
}
