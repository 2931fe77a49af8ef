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

using var program = new DesktopProgram(options);
return program.Run();
