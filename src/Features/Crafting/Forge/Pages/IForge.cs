using static Qel.QelForgeWindow;

namespace Qel;

/// <summary>The forge around its pages.</summary>
interface IForge
{
    /// <summary>A card asks or a rite runs, and nothing on the altar may change.</summary>
    bool Busy { get; }

    /// <param name="index">Of several places for the same, such as donors.</param>
    void OpenPicker(Picker slot, int index = 0);

    /// <summary>Chooses without a picker.</summary>
    void Choose(Picker slot, long key);

    /// <summary>A press has changed something: it ticks, and the window paints.</summary>
    void Changed();

    /// <summary>Asks with the page's <see cref="ForgePage.AskedStakes"/>. A yes comes back as <see cref="ForgePage.Commit"/>.</summary>
    void OpenAsk();

    /// <summary>The page is about to send its rite.</summary>
    void BeginRite();

    /// <summary>The server has told how the page's rite ended; with no verdict it has changed nothing.</summary>
    void EndRite(ForgePage page, Verdict? verdict);
}
