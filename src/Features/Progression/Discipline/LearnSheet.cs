/*
 * Asks before a point is spent, then sends the request for the skill that the shared hand holds.
 * Learn opens the question, Confirm closes it and sends, and Ask calls the owner's repaint after
 * each change. A request that went out sets IsBusy for a moment, and Objection then keeps Learn
 * from asking again.
 */
namespace Qel;

/// <summary>Spending a point: the question before it, and the request.</summary>
sealed class LearnSheet
{
    const float BusyMs = 100;

    readonly Element root;
    readonly NamedParts parts;
    readonly SkillHand hand;
    readonly Action repaint;
    bool asking;

    public LearnSheet(Wiring wiring, Element root, SkillHand hand, Action repaint)
    {
        this.root = root;
        parts = new(root);
        this.hand = hand;
        this.repaint = repaint;
        wiring.Tap(parts["dc_ask_no"], () => Ask(false));
        wiring.Click(parts["dc_ask_dim"], () => Ask(false));
        wiring.Click(parts["dc_ask_go"], Confirm);
    }

    /// <summary>A point is being spent.</summary>
    public event Action? Sent;

    public bool IsBusy { get; private set; }

    /// <summary>Why the chosen skill cannot be learned now; null when it can.</summary>
    public string? Objection => hand.Sel is not { } node ? "Nothing selected." : IsBusy ? "Sending..." : node.Objection;

    public Element? MainButton => asking ? parts["dc_ask_go"] : null;

    public void Open() => asking = IsBusy = false;

    /// <summary>
    /// An objection also closes a question that is still open.
    /// </summary>
    public void Learn() => Ask(Objection is null);

    /// <summary>False when it asked nothing.</summary>
    public bool Withdraw()
    {
        if (!asking) return false;
        Ask(false);
        return true;
    }

    void Ask(bool on)
    {
        asking = on;
        repaint();
    }

    public void Paint()
    {
        // Another tree has no skill chosen yet.
        asking &= hand.Sel is not null;
        root.Classes.Set("rpc--on", asking);
        if (!asking || hand.Sel is not { } node) return;
        parts.Set("dc_ask_t", $"{(node.Rank > 0 ? "Rank up" : "Learn")} {RichText.Escape(node.Name)}?");
        parts.Set("dc_ask_s", SkillWording.Spending(node));
        parts.Set("dc_ask_go_t", SkillWording.Offer(node));
    }

    void Confirm()
    {
        if (!asking) return;
        // Closed before the request is sent, so that a second click ends at the check above.
        Ask(false);
        // Null when no skill is chosen, false when the send reports failure; neither starts the
        // pause.
        if (hand.Sel?.SendIncrease() is not true) return;
        QelUIAudio.Confirm();
        IsBusy = true;
        Sent?.Invoke();
        // The pause ends by the clock, whether or not the server has answered.
        root.Schedule.Once(() =>
        {
            IsBusy = false;
            repaint();
        }, BusyMs);
    }
}
