/** What the assistant was asked and said, what people told it to remember, and what they thought of its answers. */
export const assistantTables = `
  CREATE TABLE assistantTurn (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    personId TEXT NOT NULL,
    sessionId TEXT NOT NULL,
    at TEXT NOT NULL,
    question TEXT NOT NULL,
    layer INTEGER NOT NULL,
    reason TEXT NOT NULL,
    intent TEXT,
    tools TEXT NOT NULL,
    ms REAL NOT NULL,
    tokens INTEGER NOT NULL,
    choice TEXT,
    about TEXT NOT NULL,
    choose TEXT NOT NULL
  ) STRICT;
  CREATE INDEX assistantTurnOfSession ON assistantTurn (personId, sessionId, number);
  CREATE INDEX assistantTurnByTime ON assistantTurn (at);
  CREATE TABLE assistantNote (
    id TEXT PRIMARY KEY,
    personId TEXT NOT NULL,
    content TEXT NOT NULL,
    kind TEXT NOT NULL,
    createdAt TEXT NOT NULL
  ) STRICT;
  CREATE INDEX assistantNoteOfPerson ON assistantNote (personId);
  CREATE TABLE assistantFeedback (
    turnId TEXT PRIMARY KEY,
    personId TEXT NOT NULL,
    at TEXT NOT NULL,
    rating INTEGER NOT NULL,
    reasons TEXT NOT NULL,
    comment TEXT NOT NULL,
    question TEXT NOT NULL,
    answer TEXT NOT NULL,
    tools TEXT NOT NULL,
    status TEXT NOT NULL,
    resolution TEXT NOT NULL
  ) STRICT;
`;

/** Whoever asks for some days of a long life must not read all of it. */
export const transactionsByDay = `
  CREATE INDEX transactionByDay ON record (owner, doc ->> 'tarikh') WHERE kind = 'transaction' AND deletedAt IS NULL
`;

/** What was proposed to people, and what became of it. */
export const suggestionTable = `
  CREATE TABLE assistantSuggestion (
    number INTEGER PRIMARY KEY,
    personId TEXT NOT NULL,
    key TEXT NOT NULL,
    at TEXT NOT NULL,
    status TEXT NOT NULL,
    domain TEXT NOT NULL,
    action TEXT NOT NULL,
    UNIQUE (personId, key)
  ) STRICT
`;

/** A question may go on with earlier ones; and what was paid under a title is found without reading all that ever was. */
export const questionsThatGoOn = `
  ALTER TABLE assistantTurn ADD COLUMN before TEXT NOT NULL DEFAULT '[]';
  CREATE INDEX transactionByTitle ON record (owner, doc ->> 'description') WHERE kind = 'transaction' AND deletedAt IS NULL
`;

/** What the office makes of the questions: which of them it has seen to, and what models cost. */
export const seenQuestions = `
  ALTER TABLE assistantTurn ADD COLUMN dismissed INTEGER NOT NULL DEFAULT 0;
  ALTER TABLE assistantTurn RENAME COLUMN tokens TO promptTokens;
  ALTER TABLE assistantTurn ADD COLUMN completionTokens INTEGER NOT NULL DEFAULT 0;
  CREATE INDEX assistantTurnOfKnowledge ON assistantTurn (intent) WHERE layer = 2
`;

/** In which plain words a question was understood. */
export const plainQuestions = `
  ALTER TABLE assistantTurn ADD COLUMN plain TEXT
`;

/** What a question was understood to mean, and what its answer claimed: the next one goes on with that. */
export const meantQuestions = `
  ALTER TABLE assistantTurn ADD COLUMN meant TEXT NOT NULL DEFAULT 'null'
`;

/** A turn keeps what was meant, and no longer the words of those before it. */
export const meaningOnly = `
  UPDATE assistantTurn SET dismissed = 1 WHERE choose <> 'null';
  ALTER TABLE assistantTurn DROP COLUMN choose;
  ALTER TABLE assistantTurn DROP COLUMN about;
  ALTER TABLE assistantTurn DROP COLUMN before;
  ALTER TABLE assistantTurn DROP COLUMN plain
`;
