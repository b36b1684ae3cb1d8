/*
 * Encrypts texts with SecurityHandler and reads them back under the right and the wrong pair of
 * keys. SaveData and LoadData share one pair, while LoadGame uses another, so a cipher from
 * SaveData must not open as a saved game. Results arrive as a returned text, an exception or a
 * line in EngineLog.
 */
using System;
using System.IO;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class SecurityTests
{
    private static byte[] Bytes(int from) => [.. Enumerable.Range(from, 32).Select(value => (byte)value)];

    /// <summary>
    /// The four arrays start at different numbers, so no two are equal and a mixed-up key can't go
    /// unnoticed.
    /// </summary>
    internal static readonly SecurityKeys Keys = new() { SAVE_KEY = Bytes(1), SAVE_IV = Bytes(2), PROJECT_KEY = Bytes(3), PROJECT_IV = Bytes(4) };

    /// <summary>
    /// Lengths are Base64 characters: 30 letters and two marks make one block of 32 bytes, hence
    /// 44, and one more letter needs 64 bytes, hence 88.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("abc", 44)]
    [InlineData("123456789012345678901234567890", 44)]     // the text and its two marks fill exactly one block
    [InlineData("1234567890123456789012345678901", 88)]
    [InlineData("} 刀 {\n{}", 44)]
    public void ATextIsDecryptedOnlyWithItsOwnKeys(string text, int length)
    {
        using var world = World.Create();
        var handler = new SecurityHandler(Keys);
        var cipher = handler.SaveData(text);
        Assert.Equal(length, cipher.Length);
        Assert.Equal(text, handler.LoadData(cipher));
        Assert.Empty(EngineLog.Lines);

        if (text == "")
            return;
        Assert.NotEqual(text, handler.LoadGame(cipher));
        Assert.Single(EngineLog.Lines);
    }

    [Fact]
    public void APlainSavedGameIsAcceptedAndDamagedTextsFail()
    {
        var handler = new SecurityHandler(Keys);
        Assert.Equal("<savegame1>\n", handler.LoadGame("<savegame1>\n"));
        Assert.Throws<FormatException>(() => handler.LoadData("<savegame1>\n"));
        // This is valid Base64 but holds just three bytes, less than a block, so the failure
        // differs from the one above.
        Assert.Throws<InvalidDataException>(() => handler.LoadData("YWJj"));
    }

    [Fact]
    public void NothingIsEncryptedWithoutKeys()
    {
        // The random folder name doesn't exist, so no keys can be found there.
        using var world = World.Create(new WorldSettings { ContentFolder = Path.GetTempPath() + Guid.NewGuid() });
        var error = Assert.Throws<InvalidDataException>(() => new SecurityHandler().SaveData("secret"));
        Assert.Contains("SAVE_KEY", error.Message);
    }
}
