namespace Qel;

/// <summary>A row of the urn's cards, such as VERIDA with its amount.</summary>
static class UrnFact
{
    /// <param name="tone">"up" for a gain, "no" for what is lost.</param>
    public static void Add(Element rows, string key, string value, string? tone = null)
    {
        var row = Layout.Need("crafting/fact").CreateOne();
        row.Need<Label>("key").Text = key;
        row.Need<Label>("value").Plain = value;
        if (tone is not null) row.Need("value").Classes.Add($"ar__v--{tone}");
        rows.Add(row);
    }
}
