using Place = Qel.QelAtlasWindow.Place;

namespace Qel;

/// <summary>The atlas, as its pages see it.</summary>
interface IAtlas
{
    void PaintSoon();

    /// <summary>The player has pressed something that needs a yes.</summary>
    void Ask(QelOverlay.ConfirmSpec question, Action yes);

    /// <summary>Asks whether to travel there, and on a yes closes the atlas.</summary>
    void SetOut(Place place);

    /// <summary>Turns to the dungeon of a region that has no road yet.</summary>
    void OpenRooms(string region);
}

/// <summary>A page of the atlas, and what is to stand around it while it is shown.</summary>
interface IAtlasPage
{
    GoButton Go { get; }

    /// <summary>The place whose picture lies behind the whole window.</summary>
    string? Backdrop { get; }

    /// <summary>How much there is to choose from.</summary>
    string Tally { get; }

    void Paint();
}
