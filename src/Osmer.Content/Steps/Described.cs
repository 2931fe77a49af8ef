using System.Runtime.ExceptionServices;

namespace Osmer.Content.Steps;

/// <summary>Work on a folder's descriptions, whose mistakes become faults of that folder.</summary>
internal static class Described
{
    public static T By<T>(string folder, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception e)
        {
            // Many parts fail at once, on a full disk for instance; one of them says enough.
            var first = e is AggregateException all ? all.Flatten().InnerExceptions[0] : e;
            if (first is InvalidDataException) throw new ContentException([.. first.Message.Split('\n').Select(fault => $"{folder}: {fault}")]);
            ExceptionDispatchInfo.Throw(first);
            throw;
        }
    }
}
