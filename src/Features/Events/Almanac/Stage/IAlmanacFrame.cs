namespace Qel;

/// <summary>What a page can ask of the almanac around it.</summary>
interface IAlmanacFrame
{
    void PaintSoon();
    void GiveWayTo(GameWindow? next);
    void LeaveFor(Action road);
    void Say(string line);
}
