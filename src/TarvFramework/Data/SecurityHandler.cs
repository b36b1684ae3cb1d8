using System;
using System.IO;
using System.Text;
using Halden;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Parameters;

namespace TarvFramework;

/// <summary>Enciphers texts: one pair of operations for saved games, one for data files.</summary>
public interface ISecurityHandler
{
    string SaveGame(string text);

    /// <summary>A save text that was stored in the clear passes unchanged.</summary>
    string LoadGame(string text);

    string SaveData(string text);

    string LoadData(string text);
}

/// <summary>
/// Rijndael with keys and blocks of 256 bits. The fixed vector of each pair and the missing check of integrity belong
/// to the stored form: this keeps players from reading ahead, it protects no secrets.
/// </summary>
/// <param name="given">None: the keys that lie in the world's content folder.</param>
public sealed class SecurityHandler(SecurityKeys? given = null) : ISecurityHandler
{
    private const int BlockSize = 32;

    private SecurityKeys? keys = given;

    /// <summary>Read when a text first needs them, so that a game without enciphered data needs none.</summary>
    private SecurityKeys Keys => keys ??= SecurityKeys.OfContent();

    public string SaveGame(string text) => EncryptRijndael(text, Keys.SAVE_KEY, Keys.SAVE_IV);

    public string LoadGame(string text) =>
        text.StartsWith("<savegame", StringComparison.Ordinal) ? text : DecryptRijndael(text, Keys.SAVE_KEY, Keys.SAVE_IV);

    public string SaveData(string text) => EncryptRijndael(text, Keys.PROJECT_KEY, Keys.PROJECT_IV);

    public string LoadData(string text) => DecryptRijndael(text, Keys.PROJECT_KEY, Keys.PROJECT_IV);

    /// <summary>The text between braces, enciphered, as Base64; the empty text stays empty.</summary>
    public static string EncryptRijndael(string text, byte[] key, byte[] iv)
    {
        if (text == "")
            return "";
        var plain = Encoding.UTF8.GetBytes(Enclose(text, "{", "}"));
        // Zeros fill the last block up; a full one gets no further block.
        Array.Resize(ref plain, (plain.Length + BlockSize - 1) / BlockSize * BlockSize);
        return Convert.ToBase64String(Run(true, plain, key, iv));
    }

    public static string DecryptRijndael(string text, byte[] key, byte[] iv)
    {
        if (text == "")
            return "";
        var bytes = Convert.FromBase64String(text);
        if (bytes.Length % BlockSize != 0)
            throw new InvalidDataException($"An enciphered text of {bytes.Length} bytes is damaged: it must consist of whole blocks of {BlockSize}.");
        using var reader = new StreamReader(new MemoryStream(Run(false, bytes, key, iv)), Encoding.UTF8);
        var plain = GetEnclosed(reader.ReadToEnd(), "{", "}");
        if (plain == "")
            EngineLog.Error("An enciphered text can't be read: it was enciphered with other keys, or it is damaged.");
        return plain;
    }

    private static byte[] Run(bool encrypt, byte[] bytes, byte[] key, byte[] iv)
    {
        var cipher = new CbcBlockCipher(new RijndaelEngine(BlockSize * 8));
        cipher.Init(encrypt, new ParametersWithIV(new KeyParameter(key), iv));
        var result = new byte[bytes.Length];
        for (var at = 0; at < bytes.Length; at += BlockSize)
            cipher.ProcessBlock(bytes, at, result, at);
        return result;
    }

    public static string Enclose(string? text, string begin, string end) => begin + text + end;

    /// <summary>What stands between the first begin mark and the last end mark, each of one character.</summary>
    public static string GetEnclosed(string text, string begin, string end)
    {
        var first = text.IndexOf(begin, StringComparison.Ordinal);
        var last = text.LastIndexOf(end, StringComparison.Ordinal);
        return first < last ? text[(first + 1)..last] : "";
    }
}
