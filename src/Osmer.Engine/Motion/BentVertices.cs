namespace Osmer.Engine;

/// <summary>Keeps the vertices of skinned drawings as the card has them, and writes them anew when their bones have moved.</summary>
internal sealed class BentVertices(DrawingTable table, GrowingBuffer card)
{
    /// <summary>For fewer vertices, waking other threads costs more than it saves.</summary>
    private const int ManyVertices = 20_000;

    private readonly Dictionary<int, GpuVertex[]> kept = [];
    private readonly List<(SkinnedDrawing Drawing, GpuVertex[] Vertices)> due = [];

    /// <summary>The card gets a drawing's vertices for the first time: they are bent in place.</summary>
    public void Keep(SkinnedDrawing drawing, Span<GpuVertex> vertices)
    {
        drawing.BendInto(vertices);
        drawing.IsStale = false;
        kept[drawing.Slot] = vertices.ToArray();
    }

    public void Forget(int slot) => kept.Remove(slot);

    public void Send()
    {
        var count = 0;
        foreach (var drawing in table.Bent)
        {
            if (!drawing.IsStale || !drawing.IsActiveAndEnabled || !kept.TryGetValue(drawing.Slot, out var vertices)) continue;
            drawing.IsStale = false;
            due.Add((drawing, vertices));
            count += vertices.Length;
        }

        table.Bent.Clear();
        if (count > ManyVertices)
        {
            Crew.Share(due.Count, Bend, Write);
        }
        else
        {
            for (var i = 0; i < due.Count; i++)
            {
                Bend(i);
                Write(i);
            }
        }

        due.Clear();
    }

    private void Bend(int number) => due[number].Drawing.BendInto(due[number].Vertices);

    private void Write(int number) => card.Write<GpuVertex>(table.Places[due[number].Drawing.Slot].FirstVertex, due[number].Vertices);
}
