using System.Globalization;
using Osmer.Content;
using Osmer.Desktop;
using Osmer.Engine;

// Where the environment brings languages back, numbers in files, tables and requests would else follow the user's.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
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

if (options.Build) return await BuildCommand.RunAsync(ViewerHome.FindRoot(), options.Detail is { } one ? [one] : BuildCommand.Levels);
if (Shipped.IsCutOff(ViewerHome.FindRoot()))
{
    const string CutOff = "Some of the program's files are missing. Unpack the whole archive once more, and start the program there.";
    Console.Error.WriteLine(CutOff);
    if (options.IsForPerson) SdlWindow.TellEnd("程序文件不全。请重新解压整个压缩包，再从那里启动。", CutOff);
    return 1;
}

try
{
    using var program = new DesktopProgram(options);
    return program.Run();
}
catch (WindowException error)
{
    // The terminal and the log of the start have it. Who started the program from an icon sees neither.
    if (options.IsForPerson) SdlWindow.TellEnd("无法打开窗口：显卡驱动缺少 OpenGL 3.3，或没有安装。请更新显卡驱动。", error.Message);
    return 1;
}
catch (Exception error) when (error.GetBaseException() is DesignException fault)
{
    Console.Error.WriteLine(fault.Message);
    if (options.IsForPerson) SdlWindow.TellEnd("程序无法启动，原因如下。", fault.Message);
    return 1;
}
