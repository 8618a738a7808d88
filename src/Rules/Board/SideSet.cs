using System.Numerics;

namespace Windlings.Rules;

/// <summary>Some of the eight sides of a cell, in one byte.</summary>
readonly record struct SideSet(byte Bits)
{
    public int Count => BitOperations.PopCount(Bits);

    public bool Has(Direction side) => (Bits >> (int)side & 1) != 0;

    public SideSet With(Direction side, bool has = true) => new((byte)(has ? Bits | 1 << (int)side : Bits & ~(1 << (int)side)));

    public SideSet Without(Direction side) => With(side, false);

    public SideSet And(SideSet other) => new((byte)(Bits & other.Bits));

    /// <summary>The one side in the set, or <see cref="Direction.NotDefined"/> when there are none or several.</summary>
    public Direction Only => Count == 1 ? (Direction)BitOperations.TrailingZeroCount(Bits) : Direction.NotDefined;
}
