namespace Osmer.Ui;

/// <summary>Something written in a panel's file that can't be read; the reader adds file and line.</summary>
public sealed class UiFormatException(string message) : Exception(message);
