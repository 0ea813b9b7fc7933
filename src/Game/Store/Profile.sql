-- A race's road, one table per race: a row every 500 m, in road order.
CREATE TABLE {table} (
  Code INTEGER PRIMARY KEY,
  Stage INTEGER NOT NULL DEFAULT 0,
  Km REAL NOT NULL DEFAULT 0,
  Height INTEGER NOT NULL DEFAULT 0,
  Type INTEGER NOT NULL DEFAULT -1,                  -- -1 plain, 1 start, 2 and 21 to 23 finish, 3 sprint, 4 to 8 climb, 24 to 28 summit finish
  Name TEXT NOT NULL DEFAULT '',
  Slope REAL NOT NULL DEFAULT 0,                     -- per cent
  Environment INTEGER NOT NULL DEFAULT 0,            -- surroundings, 0 to 6
  Extra1 INTEGER NOT NULL DEFAULT 0,
  Extra2 INTEGER NOT NULL DEFAULT 0,                 -- road tile
  Climate INTEGER NOT NULL DEFAULT 0
) STRICT;
CREATE INDEX {table}ByStage ON {table} (Stage);
