// From a sentence to what it is after. The chat, the office's test of a sentence and its evaluation all call this: it writes
// nothing, and shows which words said what and which nobody could use.
import type { FactBundle } from '#core/model/entity-ref.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import type { RecordType } from '#core/model/record.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { type Basis, basisFor } from '#server/features/plan/basis.ts';
import { type Household, householdOf } from '#server/people/household.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { together } from './follow-up.ts';
import type { Gist } from './gist/gist.ts';
import { withOwnGift } from './given-by-members.ts';
import { namesOf } from './household.ts';
import { isOwn } from './intents.ts';
import { polite } from './lexicon/read.ts';
import { type MeaningRow, meaningsFor } from './meanings.ts';
import { intentsOf } from './office.ts';
import { isPayee } from './payees.ts';
import { type Circumstances, Question, Unclear } from './question.ts';
import { type Hearing, type Reading, readSentence } from './reading.ts';
import { switchOf } from './switches.ts';
import { type Exclusion, exclusionOf, type Intent, type Likeness } from './taught.ts';
import type { Answer, Choose, Option } from './tool.ts';
import { isMending } from './tools/deeds/orders.ts';
import { plainlyTold, withNamesApart } from './tools/plainly-told.ts';
import { tools } from './tools.ts';
import { areOfTopic } from './topic-words.ts';
import { withoutAddress, withoutLater, withoutMemo, withoutRequest } from './words/address.ts';
import { withoutDoubt } from './words/doubt.ts';
import { formsOf } from './words/endings.ts';
import { isGivenName, isMansName } from './words/people.ts';
import { plainlyPut } from './words/phrasing.ts';
import { spelled, type Word } from './words/spelling.ts';

export interface Understood {
  readonly reading: Reading;
  /** The key of the intent that answers, or would if it could; null where nothing fits. */
  readonly key: string | null;
  /** By which road it was found. */
  readonly by: 'phrase' | 'words' | 'likeness' | null;
  readonly answer?: Answer;
  /** Several things fit: which one is meant has to be asked. */
  readonly choose?: Choose;
  /** What was said and is used by nobody: the reason to ask back, and what the office can teach. */
  readonly left: readonly string[];
  /** What kept an intent from answering. */
  readonly excluded: readonly Exclusion[];
  readonly near: readonly Likeness[];
}

export interface Listener {
  readonly basis: Basis;
  readonly hearing: Hearing;
  readonly subject: Circumstances['subject'];
  readonly story: FactBundle | null;
  readonly lastAbout: readonly string[];
  /** The first name of who speaks, where an account bears it. */
  readonly speaker: string;
  /** All whose accounts bear their names. */
  readonly members: readonly string[];
}

export const nowhere = { scope: '', entityId: '', label: '' };

/** Nothing changes while one question is answered, and most of it is asked for again and again. */
function readOnce(household: Household): Household {
  const known = new Map<string, readonly unknown[]>();
  return {
    ...household,
    recordsOf<T>(kind: string, type: RecordType<T>) {
      const found = (known.get(kind) as readonly T[] | undefined) ?? household.recordsOf(kind, type);
      known.set(kind, found);
      return found;
    },
  };
}

/** For one question, or the parts of it. */
export function listenTo(
  db: Database,
  person: Person,
  { subject = nowhere, story = null, lastAbout = [] }: Partial<Pick<Listener, 'subject' | 'story' | 'lastAbout'>> = {},
): Listener {
  const basis = basisFor(readOnce(householdOf(db, person)), Date.now());
  const { language, now } = basis;
  const accounts = basis.recordsOf('hesab-banki', HesabBanki);
  const isNamed = accounts.some(({ name }) => name.includes(person.firstName));
  const isToman = person.currencyId === tomanCurrencyId || !isHomeCurrency(person.currencyId);
  return {
    basis,
    hearing: { language, now, homeRials: isToman ? 10 : 1, names: namesOf(basis) },
    subject,
    story,
    lastAbout,
    speaker: isNamed ? person.firstName : '',
    members: accounts.flatMap(({ name }) => name.split(/\s+/).filter((word) => isGivenName(spelled(word)))),
  };
}

/** From there on a taught phrase is the same question. */
export const surely = 0.9;

