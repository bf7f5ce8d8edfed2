// Which one is the largest, the smallest, the first or the last: of all records of a kind, or of those just told.
import type { TextTriple } from '#core/model/language.ts';
import { allDues, rialsOfDue, saysLate } from '../books/dues.ts';
import { type HeldKind, kindsSaid } from '../books/held.ts';
import { type Asked, formRows, type Row, type Tell } from '../form.ts';
import { answersIn, comparedIn, perPerson, quoted, summedBy } from '../just-told.ts';
import { listOf } from '../lists.ts';
import { unitAsked } from '../referring-words.ts';
import { dayOf, missing, unknown } from '../say.ts';
import { isAmong, tellingWords } from '../telling.ts';

const listsOf: Partial<Record<HeldKind, readonly string[]>> = {
  ...{ plan: ['loans.all'], cheque: ['cheques.given', 'cheques.got'], goal: ['goals.all'], budget: ['budgets.all'] },
  debt: ['owing.all', 'owed.all'],
};

/** What people call what they own. */
const owned = tellingWords('دارایی چیز وسیله سرمایه asset thing belonging possession شيء ممتلكات أصل أصول');

const parts = tellingWords('قسط اقساط أقساط installment instalment');
/** Of "سنگین‌ترین قسط" the single one counts, and not what is left of the loan. */
const isOfParts = ({ slots, form }: Asked): boolean =>
  !isByDay(form) && slots.marks.some(({ said }) => tellingWords(said).some((word) => isAmong(parts, word)));

const isByDay = (form: string): boolean => form === 'which.first' || form === 'which.last';

const listsCalled = (said: string): readonly string[] => [
  ...kindsSaid(said).flatMap((kind) => listsOf[kind] ?? []),
  ...(tellingWords(said).some((word) => isAmong(owned, word)) ? ['assets.all'] : []),
];

const rowsIn = ({ answerAs }: Asked, list: string): readonly Row[] => answerAs(list, []).facts?.rows ?? [];

const ofWhom = /(?<!\p{L})و?(?:who|whom|people|کیا?|کسی|مين|لمين|لمن)(?!\p{L})/iu;
/** "Loans, cheques, people: what do we owe?" is asked of all. */
export const asksWhom = (text: string): boolean => ofWhom.test(text) && !kindsSaid(text).includes('plan');
/** "What are our debts?", and then "which is the biggest?": a loan is one of them, unless it is asked to whom. */
const withLoans = (asked: Asked, rows: readonly Row[]): readonly Row[] =>
  asked.last?.form === 'owing.all' && !asksWhom(asked.text) ? [...rows, ...rowsIn(asked, 'loans.all')] : rows;

const isOver = /(?<!\p{L})(?:تموم|تمام|آزاد|end\p{L}*|finish\p{L}*|over|done|off|[تين]?خلص|[تي]نتهي)(?!\p{L})/iu;

/** Of a loan its next installment comes first, unless it is asked which one is over first. */
function timed(asked: Asked, row: Row): Row {
  if (row.kind !== 'plan') return row;
  if (isOver.test(asked.text)) return rowsIn(asked, 'loans.all').find(({ id }) => id === row.id) ?? row;
  const next = allDues(asked.basis).find(({ id, kind }) => kind === 'aghsat' && id === row.id);
  return next ? { ...row, day: next.date, part: rialsOfDue(asked.basis, next) } : row;
}

const debts = /(?<!\p{L})(?:debts?|بدهی\p{L}*|(?:ال)?(?:دين|ديون)\p{L}*)(?!\p{L})/iu;
const claims = /(?<!\p{L})طلب/u;
const others = /(?<!\p{L})(?:(?:به|از) (?:ما|من)|بهمو?ن?|to (?:us|me)|owed|لنا|[إا]لنا|لي)(?!\p{L})/iu;

