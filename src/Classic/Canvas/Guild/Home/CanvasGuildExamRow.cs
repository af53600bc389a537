/*
 * Fills one row of the exam ladder from an exam: its number, its name if it has one, and its state
 * in words, colour and toggle.
 */
using Qel;

namespace Selvane;

/// <summary>One exam of the ladder.</summary>
public sealed class CanvasGuildExamRow : CanvasPart
{
    public CanvasLabel nameText = null!, stateText = null!;
    public CanvasToggle running = null!;
    public Colour passedColor = new(0, 1, 0), runningColor = new(1, 1, 0), lockedColor = new(0.5f, 0.5f, 0.5f);

    public void Show(QelExam exam)
    {
        nameText.Plain = exam.Name.Length > 0 ? $"Exam {exam.Number} — {exam.Name}" : $"Exam {exam.Number}";
        stateText.Text = exam.IsPassed ? "COMPLETE" : exam.IsRunning ? "ACTIVE" : "LOCKED";
        // Passed is tested before running, as in the line above, so the words and the colour
        // agree.
        nameText.Colour = stateText.Colour = exam.IsPassed ? passedColor : exam.IsRunning ? runningColor : lockedColor;
        running.SetSilently(exam.IsRunning);
    }
}
