namespace Musette.Game.Race;

/// <summary>What a rider is doing. "Warned" is the same order while somebody in his group is about to attack.</summary>
public enum Order
{
    None = 0,
    AttackOrdered = 1,
    Attacking = 2,
    Warned = 3,
    AnswerOrdered = 4,
    Answering = 5,
    Pull = 6,
    PullWarned = 7,
    AllOut = 8,
    AllOutWarned = 9,

    /// <summary>Goes with the next attack in his group.</summary>
    Escape = 10,
    EscapeWarned = 11,
    EscapeAnswering = 12,

    /// <summary>Pulls as hard as it takes to keep the head of the race at a set gap.</summary>
    Chase = 13,
    ChaseWarned = 14,
    Exhausted = 100,
    Finished = 200,

    // Only online stages know the rest.
    FinishedFirst = 201,
    FinishedSecond = 202,
    FinishedThird = 203,
    Fallen = 300,

    /// <summary>Back on his bike after a crash, and riding on without orders.</summary>
    Injured = 400,
    Abandoned = 450,

    /// <summary>Had not arrived when the stage was closed.</summary>
    NotFinished = 500,
}

/// <summary>The six orders that the player can give, in the order of their buttons.</summary>
public enum Command { Pull, Chase, Escape, AllOut, Attack, Answer }

public static class Orders
{
    extension(Order order)
    {
        public bool Pulls => order is Order.Pull or Order.PullWarned or Order.AllOut or Order.AllOutWarned || order.Chases;

        public bool Chases => order is Order.Chase or Order.ChaseWarned;

        /// <summary>His speed is the attack's, not the group's.</summary>
        public bool Attacks => order is Order.Attacking or Order.Answering or Order.EscapeAnswering;

        /// <summary>He is about to attack or to go with an attack.</summary>
        public bool WindsUp => order is Order.AttackOrdered or Order.AnswerOrdered or Order.EscapeWarned;

        /// <summary>An attack is coming in his group, and he could still answer it.</summary>
        public bool IsWarned => order is Order.Warned or Order.PullWarned or Order.AllOutWarned or Order.ChaseWarned;

        /// <summary>Exhausted, finished, fallen or gone: he takes no more orders.</summary>
        public bool IsOut => order >= Order.Exhausted;

        /// <summary>The command that he is carrying out, if any.</summary>
        public Command? Command => order switch
        {
            Order.AttackOrdered or Order.Attacking => Command.Attack,
            Order.AnswerOrdered or Order.Answering or Order.EscapeWarned or Order.EscapeAnswering => Command.Answer,
            Order.Pull or Order.PullWarned => Command.Pull,
            Order.AllOut or Order.AllOutWarned => Command.AllOut,
            Order.Escape => Command.Escape,
            Order.Chase or Order.ChaseWarned => Command.Chase,
            _ => null,
        };
    }
}
