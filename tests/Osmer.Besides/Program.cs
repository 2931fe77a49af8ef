/*
 * Photographs the same views of two versions and lays the pictures out on a page; it returns 0
 * once that page is written, even if it lists failures.
 */
using Osmer.Besides;

// eng/besides starts it, and tells what each is.
if (args is not [var before, var today, var name, var pictures, var detail, var viewers, .. var views])
{
    Console.Error.WriteLine("eng/besides starts this program.");
    return 2;
}

var scenes = new SceneList(Path.Combine(AppContext.BaseDirectory, "states.txt"), before, today).Read(views);
if (scenes.Count == 0)
{
    Console.Error.WriteLine("No view that both versions have fits.");
    return 1;
}

// Pictures left from an earlier run would otherwise be compared and shown again.
if (Directory.Exists(pictures)) Directory.Delete(pictures, recursive: true);
var failures = await new Photographer(pictures, detail).Photograph(scenes, [("before", before), ("today", today)], int.Parse(viewers));
new Sheets(pictures).Write(name, failures);
return 0;
