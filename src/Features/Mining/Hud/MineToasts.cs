/*
 * Shows short notices that fade and go by themselves. Add puts a label into the box and the list
 * together, Remove takes it out of both, and Tick has to run repeatedly for the fading and the
 * removal to happen.
 */
namespace Qel;

/// <summary>The last three notices of mining, each fading out by itself.</summary>
sealed class MineToasts(Element layer)
{
    const int Most = 3;
    const float ToastSeconds = 3.2f, RareBonus = 2, FadeSeconds = 0.5f;

    readonly Element box = layer.Need("qel_mine_toasts");
    readonly List<(Label Label, double EndsAt)> toasts = [];

    public void Add(string text)
    {
        var label = new Label(RichText.Escape(text)) { IgnoresPointer = true, Classes = { "mine__toast", "qel-mine-body", Lanes.Mark } };
        label.Classes.Set("mine__toast--rare", text.StartsWith("RARE FIND", StringComparison.Ordinal));
        if (toasts.Count == 0) Lanes.Open(box, LaneRank.Refusal);
        box.Add(label);
        // A text that starts with RARE stays 3.2 + 2 = 5.2 seconds.
        toasts.Add((label, Clock.UnscaledTime + ToastSeconds + (text.StartsWith("RARE", StringComparison.Ordinal) ? RareBonus : 0)));
        if (toasts.Count > Most) Remove(0);
    }

    public void Tick()
    {
        // Runs backwards because Remove shifts the later entries down.
        for (var i = toasts.Count - 1; i >= 0; i--)
        {
            // With 0.25 s left the opacity is 0.5; above half a second it is held at 1.
            var left = (float)(toasts[i].EndsAt - Clock.UnscaledTime);
            if (left <= 0) Remove(i);
            else toasts[i].Label.Style.Opacity = Maths.Clamp01(left / FadeSeconds);
        }
    }

    void Remove(int index)
    {
        box.Remove(toasts[index].Label);
        toasts.RemoveAt(index);
    }
}
