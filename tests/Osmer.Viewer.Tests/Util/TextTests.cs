/*
 * Checks the hex coding of texts exchanged with the host, and a few helpers for lists, titles and
 * null texts.
 */
namespace Osmer.Viewer.Tests.Util;

public class TextTests
{
    /// <summary>
    /// Each UTF-16 unit is coded without leading zeros, so a line feed is A. Characters beyond FFFF
    /// take two units, which must join again when read.
    /// </summary>
    [Theory]
    [InlineData("AB", "41_42")]
    [InlineData("中", "4E2D")]
    [InlineData("\n ", "A_20")]
    [InlineData("骨𠀀😀", "9AA8_D840_DC00_D83D_DE00")]
    public void A_text_for_the_host_comes_back_whole(string text, string coded)
    {
        Assert.Equal(coded, Osmer_DirFiles.ToSixteen(text));
        Assert.Equal(text, StringUtils.HexStringToString(coded));
    }

    /// <summary>
    /// A whole code point such as 1F600 is read too. 110000 is above the highest one, and surrogate
    /// halves parted by 41 are bad each on its own.
    /// </summary>
    [Theory]
    [InlineData("4e2d", "中")]
    [InlineData("1F600", "😀")]
    [InlineData("41__42", "A?B")]
    [InlineData("xyz_110000_41", "??A")]
    [InlineData("D840_41_DC00", "?A?")]
    [InlineData("", "")]
    public void A_bad_part_becomes_a_question_mark(string coded, string text) =>
        Assert.Equal(text, StringUtils.HexStringToString(coded));

    [Fact]
    public void Lists_titles_and_server_texts()
    {
        Assert.Equal("3,5", Osmer_DirFiles.ListToStr([3, 5], ','));
        Assert.Equal("", Osmer_DirFiles.ListToStr(new List<int>(), ','));
        Assert.Equal("0123456789", StringUtils.TransBref(10, "0123456789"));
        // Eleven characters exceed the limit of 10, so seven are kept and three dots fill it up.
        Assert.Equal("0123456...", StringUtils.TransBref(10, "0123456789a"));
        Assert.True(StringUtils.isNull(" null ") && StringUtils.isNull(null) && StringUtils.isNull("  "));
        Assert.False(StringUtils.isNull("NULL"));
    }
}
