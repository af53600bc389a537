using System.Runtime.CompilerServices;
using Selvane;

namespace Qel;

/// <summary>Shows an icon that the definition server may not have sent yet, without the window having to paint again when it comes.</summary>
public static class LateIcon
{
    const float LookEveryMs = 100, GiveUpAfterSeconds = 30;
    /// <summary>In pixels: a smaller picture stands for an icon that could not be read.</summary>
    const int Smallest = 9;

    static readonly string[] standInWords = ["default", "placeholder", "missing"];
    static readonly ConditionalWeakTable<Element, ScheduledJob> waiting = [];

    static Picture? DefaultIcon => SelvaneSettings.Instance?.defaultItemIcon;

    /// <summary>
    /// Gives an element the icon, and until that is there a stand-in: the default item's unless another is given. What it waited for before
    /// is forgotten.
    /// </summary>
    public static void Show(Element well, Func<Picture?> find, Picture? standIn = null) => Show(well, find, standIn ?? DefaultIcon, null);

    /// <summary>Leaves the element blank until the icon is there, and tells when it is: for a stand-in that is no picture.</summary>
    public static void ShowWhenThere(Element well, Func<Picture?> find, Action shown) => Show(well, find, null, shown);

    static void Show(Element well, Func<Picture?> find, Picture? standIn, Action? shown)
    {
        StopWaiting(well);
        if (TryShow()) return;
        Set(well, standIn);
        var end = Clock.UnscaledTime + GiveUpAfterSeconds;
        waiting.Add(well, well.Schedule.Every(LookEveryMs, () =>
        {
            if (TryShow() || Clock.UnscaledTime > end) StopWaiting(well);
        }, LookEveryMs));

        bool TryShow()
        {
            if (Usable(find()) is not { } icon) return false;
            Set(well, icon);
            shown?.Invoke();
            return true;
        }
    }

    /// <summary>Takes the icon away, also one that is still to come.</summary>
    public static void Clear(Element well)
    {
        StopWaiting(well);
        Set(well, null);
    }

    /// <summary>The icon when it is a real one; null for none, the default icon, a speck, and whatever calls itself a stand-in.</summary>
    public static T? Usable<T>(T? icon) where T : Picture
    {
        if (icon.Live() is null || icon == DefaultIcon) return null;
        var whole = icon is Sprite sprite ? sprite.Texture.Live() : (Picture?)icon;
        if (whole is null || whole.Size.X < Smallest || whole.Size.Y < Smallest) return null;
        return IsNamedAsStandIn(icon!) || IsNamedAsStandIn(whole) ? null : icon;
    }

    static bool IsNamedAsStandIn(Picture picture) =>
        Array.Exists(standInWords, word => picture.Name.Contains(word, StringComparison.OrdinalIgnoreCase));

    static void StopWaiting(Element well)
    {
        if (waiting.Remove(well, out var job)) job.Pause();
    }

    static void Set(Element well, Picture? picture)
    {
        if (well is Icon icon) icon.Show(picture);
        else well.Style.BackgroundImage = picture;
    }
}
