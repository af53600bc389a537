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
        carvedNumeral.Live()?.SetLevel(level, prestige);
        return base.Write(level, prestige && useTextPrestige, before);
    }

    private protected override void Applied()
    {
        if (!useTextPrestige) prestigeObject.Live()?.Active = lastPrestige;
    }
}
