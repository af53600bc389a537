namespace Qel;

/// <summary>Keeps the notices at the top below whatever the HUD shows there, and the rows of errors below the notices.</summary>
sealed class TopLane(Element screen)
{
    const float Gap = 20, LongestLine = 1400, ShortestLine = 600;

    readonly Element lane = screen.Need("ov_top"), line = screen.Need("ov_ticker"), aboveErrors = screen.Need("ov_above_errors");

    public void Tick(bool isShown)
    {
        lane.Displayed = isShown;
        if (!isShown || !HoldsANotice())
        {
            aboveErrors.Style.MinHeight = 0;
            return;
        }
        var hud = QelHudSystem.Instance?.Root;
        var duel = QelCastRail.Instance?.Get<Document>()?.Root?.Find("duel_timer");
        var top = Below(duel, Below(hud?.Find("hud_target"), Below(hud?.Find("gev_strip"), QelOverlay.TopLaneTop)));
        lane.Style.Top = top;
        if (line.Displayed) EndBeforeQuests();
        aboveErrors.Style.MinHeight = top + lane.Box.Height + Gap;
    }

    /// <summary>The minimap pushes the card of the quests to where the game masters' line would run.</summary>
    void EndBeforeQuests()
    {
        var card = QelQuestPreview.Instance?.Get<Document>()?.Root?.Find("qt_win");
        var room = card is { IsShown: true } ? card.ConvertTo(screen, default).X - Gap - (screen.Box.Width - LongestLine) / 2 : LongestLine;
        var length = Math.Clamp(room, ShortestLine, LongestLine);
        (line.Style.Width, line.Style.Translate) = (length, new Vector2((length - LongestLine) / 2, 0));
    }

    bool HoldsANotice()
    {
        for (var i = 0; i < lane.Children.Count; i++)
            if (lane.Children[i].Displayed) return true;
        return false;
    }

    float Below(Element? piece, float least) =>
        piece is { IsShown: true } ? MathF.Max(least, MathF.Round(piece.ConvertTo(screen, piece.Box.Size).Y) + Gap) : least;
}
