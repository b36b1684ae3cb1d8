using System;
using System.IO;
using System.Text;
using Halden;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Parameters;

namespace TarvFramework;

/// <summary>Encrypts and decrypts texts, with one pair of methods for saved games and one for data files.</summary>
public interface ISecurityHandler
{
    string SaveGame(string text);

    /// <summary>Decrypts a saved game. If the text isn't encrypted, returns it unchanged.</summary>
    string LoadGame(string text);

    string SaveData(string text);

    string LoadData(string text);
}

/// <summary>
/// Rijndael encryption, so that players don't find the story by opening the game's files. It can't protect real secrets, since the stored
/// format has fixed initialisation vectors and no integrity check.
/// </summary>
/// <param name="given">The keys; null to read them from the current world's content folder.</param>
public sealed class SecurityHandler(SecurityKeys? given = null) : ISecurityHandler
{
    private const int BlockSize = 32;

    private SecurityKeys? keys = given;

    /// <summary>
    /// The encryption keys. They are read only when they are needed, so that a game without encrypted data needs no key file.
    /// </summary>
    private SecurityKeys Keys => keys ??= SecurityKeys.OfContent();

    public string SaveGame(string text) => EncryptRijndael(text, Keys.SAVE_KEY, Keys.SAVE_IV);

    public string LoadGame(string text) =>
        text.StartsWith("<savegame", StringComparison.Ordinal) ? text : DecryptRijndael(text, Keys.SAVE_KEY, Keys.SAVE_IV);

    public string SaveData(string text) => EncryptRijndael(text, Keys.PROJECT_KEY, Keys.PROJECT_IV);

    public string LoadData(string text) => DecryptRijndael(text, Keys.PROJECT_KEY, Keys.PROJECT_IV);

    /// <summary>Encrypts a string and returns the result as Base64. An empty string stays empty.</summary>
    public static string EncryptRijndael(string text, byte[] key, byte[] iv)
    {
        if (text == "")
            return "";
        // The braces mark where the text begins and ends, since zeros may follow it.
        var plain = Encoding.UTF8.GetBytes(Enclose(text, "{", "}"));
        // The last block is filled up with zeros. If it is already full, no further block is added.
        Array.Resize(ref plain, (plain.Length + BlockSize - 1) / BlockSize * BlockSize);
        return Convert.ToBase64String(Run(true, plain, key, iv));
    }

    public static string DecryptRijndael(string text, byte[] key, byte[] iv)
    {
        if (text == "")
            return "";
        var bytes = Convert.FromBase64String(text);
        if (bytes.Length % BlockSize != 0)
            throw new InvalidDataException($"An encrypted text is damaged: it has {bytes.Length} bytes, which isn't a multiple of {BlockSize}.");
        using var reader = new StreamReader(new MemoryStream(Run(false, bytes, key, iv)), Encoding.UTF8);
        var plain = GetEnclosed(reader.ReadToEnd(), "{", "}");
        if (plain == "")
            EngineLog.Error("An encrypted text can't be read: it is damaged, or it was encrypted with other keys than the current ones.");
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

    /// <summary>
    /// Returns the text between the first begin mark and the last end mark, or an empty text if there is no end
    /// mark. The begin mark must be a single character.
    /// </summary>
    public static string GetEnclosed(string text, string begin, string end)
    {
        var first = text.IndexOf(begin, StringComparison.Ordinal);
        var last = text.LastIndexOf(end, StringComparison.Ordinal);
        return first < last ? text[(first + 1)..last] : "";
    }
}
