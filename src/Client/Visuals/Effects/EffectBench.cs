using Selvane;

namespace Qel;

/// <summary>
/// For those who make effects: plays any of them between the sitters that the practice realm puts up at "/try bench",
/// cancels it, and holds a swing still at any moment.
/// </summary>
[Service]
public sealed class EffectBench : ListeningComponent
{
    /// <summary>Below every id that a server gives, and not the one of effects that nobody can cancel.</summary>
    const long OwnId = -2;

    (OID? Caster, OID? Target, OID? Rider)? sitters;
    string[] names = [];
    bool ridersTurn, holdsSwing;
    /// <summary>Counts through all swings: 1.5 is the middle of the second.</summary>
    float moment;

    /// <summary>Of all effects that the game brings itself, as a server would name them.</summary>
    public static IEnumerable<string> Names => Marks.OnMethods<TemplateAttribute>().Select(template => template.Mark.Key)
        .Where(key => key.StartsWith(CoordinatedEffects.Folder, StringComparison.Ordinal))
        .Select(key => key[CoordinatedEffects.Folder.Length..]).Order();

    protected override void Listen(Wiring wiring) => wiring.Reply("effectBench", reply =>
    {
        if (reply.Oid("caster") is not { } caster) return;
        sitters = (caster, reply.Oid("target"), reply.Oid("rider"));
        names = [.. Names];
        holdsSwing = false;
    });

    protected override void OnFrame()
    {
        if (sitters is not var (caster, target, rider) || Performer.Of(caster) is not { } swinger) return;
        using var panel = Sketch.Area(new(16, 0.2f * Screen.Height, 300, 0.7f * Screen.Height));
        using (Sketch.Row())
        {
            if (Sketch.Button("Cancel")) CoordinatedEffectSystem.ExecuteCoordinatedEffect("", new() { ["ceId"] = OwnId, ["cancel"] = true });
            if (Sketch.Button("Close")) (sitters, holdsSwing) = (null, false);
        }
        ridersTurn = Sketch.Toggle("The rider casts", ridersTurn);
        holdsSwing = Sketch.Toggle("Hold a swing", holdsSwing) && sitters is not null;
        if (swinger.Driver is { } driver) ShowSwing(driver);

        using var list = Sketch.List();
        foreach (var name in names)
            if (Sketch.Button(name)) Play(name, ridersTurn ? rider : caster, target);
    }

    static void Play(string name, OID? caster, OID? target) => CoordinatedEffectSystem.ExecuteCoordinatedEffect(name, new()
    {
        ["ceId"] = OwnId,
        ["sourceOID"] = caster,
        ["targetOID"] = target,
        ["dpoint"] = Performer.Of(target)?.Body.Position ?? Vector3.Zero,
    });

    void ShowSwing(SelvaneClipMixerDriver driver)
    {
        driver.SetCalibratePlayback(holdsSwing);
        if (!holdsSwing || driver.CurrentWeaponClips() is not { Count: > 0 } swings) return;
        moment = Sketch.Slider(moment, 0, swings.Count);
        var step = Math.Min((int)moment, swings.Count - 1);
        driver.CalibrateShow(swings[step], playing: false, speed: 1, moment - step);
        Sketch.Label(FormattableString.Invariant($"{swings[step].Name} at {moment - step:F2}"));
    }
}
