namespace Qel;

/// <summary>The small seal of a VIP's level, which loses its light when the time has run out.</summary>
sealed class VipSeal(Element root)
{
    readonly Element seal = root.Need("hud_vip");
    readonly LevelSeal digits = new(root.Need("hud_vip_num"), word: null);

    public void Show(int level, bool isExpired)
    {
        seal.Displayed = level >= 1;
        seal.Classes.Set("hud__vip--expired", isExpired);
        if (seal.Displayed) digits.Show(level);
    }
}
