using Osmer.Content;
using Osmer.Desktop;
using Osmer.Engine;

DriverMemory.ShareHeaps();

if (args is ["--help" or "-h"])
{
    Console.WriteLine(DesktopOptions.Usage);
    return 0;
}

if (!DesktopOptions.TryParse(args, out var options, out var problem))
{
    Console.Error.WriteLine(problem);
    Console.Error.WriteLine(DesktopOptions.Usage);
    return 2;
}

if (options.Build) return await BuildCommand.RunAsync(ViewerHome.FindRoot(), options.Detail is { } one ? [one] : ["small", "full"]);
try
{
    using var program = new DesktopProgram(options);
    return program.Run();
}
catch (WindowException)
{
    // What is missing has been told, and stands in the log of the start.
    return 1;
}