/** "وام" tells of what; where nothing does, it is what the sentence sounds like, or what was just spoken of. */
function listsIn(asked: Asked): readonly (readonly Row[])[] {
  const { among, slots, told, last } = asked;
  // "The biggest cheque" may be one that we gave or one that comes to us, in the time just spoken of.
  const spoken = last?.form.startsWith('cheques.') ? last.marks : undefined;
  if (spoken && kindsSaid(asked.text).join() === 'cheque' && !isByDay(asked.form))
    return [listsOf.cheque!.flatMap((list) => asked.answerAs(list, spoken).facts?.rows ?? [])];
  const said = slots.marks.map((mark) => mark.said).join(' ');
  // "Our biggest debt" is none that others have.
  const isOwing = debts.test(said) && !others.test(asked.text);
  const isOwed = claims.test(asked.text);
  const called = isOwed ? ['owed.all'] : listsCalled(said).filter((list) => !(isOwing && list === 'owed.all'));
  // What is owned falls due on no day.
  const isFit = (list: string) =>
    called.length > 0 ? called.includes(list) : !isByDay(asked.form) || list !== 'assets.all';
  const likely = among.filter(isFit);
  const lists = likely.length > 0 ? likely : called;
  const before = called.length > 0 ? [] : comparedIn(told);
  // What is late has to be paid before all that was just told.
  const late = isByDay(asked.form) && last?.form.startsWith('due.') ? rowsIn(asked, 'due.late') : [];
  const isLate = (row: Row) => late.some(({ id, day }) => id === row.id && day === row.day);
  if (before.length > 1) return [[...late, ...withLoans(asked, before).filter((row) => !isLate(row))]];
  // "Debts?", and then "the biggest one?": all of that kind. Of cheques both those given and those that come in were told.
  if (lists.length === 0) {
    const list = last && listOf(last.form);
    const all = list?.startsWith('cheques') ? listsOf.cheque! : list ? [list] : [];
    const rows = all.flatMap((one) => rowsIn(asked, one));
    return [withLoans(asked, rows)];
  }
  return lists.map((list) => {
    // A loan is a debt, too.
    const isOfAllDebts =
      list === 'owing.all' && (called.length > 0 ? kindsSaid(said).includes('debt') : !asksWhom(asked.text));
    if (list === 'loans.all' && isOfParts(asked)) return rowsIn(asked, 'loan.size');
    return [...rowsIn(asked, list), ...(isOfAllDebts ? rowsIn(asked, 'loans.all') : [])];
  });
}

const named = ['plan', 'cheque', 'goal', 'person', 'asset', 'belonging'] as const;

/** "smallest loan" names none. */
const isOnlyKind = ({ slots }: Asked, said: string): boolean =>
  listsCalled(said).length > 0 && named.every((kind) => slots.named(said, kind).length === 0);

/** "باغ بیشتر می‌ارزه یا زمین": no others. Undefined where one of the names is not among them. */
function onlyNamed({ slots }: Asked, names: readonly string[], rows: readonly Row[]): readonly Row[] | undefined {
  const each = names.map((said) => {
    const ids = named.flatMap((kind) => slots.named(said, kind).map(({ id }) => id));
    return rows.filter(({ id }) => ids.includes(id));
  });
  if (each.some(({ length }) => length === 0)) return;
  // One alone is held against all others.
  return each.flat().length > 1 ? each.flat() : rows;
}

/** Of what is paid off, saved for or spent it is the rest that counts. */
const isRest = ({ kind }: Row): boolean => kind === 'plan' || kind === 'goal' || kind === 'budget';

/** What was just told of several loans were their installments, and not what is left. */
const isOfDues = ({ told }: Asked, row: Row): boolean =>
  /^(?:loans\.month|loan\.size|due\.)/.test(told[0]?.form ?? '') && comparedIn(told).includes(row);

function toldOf(asked: Asked, row: Row): string {
  const { basis, form } = asked;
  const { t, money } = basis;
  const { day, kind } = row;
  const part = isByDay(form) ? row.part : undefined;
  const rials = part ?? row.rials;
  const sum = rials === undefined ? '' : money.ofRials(Math.abs(rials));
  const told =
    sum && isRest(row) && part === undefined && !isOfParts(asked) && !isOfDues(asked, row)
      ? rials! < 0
        ? t(`${sum} بیشتر از سقف`, `${sum} over the limit`, `${sum} فوق الحد`)
        : t(`${sum} مانده`, `${sum} left`, `بقي ${sum}`)
      : sum;
  const at = day && (isByDay(form) || kind === 'cheque') ? dayOf(basis, day) : '';
  return (isByDay(form) ? [at, told] : [told, at]).filter(Boolean).join(t('، ', ', ', '، '));
}

