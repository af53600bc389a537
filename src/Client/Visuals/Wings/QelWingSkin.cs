using Selvane;

namespace Qel;

/// <summary>Whether the player wears the wing skin. It tells the server so, and hears what others wear.</summary>
public static class QelWingSkin
{
    public const string Prop = "qelWingSkin";
    const string KeyWanted = "qel.wings.skin";

    static readonly string[] Watched = [Prop, QelPatronState.TagProperty, "level"];

    static readonly PatronVerb wire = new("wingskin");
    static SelvaneWorldManager? hookedOn;

    /// <summary>The choice is kept when the patronage runs out, and counts again with the next.</summary>
    public static bool Wanted
    {
        get => Preferences.GetInt(KeyWanted) == 1;
        set
        {
            Preferences.Set(KeyWanted, value ? 1 : 0);
            Preferences.Save();
            wire.Force();
            if (value && Allowed) QelWingSelect.Preload();
            QelWingSelect.Changed();
        }
    }

    public static bool Allowed => QelPatronState.HeldTier == QelPatronState.Vvip;

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot() => EffectHost.Start("~QelWingSkin", period: 1, Pump, failure => Log.Warning($"{QelWingSelect.Tag} the tick failed", failure));

    static void Pump()
    {
        if (QelSafeClient.World is not { } world) return;
        if (world != hookedOn)
            foreach (var property in Watched) world.RegisterObjectPropertyChangeHandler(property, OnWingProp);
        hookedOn = world;

        if (!QelSafeClient.HasPlayer) return;
        wire.Pump(Wanted && Allowed);
        // Also while it is switched off, so that the switch acts at once.
        if (Allowed) QelWingSelect.Preload();
    }

    static void OnWingProp(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs args)
    {
        if (args.PropName == Prop && QelWingSelect.SkinOn(sender.SceneObject)) QelWingSelect.Preload();
        QelWingSelect.ChangedFor(args.Oid);
    }
}
