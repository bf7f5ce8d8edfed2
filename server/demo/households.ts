// The demo households: a family whose three years in the app reach up to today, and one with as many transactions as
// wanted. The family's life goes on at every start; what somebody changed in it stays.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { addPerson, editPerson, findPersonByMobile, type Person } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { findStored, listRecords, type StoredRecord } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { belongingsOf, type Household, ruleId } from './belongings.ts';
import { keepBuildings } from './buildings.ts';
import { shareGoals } from './goals.ts';
import { shareBills } from './groups.ts';
import type { Purse } from './habits.ts';
import { knowsItsWay } from './home.ts';
import { live, openingBalance, type Payment } from './life.ts';
import { keepReceipts } from './receipts.ts';
import { askSupport } from './support.ts';
import { inviteFriends } from './wallet.ts';

interface Progress {
  readonly since: string;
  readonly until: string;
  /** What it was given beside its records. */
  readonly given?: readonly string[];
  /** By id, when the family changed last what moves on. What the person took over is not among it any more. */
  readonly moved?: Readonly<Record<string, string>>;
}

/** Each is given once: what somebody removed stays away, and a family of before gets what is new. */
const gifts: Readonly<Record<string, (db: Database, mobile: string, household: Household) => void>> = {
  goals: shareGoals,
  bills: shareBills,
  receipts: (db, mobile, household) => keepReceipts(db, findPersonByMobile(db, mobile)!.id, household),
  friends: inviteFriends,
  support: askSupport,
  buildings: keepBuildings,
};

/** Given before anybody wrote it down. */
const firstGifts = ['goals', 'bills', 'receipts', 'friends'];

/** What changes with every payment, unless the person took it over. */
const movesOn = new Set(['aghsat', 'recurring-transaction']);

/** A payment is no edit of its loan, but the person took the loan over all the same. */
const changeOf = (kind: string, { updatedAt, editedAt }: StoredRecord) => (kind === 'aghsat' ? updatedAt : editedAt);

const yearsBefore = (date: Date, years: number) => new Date(date.getTime() - years * 365.25 * dayMs);

/** The family; gives the mobile number with which to sign in. */
export function provideFamily(db: Database): string {
  const mobile = '09120000000';
  db.transaction(() => {
    const until = new Date();
    const kept = progressOf(db, mobile);
    const person = kept ? findPersonByMobile(db, mobile)! : moveIn(db, mobile, yearsBefore(until, 3));
    const progress = kept?.value as Progress | undefined;
    const since = new Date(progress?.since ?? yearsBefore(until, 3));
    const household = householdOf(db, person, since, until, [...live(1, since, until)]);
    const isDue = ({ kind, id }: Change) => {
      const stored = findStored(db, person.id, kind, id);
      if (!stored || !movesOn.has(kind)) return !stored;
      const changed = changeOf(kind, stored);
      return progress?.moved ? progress.moved[id] === changed : changed <= kept!.updatedAt;
    };
    const lived = household.payments.filter(({ at }) => !progress || at > new Date(progress.until));
    changeRecords(
      db,
      person.id,
      lived.map((payment) => transactionOf(household, payment)),
    );
    const due = belongingsOf(household).filter(isDue);
    changeRecords(db, person.id, due);
    const has = progress ? (progress.given ?? firstGifts) : [];
    for (const [name, give] of Object.entries(gifts)) if (!has.includes(name)) give(db, mobile, household);
    const moved = due
      .filter(({ kind }) => movesOn.has(kind))
      .map(({ kind, id }) => [id, changeOf(kind, findStored(db, person.id, kind, id)!)]);
    const given = Object.keys(gifts);
    writeSetting(db, person.id, 'demo', { since, until, given, moved: Object.fromEntries(moved) });
  });
  return mobile;
}

/** Nothing for a number whose owner only signed in. */
function progressOf(db: Database, mobile: string) {
  const person = findPersonByMobile(db, mobile);
  return person && findSetting(db, person.id, 'demo');
}

/** A household with exactly so many transactions, as if several families had shared its accounts for ten years. */
export function provideCrowd(db: Database, transactions: number): string {
  const mobile = `0912${String(transactions).padStart(7, '0')}`;
  if (progressOf(db, mobile)) return mobile;
  db.transaction(() => {
    const until = new Date();
    const since = yearsBefore(until, 10);
    const payments: Payment[] = [];
    for (let seed = 1; payments.length < transactions; seed++) payments.push(...live(seed, since, until));
    payments.length = transactions;
    const person = moveIn(db, mobile, since);
    const household = householdOf(db, person, since, until, payments);
    changeRecords(
      db,
      person.id,
      payments.map((payment) => transactionOf(household, payment)),
    );
    writeSetting(db, person.id, 'demo', { since, until });
  });
  return mobile;
}

