using Windlings.Server.Signing;

namespace Windlings.Server.Tables;

/// <summary>What a player may do in a table. The maker may do everything.</summary>
public enum Access { None, ReadAll, AddOwn, Own }

/// <summary>A table, its key and the attributes that it has an index for. One set of them serves all regions.</summary>
public sealed record Table(string Name, Access Access, string HashKey, string? RangeKey = null)
{
    public const string FacebookId = "FacebookId", AppleId = "Apple_Id";

    public static readonly Table Profiles = new(Wire.Tables.UserProfile, Access.Own, "UniqueId") { Accounts = [FacebookId, AppleId] };
    public static readonly Table Constants = new(Wire.Tables.Constants, Access.ReadAll, "ConstantName");
    public static readonly Table Support = new(Wire.Tables.SupportData, Access.AddOwn, "Unique_Id", "RegisterDate");
    public static readonly Table Feedback = new(Wire.Tables.FeedbackData, Access.AddOwn, "Unique_Id", "RegisterDate");
    public static readonly Table DeleteRequests = new(Wire.Tables.DeleteRequests, Access.Own, "Unique_Id");
    public static readonly Table Reports = new(Wire.Tables.Reports, Access.None, "Unique_Id", "Received");

    public static readonly Table[] All = [Profiles, Constants, Support, Feedback, DeleteRequests, Reports];

    /// <summary>The attributes that name an account. Each has an index, called as it is with "-index".</summary>
    public string[] Accounts { get; private init; } = [];

    public string[] KeyNames => RangeKey == null ? [HashKey] : [HashKey, RangeKey];

    public static Table Named(string name) =>
        All.FirstOrDefault(table => table.Name == name) ?? throw new RefusalException("ResourceNotFoundException", "No such table.");

    public string Indexed(string index) =>
        Accounts.FirstOrDefault(name => name + "-index" == index) ?? throw RefusalException.Invalid("The table has no such index.");

    public (string Hash, string Range) KeyOf(Item item) => (KeyText(item, HashKey), RangeKey == null ? "" : KeyText(item, RangeKey));

    public static string KeyText(Item item, string name) => item.Text(name) is { Length: > 0 and <= 1024 } text
        ? text
        : throw RefusalException.Invalid($"{name} is a key: it must be a text of 1 to 1024 characters.");
}
