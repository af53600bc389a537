using SkiaSharp;

namespace Diya.Art;

/// <summary>Halls as their maps show them: north up, a plan of floors, walls and piers on the dark of the rock.</summary>
public static class HallPicture
{
    const int Pixels = 2048;

    static readonly SKColor rock = SKColor.Parse("#14121A"), floor = SKColor.Parse("#5A5058"), masonry = SKColor.Parse("#C9B694");

    /// <param name="origin">The corner of the map's square with the least X and Z.</param>
    public static Texture Of(IReadOnlyList<HallPlan> halls, Vector3 origin, float side) => Texture.Draw(Pixels, Pixels, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(rock);
        // From here on, X and Y are the world's X and Z.
        canvas.Scale(Pixels / side, -Pixels / side);
        canvas.Translate(-origin.X, -origin.Z - side);
        foreach (var hall in halls) Fill(hall.Frame.Grown(HallPlan.HalfWall), masonry);
        foreach (var hall in halls)
        {
            var frame = hall.Frame;
            Fill(frame, floor);
            if (hall.OpensNorth) Fill(new(hall.Position.X - 3.4f, frame.Bottom - 1, 6.8f, 2 * HallPlan.HalfWall + 2), floor);
            for (var z = frame.Y + HallPlan.Bay; z < frame.Bottom; z += HallPlan.Bay)
                foreach (var x in (float[])[frame.X + HallPlan.Aisle, frame.Right - HallPlan.Aisle]) Fill(new Rect(x, z, 0, 0).Grown(0.7f), masonry);
        }

        void Fill(Rect area, SKColor colour)
        {
            paint.Color = colour;
            canvas.DrawRect(area.X, area.Y, area.Width, area.Height, paint);
        }
    });
}