const ends: Readonly<Record<string, (name: string) => TextTriple>> = {
  'which.most': (name) => [`از همه بیشتر ${name} است`, `Most of all ${name}`, `الأكثر ${name}`],
  'which.least': (name) => [`از همه کمتر ${name} است`, `Least of all ${name}`, `الأقل ${name}`],
  'which.first': (name) => [`از همه زودتر ${name} است`, `First comes ${name}`, `الأول ${name}`],
  'which.last': (name) => [`از همه دیرتر ${name} است`, `Last comes ${name}`, `الأخير ${name}`],
};

/** Debts to people stand there with loans. */
const asOwed = (row: Row): Row => (row.kind === 'person' && row.rials ? { ...row, rials: Math.abs(row.rials) } : row);

const dearest = /گر[او]ن|بزرگ|expensive|dear|pric|costl|big|larg|[أا]غلى|[أا]كبر/iu;

const which: Tell = (asked) => {
  const { basis, form } = asked;
  const { t } = basis;
  if (saysLate.test(asked.text)) return asked.answerAs(asked.last?.form === 'owed.all' ? 'owed.all' : 'due.late', []);
  // "Which month was the worst?"
  if (!isByDay(form) && unitAsked(asked.text) === 'months' && answersIn(asked.told).length < 2)
    return asked.answerAs('spent.months', asked.slots.in('when'));
  const names = asked.slots.all('what', 'what2', 'who', 'who2').filter((said) => !isOnlyKind(asked, said));
  const lists = listsIn(asked);
  const found = lists.map((list) => onlyNamed(asked, names, list)).find((list) => list !== undefined);
  const rows = isByDay(form) ? found?.map((row) => timed(asked, row)) : found;
  const called = names.join(t('، ', ', ', '، '));
  const others = lists[0]!.map(({ name }) => name);
  if (!rows) return unknown(basis, called, others);
  // A budget has no day: the one with the least left is used up first.
  const isTimed = isByDay(form) && rows.some(({ day }) => day);
  const isLowest = form === 'which.first' || form === 'which.least';
  // "کدومشون بیشتر گرفته؟": of payments all of one name, unless the dearest is asked for.
  const isOfNames = !isTimed && rows[0]?.kind === 'transaction' && !dearest.test(asked.text);
  const named = isOfNames ? summedBy(rows, ({ name }) => name).map((row): Row => ({ ...row, kind: 'sum' })) : [];
  const known = (isTimed ? rows : named.length > 1 ? named : perPerson(rows)).flatMap((row) => {
    const { rials = 0, day, kind } = row;
    if (isTimed) return day ? { row, value: +new Date(day) } : [];
    // What nobody has priced is not the cheapest; a budget may be used up.
    return kind === 'budget' ? { row, value: rials } : rials === 0 ? [] : { row, value: Math.abs(rials) };
  });
  const [first, ...behind] = known
    .toSorted((a, b) => (isLowest ? a.value - b.value : b.value - a.value))
    .map(({ row }) => row);
  if (!first) return missing(t('کدام‌ها را با هم مقایسه کنم؟', 'Which ones shall I compare?', 'أيّها أقارن؟'), 'what');
  const { rials, day, kind, name } = first;
  const [next] = behind;
  const further = next ? ` ${t('بعد از آن', 'Then', 'ثم')} ${quoted(asked, next)}: ${toldOf(asked, next)}.` : '';
  return {
    text: `${t(...ends[form]!(quoted(asked, first)))}: ${toldOf(asked, first)}.${further}`,
    facts: { ...(rials !== undefined && { rials }), ...(day && { day }), rows: [first, ...behind].map(asOwed) },
    // Of two times it is no thing that is spoken of: the question stays the same.
    ...(kind === 'sum' ? { isReckoned: true } : { own: [{ slot: kind === 'person' ? 'who' : 'what', said: name }] }),
  };
};

/** No sisters: the largest is seldom the first. */
const row = (form: string, label: TextTriple) =>
  formRows(form, { tell: which, key: 'find', uses: [], source: 'find_transactions', label });

export const whichForms = {
  ...row('which.most', ['کدام بیشتر است', 'Which is the most', 'أيّها الأكثر']),
  ...row('which.least', ['کدام کمتر است', 'Which is the least', 'أيّها الأقل']),
  ...row('which.first', ['کدام زودتر است', 'Which comes first', 'أيّها الأول']),
  ...row('which.last', ['کدام دیرتر است', 'Which comes last', 'أيّها الأخير']),
};
