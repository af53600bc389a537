namespace Qel;

/// <summary>The almanac, as its pages see it.</summary>
interface IAlmanacFrame
{
    void PaintSoon();
    void GiveWayTo(GameWindow? next);
    void LeaveFor(Action road);
    void Say(string line);
}
