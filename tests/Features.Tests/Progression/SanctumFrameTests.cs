/*
 * Checks that SanctumFrame scales the picture to its column, from 0.3 to 2.6 in these cases, and
 * puts its ground point on the floor line.
 */
using Qel;

namespace Tests.Progression;

public class SanctumFrameTests
{
    [Theory]
    [InlineData(400, 900, 0.6f)]
    [InlineData(1300, 200, 0.3f)]
    [InlineData(4000, 9000, 2.6f)]
    public void The_picture_fits_its_column_with_its_ground_on_the_floor(float width, float height, float scale)
    {
        var frame = new SanctumFrame(new(width, height), TopRow: 1162);
        Assert.Equal(scale, frame.Scale, 0.001f);
        Assert.Equal(0, Vector2.Distance(frame.AboveTheFloor(0), frame.OnStage(new(0.5f, 132f / 1280))), 0.01f);
    }
}
