namespace Windlings.Rules;

/// <summary>The four kinds of board. Level files hold the numbers.</summary>
public enum BoardDesign { Square, Hexa, Triangle, Circle }
