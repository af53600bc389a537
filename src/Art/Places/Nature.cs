/*
 * Builds trees and palms from a tube for the trunk and flat pieces for the green, with sizes and
 * angles drawn from the caller's Random. The order of the draws is part of the result: one draw
 * more or less changes the rest of the plant and whatever the caller draws next. Colours are
 * painted before the corners that wear them.
 */
namespace Diya.Art;

/// <summary>The plants of the town.</summary>
static class Nature
{
    /// <summary>A spreading tree: leaves on panes that stand in all directions around its crown.</summary>
    public static void Tree(this Works works, Random dice, Vector3 at, float height)
    {
        float Next(float from, float to) => from + (to - from) * dice.NextSingle();
        var crown = at + new Vector3(Next(-0.3f, 0.3f), height * 0.66f, Next(-0.3f, 0.3f));
        works.Plain.Paint(new Colour(0.20f, 0.15f, 0.13f));
        // The trunk starts 0.3 below the given place, so that uneven ground leaves no gap under
        // it.
        works.Plain.Tube(5, 1, (at - new Vector3(0, 0.3f, 0), height * 0.06f),
            (at + new Vector3(Next(-0.2f, 0.2f), height * 0.35f, 0), height * 0.04f), (crown, height * 0.02f));
        for (var i = 0; i < 16; i++)
        {
            var way = new Vector3(Next(-1, 1), Next(-0.5f, 0.9f), Next(-1, 1)).Normalised;
            // Pane middles lie on a flattened ball: for a tree 6 metres high it reaches 2.04 to
            // the sides and 1.32 up and down.
            var middle = crown + Vector3.Scale(way, new(height * 0.34f, height * 0.22f, height * 0.34f));
            var turn = Quaternion.FromAngles(Next(-35, 35), Next(0, 360), Next(0, 360));
            // These are half sides, so a pane is 0.4 to 0.54 of the tree's height across.
            Vector3 right = turn * Vector3.Right * (height * Next(0.20f, 0.27f)), up = turn * Vector3.Up * (height * Next(0.20f, 0.27f));
            // Lit from above as one round crown.
            works.Leaves.Paint(Colour.Lerp(new(0.10f, 0.15f, 0.10f), new(0.22f, 0.30f, 0.16f), way.Y * 0.5f + 0.5f));
            // The normal follows the direction from the crown's middle, not the pane, so flat
            // panes are shaded as one ball. The 0.001 keeps the first corner off (0, 0), which
            // Textured takes for a corner without a place and would replace.
            int Corner(float x, float y) =>
                works.Leaves.Add(middle + right * x + up * y, (way + Vector3.Up * 0.5f).Normalised, new((x + 1) / 2 + 0.001f, (y + 1) / 2 + 0.001f));
            works.Leaves.Square(Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1));
        }
    }

    /// <summary>A palm with fronds that hang over.</summary>
    public static void Palm(this Works works, Random dice, Vector3 at, float height)
    {
        float Next(float from, float to) => from + (to - from) * dice.NextSingle();
        var top = at + new Vector3(Next(-0.9f, 0.9f), height, Next(-0.9f, 0.9f));
        works.Plain.Paint(new Colour(0.24f, 0.19f, 0.16f));
        works.Plain.Tube(5, 1, (at - new Vector3(0, 0.3f, 0), 0.24f),
            (Vector3.Lerp(at, top, 0.5f) + new Vector3(0, 0.1f, 0.2f), 0.17f), (top, 0.13f));
        works.Plain.Paint(new Colour(0.17f, 0.24f, 0.13f));
        const int Fronds = 11;
        for (var i = 0; i < Fronds; i++)
        {
            // A frond strays at most 0.3 of the gap to its neighbour, so two of them stay at least
            // 0.4 of a gap apart, about 13 degrees.
            var (sin, cos) = MathF.SinCos((i + Next(-0.3f, 0.3f)) * MathF.Tau / Fronds);
            Vector3 way = new(sin, 0, cos), side = new Vector3(cos, 0, -sin) * 0.34f;
            var (reach, rise) = (Next(2.2f, 3.0f), Next(0.2f, 0.9f));
            // The rise stays under 0.9 and the fall is at least that, so the tip hangs below the
            // palm's top, by 1.5 metres at most.
            Vector3 middle = top + way * (reach * 0.55f) + Vector3.Up * rise, end = top + way * reach + Vector3.Up * (rise - Next(0.9f, 1.7f));
            // Two faces, folded along the rib, so that it shows from below and from above.
            foreach (var up in new[] { Vector3.Up, Vector3.Down })
            {
                int Corner(Vector3 place) => works.Plain.Add(place, up);
                int foot = Corner(top), left = Corner(middle - side), right = Corner(middle + side), tip = Corner(end);
                works.Plain.Triangle(foot, left, right);
                works.Plain.Triangle(left, tip, right);
            }
        }
    }
}
