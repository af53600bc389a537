namespace Qel;

// The pips of the weapon sets.
public sealed partial class QelHudW7Skillbar
{
    const string PrefWsetShown = "Qel.Hud.WeaponSets", PrefWset = "qel.hud.wset";
    const int Pips = 4, NameShownMs = 1400;

    /// <summary>No more sets show than have a name.</summary>
    static readonly string[] WeaponSetNames = ["SET I", "SET II", "SET III"];

    ScheduledJob? nameEnd;
    int weaponSet;
    /// <summary>-1 until it has been reported.</summary>
    int liveSetCount = -1;

    /// <summary>Asks for a set. Without it the pips keep a choice of their own.</summary>
    public Action<int>? liveWeaponSet;

    public static bool WeaponSetsShown => Preferences.GetInt(PrefWsetShown, 1) == 1;

    public static void SetWeaponSetsShown(bool on)
    {
        Preferences.Set(PrefWsetShown, on ? 1 : 0);
        Instance?.ApplyWeaponSetsShown();
    }

    public void ShowLiveWeaponSets(int count, int selected)
    {
        // Neither the first report nor another one of a set beyond the pips tells of a change.
        var changed = liveSetCount >= 0 && Shown(selected) != weaponSet;
        liveSetCount = count;
        weaponSet = Shown(selected);
        PaintWeaponSets(flash: count > 1 && changed);
    }

    static int Shown(int set) => Math.Clamp(set, 0, WeaponSetNames.Length - 1);

    void WireWeaponSets(Element tree, Wiring wiring)
    {
        if (liveSetCount < 0) weaponSet = Shown(Preferences.GetInt(PrefWset));
        foreach (var set in Enumerable.Range(0, Pips))
            if (tree.Find($"wset_{set}") is { } pip) wiring.Click(pip, () => SelectWeaponSet(set));
        ApplyWeaponSetsShown();
        PaintWeaponSets(flash: false);
    }

    void ApplyWeaponSetsShown() => root?.Find("weapon_sets")?.Displayed = WeaponSetsShown;

    void SelectWeaponSet(int index)
    {
        if (liveWeaponSet is not null)
        {
            if (index < liveSetCount) liveWeaponSet(index);
            return;
        }
        Preferences.Set(PrefWset, weaponSet = Shown(index));
        PaintWeaponSets(flash: true);
    }

    void PaintWeaponSets(bool flash)
    {
        var live = liveSetCount < 0 ? WeaponSetNames.Length : Math.Min(liveSetCount, WeaponSetNames.Length);
        for (var set = 0; set < Pips; set++)
        {
            var pip = root?.Find($"wset_{set}");
            pip?.Classes.Set("wset__pip--live", set < live);
            pip?.Classes.Set("wset__pip--on", set < live && set == weaponSet);
        }
        if (!flash || root?.Find<Label>("wset_name") is not { } name) return;
        name.Text = WeaponSetNames[weaponSet];
        name.Classes.Add("wset__name--show");
        nameEnd?.Pause();
        nameEnd = name.Schedule.Once(() => name.Classes.Remove("wset__name--show"), NameShownMs);
    }
}
