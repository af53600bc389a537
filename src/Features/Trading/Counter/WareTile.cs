using Selvane;

namespace Qel;

/// <summary>A ware on a shelf: plate, name, price and a line on how it stands.</summary>
sealed class WareTile : Element
{
    const float NameBox = 58, WrapSlack = 1.12f;
    const int ShortestCut = 9, LongPrice = 12;

    readonly float[] nameSizes;
    readonly bool cutsName;
    readonly Element plate, coin;
    readonly Label badge, plus, count, name, price, status;
    string title = "";
    bool isFitted;

    /// <param name="nameSizes">Tried in this order, until the name fits its box.</param>
    /// <param name="cutsName">A name that fits at no size is shortened.</param>
    public WareTile(float[] nameSizes, bool cutsName)
    {
        this.nameSizes = nameSizes;
        this.cutsName = cutsName;
        Classes.AddAll("k-card ware");
        Layout.Need("trading/ware").Fill(this);
        plate = Need("plate");
        coin = Need("coin");
        badge = Need<Label>("badge");
        plus = Need<Label>("plus");
        count = Need<Label>("count");
        name = Need<Label>("name");
        price = Need<Label>("price");
        status = Need<Label>("status");
        name.On<GeometryChange>(_ => FitName());
    }

    /// <summary>The item on its card.</summary>
    public SelvaneInventoryItem? Item { get; private set; }

    public string Status { set => status.Text = value; }
    public string Count { set => count.Plain = value; }
    public int EnchantLevel { set => plus.Plain = value > 0 ? $"+{value}" : ""; }

    /// <summary>Empty for a ware that is not chosen.</summary>
    public string Badge { set => badge.Plain = value; }

    public void ShowWare(SelvaneInventoryItem? item, string wareName, Picture? icon = null)
    {
        ItemPlate.Show(plate, Item = item, icon);
        if (wareName == title) return;
        name.Plain = wareName;
        title = wareName;
        name.Tooltip = "";
        isFitted = false;
        FitName();
    }

    public void ShowPrice(IHoldings player, int currencyId, int baseId, string text)
    {
        Coins.Face(coin, player, currencyId, baseId);
        price.Plain = QelLocalize.T(text);
        price.Classes.Set("ware__p--long", price.Text.Length > LongPrice);
    }

    void FitName()
    {
        var (width, font) = (name.Place.Width, name.Resolved.FontSize);
        if (isFitted || !(width > 1) || font <= 0 || title.Length == 0) return;
        isFitted = true;
        var size = Array.Find(nameSizes, Fits);
        if (size == 0 && cutsName) Shorten();
        name.Style.FontSize = size > 0 ? size : nameSizes[^1];

        bool Fits(float tried)
        {
            var natural = name.MeasureText() * (tried / font);
            return natural.Y * MathF.Max(1, MathF.Ceiling(natural.X * WrapSlack / width)) <= NameBox + 0.5f;
        }

        void Shorten()
        {
            // Two lines never hold more letters than this, and each try is a measuring.
            const int LongestCut = 80;
            for (var length = Math.Min(title.Length - 1, LongestCut); length >= ShortestCut; length--)
            {
                name.Plain = title[..length].TrimEnd() + "…";
                if (!Fits(nameSizes[^1])) continue;
                name.Tooltip = title;
                return;
            }
            name.Plain = title;
        }
    }
}
