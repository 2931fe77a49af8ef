namespace Osmer.Content.Parts;

/// <summary>Lists the texts that several structures share, to be read by people: each must be true of every one of them.</summary>
public static class TextsCommand
{
    public static int Run(string content)
    {
        try
        {
            var parts = TableDraft.Of(content).Chinese.Keys.Single(table => table.Name == "veva_submodel").Rows;
            var shared = from part in parts
                         group part["sm_en_name"] by part["sm_description@en"] into text
                         let names = text.Distinct().ToList()
                         where text.Key.Length > 0 && names.Count > 1
                         select $"{string.Join(", ", names)}:\n  {text.Key.Replace("\n", "\n  ")}\n";
            Console.WriteLine(string.Join('\n', shared));
            return 0;
        }
        catch (ContentException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
