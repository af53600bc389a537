namespace Qel;

/// <summary>The texts of a sheet, and the action of its button.</summary>
/// <param name="Confirm">False keeps the sheet open.</param>
sealed record SheetText(string Title, string Line, string Go, Func<bool> Confirm)
{
    /// <summary>For somebody without an ashram: it ends with the joining, and all others with the leaving.</summary>
    public bool IsOfTheGate { get; init; }
    /// <summary>The most letters that can be written; 0 for a sheet without a field.</summary>
    public int Longest { get; init; }
    public string Text { get; init; } = "";
    /// <summary>Called at each paint: what stands below the line.</summary>
    public Func<string>? Note { get; init; }
    public Func<IEnumerable<SheetRow>>? Rows { get; init; }
    /// <summary>The rows to choose from, where there is a choice.</summary>
    public Func<IEnumerable<SheetChip>>? Chips { get; init; }
    /// <summary>Shown while there are no rows.</summary>
    public string Empty { get; init; } = "";
    /// <summary>Of the sheet in which an emblem is put together.</summary>
    public Action? PaintEmblem { get; init; }
}

/// <summary>One thing in a sheet's list, with what can be done about it.</summary>
/// <param name="Pick">What a tap on the row does, if anything.</param>
/// <param name="Go">The caption of its first button; empty for none.</param>
sealed record SheetRow(string Key, string Name, string Line, string Value = "", bool IsOn = false, Action? Pick = null,
    string Go = "", Action? Accept = null, string Stop = "", Action? Decline = null, int Item = 0);

/// <param name="Pick">Null for one that cannot be chosen.</param>
sealed record SheetChip(string Name, bool IsOn, Action? Pick);
