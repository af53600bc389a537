using System.Globalization;
using Selvane;

namespace Qel;

// What all pages count, write and draw with.
public sealed partial class QelResourcesWindow
{
    const int Verida = 1, Dovoz = 4;

    /// <summary>What the bags held at the last paint, by item.</summary>
    readonly Dictionary<int, int> bag = [];

    static double Now => Diya.Clock.UnscaledTime;

    /// <summary>"99,999", "1235K", "12.3M".</summary>
    public static string Short(long amount) => amount switch
    {
        < 100_000 => QelNum.N(amount),
        < 10_000_000 => (amount / 1000m).ToString("0", CultureInfo.InvariantCulture) + "K",
        _ => (amount / 1_000_000m).ToString(amount < 100_000_000 ? "0.0" : "0", CultureInfo.InvariantCulture) + "M",
    };

    /// <summary>"01:02:05", and from a day on "1d 01:01:01".</summary>
    public static string Clock(double seconds)
    {
        var (days, rest) = Math.DivRem(double.IsFinite(seconds) && seconds > 0 ? (long)seconds : 0, 86_400);
        var time = $"{rest / 3600:00}:{rest % 3600 / 60:00}:{rest % 60:00}";
        return days > 0 ? $"{days}d {time}" : time;
    }

    /// <summary>A small count as a word.</summary>
    static string Count(int n) => n switch { 1 => "one", 2 => "two", 3 => "three", 4 => "four", 5 => "five", _ => $"{n}" };

    static long Purse(int currency) => Inventory.Instance?.GetCurrency(currency)?.current ?? 0;

    int Have(int tid) => tid < 1 ? 0 : bag.GetValueOrDefault(tid);

    void CountBag()
    {
        bag.Clear();
        foreach (var item in Inventory.Instance?.CarriedItems ?? [])
            bag[item.templateId] = (int)Math.Min((long)Have(item.templateId) + Math.Max(1, item.count), int.MaxValue);
    }

    static Colour TintOf(string? text, Colour fallback) => Colour.TryParse(text, out var colour) ? colour.WithAlpha(1) : fallback;

    /// <summary>Shows an item's icon as soon as it is there. Until then, and for no item, the element wears the class of its stand-in.</summary>
    static void SetIcon(Element icon, int tid, string? standIn = null)
    {
        if (standIn is not null) icon.Classes.Add(standIn);
        if (tid < 1) LateIcon.Clear(icon);
        else LateIcon.ShowWhenThere(icon, () => SelvanePrefabManager.Instance?.GetItemIconByID(tid), DropStandIn);

        void DropStandIn()
        {
            if (standIn is not null) icon.Classes.Remove(standIn);
        }
    }

    void SetText(string name, string text) => SetText(Root, name, text);

    /// <summary>Most texts here carry names that the server chose, so none is read as markup.</summary>
    static void SetText(Element within, string name, string text) => within.Need<Label>(name).Text = RichText.Escape(text);

    void SetShown(string name, bool isShown) => SetShown(Root, name, isShown);

    static void SetShown(Element within, string name, bool isShown) => within.Need(name).Classes.Set("rs--hidden", !isShown);

    /// <summary>Of all classes that begin alike, the element keeps only the one with this ending; none for null.</summary>
    static void SetVariant(Element element, string prefix, string? ending)
    {
        foreach (var other in element.Classes.Where(name => name.StartsWith(prefix, StringComparison.Ordinal)).ToArray())
            if (other != prefix + ending) element.Classes.Remove(other);
        if (ending is not null) element.Classes.Add(prefix + ending);
    }

    internal static void SetLive(Element button, bool isLive)
    {
        button.Enabled = isLive;
        button.Classes.Set("rw-off", !isLive);
    }

    void ChipState(string name, bool isOn, int waiting)
    {
        Need(name).Classes.Set("rw-chip--on", isOn);
        SetText($"{name}_n", waiting > 0 ? $"{waiting}" : "");
    }

    /// <summary>A button that changes what is selected.</summary>
    void Click(Wiring wiring, string button, Action choose) => wiring.Tap(Need(button), () =>
    {
        choose();
        PaintSoon();
    });

    static Element Make(string layout) => Layout.Need($"gathering/{layout}").CreateOne();

    /// <summary>The rows of a page. The page knows what is selected, since other pages select on it as well.</summary>
    KeyedList<TKey, T> Rows<TKey, T>(string host, string layout, Func<T, TKey> keyOf, Action<Element, T> bind, Action<T>? choose = null)
        where TKey : notnull where T : class => new(Need(host), $"gathering/{layout}", keyOf, bind)
    {
        SelectedClass = null,
        Clicked = choose is null ? null : (item, _) =>
        {
            QelUIAudio.Tick();
            choose(item);
            PaintSoon();
        },
    };
}