interface Tried {
  readonly answer?: Answer;
  readonly choose?: Choose;
  readonly left: readonly string[];
}

const isDone = ({ answer, choose, left }: Tried) => (answer ?? choose) !== undefined && left.length === 0;

/** Runs the tool and looks what it left unused. */
function attempt(
  listener: Listener,
  reading: Reading,
  intent: Intent,
  row: MeaningRow | 'phrase' | 'phrase with names',
  chosen?: Option,
): Tried {
  const isTaught = typeof row === 'string';
  // What a phrase holds is explained by it, and names nothing.
  const circumstances = {
    ...listener,
    reading: row === 'phrase with names' ? { ...reading, pieces: [] } : reading,
    chosen,
  };
  const explained =
    isTaught || row.isWhole
      ? new Set(reading.heard.flatMap(({ marks }) => marks))
      : new Set([...row.explained, ...polite]);
  const question = new Question(circumstances, intent.args, explained);
  const isLearnt = ({ word }: Word) => formsOf(word).some((form) => intent.learnt?.has(form));
  const isAsking = tools[intent.tool]!.drafts !== true;
  for (const word of reading.unknown)
    if (isTaught || isLearnt(word) || (isAsking && isPayee(word, reading))) question.take(word);
  try {
    const answer = tools[intent.tool]!.answer(question);
    const { left } = question;
    const isWhole = !isTaught && row.isWhole;
    return answer ? { answer, left: isWhole ? [] : left, ...(answer.choose && { choose: answer.choose }) } : { left };
  } catch (error) {
    if (!(error instanceof Unclear)) throw error;
    // What nobody knows may be the very thing that would make it clear.
    const isChosen = chosen !== undefined || tools[intent.tool]!.drafts === true;
    return {
      choose: error.choose,
      left: isChosen || isTaught ? [] : reading.unknown.map(({ from, to }) => reading.text.slice(from, to)),
    };
  }
}

/** Without the name of the thing whose page it is asked on: that is known. */
const withoutSubject = (text: string, { label }: Listener['subject']) => (label ? text.replace(label, ' ') : text);

/** "با کارت خودم", and "من چی؟" after what somebody else spent. */
const myself =
  /(?<=(?:^|\s)(?:از|با|تو|توی)\s(?:کارت|حساب)\s)من(?=\s.*(?:چق|چند|چی|[؟?]))|(?<=[آا]خرین (?:واریز|برداشت)\S* (?:به|از) (?:کارت|حساب)\s)من(?!\p{L})|(?<=(?<!سیم[\u200c ]?)(?:کارت|حساب)\s)خودم(?!\p{L})|(?<=از حقوق\s)(?:خودم|من)(?!\p{L})|(?<=\sیا\s)من(?=\s*[؟?]?$)|(?<=^)من(?=\s(?:بیشتر|کمتر)\s.*خرج.*\sیا\s)|(?<=^(?:و |پس |ببخشید )?(?:مال |برای |واسه |حقوق )?)(?:من|خودم)(?=(?:\s(?:چی|چطور|چقدر|چقد))?(?:\sلطفا)?\s*[؟?]?$)|(?<=(?:خرج|خرجا|خرجای|خرج‌های|هزینه‌های)\s)(?:من|خودم)(?=\s)/u;

const husband = /(?<!\p{L})(?:شوهرم|همسرم|آقامون)(?!\p{L})/u;
const wife = /(?<!\p{L})(?:خانمم|خانومم|زنم|همسرم)(?!\p{L})/u;

/** "من بیشتر خرج می‌کنم یا امیر؟" */
const oneOfUs =
  /(?<=^|\s)من(?=\s(?:بیشتر|کمتر)\s.*\sیا\s|\sیا\s.*(?:بیشتر|کمتر)|\sو\s.*\s(?:کدوم|کدام))|(?<=(?:بیشتر|کمتر)\s.*\s)من(?=\sیا\s)/u;

/** "موجودی کارتم", "از حقوقم چقد مونده": what lies on the speaker's own card. */
const ownCard =
  /(?:(?<=(?:موجودی|از|تو|توی)\s)(?=کارت)|(?<=از\s)(?=حقوقم\sچق))(کارت|حقوق)م(?!\p{L}|\s(?:کم|کسر|رفت|برداشت))/u;

