/*
 * Runs the small dialog in which a bulletin board message is written and sent over global chat.
 * Using the board item comes in through the static TryOpen, which reaches the listening composer
 * through current. Typing and inventory updates repaint the counter, the number held and the post
 * button. Submit checks text and item again, sends the request and closes the dialog.
 */
using Selvane;

namespace Qel;

/// <summary>Where the player writes a message for the bulletin board.</summary>
public sealed class QelBoardComposer
{
    /// <summary>The item that pays for a message.</summary>
    public const int ItemTemplateId = 505410;
    public const int MaxChars = 80;

    static QelBoardComposer? current;

    readonly Element layer, icon, post, cancel;
    readonly TextField field;
    readonly Label counter, have;
    /// <summary>
    /// The frame in which Escape last closed the dialog. If that was frame 500, EatsEscape stays
    /// true through frame 500 though IsOpen is already false, so the same key press need not close
    /// something else too.
    /// </summary>
    int escFrame = -1;

    internal QelBoardComposer(Element screen)
    {
        layer = screen.Need("ov_board_compose");
        icon = screen.Need("ov_board_icon");
        post = screen.Need("ov_board_post");
        cancel = screen.Need("ov_board_cancel");
        counter = screen.Need<Label>("ov_board_counter");
        have = screen.Need<Label>("ov_board_have");
        field = screen.Need<TextField>("ov_board_field");
        field.Length = MaxChars;
        layer.Displayed = false;
    }

    public static bool IsOpen => current is { layer.Displayed: true };
    public static bool EatsEscape => IsOpen || current?.escFrame == Clock.Frame;

    /// <summary>Takes over the use of the board's item; false for any other.</summary>
    public static bool TryOpen(SelvaneInventoryItem? item)
    {
        // For the board item the answer is true even when no composer is listening, since the
        // player has then been told so.
        if (item?.templateId != ItemTemplateId) return false;
        if (current is null) ClientAPI.Write("The bulletin board cannot be opened right now.");
        else current.Open(item);
        return true;
    }

    /// <summary>Opens it whether or not the player has a board.</summary>
    public static void OpenPreview() =>
        current?.Open(Inventory.Instance?.CarriedItems.FirstOrDefault(static item => item.templateId == ItemTemplateId));

    /// <summary>How many boards lie in the player's bags.</summary>
    public static int Held() => Inventory.Instance?.GetCountOfItem(ItemTemplateId) ?? 0;

    internal void Listen(Wiring wiring)
    {
        current = this;
        wiring.AtEnd(() =>
        {
            Close();
            current = null;
        });
        wiring.Click(post, Submit);
        wiring.Tap(cancel, Close);
        wiring.Return(field, Submit);
        wiring.Escape(QelOverlay.SortingOrder, TakeEscape);
        // Catches Escape on its way down to the field, and stops it only if the dialog was open to
        // take it.
        wiring.On<KeyDown>(field, key =>
        {
            if (key.Key == Key.Escape && TakeEscape()) key.Stop();
        }, Way.Down);
        wiring.On<ValueChange<string>>(field, _ => Paint());
        wiring.Event(EVENTS.INVENTORY_UPDATE, Paint);
    }

    void Open(SelvaneInventoryItem? item)
    {
        QelTooltip.HideForOtherStack();
        if (item is null) LateIcon.Clear(icon);
        else LateIcon.Show(icon, () => item.Icon);
        // Opening it again while it is open keeps the text already written.
        if (!IsOpen) field.SetSilently("");
        // Has to come before Paint, which does nothing while the layer is hidden.
        layer.Displayed = true;
        Paint();
        field.Schedule.AfterLayout(() =>
        {
            // It may have been closed again before the layout was done.
            if (IsOpen) field.Focus();
        });
    }

    void Close()
    {
        // Gives up the keyboard first, so that a hidden field does not keep it.
        if (layer.Holds(KeyboardFocus.Element)) KeyboardFocus.Element!.Blur();
        layer.Displayed = false;
    }

    bool TakeEscape()
    {
        if (!IsOpen) return false;
        escFrame = Clock.Frame;
        QelUIAudio.Tick();
        Close();
        return true;
    }

    void Paint()
    {
        if (!IsOpen) return;
        var held = Held();
        counter.Text = $"{field.Value.Length} / {MaxChars}";
        have.Text = held < 1 ? "You have none" : $"You have {held}";
        post.Enabled = held > 0 && !string.IsNullOrWhiteSpace(field.Value);
    }

    /// <summary>
    /// Return in the field gets here without the post button, so its conditions are checked again.
    /// Empty text leaves the dialog open; having no board closes it with a message.
    /// </summary>
    void Submit()
    {
        if (!IsOpen) return;
        var text = QelBulletinBoard.OnOneLine(field.Value);
        if (text.Length == 0)
        {
            QelUIAudio.Error();
            return;
        }
        if (Held() < 1)
        {
            QelUIAudio.Error();
            ClientAPI.Write("You need an Electronic Bulletin Board to post.");
        }
        else
        {
            // The server takes the board away. It expects the blank that follows "/board" in the chat.
            var message = $" {text[..Math.Min(text.Length, MaxChars)]}";
            // If the request does not go out, the dialog stays open with its text. At most 80
            // characters are sent after the blank, 81 in all.
            if (!NetworkAPI.SendRequest("sv.GLOBAL_CHAT", new() { ["channel"] = QelBulletinBoard.Channel, ["message"] = message })) return;
            QelUIAudio.Confirm();
        }
        Close();
    }
}
