using Qel;

namespace Selvane;

/// <summary>The smith's work on gear: gems go in, all come out again, or it is enchanted.</summary>
public sealed class GearBench(GearBench.Work work)
{
    public enum Work { Socketing, SocketReset, Enchanting }

    /// <summary>The places on the bench.</summary>
    public enum Place { Gem, SocketedGear, EnchantedGear }

    const float SecondsToAnswer = 10;

    readonly InFlight<bool> asked = new(SecondsToAnswer);
    double startTime, endTime = double.NegativeInfinity;
    /// <summary>Everything lies there that has a price together.</summary>
    bool isLaid;

    /// <summary>The message in which the server speaks of it.</summary>
    public string Channel => $"{work}Msg";

    /// <summary>A server that falls silent does not keep the hammer for ever.</summary>
    public bool IsBusy => asked.IsBusy || Clock.Time < endTime + (hasEnded ? 0 : SecondsToAnswer);

    /// <summary>From 0 to 1; null while nothing is worked at.</summary>
    public float? Progress => Clock.Time < endTime ? (float)((Clock.Time - startTime) / (endTime - startTime)) : null;

    /// <summary>The price of what lies there, by its currency; null for none yet.</summary>
    public (int Currency, long Amount)? Price { get; private set; }

    /// <summary>The gain from enchanting, in words.</summary>
    public string Promise { get; private set; } = "";

    bool hasEnded = true;

    public static bool Takes(Place place, SelvaneInventoryItem item) => place switch
    {
        Place.Gem => GemSockets.IsGem(item),
        Place.SocketedGear => GemSockets.Socketable(item),
        _ => (item.itemType.Contains("Armor") || item.itemType.Contains("Weapon")) && AltarItems.Enchantable(item),
    };

    /// <summary>Asks the price, once everything lies there.</summary>
    public void AskPrice(SelvaneInventoryItem? gear, SelvaneInventoryItem? gem)
    {
        Price = null;
        Promise = "";
        isLaid = gear is not null && (work != Work.Socketing || gem is not null);
        if (!isLaid) return;
        if (work == Work.Socketing) Inventory.Instance!.SocketingCost(gem, gear);
        else if (work == Work.SocketReset) Inventory.Instance!.ResetSocketsCost(gear);
        else Inventory.Instance!.EnchantCost(gear);
    }

    public void Begin(SelvaneInventoryItem? gear, SelvaneInventoryItem? gem)
    {
        if (gear is null || work == Work.Socketing && gem is null || IsBusy) return;
        // What has become of the last piece may still be on its way.
        if (!hasEnded && NetworkAPI.MayBeUnderWay(endTime)) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(InFlight.HeldUp));
        else if (asked.Begin(true)) Send(gear, gem);
    }

    void Send(SelvaneInventoryItem gear, SelvaneInventoryItem? gem)
    {
        if (work == Work.Socketing) Inventory.Instance!.EmbedInTheSlot(gem, gear);
        else if (work == Work.SocketReset) Inventory.Instance!.ResetSloctsSlot(gear);
        else Inventory.Instance!.EnchantItem(gear);
    }

    /// <summary>True when the work has come to an end, for good or ill, and the bench is to be cleared.</summary>
    public bool Take(ReplyReader reply)
    {
        // The urn speaks in the same message.
        if (reply.Text("qelMode") == "urn") return false;
        var phase = reply.Text("PluginMessageType");
        if (phase == $"{work}Update")
        {
            // The answer for what has been taken away again.
            if (!isLaid) return false;
            // As for want of a fitting stone.
            if (reply.Has("qelOk") && !reply.Flag("qelOk"))
            {
                Price = null;
                Promise = Translations.Say(reply.Text("qelError"));
                return false;
            }
            Price = (reply.Int("creationCurrency"), reply.Long("creationCost"));
            Promise = work == Work.Enchanting ? Describe(reply) : "";
            return false;
        }
        asked.Land();
        hasEnded = phase != $"{work}Started";
        if (!hasEnded) (startTime, endTime) = (Clock.Time, Clock.Time + Math.Max(0, reply.Float("creationTime")));
        else endTime = double.NegativeInfinity;
        if (phase == $"{work}Failed") SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, reply.Text("ErrorMsg"));
        if (phase == $"{work}Interrupted") QelSafeClient.Player?.MobController?.PlayAnimation("", 0, "", 1);
        return phase == $"{work}Completed" || phase == $"{work}Failed";
    }

    /// <summary>The most damage goes without saying.</summary>
    static string Describe(ReplyReader reply)
    {
        var lines = reply.Rows("statNumber").Select(row => (Name: reply.Text($"stat{row}name"), Value: reply[$"stat{row}value"]))
            .Where(static stat => stat.Name != "dmg-max")
            .Select(static stat => $"{NameOf(stat.Name)} {ForgeWords.Figure(stat.Name, stat.Value.ToLong())}");
        return string.Join('\n', lines.Prepend($"{Translations.Say("Enchant to level")} {reply["nextLevel"]}"));
    }

    static string NameOf(string stat) => stat == "dmg-base" ? Translations.Say("Damage") : Translations.Find(stat) ?? QelTooltip.StatName(stat);
}
