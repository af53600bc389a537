namespace Qel;

/// <summary>The player's wish for calm windows: short fades, and no slides, sparks, sweeps or breathing.</summary>
public static class CalmMotion
{
    const string Key = "qel.dailies.reducemotion";

    /// <summary>The class on the top of every document while motion is reduced; the style sheets do the rest.</summary>
    const string Calm = "qel-calm";

    public static bool IsOn
    {
        get => Preferences.GetInt(Key) == 1;
        set
        {
            Preferences.Set(Key, value ? 1 : 0);
            foreach (var document in Scenes.FindComponents<Document>()) Mark(document.Root);
        }
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot() => Document.Built += Mark;

    static void Mark(Element? root) => root?.Classes.Set(Calm, IsOn);
}
