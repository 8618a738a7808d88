using System.Text;

namespace Windlings.Rules.Tests;

public class LevelFileTests
{
}
