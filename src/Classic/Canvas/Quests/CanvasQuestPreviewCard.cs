/*
 * Draws one followed quest on a small card: its title, the line to work on next, and colours for a
 * complete, an active or a waiting quest. SetQuest decides the state and paints all but the moving
 * light; OnFrame then moves the light by advancing animPhase and giving each of the four edges its
 * brightness. Both reach the borders through SetBorderAlpha, and isActive is what passes the state
 * from SetQuest to OnFrame.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>One followed quest with what is to be done next. A light runs round the card of the one in front.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasQuestPreviewCard : CanvasPart
{
    const int Edges = 4;
    const float DimEdge = 0.1f;

    public CanvasLabel? titleLabel, objectiveSummaryLabel;
    public CanvasPicture? background, borderTop, borderBottom, borderLeft, borderRight;

    public Colour inactiveBg = new(0.1f, 0.09f, 0.07f, 0.92f), activeBg = new(0.16f, 0.13f, 0.08f, 0.95f);
    public Colour completedBg = new(0.08f, 0.1f, 0.08f, 0.85f);
    public Colour titleActiveColor = new(1, 0.85f, 0.4f), titleInactiveColor = new(0.75f, 0.7f, 0.5f);
    public Colour titleCompletedColor = new(0.55f, 0.65f, 0.38f), activeBorderColor = new(1, 0.85f, 0.4f);

    /// <summary>Edges a second.</summary>
    public float runningSpeed = 1.8f;

    bool isActive;
    float animPhase;

    public void SetQuest(QuestLogEntry? quest, bool isFirst)
    {
        Object.Active = quest is not null;
        isActive = isFirst && quest is { Complete: false };
        // OnFrame leaves the borders alone in these cases, so the edges would keep the brightness
        // of their last frame if they were not cleared here.
        if (!isActive || CalmMotion.IsOn) SetBorderAlpha(0, 0, 0, 0);
        if (quest is null) return;

        titleLabel?.Plain = QuestTerms.TitleOf(quest);
        titleLabel?.Colour = quest.Complete ? titleCompletedColor : isActive ? titleActiveColor : titleInactiveColor;
        objectiveSummaryLabel?.Text = GetCurrentObjectiveLine(quest);
        background?.Colour = quest.Complete ? completedBg : isActive ? activeBg : inactiveBg;
        Get<CanvasGroup>()!.Opacity = quest.Complete ? 0.75f : 1;
    }

    /// <summary>The first objective that is still open, or else the last one.</summary>
    public static string GetCurrentObjectiveLine(QuestLogEntry quest)
    {
        // The inner Max keeps the upper bound at 0 for a quest without grades, since Clamp throws
        // when its maximum is below its minimum. The lookup then gives null and the quest's own
        // objective is used.
        var grade = quest.gradeInfo.ElementAtOrDefault(Math.Clamp(quest.GradeReached, 0, Math.Max(0, quest.gradeInfo.Count - 1)));
        var lines = (grade?.objectives ?? []).FindAll(static line => !string.IsNullOrEmpty(line) && line != QuestTerms.NoObjective);
        var current = lines.Find(static line => !IsObjectiveComplete(line)) ?? lines.LastOrDefault();
        return current is null ? QuestTerms.Say(quest.Objective) : QuestTerms.AsSent(current);
    }

    /// <summary>Whether the tally has been reached, in "Wolves slain: 5/5" as in "Wolves slain (5/5)".</summary>
    public static bool IsObjectiveComplete(string text)
    {
        var (opening, closing) = (text.LastIndexOf('('), text.LastIndexOf(')'));
        // Brackets win over a colon. Without either, LastIndexOf gives -1 and the slice starts at
        // 0, so the whole text is tried as a tally.
        var tally = opening >= 0 && opening < closing ? text[(opening + 1)..closing] : text[(text.LastIndexOf(':') + 1)..];
        // Anything but two whole numbers around one slash counts as open, and so does a need of 0.
        // The space left after a colon does no harm, as NumberStyles.Integer allows it: " 5/5"
        // gives 5 and 5.
        return tally.Split('/') is [var left, var right]
            && int.TryParse(left, NumberStyles.Integer, CultureInfo.InvariantCulture, out var have)
            && int.TryParse(right, NumberStyles.Integer, CultureInfo.InvariantCulture, out var need)
            && need > 0 && have >= need;
    }

    /// <summary>How bright an edge is while the light is so far round; the edges count clockwise from the top.</summary>
    public static float EdgePulse(float phase, int edge)
    {
        // Takes the shorter way round the four edges, so the light passes from the left edge (3)
        // to the top (0) without a jump. At phase 3.5 and edge 0, 5.5 wraps to 1.5, the distance
        // is 0.5 and near is 0.5; the smoothed result is 0.1 + 0.9 * 0.5 = 0.55.
        var near = Maths.Clamp01(1 - MathF.Abs(Maths.Repeat(phase - edge + 2, Edges) - 2));
        return DimEdge + (1 - DimEdge) * near * near * (3 - 2 * near);
    }

    protected override void OnFrame()
    {
        if (!isActive || CalmMotion.IsOn) return;
        animPhase = Maths.Repeat(animPhase + Clock.UnscaledStep * runningSpeed, Edges);
        SetBorderAlpha(EdgePulse(animPhase, 0), EdgePulse(animPhase, 1), EdgePulse(animPhase, 2), EdgePulse(animPhase, 3));
    }

    void SetBorderAlpha(float top, float right, float bottom, float left)
    {
        borderTop?.Colour = activeBorderColor.WithAlpha(activeBorderColor.A * top);
        borderRight?.Colour = activeBorderColor.WithAlpha(activeBorderColor.A * right);
        borderBottom?.Colour = activeBorderColor.WithAlpha(activeBorderColor.A * bottom);
        borderLeft?.Colour = activeBorderColor.WithAlpha(activeBorderColor.A * left);
    }
}
