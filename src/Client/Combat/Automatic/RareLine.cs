namespace Selvane;

/// <summary>A line of the log that is written once a second at most, and then says how often it was left out.</summary>
sealed class RareLine
{
    const int Period = 1;

    double writtenAt = -10;
    int suppressed;

    public void Write(string line)
    {
        if (Clock.Time - writtenAt <= Period)
        {
            suppressed++;
            return;
        }
        Log.Info(suppressed > 0 ? $"{line} [+{suppressed} more in the last {Period} s]" : line);
        writtenAt = Clock.Time;
        suppressed = 0;
    }
}
