namespace Osmer.Engine;

/// <summary>One value of a CSV file and the place where it stands, counted from 1.</summary>
public readonly record struct CsvCell(string Text, int Line, int Character);
