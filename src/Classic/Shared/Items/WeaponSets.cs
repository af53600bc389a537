namespace Selvane;

/// <summary>Asks for another set of weapons, at most once a second until the server has answered.</summary>
public sealed class WeaponSets
{
    double notBefore;

    public void Choose(string set)
    {
        if (Clock.Time < notBefore) return;
        notBefore = Clock.Time + 1;
        NetworkAPI.SendRequest("inventory.SWITCH_WEAPON", new() { ["set"] = set });
    }

    public void Answered() => notBefore = 0;
}
