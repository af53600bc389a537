using Qel;

namespace Selvane;

/// <summary>The same for a level whose name stands beside it as an object of its own, or in the text, and which a seal may show as well.</summary>
public sealed class LevelTextFormatter : LevelLabel
{
    public SceneObject? prestigeObject;
    public bool useTextPrestige;
    public QelCarvedNumeral? carvedNumeral;

    bool lastPrestige;

    protected override string Write(int level, bool prestige, string before)
    {
        lastPrestige = prestige;
        if (carvedNumeral.Live() is not { } seal) return base.Write(level, prestige && useTextPrestige, before);
        seal.SetLevel(level, prestige);
        // Nobody could tell the 21 of level 120 from the next target's own.
        return before;
    }

    private protected override void Applied()
    {
        if (!useTextPrestige) prestigeObject.Live()?.Active = lastPrestige;
    }
}
