using Qel;

namespace Selvane;

/// <summary>One task of the running exam, and the way to give to it.</summary>
public sealed class CanvasGuildTaskRow : CanvasPart
{
    public CanvasLabel nameText = null!, blurbText = null!, countText = null!, mineText = null!;
    public CanvasSlider progress = null!;
    public CanvasButton contribute = null!;
    public CanvasLabel contributeText = null!;

    QelObjective? task;

    /// <param name="isSending">The ashram still waits for the answer to another gift.</param>
    public void Show(QelObjective task, bool isSending)
    {
        this.task = task;
        nameText.Plain = QelLocalize.T(task.name);
        blurbText.Plain = QelLocalize.T(task.blurb);
        countText.Text = $"{QelNum.N(task.cur)} / {QelNum.N(task.req)}";
        mineText.Text = $"Your contribution: {QelNum.N(task.mine)}";
        progress.SetSilently(task.req < 1 ? 0 : (float)task.cur / task.req);
        contribute.Object.Active = task.IsDonate;
        contribute.Interactable = task is { open: true, Remaining: > 0 } && !isSending;
        contributeText.Text = !task.open ? "PAUSED" : task.Remaining < 1 ? "COMPLETE" : isSending ? "SENDING…" : "CONTRIBUTE";
    }

    public void Give()
    {
        if (task is not null) GetInParents<QelGuildObjectivesTab>()?.OpenQtyPopup(task);
    }
}
