// The tables of buildings, which belong to all who own or rent a unit in them.

export const buildingTables = `
  CREATE TABLE building (id TEXT PRIMARY KEY, managerId TEXT NOT NULL, doc TEXT NOT NULL) STRICT;
  CREATE INDEX buildingOfManager ON building (managerId);
  CREATE TABLE buildingPart (
    id TEXT PRIMARY KEY,
    buildingId TEXT NOT NULL,
    kind TEXT NOT NULL,
    doc TEXT NOT NULL
  ) STRICT;
  CREATE INDEX partOfBuilding ON buildingPart (buildingId, kind);
  CREATE TABLE unitPerson (
    unitId TEXT NOT NULL,
    role TEXT NOT NULL,
    personId TEXT NOT NULL,
    PRIMARY KEY (unitId, role)
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX unitOfPerson ON unitPerson (personId);
  CREATE TABLE unitInvitation (
    id TEXT PRIMARY KEY,
    unitId TEXT NOT NULL,
    role TEXT NOT NULL,
    mobile TEXT NOT NULL,
    createdAt TEXT NOT NULL,
    isClaimed INTEGER NOT NULL DEFAULT 0,
    UNIQUE (unitId, role)
  ) STRICT;
  CREATE TABLE unitShare (
    id TEXT PRIMARY KEY,
    transactionId TEXT NOT NULL,
    unitId TEXT NOT NULL,
    mablagh INTEGER NOT NULL,
    payerType TEXT NOT NULL,
    status TEXT NOT NULL DEFAULT 'pending',
    payerId TEXT,
    paidAt TEXT
  ) STRICT;
  CREATE INDEX shareOfTransaction ON unitShare (transactionId);
  CREATE INDEX shareOfUnit ON unitShare (unitId);
  CREATE TABLE issuedCharge (
    chargeId TEXT NOT NULL,
    month TEXT NOT NULL,
    transactionId TEXT NOT NULL UNIQUE,
    issuedAt TEXT NOT NULL,
    PRIMARY KEY (chargeId, month)
  ) STRICT, WITHOUT ROWID;

  -- What is open follows the unit: whoever owns or rents it now owes it. What was paid stays with who paid.
  CREATE VIEW owedShare AS
    SELECT owed.*, (
      SELECT id FROM attachment
      WHERE owner = owed.payerUserId AND objectType = 'building_transaction_unit' AND objectId = owed.id
      ORDER BY number DESC LIMIT 1
    ) AS receiptId
    FROM (
      SELECT share.id, transactionId, unitId, mablagh, payerType, status, paidAt, buildingId,
        unit.doc ->> 'unitNumber' AS unitNumber,
        coalesce(
          payerId,
          (SELECT personId FROM unitPerson WHERE unitId = unit.id AND role = 'resident' AND payerType = 'tenant'),
          (SELECT personId FROM unitPerson WHERE unitId = unit.id AND role = 'owner')
        ) AS payerUserId
      FROM unitShare AS share JOIN buildingPart AS unit ON unit.id = unitId
    ) AS owed;
`;
