namespace Selvane;

/// <summary>Deletes every letter that was read and has nothing left to take, one after the other.</summary>
public sealed class CanvasMailboxExtensions : CanvasPart
{
    public CanvasButton? deleteAllReadButton;
    /// <summary>The server answers each with the whole list.</summary>
    public float deleteIntervalSeconds = 0.1f;

    Routine? activeDeleteRoutine;

    static bool IsDone(MailEntry letter) => letter.read && letter.unknownMoney < 1
        && !letter.items.Exists(static enclosed => enclosed.templateId > 0) && letter.currencies.Values.All(static amount => amount < 1);

    public void OnDeleteAllRead()
    {
        if (activeDeleteRoutine is { IsRunning: true }) return;
        if (Mailing.Instance?.MailList.Where(IsDone).ToArray() is { Length: > 0 } letters)
            activeDeleteRoutine = StartRoutine(DeleteMailsSequentially(letters));
    }

    // The rest stays, and can be deleted another time.
    protected override void OnDisabled()
    {
        activeDeleteRoutine?.Stop();
        deleteAllReadButton?.Interactable = true;
    }

    IEnumerator<Wait?> DeleteMailsSequentially(MailEntry[] letters)
    {
        deleteAllReadButton?.Interactable = false;
        foreach (var letter in letters)
        {
            Mailing.Instance!.DeleteMail(letter);
            if (deleteIntervalSeconds > 0) yield return Wait.Seconds(deleteIntervalSeconds);
        }
        deleteAllReadButton?.Interactable = true;
    }
}
