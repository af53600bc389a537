namespace Qel;

/// <summary>A group of recipes: one bench of the crafting window.</summary>
public sealed class CraftFamily
{
    public string key = "", name = "", blurb = "";
}

public sealed class CraftIng
{
    public int tid;
    /// <summary>For one craft.</summary>
    public int n;
}

public sealed class CraftRecipe
{
    const string ResourceFolder = "Resources/", TemplateEnding = ".template";

    public string id = "", family = "", name = "", does = "";
    public int outTid, qty = 1, successPct = 100;
    /// <summary>Its largest batch; 0 for no limit of its own.</summary>
    public int maxTimes;
    /// <summary>Verida for one craft.</summary>
    public long fee;
    public CraftIng[] ings = [];
    /// <summary>The server's description of the product.</summary>
    public string display = "", itemType = "", subType = "", slot = "";
    /// <summary>Its heading within the family.</summary>
    public string group = "";
    public int groupSort;

    /// <summary>The resource that shows the item, without the folders and the ending that a recipe may give.</summary>
    public string? ModelPath
    {
        get
        {
            var folder = display.IndexOf(ResourceFolder, StringComparison.OrdinalIgnoreCase);
            var path = WithoutEnding(folder < 0 ? display : display[(folder + ResourceFolder.Length)..]);
            return path.Length > 0 ? path : null;
        }
    }

    /// <summary>Recipes name a model with the ending ".template", with a point and six letters, or with none.</summary>
    static string WithoutEnding(string path) =>
        path.EndsWith(TemplateEnding, StringComparison.OrdinalIgnoreCase) ? path[..^TemplateEnding.Length]
        : path.Length >= 7 && path[^7] == '.' && path[^6..].All(char.IsAsciiLetter) ? path[..^7]
        : path;
}

/// <summary>The result of one batch.</summary>
public sealed class CraftReceipt
{
    public string recipe = "";
    public int times, made, failed, tid;
    /// <summary>Items made in all.</summary>
    public int qty;
    public long fee;
    public bool mailed;
    /// <summary>The same as a sentence for the player.</summary>
    public string text = "";
}
