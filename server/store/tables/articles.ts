/** The website as it was last laid out, and how often its articles were opened. */
export const websiteTables = `
  CREATE TABLE sitePage (
    slug TEXT PRIMARY KEY,
    articleId TEXT NOT NULL,
    card TEXT NOT NULL,
    html TEXT NOT NULL
  ) STRICT;
  CREATE TABLE siteBuild (
    id INTEGER PRIMARY KEY,
    plannedFor INTEGER NOT NULL,
    finishedAt TEXT,
    error TEXT
  ) STRICT;
  CREATE TABLE articleView (
    articleId TEXT PRIMARY KEY,
    views INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
`;
