using System.Globalization;
using Selvane;
using static Qel.QelNum;

namespace Qel;

/// <summary>The player's properties for the sheet, which servers send under various names and as various kinds.</summary>
static class PlayerProps
{
    /// <summary>Stands for a value that the server has not sent.</summary>
    public const string Unknown = "-";

    public static string Signed(long number) => number > 0 ? $"+{N(number)}" : N(number);

    /// <summary>The first of these properties that is a number, or a text that reads as one.</summary>
    public static int? PropInt(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            var value = QelSafeClient.OfPlayer(name);
            if (value.Is(out int whole)) return whole;
            if (value.Is(out long wide)) return unchecked((int)wide);
            if (value.Is(out float single)) return (int)single;
            if (value.Is(out double exact)) return (int)exact;
            if (value.Is(out string? text) && int.TryParse(text, CultureInfo.InvariantCulture, out var read)) return read;
        }
        return null;
    }

    /// <summary>The first of these properties that is a text and not empty.</summary>
    public static string PropText(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            if (QelSafeClient.OfPlayer(name).Is(out string? text) && text != "") return text;
        return "";
    }
}
