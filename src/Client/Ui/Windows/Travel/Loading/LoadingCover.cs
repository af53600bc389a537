using System.Globalization;

namespace Qel;

/// <summary>The loading screen as it is seen: where the way leads, how far it is, and what is being fetched.</summary>
public sealed class LoadingCover(Element root)
{
    readonly Element? fill = root.Find("ld_fill");
    readonly Label? title = root.Find<Label>("ld_title"), status = root.Find<Label>("ld_status"), detail = root.Find<Label>("ld_detail"), pct = root.Find<Label>("ld_pct");

    /// <summary>The cover of a document; null when it has none.</summary>
    public static LoadingCover? Of(Element? document) => document?.Find("ld_root") is { } root ? new(root) : null;

    public string Title { set => Set(title, value); }
    public string Status { set => Set(status, value); }

    /// <summary>0 to 1. While it is not 0, nothing beneath can be touched.</summary>
    public float Opacity
    {
        set
        {
            root.Style.Opacity = value;
            root.Style.Display = value > 0 ? Display.Flex : Display.None;
        }
    }

    public float Progress
    {
        set
        {
            if (fill is not null) fill.Style.Width = Length.Percent(Maths.Clamp01(value) * 100);
            Set(pct, $"{(int)(Maths.Clamp01(value) * 100 + 0.0001f)}%");
        }
    }

    /// <summary>Bytes that are here and bytes in all; nothing is said when all of them are here.</summary>
    public void SetDownload(long done, long total) => Set(detail, done < total ? MB(done, total) : "");

    internal static string MB(long done, long total)
    {
        const double Kilobyte = 1 << 10, Megabyte = 1 << 20;
        return total < Megabyte
            ? string.Create(CultureInfo.InvariantCulture, $"{done / Kilobyte:0} / {total / Kilobyte:0} KB")
            : string.Create(CultureInfo.InvariantCulture, $"{done / Megabyte:0.0} / {total / Megabyte:0.0} MB");
    }

    static void Set(Label? label, string text)
    {
        if (label is not null) label.Text = text;
    }
}