/** "از حقوقم زدم به خرج خونه", "پولشو از حقوقم دادم", "کفش ۲ تومن از حقوقم": the account on which the own wage lies. */
const ownWage =
  /(?<=(?:^|\s)از\s)(?:حقوقم?(?=\s(?:\S+\s){0,4}(?:زد|ریخت|گذاشت|انداخت|برد|فرستاد|کشید|منتقل|انتقال|واریز|بریز|بزن|بذار|بزار|بنداز|ببر|بفرست)\S*\s)|حقوقم(?=\s*[.،!]?$|\s(?:داد|خرید|پرداخت|حساب کرد|رفت)))/u;
/** "امیر با کارت خودش داد", "امیر چقدر از حقوقش خرج کرده" */
const theirCard = /(?<=(?:با|از)\s)(کارت|حساب|حقوق)(?:\s?خودش|ش)(?!\p{L})/u;

/** "به حسابم", "به کارت من" */
const toMine = /(?<=(?:^|\s)(?:به|تو|توی)\s)(کارت|حساب)(?:م|\s(?:من|خودم))(?=\s|$)/u;
const sending = /(?:^|\s)(?:زد|ریخت|فرستاد|داد|واریز کرد|منتقل کرد)(?=\s|$)/u;

const toHouse = /(?:^|\s)(?:به|تو|توی)\s(?:کارت|حساب)\s(?:خرج\s)?(?:خونه|خانه)(?=\s|$)/u;

/** "امیر از کارت خونه برداشت ریخت کارت خودش" */
const toTheirs = /(?<=(?:به|تو|توی|رو|ریخت|زد|گذاشت)\s)(کارت|حساب)\sخودش(?!\p{L})/u;

const onlyGiven =
  /^(?:(?:امروز|دیروز|دیشب|صبح) )?(?:به (\S+) ((?:[\d۰-۹]+|یه|یک|دو|سه|چهار|پنج|شش|ده)(?: (?:و نیم|تومن|تومان|میلیون|هزار))*) داد(م|یم)|((?:[\d۰-۹]+|یه|یک|دو|سه|چهار|پنج|شش|ده)(?: (?:و نیم|تومن|تومان|میلیون|هزار))*) داد(م|یم) به (\S+))\s*[.!]?$/u;
/** "به امیر ۲ تومن دادم": what one of the household gives the other is not spent. */
function givenAtHome(text: string, member: string): string | undefined {
  const [, to, sum, , behind, , toBehind] = onlyGiven.exec(text) ?? [];
  return (to ?? toBehind) === member ? `به حساب ${member} ${sum ?? behind} زدم` : undefined;
}

/** "امیر زد به حسابم ۵ تومن": from his account to that of who speaks. */
const betweenMembers = (text: string, member: string, speaker: string): string =>
  (member === speaker ? undefined : givenAtHome(text, member)) ??
  (text.startsWith(`${member} `) &&
  sending.test(text) &&
  ((speaker && member !== speaker && toMine.test(text)) || toHouse.test(text))
    ? `از حساب ${text.replace(toMine, `$1 ${speaker}`)}`
    : text.replace(theirCard, `$1 ${member}`).replace(toTheirs, `$1 ${member}`));

const read = new WeakMap<Listener, Map<string, Reading>>();

/** Each part of a sentence is read once, however many roads look at it. */
export function readFor(listener: Listener, text: string): Reading {
  const known = read.get(listener) ?? new Map<string, Reading>();
  read.set(listener, known);
  const reading = known.get(text) ?? readAnew(listener, text);
  known.set(text, reading);
  return reading;
}

const whichOfUs = /(?:کدوم[\s\u200c]?مون|کدام[\s\u200c]?(?:مان|یک از ما)|کدوم (?:یکی )?از ما)(?=\s(?:بیشتر|کمتر)\s)/u;

/** "شوهرم", "خانمم": the only other one who has an account. */
function withSpouse(text: string, { speaker, members }: Listener): string {
  const [other, ...more] = new Set(members.filter((name) => name !== speaker));
  if (!speaker || !other || more.length > 0 || text.includes(other)) return text;
  return text.replace(isMansName(spelled(other)) ? husband : wife, other);
}

