namespace Qel;

/// <summary>The newest lines, which float over the world for a while when the dock is closed.</summary>
sealed class ChatPreview(Element page)
{
    const int PrevRows = 3;
    // In seconds.
    const float PreviewHold = 5, PreviewFade = 0.6f;

    static readonly string[] PrevChans = ["say", "system", "events", "pvp", "party", "whisper"];

    readonly List<ChatLine> prevQ = [];
    readonly Element root = page.Need("ch_prev"), box = page.Need("ch_prev_box");
    double fadesAt;

    public void Wire(Wiring wiring, Action tapped) => wiring.Click(box, tapped);

    public void Push(ChatLine line)
    {
        if (!PrevChans.Contains(line.Chan)) return;
        prevQ.Add(line);
        if (prevQ.Count > PrevRows) prevQ.RemoveAt(0);
        fadesAt = Clock.UnscaledTime + PreviewHold;
    }

    /// <summary>For a status that was told again: it shows no longer for that.</summary>
    public void Replace(ChatLine old, ChatLine line)
    {
        if (prevQ.LastIndexOf(old) is >= 0 and var at) prevQ[at] = line;
    }

    public void Clear() => prevQ.Clear();

    /// <summary>Call once a frame.</summary>
    public void Tick(bool mayShow)
    {
        // What is told behind a loading screen is read when that has lifted.
        if (SceneCover.IsClosed) fadesAt = Clock.UnscaledTime + PreviewHold;
        if (Clock.UnscaledTime >= fadesAt + PreviewFade) Clear();
        root.Displayed = mayShow && prevQ.Count > 0;
        box.Classes.Set("ch__prev-box--out", prevQ.Count > 0 && Clock.UnscaledTime >= fadesAt);
    }

    public void PaintPreview()
    {
        for (var i = 0; i < PrevRows; i++)
        {
            box.Need($"ch_prev_r{i}").Displayed = i < prevQ.Count;
            if (i >= prevQ.Count) continue;
            var line = prevQ[i];
            var who = box.Need<Label>($"ch_prev_w{i}");
            who.Plain = $"[{ChatChannels.ChanTag(line.Chan)}] {ChatText.Escape(line.ShownWho)}";
            ChatChannels.Colour(who, "c--", line.Chan);
            var text = box.Need<Label>($"ch_prev_t{i}");
            text.Plain = ChatText.Escape(ChatText.StripMarkup(line.Text));
            // The story is told there, and is worth its room. What players say may be long, and is read in the dock.
            text.Classes.Set("k-clip", line.Chan != "system");
        }
    }
}
