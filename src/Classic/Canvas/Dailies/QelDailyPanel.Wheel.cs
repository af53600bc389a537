/*
 * SpinClicked starts Spin as a routine unless one is still running or the free spin is gone. Spin
 * gives up the free spin first, then draws the wedge, turns the wheel to it by unscaled time and
 * names the prize last.
 */
namespace Selvane;

// The wheel turns a few times and comes to rest with the prize under its pointer.
public sealed partial class QelDailyPanel
{
    const float SpinSeconds = 3.2f, FullTurns = 4 * 360;

    static readonly string[] prizes =
        ["50,000 verida", "Materials ×3", "a DUNGEON TICKET", "Materials ×5", "5,000 verida", "a RUZIZE FLUTE", "Materials ×2", "a LEGENDARY CHEST"];

    public void SpinClicked()
    {
        if (spinning is { IsRunning: true }) return;
        if (freeSpinAvailable) spinning = StartRoutine(Spin());
        else Status("Free spin used — extra spins come from the webshop.");
    }

    IEnumerator<Wait?> Spin()
    {
        freeSpinAvailable = false;
        Refresh();
        var wedge = Chance.Range(0, prizes.Length);
        var start = wheelRoot.LocalAngles.Z;
        var began = Clock.UnscaledTime;
        // Taking off the start makes every spin end at 1440 + wedge × 45: wedge 3 from 90 turns by
        // 1485 to 1575, which is 135 on the circle.
        var turn = FullTurns + wedge * 360f / prizes.Length - start;
        for (float share = 0; share < 1;)
        {
            share = MathF.Min(1, (float)(Clock.UnscaledTime - began) / SpinSeconds);
            // Fast at first and slow at the end: at half the time 1 - 0.5³ = 0.875 of the turn is
            // done.
            wheelRoot.LocalAngles = new(0, 0, start + (1 - MathF.Pow(1 - share, 3)) * turn);
            yield return null;
        }
        Status($"The wheel grants {prizes[wedge]}!");
    }
}
