namespace Qel;

/// <summary>
/// The words of the one behind the counter. The old line fades before the new one shows, and of two quick ones only the later does.
/// </summary>
sealed class SpeechLine(Label label)
{
    const float FadeMs = 220;
    const string Dim = "who__say--dim";

    ScheduledJob? coming;

    public void Say(string line)
    {
        label.Classes.Add(Dim);
        coming?.Pause();
        coming = label.Schedule.Once(() =>
        {
            label.Text = line;
            label.Classes.Remove(Dim);
        }, FadeMs);
    }
}
