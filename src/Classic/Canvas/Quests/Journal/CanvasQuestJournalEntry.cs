/*
 * Paints one row of the journal's list and keeps the action that runs when it is clicked. SetEntry
 * fills in the texts and pictures, then passes the entry's status to ShowStatus, which sets the
 * marks, the colours and whether the button can be pressed. The status is read only at that
 * moment, so a row shows a change only after SetEntry is called again.
 */
using System.Globalization;

namespace Selvane;

/// <summary>One quest in the list of the journal, coloured by how the player stands with it.</summary>
public sealed class CanvasQuestJournalEntry : CanvasPart
{
    const float BackgroundAlpha = 0.15f;

    public CanvasButton? button;
    public CanvasPicture? thumbnailImage, iconImage, statusBackground, connectorLine, connectorTick;
    public CanvasLabel? shortCodeLabel, nameLabel, levelLabel;
    public SceneObject? lockIcon, checkIcon, currentArrow, selectedHighlight;

    public Colour availableColor = new(0.72f, 0.67f, 0.48f), inProgressColor = new(0.92f, 0.8f, 0.38f);
    public Colour completedColor = new(0.55f, 0.65f, 0.38f), lockedColor = new(0.35f, 0.35f, 0.32f), readyColor = new(0.5f, 0.8f, 0.9f);

    Action? onClick;

    public QuestEntry? Entry { get; private set; }

    public void SetEntry(QuestEntry entry, bool selected, Action clickCallback)
    {
        Entry = entry;
        // Replaced, not added to, because the journal uses its rows again for other quests.
        onClick = clickCallback;
        shortCodeLabel?.Text = entry.shortCode;
        nameLabel?.Plain = QuestTerms.Say(entry.displayName);
        levelLabel?.Object.Active = entry.minLevel > 1;
        levelLabel?.Text = string.Create(CultureInfo.InvariantCulture, $"Lv {entry.minLevel}");
        Show(thumbnailImage, entry.thumbnail);
        Show(iconImage, entry.icon);
        selectedHighlight?.Active = selected;
        ShowStatus(entry.Status);
    }

    public void Clicked() => onClick?.Invoke();

    void ShowStatus(QuestStatus status)
    {
        // Either lock gives the same look: button off, lock shown and picture darkened.
        var isLocked = status is QuestStatus.LevelLocked or QuestStatus.PrerequisiteLocked;
        var isInHand = status is QuestStatus.InProgress or QuestStatus.ReadyToTurnIn;
        button?.Interactable = !isLocked;
        lockIcon?.Active = isLocked;
        checkIcon?.Active = status == QuestStatus.Completed;
        currentArrow?.Active = isInHand;

        // Both locked states reach the last arm, as would a status not named here.
        var colour = status switch
        {
            QuestStatus.InProgress => inProgressColor,
            QuestStatus.ReadyToTurnIn => readyColor,
            QuestStatus.Completed => completedColor,
            QuestStatus.Available => availableColor,
            _ => lockedColor,
        };
        foreach (var part in (ReadOnlySpan<CanvasGraphic?>)[nameLabel, shortCodeLabel, connectorLine, connectorTick]) part?.Colour = colour;
        // The background takes the same colour, faint enough to keep the text readable.
        statusBackground?.Colour = colour.WithAlpha(BackgroundAlpha);
        // White is set explicitly to undo the darkening when a row used before for a locked quest
        // gets an open one.
        thumbnailImage?.Colour = isLocked ? new(0.4f, 0.4f, 0.4f) : Colour.White;
    }

    static void Show(CanvasPicture? image, Picture? picture)
    {
        // Without a picture the object is hidden and its old picture cleared, so none is carried
        // over from the row's last quest.
        image?.Object.Active = picture is not null;
        image?.Picture = picture ?? Picture.None;
    }
}
