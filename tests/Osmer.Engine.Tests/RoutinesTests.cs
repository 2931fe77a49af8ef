/*
 * Checks when a routine's steps resume and how it ends. The enumerators below write into the
 * shared list while the test turns the world's frames, so the order of the entries is the result.
 */
namespace Osmer.Engine.Tests;

public class RoutinesTests
{
    private readonly World world = new();
    private readonly List<string> seen = [];

    [Fact]
    public void Steps_run_at_once_then_in_the_frames_they_waited_for()
    {
        world.Draw += () => seen.Add("drawn");
        var routine = world.Routines.Start(this, Steps());
        Assert.Equal(["begun"], seen);

        // Waiting 0.25 s takes three steps of 0.1 s. "drawn" is expected only once in five frames,
        // between the yield of EndOfFrame and its return.
        for (var i = 0; i < 5; i++)
        {
            world.Clock.Advance(0.1);
            world.Frame();
        }

        Assert.Equal(["begun", "next frame", "drawn", "after the picture", "after a frame without one", "0.25 s later"], seen);
        Assert.True(routine.IsDone);
    }

    [Fact]
    public void A_routine_ends_with_its_owner_and_closes_what_it_used()
    {
        world.Routines.Start(this, Endless());
        world.Frame();
        world.Routines.StopAll(this);
        world.Frame();
        // The second step comes from the first frame. StopAll must dispose the enumerator, which
        // runs its finally block, and the last frame adds nothing.
        Assert.Equal(["step", "step", "closed"], seen);
    }

    private IEnumerator<Step?> Steps()
    {
        seen.Add("begun");
        world.PictureChanged = false;
        yield return null;
        seen.Add("next frame");
        yield return Step.EndOfFrame;
        seen.Add("after the picture");
        world.PictureChanged = false;
        yield return Step.AfterFrame;
        seen.Add("after a frame without one");
        yield return Step.Seconds(0.25f);
        seen.Add("0.25 s later");
    }

    private IEnumerator<Step?> Endless()
    {
        try
        {
            while (true)
            {
                seen.Add("step");
                yield return null;
            }
        }
        finally
        {
            seen.Add("closed");
        }
    }
}
