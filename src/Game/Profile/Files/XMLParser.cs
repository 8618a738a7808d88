using System.Xml.Linq;
using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>XML documents by name, packaged or stored. A stored one may lie in a folder, whose name is enciphered.</summary>
public static class XMLParser
{
    public enum FileLocation { ApplicationResource = 1, PersistantResource = 2 }

    public enum PersistantDirectory { CommonLevels, SpecialLevels, Episodelevels, None }

    const string NoDirectory = nameof(PersistantDirectory.None);

    static DataFolder Folder => StoredFiles.Folder;

    /// <summary>None if it is missing or can't be read.</summary>
    public static XDocument? ParseXML(string fileName, FileLocation location, bool isEncrypted = true, string directoryName = NoDirectory) =>
        location == FileLocation.PersistantResource ? StoredFiles.Load(PathOf(fileName, directoryName), XDocument.Parse, isEncrypted)
        : Package.Has(fileName) ? XDocument.Parse(Package.Text(fileName))
        : null;

    /// <summary>A stored document. Where there is none that can be read, the packaged one of its name takes its place.</summary>
    public static XDocument ParseOrSeed(string fileName)
    {
        if (ParseXML(fileName, FileLocation.PersistantResource) is { } stored) return stored;
        var seed = ParseXML($"DataFiles/{fileName}", FileLocation.ApplicationResource)!;
        SaveXML(seed, fileName);
        return seed;
    }

    public static void SaveXML(XDocument xDoc, string fileName, bool doEncrypt = true) => SaveXMLToPath(xDoc, fileName, NoDirectory, doEncrypt);

    public static void SaveXMLToPath(XDocument xDoc, string fileName, string directoryName, bool doEncrypt = true) =>
        StoredFiles.Save(PathOf(fileName, directoryName), xDoc.ToString(), doEncrypt);

    /// <summary>What is packaged is taken to be there.</summary>
    public static bool FileExists(string path, FileLocation location) => location == FileLocation.ApplicationResource || Folder.Has(path);

    public static bool FileExistsInDirectory(string fileName, string directoryName, bool doEncrypt = true) =>
        Folder.Has($"{(doEncrypt ? Hidden(directoryName) : directoryName)}/{fileName}");

    public static bool DirectoryExists(string directoryName) => Folder.Below(Hidden(directoryName)).Length > 0;

    /// <summary>Deletes a file whose own name was enciphered, too.</summary>
    public static void DeleteFile(string fileName, string directoryName) => Folder.Delete(PathOf(Hidden(fileName), directoryName));

    public static void DeleteDirectory(string directoryName) => Folder.DeleteFolder(Hidden(directoryName));

    static string PathOf(string fileName, string directoryName) =>
        directoryName == NoDirectory ? fileName : $"{Hidden(directoryName)}/{fileName}";
    static string Hidden(string name) => DataEncryptor.Instance.GetEncryptedString(name);
}
