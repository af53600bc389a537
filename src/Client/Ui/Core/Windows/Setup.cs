namespace Qel;

/// <summary>The sets of windows that one world can be played with. Services, realm and character are the same in all.</summary>
[Flags]
public enum Setups
{
    /// <summary>The game's own.</summary>
    Game = 1,
    /// <summary>The framework's older canvas windows.</summary>
    Canvas = 2,
    /// <summary>The framework's older document windows.</summary>
    Documents = 4,
    All = Game | Canvas | Documents,
}

/// <summary>The set-up that this run plays with.</summary>
public static class Setup
{
    /// <summary>As the start option names them.</summary>
    public static IReadOnlyList<string> Names { get; } = ["game", "canvas", "documents"];

    public static Setups Current => Engine.Options.Variant switch
    {
        "canvas" => Setups.Canvas,
        "documents" => Setups.Documents,
        _ => Setups.Game,
    };
}
