using OpenIddict.Abstractions;
using OpenIddict.Server;
using static OpenIddict.Abstractions.OpenIddictConstants;
using static OpenIddict.Server.OpenIddictServerEvents;

namespace Windlings.Server.SignIn;

/// <summary>Makes each code good only once. It is known by its challenge, since the game makes a new one for each sign-in.</summary>
sealed class UsedCodes : IOpenIddictServerHandler<ValidateTokenRequestContext>
{
    readonly Database database;

    public UsedCodes(Database database)
    {
        this.database = database;
        database.Define("CREATE TABLE IF NOT EXISTS UsedCodes (Challenge TEXT PRIMARY KEY, Until INTEGER NOT NULL) WITHOUT ROWID");
    }

    public async ValueTask HandleAsync(ValidateTokenRequestContext context)
    {
        var code = context.AuthorizationCodePrincipal!;
        bool isFirstUse = await database.Run(sql =>
        {
            sql.Run("DELETE FROM UsedCodes WHERE Until < $1", code.GetCreationDate()!.Value.ToUnixTimeSeconds());
            return sql.Run("INSERT OR IGNORE INTO UsedCodes VALUES ($1, $2)",
                code.GetClaim(Claims.Private.CodeChallenge), code.GetExpirationDate()!.Value.ToUnixTimeSeconds()) == 1;
        });
        if (!isFirstUse) context.Reject(Errors.InvalidGrant, "The code has been used.");
    }
}
