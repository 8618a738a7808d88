using System.Numerics;

namespace Windlings.Rules;

[Flags]
public enum Mirror { None = 0, X = 1, Y = 2, Both = X | Y }

/// <summary>One of the few pictures that a sheet of wall lines needs, and how it is mirrored and turned into place.</summary>
public readonly record struct WallSprite(string Name, Mirror Mirror = Mirror.None, int Degrees = 0)
{
    const float Depth = .05f;

    /// <summary>Where its shadow lies, as the turned picture sees it.</summary>
    public Vector2 Shadow => ((Degrees + 360) % 360) switch
    {
        0 => new(0, Mirror.HasFlag(Mirror.Y) ? Depth : -Depth),
        90 => new(Mirror.HasFlag(Mirror.X) ? Depth : -Depth, 0),
        180 => new(0, Mirror.HasFlag(Mirror.Y) ? -Depth : Depth),
        _ => new(Depth, 0),
    };

    /// <summary>The picture for a name that <see cref="WallPatterns"/> gives. Other names are pictures themselves.</summary>
    public static WallSprite GetGenericLineSpriteName(string nameOfSprite) => nameOfSprite switch
    {
        "One_U" => new("One", Mirror.None, 90),
        "One_U_CL" => new("One_C1", Mirror.None, 90),
        "One_U_CL_CR" => new("One_C2", Mirror.None, 90),
        "One_U_CR" => new("One_C1", Mirror.Y, 90),
        "One_R" => new("One", Mirror.None, 0),
        "One_R_CD" => new("One_C1", Mirror.Y, 0),
        "One_R_CU" => new("One_C1", Mirror.None, 0),
        "One_R_CU_CD" => new("One_C2", Mirror.None, 0),
        "One_D" => new("One", Mirror.None, -90),
        "One_D_CL" => new("One_C1", Mirror.Y, -90),
        "One_D_CL_CR" => new("One_C2", Mirror.None, -90),
        "One_D_CR" => new("One_C1", Mirror.None, -90),
        "One_L" => new("One", Mirror.None, 180),
        "One_L_CD" => new("One_C1", Mirror.None, 180),
        "One_L_CU" => new("One_C1", Mirror.Y, 180),
        "One_L_CU_CD" => new("One_C2", Mirror.None, 180),
        "Three_U" => new("Three", Mirror.None, -90),
        "Three_U_CL" => new("Three_C1", Mirror.Y, -90),
        "Three_U_CR" => new("Three_C1", Mirror.None, -90),
        "Three_U_CL_CR" => new("Three_C2", Mirror.None, -90),
        "Three_R" => new("Three", Mirror.None, 180),
        "Three_R_CU" => new("Three_C1", Mirror.Y, 180),
        "Three_R_CD" => new("Three_C1", Mirror.None, 180),
        "Three_R_CU_CD" => new("Three_C2", Mirror.None, 180),
        "Three_D" => new("Three", Mirror.None, 90),
        "Three_D_CL" => new("Three_C1", Mirror.None, 90),
        "Three_D_CR" => new("Three_C1", Mirror.Y, 90),
        "Three_D_CL_CR" => new("Three_C2", Mirror.None, 90),
        "Three_L" => new("Three", Mirror.None, 0),
        "Three_L_CU" => new("Three_C1", Mirror.None, 0),
        "Three_L_CD" => new("Three_C1", Mirror.Y, 0),
        "Three_L_CU_CD" => new("Three_C2", Mirror.None, 0),
        "Two_DL" => new("Two", Mirror.X, 0),
        "Two_DL_CD" => new("Two_C1", Mirror.Both, 90),
        "Two_DL_CL" => new("Two_C1", Mirror.X, 0),
        "Two_DL_CD_CL" => new("Two_C2", Mirror.X, 0),
        "Two_LU" => new("Two", Mirror.None, 180),
        "Two_LU_CL" => new("Two_C1", Mirror.None, 180),
        "Two_LU_CU" => new("Two_C1", Mirror.Y, 90),
        "Two_LU_CL_CU" => new("Two_C2", Mirror.None, 180),
        "Two_UR" => new("Two", Mirror.None, 90),
        "Two_UR_CU" => new("Two_C1", Mirror.None, 90),
        "Two_UR_CR" => new("Two_C1", Mirror.Y, 0),
        "Two_UR_CU_CR" => new("Two_C2", Mirror.None, 90),
        "Two_RD" => new("Two", Mirror.None, 0),
        "Two_RD_CR" => new("Two_C1", Mirror.None, 0),
        "Two_RD_CD" => new("Two_C1", Mirror.X, 90),
        "Two_RD_CR_CD" => new("Two_C2", Mirror.None, 0),
        "Two_UD" => new("Two_P", Mirror.None, 90),
        "Two_UD_CDL" => new("Two_P_C1", Mirror.None, 90),
        "Two_UD_CDL_CDR" => new("Two_P_O_C2", Mirror.X, 90),
        "Two_UD_CDR" => new("Two_P_C1", Mirror.Y, 90),
        "Two_UD_CUL" => new("Two_P_C1", Mirror.X, 90),
        "Two_UD_CUL_CDL" => new("Two_P_T_C2", Mirror.None, 90),
        "Two_UD_CUL_CDL_CDR" => new("Two_P_C3", Mirror.X, 90),
        "Two_UD_CUL_CDR" => new("Two_P_T_C_C2", Mirror.None, 90),
        "Two_UD_CUL_CUR" => new("Two_P_O_C2", Mirror.None, 90),
        "Two_UD_CUL_CUR_CDL" => new("Two_P_C3", Mirror.None, 90),
        "Two_UD_CUL_CUR_CDL_CDR" => new("Two_P_C4", Mirror.None, 90),
        "Two_UD_CUL_CUR_CDR" => new("Two_P_C3", Mirror.Y, 90),
        "Two_UD_CUR" => new("Two_P_C1", Mirror.Both, 90),
        "Two_UD_CUR_CDL" => new("Two_P_T_C_C2", Mirror.Y, 90),
        "Two_UD_CUR_CDL_CDR" => new("Two_P_C3", Mirror.Both, 90),
        "Two_UD_CUR_CDR" => new("Two_P_T_C2", Mirror.Y, 90),
        "Two_LR" => new("Two_P", Mirror.None, 0),
        "Two_LR_CLD" => new("Two_P_C1", Mirror.Y, 0),
        "Two_LR_CLD_CRD" => new("Two_P_T_C2", Mirror.Y, 0),
        "Two_LR_CLD_CRU" => new("Two_P_T_C_C2", Mirror.None, 0),
        "Two_LR_CLD_CRU_CRD" => new("Two_P_C3", Mirror.Y, 0),
        "Two_LR_CLU" => new("Two_P_C1", Mirror.None, 0),
        "Two_LR_CLU_CLD" => new("Two_P_O_C2", Mirror.X, 0),
        "Two_LR_CLU_CLD_CRD" => new("Two_P_C3", Mirror.Both, 0),
        "Two_LR_CLU_CLD_CRU" => new("Two_P_C3", Mirror.X, 0),
        "Two_LR_CLU_CLD_CRU_CRD" => new("Two_P_C4", Mirror.None, 0),
        "Two_LR_CLU_CRD" => new("Two_P_T_C_C2", Mirror.Y, 0),
        "Two_LR_CLU_CRU" => new("Two_P_T_C2", Mirror.None, 0),
        "Two_LR_CLU_CRU_CRD" => new("Two_P_C3", Mirror.None, 0),
        "Two_LR_CRD" => new("Two_P_C1", Mirror.Both, 0),
        "Two_LR_CRU" => new("Two_P_C1", Mirror.X, 0),
        "Two_LR_CRU_CRD" => new("Two_P_O_C2", Mirror.None, 0),
        _ => new(nameOfSprite),
    };
}
