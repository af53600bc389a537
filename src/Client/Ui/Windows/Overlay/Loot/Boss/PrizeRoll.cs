/*
 * Plays the prize's reveal in the well. Roll shows random pictures from the faces it is given,
 * each turn scheduling the next, until Celebrate lands the real prize with light and sound. Land
 * alone shows the prize at once. The outcome is fixed before the roll begins; chance picks only
 * the pictures on the way.
 */
using static Qel.QelBossLootPopup;

namespace Qel;

/// <summary>The MVP's prize, which runs through the fight's drops, ever slower, before it lands.</summary>
sealed class PrizeRoll(Element well, Label name)
{
    const int RollSteps = 22;
    const float FirstAfterMs = 380;

    /// <summary>
    /// Holds the one job still to come. Each turn replaces it, so pausing it stops the whole chain.
    /// </summary>
    ScheduledJob? next;

    public void Roll(Loot prize, Loot[] faces)
    {
        var icon = well.FindByClass("bl-ico") ?? well;
        LateIcon.Clear(icon);
        name.Text = "";
        well.Classes.Remove("bl-well--landed");
        next = well.Schedule.Once(() => Turn(0), FirstAfterMs);

        void Turn(int step)
        {
            // Icons are looked up again at each turn, so one that was not ready at first can still
            // join.
            var pictures = faces.Select(static face => QelBossLootPopup.Icon(face.id)).OfType<Picture>().ToArray();
            icon.Style.BackgroundImage = pictures.Length > 0 ? pictures[Chance.Range(0, pictures.Length)] : null;
            icon.Classes.Set("bl-ico--none", pictures.Length == 0);
            well.Classes.Set("bl-well--tick", step % 2 == 0);
            // Waits grow with the square of the progress: 50 ms after step 0, 95 after step 11,
            // about 199 after step 20. Step 21 is the last and hands over to Celebrate.
            next = step + 1 < RollSteps
                ? well.Schedule.Once(() => Turn(step + 1), 50 + 180 * MathF.Pow((float)step / RollSteps, 2))
                : well.Schedule.Once(() => Celebrate(prize), 16);
        }
    }

    public void Stop() => next?.Pause();

    public void Land(Loot prize)
    {
        Well(well, name, prize);
        well.Classes.Remove("bl-well--tick");
        well.Classes.Add("bl-well--landed");
    }

    void Celebrate(Loot prize)
    {
        var light = new Colour(1, 0.9f, 0.6f, 1);
        Land(prize);
        QelUIFx.Flare(well, QelUIFx.Star, behind: true, light, 2.4f, 120, 120, 700);
        QelUIFx.Sparkle(well, 10, light, 0.4f, 420);
        QelUIAudio.Confirm();
    }
}