/** "عروسم ماهی چقدر خرج آرایشگاه میکنه": who of the two that is. */
function withInLaws(text: string, { members }: Listener): string {
  const [man, woman] = [true, false].map((isMan) => members.find((name) => isMansName(spelled(name)) === isMan));
  return text
    .replace(/(?<!\p{L})عروس(?:م|مون|مان)(?!\p{L})/u, (said) => woman ?? said)
    .replace(/(?<!\p{L})داماد(?:م|مون|مان)(?!\p{L})/u, (said) => man ?? said);
}

/** "کدوممون بیشتر خرج می‌کنه": the two who have accounts. */
function withBoth(text: string, { members }: Listener): string {
  const [one, other, ...more] = new Set(members);
  return one && other && more.length === 0 ? text.replace(whichOfUs, `${one} یا ${other}`) : text;
}

function readAnew(listener: Listener, typed: string): Reading {
  const { subject, speaker, members, hearing } = listener;
  if (plainlyTold(typed)) return withNamesApart(readSentence(typed, hearing));
  const own = withoutDoubt(plainlyPut(withoutAddress(withoutLater(withoutRequest(withoutMemo(typed))))));
  const text = withOwnGift(withBoth(withInLaws(withSpouse(own, listener), listener), listener), members, speaker);
  const [member, ...others] = members.filter((name) => text.includes(name));
  const owned = member && others.length === 0 ? betweenMembers(text, member, speaker) : text;
  // Beside the own name "من" is somebody else.
  const isMine = speaker !== '' && !text.includes(speaker);
  const named = isMine
    ? owned
        .replace(myself, speaker)
        .replace(member ? oneOfUs : /(?!)/u, speaker)
        .replace(ownCard, `$1 ${speaker}`)
    : owned;
  const wage = `حقوق ${speaker}`;
  const said = isMine && !member && !named.includes(wage) ? named.replace(ownWage, wage) : named;
  return readSentence(withoutSubject(said, subject), hearing);
}

/** "می‌خواهم بدانم آیا می‌توانیم بخریم": there is nothing to write down. */
const onlyAsks =
  /(?<!\p{L})(?:آیا|هل|جا می\u200c?ش\p{L}*|(?:می\u200c?خوا(?:هم|م|ستم)|می خوا(?:هم|م)) (?:بدونم|بدانم))(?!\p{L})/u;

