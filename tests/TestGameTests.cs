namespace Musette.Tests;

public class TestGameTests
{
    [Fact]
    public void An_expected_error_excuses_no_other()
    {
        using var game = new TestGame().ExpectErrors("jammed");
        game.Log.Write("Error en Accept: jammed");
        game.Wait(1);

        game.Log.Write("Error en Refresh: torn\n   at jammed");
        Assert.Contains("torn", Assert.Throws<InvalidOperationException>(() => game.Wait(1)).Message);
    }
}
