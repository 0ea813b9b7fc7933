/*
 * Checks how TestGame judges its log, both at a step during play and when the game is disposed of.
 */
namespace Musette.Tests;

public class TestGameTests
{
    [Fact]
    public void An_expected_error_excuses_no_other()
    {
        using var game = new TestGame().ExpectErrors("jammed");
        game.Log.Write("Error en Accept: jammed");
        game.Wait(1);

        // Only the first line is compared with the announced words, so "jammed" in the second
        // excuses nothing.
        game.Log.Write("Error en Refresh: torn\n   at jammed");
        Assert.Contains("torn", Assert.Throws<InvalidOperationException>(() => game.Wait(1)).Message);
        // The error stays in the log, and the check in Dispose would throw for it again.
        game.ExpectErrors("torn");
    }

    [Theory]
    [InlineData(null, "Error en Close: torn")]
    [InlineData("its own", "its own")]
    public void An_error_after_the_last_action_fails_a_test_that_has_not_failed_already(string? failure, string reported)
    {
        void Test()
        {
            using var game = new TestGame();
            game.Log.Write("Error en Close: torn");
            if (failure is not null)
                throw new InvalidOperationException(failure);
        }

        Assert.Equal(reported, Assert.Throws<InvalidOperationException>(Test).Message);
    }
}
