namespace Qel;

/// <summary>The meter on a plate of the hall, which turns jade when it is full.</summary>
static class PlateMeter
{
    public static void Fill(Element plate, long have, long need)
    {
        var fill = plate.Need("fill");
        fill.FillTo(have, need);
        fill.Classes.Set("rw-pb__f--jade", need > 0 && have >= need);
    }
}