/** @param chosen what was meant, when that had to be asked */
export function understand(db: Database, listener: Listener, said: string | Reading, chosen?: Option): Understood {
  const reading = typeof said === 'string' ? readFor(listener, said) : said;
  const { intents, taught } = intentsOf(db);
  const near = taught.near(reading);
  const excluded: Exclusion[] = [];
  const isOn = { own: switchOf(db, 'assistant.layer.intent'), ofStaff: switchOf(db, 'assistant.layer.toolFirst') };
  const allowed = (key: string): Intent | undefined => {
    const intent = isOn[isOwn(key) ? 'own' : 'ofStaff'] ? intents.get(key) : undefined;
    const exclusion = intent && exclusionOf(intent, reading);
    if (exclusion) excluded.push(exclusion);
    return exclusion ? undefined : intent;
  };
  const found = { reading, near, excluded };

  const same = taught.sameAs(reading);
  const bySamePhrase = (): Understood | undefined => {
    const intent = same && allowed(same.key);
    if (!intent) return;
    // A name in the phrase is used like any other, where the tool knows it.
    const named = attempt(listener, reading, intent, 'phrase', chosen);
    const tried =
      isDone(named) || !same.holdsNames ? named : attempt(listener, reading, intent, 'phrase with names', chosen);
    return { ...found, ...tried, key: intent.key, by: 'phrase' };
  };
  const phrase = same?.holdsNames ? bySamePhrase() : undefined;
  if (phrase && isDone(phrase)) return phrase;

  const { categories, now, recordsOf } = listener.basis;
  const rules = reading.pieces.length > 0 ? recordsOf('recurring-transaction', RecurringTransaction) : [];
  const incomes = new Set(rules.flatMap(({ id, transactionType }) => (transactionType === 'daramad' ? id : [])));
  const isIncome = (id: string) => categories.get(id)?.type === 'daramad' || incomes.has(id);
  let closest: Understood | undefined;
  let nearly: Understood | undefined;
  const passedOver = new Set<string>();
  const rows = meaningsFor(reading, now, isIncome);
  const spare = (isSure = false): Understood | undefined => {
    const row = rows.find(({ isSpare }) => isSpare);
    const intent = row && allowed(row.key);
    const tried = intent && attempt(listener, reading, intent, row, chosen);
    if (!tried || !isDone(tried) || (isSure && !tried.answer?.action)) return;
    return { ...found, ...tried, key: row.key, by: 'words' };
  };
  for (const row of rows) {
    const intent = row.isLast || row.isSpare ? undefined : allowed(row.key);
    if (!intent) continue;
    const tried = attempt(listener, reading, intent, row, chosen);
    if (tried.answer?.action && onlyAsks.test(reading.text)) continue;
    const understood = { ...found, ...tried, key: row.key, by: 'words' as const };
    // "سوپر رو ببر رو هشت تومن": where the words left open how much, the records may tell.
    // "قبض برق رو اشتباهی زدم، پاکش کن" tells of no new bill.
    const isTold = tools[intent.tool]!.drafts !== true || /^record_/.test(row.key);
    const isOpen = !tried.answer || (isTold && isMending(reading));
    if (isDone(tried)) return isOpen && !chosen ? (spare(!tried.answer) ?? understood) : understood;
    const isPassable = areOfTopic(row.key, tried.left);
    if (tried.answer && !tried.choose && isPassable) nearly ??= { ...understood, left: [] };
    if (row.isFirst) continue;
    if (tried.answer && reading.unknown.length === 0) passedOver.add(row.key);
    if (!closest || tried.left.length < closest.left.length) closest = understood;
  }

  const without = same && !same.holdsNames ? bySamePhrase() : undefined;
  if (without && isDone(without)) return without;
  const [best] = near;
  if (best && best.score >= surely && reading.pieces.length === 0 && !passedOver.has(best.key)) {
    const intent = allowed(best.key);
    const tried = intent && attempt(listener, reading, intent, 'phrase', chosen);
    if (tried && isDone(tried)) return { ...found, ...tried, key: best.key, by: 'likeness' };
  }
  const meant = spare() ?? nearly;
  if (meant) return meant;
  const {
    answer: _,
    choose: __,
    ...unsure
  } = phrase ??
    closest ?? {
      ...found,
      key: null,
      by: null,
      left: reading.unknown.map(({ from, to }) => reading.text.slice(from, to)),
    };
  return unsure;
}

/** As one intent, where nothing is left over: for a question that goes on with one about the same thing. */
export function understandOnly(
  db: Database,
  listener: Listener,
  reading: Reading,
  key: string,
  args: Intent['args'] = { isSame: true },
): Understood | undefined {
  const intent = intentsOf(db).intents.get(key);
  const row = meaningsFor(reading, listener.basis.now, () => false).find((one) => one.key === key);
  if (!intent || !row || exclusionOf(intent, reading)) return;
  const tried = attempt(listener, reading, { ...intent, args }, row);
  return isDone(tried) ? { reading, near: [], excluded: [], ...tried, key, by: 'words' } : undefined;
}

/** As one intent, of a question that holds nothing but what decides it. */
export function understandGist(db: Database, listener: Listener, { key, of, reading }: Gist): Understood | undefined {
  const intent = intentsOf(db).intents.get(key);
  const tried =
    intent && attempt(listener, reading, { ...intent, args: { ...intent.args, ...(of && { of }) } }, 'phrase');
  return tried && isDone(tried) ? { reading, near: [], excluded: [], ...tried, key, by: 'words' } : undefined;
}

/** As one intent, whatever else it may mean: for who chose it. */
export function understandAs(
  db: Database,
  listener: Listener,
  said: readonly string[],
  key: string,
  chosen?: Option,
  args: Intent['args'] = {},
): Tried | undefined {
  const { now, language } = listener.basis;
  const intent = intentsOf(db).intents.get(key);
  const reading = said.map((text) => readFor(listener, text)).reduce((all, next) => together(all, next, now, language));
  return intent && attempt(listener, reading, { ...intent, args: { ...intent.args, ...args } }, 'phrase', chosen);
}