const accounts: Readonly<Record<Purse, object>> = {
  cash: { name: 'کیف پول نقدی', bank: '', noe: 'cash' },
  home: { name: 'خرج خانه', bank: 'melli', shomareCard: '6037991122334455', noe: 'card' },
  nargess: {
    name: 'حقوق نرگس',
    bank: 'mellat',
    shomareCard: '6104337788990016',
    noe: 'card',
    currencyId: tomanCurrencyId,
  },
  amir: { name: 'حقوق امیر', bank: 'saderat', shomareCard: '6037694455667786', noe: 'card' },
  saving: { name: 'پس‌انداز', bank: 'pasargad', shomareCard: '5022291011121314', noe: 'deposit' },
};

/** For the next journey, in dollars and not in what they are worth. */
const travelMoney = {
  name: 'دلارهای سفر',
  bank: '',
  noe: 'cash',
  currencyId: dollarCurrencyId,
  mojodiAvaliye: '0',
  mojodiAvaliyeArzi: '850',
};

const wants = new Set([
  'بیرون‌بر و رستوران',
  'رستوران',
  'کافه',
  'وسایل خانه',
  'آرایش و بهداشت',
  'تفریح و سفر',
  'سفر',
  'سینما و سرگرمی',
  'هدیه و مهمانی',
  'سرمایه‌گذاری',
]);

/** Nobody in the family has said yet whether these are needs. */
const undecided = new Set(['فرزند', 'پوشاک', 'کلاس', 'قسط و وام']);

/** Makes the number's owner a person with the family's accounts, who has answered the app's first questions. */
function moveIn(db: Database, mobile: string, since: Date): Person {
  const person = findPersonByMobile(db, mobile) ?? addPerson(db, mobile);
  editPerson(db, person.id, { firstName: 'نرگس', lastName: 'کاظمی', source: 'friend' });
  db.sql.run`UPDATE person SET createdAt = ${since.toISOString()} WHERE id = ${person.id}`;
  const changes: Change[] = [];
  const used = new Set(listRecords(db, person.id, 'transaction').map(({ doc }) => doc.hesabBankiId));
  for (const { id } of listRecords(db, person.id, 'hesab-banki')) {
    if (!used.has(id)) changes.push({ kind: 'hesab-banki', id, doc: null });
  }
  // What was paid on the first morning counts, too.
  const firstDay = startOfDay(since).toISOString();
  for (const [purse, account] of Object.entries(accounts)) {
    const doc = {
      ...account,
      mojodiAvaliye: String(openingBalance(purse as Purse, since) * 10),
      mojodiAvaliyeTarikh: firstDay,
    };
    changes.push({ kind: 'hesab-banki', id: idOf(person.id, purse), doc });
  }
  const travelDoc = { ...travelMoney, mojodiAvaliyeTarikh: firstDay };
  changes.push({ kind: 'hesab-banki', id: idOf(person.id, 'travel'), doc: travelDoc });
  for (const { id, doc } of listRecords(db, person.id, 'transaction-category')) {
    if (doc.type !== 'hazine' || undecided.has(doc.name as string)) continue;
    const isNeed = !wants.has(doc.name as string);
    changes.push({ kind: 'transaction-category', id, doc: { ...doc, isNeed, isNeedSetAt: since.toISOString() } });
  }
  changeRecords(db, person.id, changes);
  knowsItsWay(db, person.id);
  return person;
}

function householdOf(db: Database, { id: owner }: Person, since: Date, until: Date, payments: Payment[]): Household {
  const categories = new Map(listRecords(db, owner, 'transaction-category').map(({ id, doc }) => [doc.name, id]));
  return {
    id: (thing) => idOf(owner, thing),
    account: (purse) => idOf(owner, purse),
    category: (name) => categories.get(name),
    payments,
    since,
    until,
  };
}

function transactionOf(household: Household, payment: Payment): Change {
  const { at, category, due, from, key, title, to, toman, type } = payment;
  const day = new Date(at.getFullYear(), at.getMonth(), at.getDate());
  const doc = {
    mablagh: String(toman),
    currencyId: tomanCurrencyId,
    transactionType: type,
    tarikh: at.toISOString(),
    categoryId: household.category(category),
    hesabBankiId: household.account(from),
    ...(to && { hesabBankiMaghsadId: household.account(to) }),
    description: title,
    tags: [],
    includeInReport: type !== 'enteghal' && category !== 'سرمایه‌گذاری',
    ...(due?.rule && { recurringTransactionId: ruleId(household, due), recurringDueAt: day.toISOString() }),
    source: from === 'cash' ? 'manual' : 'sms',
  };
  return { kind: 'transaction', id: household.id(key), doc };
}
