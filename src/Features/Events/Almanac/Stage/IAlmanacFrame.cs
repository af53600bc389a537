namespace Qel;

/// <summary>What a page can ask of the almanac around it.</summary>
interface IAlmanacFrame
{
    void PaintSoon();
    void Close();
    void Say(string line);
}
