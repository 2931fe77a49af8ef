var benchmarks = new Dictionary<string, Action> { ["ui"] = UiBenchmarks.Run };
foreach (var (name, run) in benchmarks)
    if (args.Length == 0 || args.Contains(name)) run();
