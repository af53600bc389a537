namespace Selvane;

// A wig is shown in place of the hair.
public sealed partial class SelvaneMobAppearance
{
    const string WigSlot = "Wigs";

    /// <summary>The hair below the wig. When the hair has changed by the time the wig comes off, this one is only forgotten.</summary>
    SceneObject? wigHidHair;

    /// <summary>Keeps a worn wig shown and the hair hidden, whatever hats and barbers did meanwhile.</summary>
    public void ReassertWig()
    {
        try
        {
            if (Body is { } body && SettleWig(body.ActiveHair.Live())) RequestMeshRecombine();
        }
        catch (Exception failure)
        {
            Log.Warning("[QEL-WIG-001] the wig failed", failure, this);
        }
    }

    /// <summary>True when anything changed.</summary>
    bool SettleWig(SceneObject? hair)
    {
        if (WornWigModel() is { } wig)
        {
            var changed = Turn(wig, on: true);
            if (hair is null || hair == wig) return changed;
            wigHidHair = hair;
            return Turn(hair, on: false) || changed;
        }
        var wasBelowWig = wigHidHair == hair;
        wigHidHair = null;
        return hair is not null && wasBelowWig && !HatHidesHair() && Turn(hair, on: true);

        static bool Turn(SceneObject part, bool on)
        {
            if (part.Active == on) return false;
            part.Active = on;
            return true;
        }
    }

    SceneObject? WornWigModel() => (
        from slot in activeEquipDisplays
        from shown in slot.Value
        where shown.equipDisplay.equipDisplayType == EquipDisplayType.ActivatedModel
        where shown.equipDisplay.overrideSlot == WigSlot || shown.slot == WigSlot || slot.Key.StartsWith(WigSlot, StringComparison.Ordinal)
        select FindDeepChild(shown.equipDisplay.modelName)).FirstOrDefault(wig => wig is not null);

    bool HatHidesHair() => AllShown.Any(shown => shown.equipDisplay.headDisables == HeadDisables.Hair);
}
