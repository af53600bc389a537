using Selvane;
using static Qel.QelEventFeed;

namespace Qel;

/// <summary>The doors of events in the programme. An event names its own: a kind, and after a colon which one.</summary>
static class EventDoors
{
    /// <summary>Words in the address of a page that sells something.</summary>
    static readonly string[] shopWords = ["shop", "product", "cart", "checkout", "store", "buy"];

    public static string DoorKind(Ev one) => Norm(one.door.Split(':')[0]);
    public static string DoorArg(Ev one) => one.door.IndexOf(':') is >= 0 and var colon ? one.door[(colon + 1)..].Trim() : "";

    public static bool IsPass(Ev one) => one.kind == "pass" || DoorKind(one) == "pass";

    /// <summary>The gifts that belong to an event; empty for none.</summary>
    public static string GiftCode(Ev one) => one.gift.Trim() is [_, ..] code ? code : DoorKind(one) == "login" ? DoorArg(one) : "";

    public static bool DoorUsable(Ev one) => DoorKind(one) switch
    {
        "url" => UrlAllowed(DoorArg(one)),
        "bazaar" => QelStoreGate.ExternalShopAllowed && Door<IBazaarDoor>.Window is not null,
        "pass" => Door<IBattlePassDoor>.Window is not null,
        "forge" => Door<IForgeDoor>.Window is not null,
        "ledger" => Door<ITitlesDoor>.Window is not null,
        "dailies" => Door<IDailiesDoor>.Window is not null,
        "atlas" => QelAtlasWindow.Instance is not null,
        "attendance" => true,
        _ => false,
    };

    public static string DoorLabel(Ev one) => one.doorLabel.Length > 0 ? one.doorLabel.ToUpperInvariant() : DoorKind(one) switch
    {
        "bazaar" => "OPEN THE BAZAAR",
        "pass" => "OPEN THE EVENT PASS",
        "forge" => "OPEN THE FORGE",
        "attendance" => "OPEN ATTENDANCE",
        "atlas" => "OPEN THE ATLAS",
        "ledger" => "OPEN THE LEDGER",
        "dailies" => "OPEN THE DAILIES",
        _ => "OPEN",
    };

    /// <summary>Only the game's own site and its chat, encrypted; and no page that sells anything where the edition may not.</summary>
    public static bool UrlAllowed(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps) return false;
        if (!UrlHosts.Contains(address.Host, StringComparer.OrdinalIgnoreCase)) return false;
        return QelStoreGate.ExternalShopAllowed
            || !Array.Exists(shopWords, word => address.AbsolutePath.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    static IEnumerable<string> UrlHosts =>
        from address in (string[])[GameSite.Home, (Resources.Load<WebLinks>("Settings/WebLinks") ?? new()).chatURL]
        where Uri.IsWellFormedUriString(address, UriKind.Absolute)
        let host = new Uri(address).Host
        from name in (string[])[host, host.StartsWith("www.", StringComparison.Ordinal) ? host[4..] : "www." + host]
        select name;

    public static void GoThrough(string kind, string which)
    {
        switch (kind)
        {
            case "pass": Door<IBattlePassDoor>.Window?.Open(); break;
            case "bazaar": OpenStore(which.AsInt() ?? 0); break;
            case "atlas": ShowInAtlas(which); break;
            case "forge": Door<IForgeDoor>.Window?.Open(); break;
            case "dailies": Door<IDailiesDoor>.Window?.Open(); break;
            case "ledger": Door<ITitlesDoor>.Window?.Open(); break;
        }
    }

    static void OpenStore(int sku)
    {
        if (Door<IBazaarDoor>.Window is { } store && !(sku > 0 && store.OpenProduct(sku))) store.Open();
    }

    /// <summary>Opens it on a region or a battleground; where it stands for an empty name.</summary>
    public static void ShowInAtlas(string place)
    {
        QelAtlasWindow.Open();
        if (place.Length > 0) QelAtlasWindow.Instance?.ShowPlace(place);
    }
}
