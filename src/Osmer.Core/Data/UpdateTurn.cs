namespace Osmer.Core.Data;

/// <summary>A place among the updates of one key. The next one asks with the time that this one stores, else both would apply the same changes.</summary>
internal sealed class UpdateTurn : IDisposable
{
    private readonly List<UpdateTurn> line = ViewerContext.Current.Shared<Line>().Turns;
    private readonly CancellationTokenSource cancellation = new();
    private readonly string key;

    public UpdateTurn(string key)
    {
        this.key = key;
        line.RemoveAll(turn => turn.IsOver);
        line.Add(this);
    }

    public bool HasCome => line.Find(turn => turn.key == key && !turn.IsOver) == this;

    /// <summary>Is cancelled when the turn is given up.</summary>
    public CancellationToken Ended => cancellation.Token;

    /// <summary>A write that has begun goes on to its end, and holds the place until then.</summary>
    public Task Writing { get; set; } = Task.CompletedTask;

    private bool IsOver => cancellation.IsCancellationRequested && Writing.IsCompleted;

    public void Dispose() => cancellation.Cancel();

    private sealed class Line
    {
        public List<UpdateTurn> Turns { get; } = [];
    }
}
