/*
 * Checks which listeners a CallDispatcher calls, and in what order, when the list changes or a
 * listener throws during a dispatch.
 */
namespace Osmer.Viewer.Tests.Core;

public class CallDispatcherTests
{
    [Fact]
    public void Listeners_are_called_in_order_while_they_are_there()
    {
        var calls = new List<string>();
        var dispatcher = new CallDispatcher<int>();
        void Second(int value) => calls.Add($"second {value}");
        void First(int value)
        {
            // Second is removed before its turn and is not called in this round; Late is added
            // during the round and first hears the next one.
            calls.Add($"first {value}");
            dispatcher.RemoveListener("open", Second);
            dispatcher.AddListener("open", Late);
        }
        void Late(int value) => calls.Add($"late {value}");

        dispatcher.AddListener("open", First);
        dispatcher.AddListener("open", First);
        // The exception must reach neither the caller nor the listeners after it, or "late 2"
        // would be missing below.
        dispatcher.AddListener("open", _ => throw new InvalidOperationException("broken"));
        dispatcher.AddListener("open", Second);
        dispatcher.Dispatch("open", 1);
        dispatcher.Dispatch("other", 1);
        Assert.Equal(["first 1"], calls);
        dispatcher.Dispatch("open", 2);
        Assert.Equal(["first 1", "first 2", "late 2"], calls);
    }

    [Fact]
    public void A_lambda_made_again_takes_the_place_of_the_old_one()
    {
        var calls = new List<string>();
        var dispatcher = new CallDispatcher<int>();
        // Each turn makes a delegate with its own captured name but the same method, so delegates
        // compared as a whole would count as two listeners.
        foreach (var name in (string[])["old", "new"])
            dispatcher.AddListener("open", _ => calls.Add(name));
        dispatcher.Dispatch("open", 0);
        Assert.Equal(["new"], calls);
    }
}
