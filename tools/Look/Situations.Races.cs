namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Races = new(new()
    {
    });
}
