using System.Text;

namespace Windlings.Game.Profile;

/// <summary>A record that writes and reads itself, since nothing may look into a type while the game runs.</summary>
public interface IXmlRecord<T> where T : IXmlRecord<T>
{
    /// <summary>Refuses with an exception what isn't such a record.</summary>
    static abstract T FromXml(string xml);

    string ToXml();
}

/// <summary>Keeps a whole record in one enciphered file, which is named without its ending.</summary>
public static class XmlToClass
{
    public static void ClassToXml<T>(T obj, string fileName) where T : IXmlRecord<T> => StoredFiles.Save($"{fileName}.xml", obj.ToXml());

    /// <summary>None if the file is missing or can't be read.</summary>
    public static T? xmlToClass<T>(string fileName) where T : class, IXmlRecord<T> => StoredFiles.Load($"{fileName}.xml", T.FromXml);
}

/// <summary>A record as bytes, and back.</summary>
public static class MySerializer
{
    public static byte[] GetDataBytes<T>(T obj) where T : IXmlRecord<T> => Encoding.UTF8.GetBytes(obj.ToXml());
    public static T GetObjFromBytes<T>(byte[] databytes) where T : IXmlRecord<T> => T.FromXml(Encoding.UTF8.GetString(databytes));
}
