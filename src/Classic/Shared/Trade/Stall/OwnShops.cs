using Qel;

namespace Selvane;

/// <summary>Closing the player's own stalls.</summary>
public static class OwnShops
{
    /// <summary>Whether the player keeps a stall in person, which takes more than a look at it to leave.</summary>
    public static bool IsKeeping => QelSafeClient.Player?.CheckBooleanProperty("playerShop") is true;

    /// <summary>The one that is kept in person.</summary>
    public static OID? Kept => QelSafeClient.Player?.Properties.GetValueOrDefault("plyShopId").Is(out OID? shop) is true ? shop : null;

    public static void AskToClose(Component asker, OID? shop)
    {
        if (shop is not { } one || SelvanePlayerShop.Instance is not { } shops) return;
        Question.Put(asker, RichText.Escape(Translations.Say(shops.CloseShopConfirmMessage)), yes: () => shops.CloseShopConfirmed(one, true));
    }
}
