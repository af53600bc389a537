namespace Qel;

/// <summary>Lets an element show the coin of a currency.</summary>
public static class QelCurrencyArt
{
    public const string Base = "qel-cur";

    static readonly Dictionary<int, string> Face = new()
    {
        [1] = "qel-cur--verida",
        [4] = "qel-cur--dovoz",
        [10] = "qel-cur--ashram",
        [12] = "qel-cur--vellumarian",
        [13] = "qel-cur--freebie",
        [14] = "qel-cur--fragment",
        [16] = "qel-cur--yutnori",
        [17] = "qel-cur--master",
        [19] = "qel-cur--battle",
    };

    public static bool Has(int id) => Face.ContainsKey(id);

    /// <summary>Replaces whatever coin the element had. False, and no coin, for a currency that has none.</summary>
    public static bool Apply(Element? element, int id)
    {
        if (element is null) return false;
        element.Classes.Set(Base, Has(id));
        foreach (var (currency, face) in Face) element.Classes.Set(face, currency == id);
        return Has(id);
    }
}
