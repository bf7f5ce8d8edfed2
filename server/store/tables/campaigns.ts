/**
 * Whom a campaign took, for good, and what became of each of its steps for them. Days are counted as the reports count
 * them.
 */
export const campaignTables = `
  CREATE TABLE campaignMember (
    campaignId TEXT NOT NULL,
    personId TEXT NOT NULL,
    isControl INTEGER NOT NULL,
    day INTEGER NOT NULL,
    hour INTEGER NOT NULL,
    PRIMARY KEY (campaignId, personId)
  ) STRICT, WITHOUT ROWID;
  CREATE TABLE campaignMessage (
    campaignId TEXT NOT NULL,
    personId TEXT NOT NULL,
    step INTEGER NOT NULL,
    way TEXT,
    hour INTEGER NOT NULL,
    rials INTEGER NOT NULL,
    isOpened INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (campaignId, personId, step)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX campaignMessageToPerson ON campaignMessage (personId);
`;

/** Why a message was left out. */
export const reasonsForSilence = 'ALTER TABLE campaignMessage ADD COLUMN why TEXT';
