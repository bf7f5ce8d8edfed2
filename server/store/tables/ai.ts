/** Keys of outside services, encrypted: no record holds one, and so no log of changes shows it. */
export const serviceKeyTable = `
  CREATE TABLE serviceKey (
    name TEXT PRIMARY KEY,
    origin TEXT NOT NULL,
    locked BLOB NOT NULL,
    hint TEXT NOT NULL
  ) STRICT, WITHOUT ROWID;
`;
