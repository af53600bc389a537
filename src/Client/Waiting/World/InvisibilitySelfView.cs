namespace Selvane;

/// <summary>
/// For the player's own body: deep in stealth its model is switched off. Its effects stay, and so does a trace of its name.
/// No played scene has it: <see cref="Qel.QelStealthView"/> shows the player in stealth.
/// </summary>
public sealed class InvisibilitySelfView : Component
{
    public string stealthStatProperty = "stealth";
    public int invisibleThreshold = 1000;
    /// <summary>In seconds.</summary>
    public float pollInterval = 0.25f;
    public float nameAlphaWhenInvisible = 0.15f;

    readonly List<Renderer> hidden = [];
    WorldText? nameRichLabel;
    float nameAlphaOriginal = 1;
    double nextPoll;
    bool isInvisible;

    protected override void OnFrame()
    {
        if (stealthStatProperty.Length == 0 || Clock.Time < nextPoll) return;
        nextPoll = Clock.Time + pollInterval;
        if (Qel.QelSafeClient.Player?.SceneObject != Object) return;

        var stealth = Get<SelvaneNode>()?.FindProperty(stealthStatProperty).ToInt() ?? 0;
        if (stealth < invisibleThreshold) Appear();
        else if (!isInvisible) Vanish();
    }

    protected override void OnDisabled() => Appear();

    void Vanish()
    {
        isInvisible = true;
        var parts = Object.GetAllInChildren<Renderer>(inactive: true);
        hidden.AddRange(parts.Where(static part => part is { Enabled: true } and not (WorldText or ParticleEmitter)));
        foreach (var part in hidden) part.Enabled = false;

        nameRichLabel = nameRichLabel.Live()
            ?? GetInChildren<SelvaneMobName>(inactive: true)?.NameRichLabel
            ?? GetInChildren<WorldText>(inactive: true);
        if (nameRichLabel is not { } name) return;
        nameAlphaOriginal = name.Colour.A;
        name.Colour = name.Colour.WithAlpha(nameAlphaWhenInvisible);
    }

    void Appear()
    {
        if (!isInvisible) return;
        isInvisible = false;
        foreach (var part in hidden) part.Live()?.Enabled = true;
        hidden.Clear();
        if (nameRichLabel.Live() is { } name) name.Colour = name.Colour.WithAlpha(nameAlphaOriginal);
    }
}
