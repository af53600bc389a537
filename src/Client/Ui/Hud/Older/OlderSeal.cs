namespace Qel;

/// <summary>A level in a seal of the older HUD. From 100 on it counts anew, in gold and with a word below.</summary>
sealed class OlderSeal
{
    readonly Element ground, word;
    readonly QelCarvedNumeral? numeral;
    readonly QelCarvedGlyphs digits;

    public OlderSeal(QelHudContext hud, string path)
    {
        ground = hud.E(path);
        word = hud.E($"{path}/Ridez");
        var source = hud.Original($"{path}/SealNumeral");
        numeral = source?.Get<QelCarvedNumeral>();
        digits = new(hud.E($"{path}/SealNumeral"), source);
    }

    public void Show(int level)
    {
        QelHudFx.SplitLevel(level, out var value, out var prestige);
        digits.Set(value, prestige);
        word.Displayed = prestige;
        ground.Style.BackgroundImage = prestige ? numeral?.sealPrestige : numeral?.sealNormal;
        ground.Tooltip = QelLevel.Word(level);
    }
}
