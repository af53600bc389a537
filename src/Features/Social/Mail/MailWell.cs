using Selvane;

namespace Qel;

/// <summary>An item in a letter or in the bag beside it: icon, count, enchantment and sockets.</summary>
public sealed class MailWell : Element
{
    const int MostSockets = 6;
    const float RimAlpha = 0.85f;

    readonly Element icon = Part<Element>("k-ico"), sockets = Part<Element>("mk__socks");
    readonly Label count = Part<Label>("k-count"), plus = Part<Label>("mk__plus");
    string? plate;

    public MailWell()
    {
        Classes.Add("k-well");
        foreach (var part in (Element[])[icon, sockets, plus, count]) Add(part);
    }

    /// <summary>Whether its line takes the colour of the item's quality.</summary>
    public bool Rim { get; set; }

    /// <param name="item">Null for what has no marks: it is gone, bound or not defined.</param>
    public void Show(SelvaneInventoryItem? item, Func<Picture?> findIcon, string amount)
    {
        LateIcon.Show(icon, findIcon);
        count.Text = amount;
        Marks(item);
    }

    public void ShowNothing()
    {
        LateIcon.Clear(icon);
        count.Text = "";
        Marks(null);
    }

    void Marks(SelvaneInventoryItem? item)
    {
        if (plate is not null) Classes.Remove(plate);
        plate = item is null ? null : $"k-cell--{Rarity.OfQuality(item.quality)}";
        if (plate is not null) Classes.Add(plate);
        Style.BorderColour = Rim && item is not null ? QelTooltip.QualityColour(item.quality) with { A = RimAlpha } : null;
        plus.Text = item is { enchantLeval: > 0 } ? $"+{item.enchantLeval}" : "";

        int[] gems = item is null ? [] : [.. item.socketSlots.Values.SelectMany(static kind => kind.Values)];
        var shown = Math.Min(gems.Length, MostSockets);
        var filled = gems.Count(static gem => gem > 0);
        if (sockets.Children.Count != shown) sockets.Clear();
        while (sockets.Children.Count < shown) sockets.Add(Part<Element>("mk__sock"));
        foreach (var (index, socket) in sockets.Children.Index()) socket.Classes.Set("mk__sock--on", index < filled);
    }

    static T Part<T>(string look) where T : Element, new() => new() { Classes = { look }, IgnoresPointer = true };
}
