namespace Windlings.Looking;

static partial class Situations
{
    static readonly Group Challenges = new(new()
    {
    });
}
