/*
 * Tests that SharedWork calls its action once for each part and returns from Do only when all
 * parts are finished, even if one of them throws.
 */
namespace Tests.Core;

public class SharedWorkTests
{
    /// <summary>Helpers of one work may arrive during the next, which has more parts or fewer.</summary>
    [Fact]
    public void Every_part_is_done_once_however_soon_the_next_work_begins()
    {
        var done = new int[64];
        var work = new SharedWork(part => Interlocked.Increment(ref done[part]));
        for (var round = 0; round < 2000; round++)
        {
            Array.Clear(done);
            // The count runs 0, 7, 14 up to 63 and then on from 6, so long and short rounds
            // alternate and an empty one occurs.
            var parts = round * 7 % done.Length;
            work.Do(parts);
            Assert.All(done.Index(), part => Assert.Equal(part.Index < parts ? 1 : 0, part.Item));
        }
    }

    [Fact]
    public void What_fails_is_heard_of_when_all_the_rest_is_done()
    {
        var done = 0;
        var work = new SharedWork(part =>
        {
            if (part == 3) throw new InvalidDataException("The third");
            Interlocked.Increment(ref done);
        });
        // The exception arrives as it was thrown, not wrapped in another, after the nine other
        // parts.
        Assert.Throws<InvalidDataException>(() => work.Do(10));
        Assert.Equal(9, done);
    }
}
