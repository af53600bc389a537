/*
 * Queues granted titles and plays them singly through one fanfare. Add only queues; Tick advances
 * the fanfare and takes the next title once the last has gone, the player is out of combat or
 * patience has run out, and LargeWords gives way. Show then fills the elements, plays, and sets
 * when the next may come.
 */
namespace Qel;

/// <summary>Shows the titles that the player is granted, one after another.</summary>
sealed class NameCards
{
    const float StaySeconds = 2.6f, PauseSeconds = 0.15f;
    /// <summary>So many seconds a title waits for the end of a fight, which it would cover.</summary>
    const float Patience = 60;

    public readonly record struct NameCard(string Name, string Grant, Picture? Face);

    readonly Queue<NameCard> waiting = [];
    readonly Fanfare fanfare;
    readonly Element frame, face;
    readonly Label name, grant;
    double freeAt, calmAt;

    public NameCards(Element screen)
    {
        fanfare = new(screen, "nb", StaySeconds);
        frame = screen.Need("ov_nb_face");
        face = screen.Need("ov_nb_facei");
        name = screen.Need<Label>("ov_nb_name");
        grant = screen.Need<Label>("ov_nb_grant");
        QelHudFx.AttachRadialGlow(fanfare.Burst, static () => QelHudFx.EmberDrift(0, 0.42f), 3);
    }

    public bool IsLive => fanfare.IsLive;

    public void Add(NameCard card)
    {
        // Only a title that finds the queue empty sets the deadline; those that join it share it
        // and do not put it off.
        if (waiting.Count == 0) calmAt = Clock.UnscaledTime + Patience;
        waiting.Enqueue(card);
    }

    bool IsCalm => Clock.UnscaledTime >= calmAt || QelSafeClient.Player?.CheckBooleanProperty("combatstate") is not true;

    public void Tick()
    {
        fanfare.Tick();
        // TryDequeue comes last, so a title leaves the queue only when it can be shown.
        if (Clock.UnscaledTime >= freeAt && IsCalm && LargeWords.MayShow(fanfare) && waiting.TryDequeue(out var next)) Show(next);
    }

    void Show(NameCard card)
    {
        name.Plain = $"« {QelLocalize.T(card.Name)} »";
        grant.Text = card.Grant.Length > 0 ? RichText.Escape(card.Grant) : "the name is yours to wear";
        grant.Classes.Set("nb__grant--plain", card.Grant.Length == 0);
        face.Style.BackgroundImage = card.Face;
        frame.Displayed = card.Face is not null;
        fanfare.Burst.Style.BackgroundImage = QelUIFx.Art(QelUIFx.Rays);
        fanfare.Play();
        // Read after Play, which sets the start: 2.6 + 0.85 + 0.15, so 3.6 seconds from now.
        freeAt = fanfare.EndsAt + PauseSeconds;

        if (card.Face is not null) QelUIFx.Flare(frame, QelUIFx.Star, behind: true, new(1, 0.9f, 0.62f, 0.72f), 2.1f, 150, 110, 660);
        QelUIFx.Sparkle(fanfare.Box, 7, new(1, 0.94f, 0.76f, 0.9f), 0.22f, 620);
        QelUIAudio.Confirm();
    }
}
