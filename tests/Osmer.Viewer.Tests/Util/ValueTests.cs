/*
 * Checks tools that turn one value into another: table flags, lists of numbers, sorting letters,
 * packed tables and the version file. The inputs are mostly the awkward ones, such as null, blanks
 * and words where numbers belong, because the tools answer these with a fallback and don't throw.
 * Just the version file needs a TestViewer, for its data folder.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Osmer.Viewer.Tests.Util;

public class ValueTests
{
    /// <summary>
    /// Case doesn't matter and a number other than 0 is true. Null may be passed because ToBool is
    /// an extension method.
    /// </summary>
    [Theory]
    [InlineData("TRUE", true)]
    [InlineData("2", true)]
    [InlineData("0", false)]
    [InlineData("yes", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Flags_of_the_tables_are_words_or_numbers(string? text, bool flag) => Assert.Equal(flag, text.ToBool());

    /// <summary>
    /// A blank or unreadable entry becomes 0 and isn't dropped, so the 4 keeps its fourth place. An
    /// empty text gives null, not an empty array, and callers must expect that.
    /// </summary>
    [Fact]
    public void Lists_of_numbers_bear_what_is_no_number()
    {
        Assert.Equal([1, 0, 0, 4], " 1, ,x,4".ToIntArray(',')!);
        Assert.Null("".ToIntArray(','));
    }

    [Theory]
    [InlineData("髂骨", "Q")]
    [InlineData("Aorta", "A")]
    [InlineData(" x", " ")]
    [InlineData("、", "*")]
    [InlineData("", "")]
    public void Names_are_sorted_under_their_first_letter(string name, string letter) => Assert.Equal(letter, Osmer_DirFiles.GetFirstPY(name));

    [Fact]
    public void A_package_of_tables_is_deciphered_checked_and_unpacked()
    {
        const string key = "0123456789abcdef0123456789abcdef";
        using var stream = new MemoryStream();
        // The block has to end before the stream is read: ZipArchive writes its directory of
        // entries when it is disposed.
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            archive.CreateEntry("folder/");
            using var entry = archive.CreateEntry("folder/a.xml").Open();
            entry.Write("<a/>"u8);
        }
        using var cipher = Aes.Create();
        cipher.Key = Encoding.UTF8.GetBytes(key);

        var plain = EncryptUtil.Decrypt(cipher.EncryptEcb(stream.ToArray(), PaddingMode.PKCS7), key);

        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", MD5Util.GetHash("abc"u8.ToArray()));
        // The file is found under its bare name, without "folder/".
        Assert.Equal("<a/>", Encoding.UTF8.GetString(Assert.Single(ZipUtil.UnZipBytesToFiles(plain), file => file.Key == "a.xml").Value));
    }

    [Fact]
    public void The_version_file_keeps_its_form()
    {
        using var viewer = new TestViewer();
        var file = viewer.Context.Files.Data + "/version.dat";
        Assert.True(PublicTools.save_version_to_file(file, "2.3.0"));
        // The text has five characters, the file 29 bytes. Checking the length catches a changed
        // format even where writing and reading still agree with each other.
        Assert.Equal(29, new FileInfo(file).Length);
        Assert.Equal("2.3.0", PublicTools.read_version_from_file(file));
        Assert.Null(PublicTools.read_version_from_file(file + "x"));
    }
}
