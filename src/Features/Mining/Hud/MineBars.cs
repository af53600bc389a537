using static Qel.QelMineNet;

namespace Qel;

/// <summary>The strike button and the attunement's bar, for when the cast rail does not show them.</summary>
sealed class MineBars
{
    readonly Element strike, travelBar, travelFill;
    readonly Label travelText;
    int strikeIndex = -1;
    int? writtenRoom;

    public MineBars(Element layer)
    {
        strike = layer.Need("qel_mine_strike");
        travelBar = layer.Need("qel_mine_travel");
        travelFill = layer.Need("qel_mine_travel_fill");
        travelText = layer.Need<Label>("qel_mine_travel_text");
        // On the way down: a glint is short.
        strike.On<PointerDown>(_ =>
        {
            // Behind both there is only the ground, and a second press would lead the player away.
            Router.CountOnce();
            Strike(strikeIndex);
            strike.Displayed = false;
        });
        travelBar.On<Click>(_ =>
        {
            Router.CountOnce();
            TravelCancel();
        });
    }

    public void Paint(bool railOwns)
    {
        var isNeeded = InMiningMap && !railOwns;
        strikeIndex = isNeeded ? QelMineHud.LiveGlint() : -1;
        strike.Displayed = strikeIndex >= 0;
        if (strike.Displayed) strike.Style.Scale = Vector2.One * (CalmMotion.IsOn ? 1 : 0.9f + 0.1f * (float)Math.Sin(Clock.UnscaledTime * 18));
        travelBar.Displayed = isNeeded && Travelling;
        if (travelBar.Displayed) PaintTravel();
        else writtenRoom = null;
    }

    void PaintTravel()
    {
        travelBar.Classes.Set("mine__travel--lifted", QelCastRail.HourTabUp);
        travelFill.Style.Width = Length.Percent(Maths.Clamp01(1 - (float)(TravelEndAt - Clock.UnscaledTime) / TravelDur) * 100);
        if (writtenRoom == TravelRoom) return;
        writtenRoom = TravelRoom;
        var goal = Chambers.GetValueOrDefault(TravelRoom)?.name.ToUpperInvariant() ?? "THE VEINS";
        travelText.Text = $"ATTUNING TO {RichText.Escape(goal)}…   TAP TO STOP";
    }
}
