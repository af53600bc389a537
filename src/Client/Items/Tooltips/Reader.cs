namespace Selvane;

/// <summary>The player who reads a tooltip, as far as its requirements ask.</summary>
static class Reader
{
    /// <summary>0 for a property that the player does not have.</summary>
    public static int Number(string property) => Find(property).Is(out int number) ? number : 0;

    public static string Text(string property) => Find(property).Is(out string? text) ? text ?? "" : "";

    static EncodedValue Find(string property) => ClientAPI.GetPlayerObject()?.Properties.GetValueOrDefault(property) ?? default;
}
