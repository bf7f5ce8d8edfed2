// What is asked of one cheque, loan or debt, whatever else is told beside it: what asks most exactly is looked for first.
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { listed } from '../../tool.ts';
import { sumOfDues } from '../due-query.ts';
import { askedBy, type Saying } from '../things/asked.ts';
import { lackingOnOwn } from './covered.ts';
import type { Entry } from './entries.ts';
import { payingAccounts } from './paying-accounts.ts';
import { setAsideFor } from './set-aside.ts';

/**
 * Looked up by the weekday of toJalali less one, so the order must stay as it is, with Saturday
 * first.
 */
const weekdays: readonly TextTriple[] = [
  ['شنبه', 'Saturday', 'السبت'],
  ['یکشنبه', 'Sunday', 'الأحد'],
  ['دوشنبه', 'Monday', 'الاثنين'],
  ['سه‌شنبه', 'Tuesday', 'الثلاثاء'],
  ['چهارشنبه', 'Wednesday', 'الأربعاء'],
  ['پنجشنبه', 'Thursday', 'الخميس'],
  ['جمعه', 'Friday', 'الجمعة'],
];

/**
 * A saying made up of one mark, with no words and no real place in the sentence. It lets factOf
 * put a question to the facts that nobody literally asked.
 */
const saying = (mark: string): Saying => ({ marks: new Set([mark]), from: 0, to: 0, said: [] });

/** What the thing tells when just that is asked of it. */
export function factOf({ thing }: Entry, ...marks: readonly string[]): string | undefined {
  // The facts are tried in their own order and the first one with a text wins. What askedBy gives
  // back must be as long as the list of marks: with "ends" and "when", a fact for which it gives
  // back only one is passed over. A fact that fits but has nothing to tell does not end the search
  // either.
  const sayings = marks.map(saying);
  for (const [asked, tell] of thing.facts) {
    const text = askedBy(asked, sayings)?.length === marks.length ? tell() : undefined;
    if (text) return text;
  }
}

function weekdayOf({ t, now, language }: Basis, { thing: { title }, day }: Entry): string | undefined {
  // Without a day there is nothing to say, and undefined lets toldOf go on to its later rows.
  if (!day) return;
  const [date, name] = [formatJalaliDateShort(day, now, language), t(...weekdays[toJalali(day).weekday - 1]!)];
  return t(
    `سررسید ${title} ${date} است، ${name}.`,
    `${title} is due on ${date}, a ${name}.`,
    `استحقاق ${title} في ${date}، ${name}.`,
  );
}

export function latenessOf(
  { t, now, language, money }: Basis,
  { thing: { title }, kind, isOpen, dues }: Entry,
): string | undefined {
  // The first due speaks for the entry: the date, the sum and the days of delay are all taken from
  // it, even where several installments are late.
  const [first] = dues;
  if (!isOpen || !first) return;
  // Above 0 only once the day has passed: three days after the due day gives 3, on the day itself
  // 0, the day before it -1. The last two are told as not late.
  const days = dayNumber(now) - dayNumber(first.date);
  const [date, sum] = [formatJalaliDateShort(first.date, now, language), money.own(first.amount, first.currencyId)];
  // Counts each due before today, while one that falls today is left out, in keeping with the days
  // above.
  const late = dues.filter((due) => dayNumber(due.date) < dayNumber(now)).length;
  // Only a loan is told with a count of installments. A cheque or a debt, and a loan with none
  // late, goes on to the plain answer below.
  if (kind === 'loan' && late > 0)
    return t(
      `${late} قسط از ${title} عقب افتاده است: ${sum}، ${date}، ${days} روز پیش.`,
      `${late === 1 ? '1 installment' : `${late} installments`} of ${title} ${late === 1 ? 'is' : 'are'} late: ${sum}, due ${date}, ${days === 1 ? '1 day' : `${days} days`} ago.`,
      `${late} أقساط متأخرة من ${title}: ${sum}، ${date}، قبل ${days} أيام.`,
    );
  return days > 0
    ? t(
        `${days} روز عقب افتاده است: سررسید ${title} ${date} بود، ${sum}.`,
        `It is ${days === 1 ? '1 day' : `${days} days`} late: ${title} was due on ${date}, ${sum}.`,
        `متأخر ${days} أيام: كان استحقاق ${title} في ${date}، ${sum}.`,
      )
    : t(
        `عقب نیفتاده است؛ سررسید ${title} ${date} است.`,
        `It is not late: ${title} is due on ${date}.`,
        `ليس متأخرًا؛ استحقاق ${title} في ${date}.`,
      );
}

/**
 * Undefined means that this one has nothing to tell, and whoever called it tries the next. An
 * answer must therefore not be an empty string, which is passed over in the same way.
 */
type Tell = (basis: Basis, entry: Entry) => string | undefined;
/**
 * Makes a Tell out of marks for the tables below. Several marks in one call must all be met by one
 * and the same fact; for a choice between facts, use either.
 */
const fact =
  (...marks: readonly string[]): Tell =>
  (_, entry) =>
    factOf(entry, ...marks);
/**
 * The order of the arguments is the order of preference: the first text found is the answer and
 * the rest are not run. Like fact, it is called while the tables are being built, so both have to
 * stand above them.
 */
const either =
  (...all: readonly Tell[]): Tell =>
  (basis, entry) => {
    for (const tell of all) {
      const text = tell(basis, entry);
      if (text) return text;
    }
  };

const wasPaid = either(fact('settled'), fact('paid'));
/**
 * What remains is preferred, and the whole sum is told only where the entry has no fact for the
 * rest.
 */
const left = either(fact('left'), fact('sum'));

/** "توش چقد هست الان؟": on the account from which it is paid. */
const balanceOf: Tell = (basis, { accountId }) => {
  const { accounts, balances } = booksFor(basis, basis.now);
  // The entry may have no account, or one that is not among these accounts. The fallbacks in the
  // next line only carry that case to the return, which then gives undefined. An account that is
  // there but has no balance in the books is told as 0.
  const held = accounts.find(({ id }) => id === accountId);
  const sum = basis.money.ofRials(balances.get(held?.id ?? '') ?? 0);
  return held && basis.t(`«${held.name}»: ${sum}.`, `“${held.name}”: ${sum}.`, `«${held.name}»: ${sum}.`);
};

/** "چک رضا بابت چیه؟": where nobody wrote that down, it is said. */
const reasonOf: Tell = ({ t, money }, entry) => {
  const { thing, noted, left, kind } = entry;
  // Without a note, the fact for the reason is asked of cheques only; for a loan or a debt just
  // the sentence about the missing note remains.
  const known = noted.size > 0 || kind === 'cheque' ? factOf(entry, 'reason') : undefined;
  // With a note the fact is the whole answer. For a cheque that goes out it is so even without
  // one, and if the fact is lacking too, undefined sends toldOf on to its next rows.
  if (noted.size > 0 || (kind === 'cheque' && entry.flow === 'out')) return known;
  const missing = t(
    `برای ${thing.title} (${money.ofRials(left)}) نوشته نشده که بابت چیست.`,
    `Nobody wrote down what ${thing.title} (${money.ofRials(left)}) is for.`,
    `لم يُكتب سبب ${thing.title} (${money.ofRials(left)}).`,
  );
  // A cheque that comes in without a note can get both sentences, what the fact tells and then
  // that no reason was written. An absent fact is dropped, so no stray space is left before the
  // second.
  return [known, missing].filter(Boolean).join(' ');
};

/** "رضا چقد داد چقد مونده" */
export const paidAndLeft: Tell = (basis, entry) =>
  entry.kind === 'debt'
    ? wasPaid(basis, entry)
    : [factOf(entry, 'paid', 'sum'), factOf(entry, 'left')].filter(Boolean).join(' ') || undefined;

/** "از کدوم حساب بدم که بعدش خالی نشه؟" */
const ableOf: Tell = (basis, entry) => {
  const {
    thing: { title },
    flow,
    accountId,
    dues: [next],
  } = entry;
  const { t, money } = basis;
  // Money that comes in needs no account to pay from, and without a due there is no sum to look
  // for.
  if (flow === 'in' || !next) return;
  // A cheque is not offered other accounts: first comes what lackingOnOwn has to say, and if that
  // is nothing, the account it is drawn on.
  if (entry.kind === 'cheque') return lackingOnOwn(basis, entry, next) ?? factOf(entry, 'account', 'which');
  const needed = sumOfDues(basis, [next]);
  const sum = money.ofRials(needed);
  // The first account is the one advised, and the others are only mentioned after it.
  const [best, ...others] = payingAccounts(basis, needed, accountId);
  // With no other account this is an empty string, which makes the second sentence fall away in
  // the filter below.
  const also = others.map((account) => `«${account.name}»`).join(t('، ', ', ', '، '));
  return best
    ? [
        t(
          `از «${best.name}» بده: ${money.ofRials(best.rials)} دارد و ${title} ${sum} است.`,
          `From “${best.name}”: it has ${money.ofRials(best.rials)}, and ${title} is ${sum}.`,
          `من «${best.name}»: فيه ${money.ofRials(best.rials)}، و${title} ${sum}.`,
        ),
        also && t(`در ${also} هم پولش هست.`, `The money is on ${also}, too.`, `والمال موجود أيضًا في ${also}.`),
      ]
        .filter(Boolean)
        .join(' ')
    : t(
        `پول ${title} (${sum}) در هیچ حسابی یکجا نیست.`,
        `No account holds the ${sum} for ${title}.`,
        `لا حساب فيه ${sum} لـ${title}.`,
      );
};

/** "چند قسط مانده و آخرین قسط کی است؟" */
const stepsAndEnd: Tell = (_, entry) =>
  [factOf(entry, 'stepsLeft'), factOf(entry, 'ends', 'when')].filter(Boolean).join(' ') || undefined;

/** "چندم میاد و چقدره؟" */
const dayAndSum: Tell = (basis, entry) =>
  entry.kind === 'cheque' ? factOf(entry, 'left') : either(fact('when'), fact('next'))(basis, entry);

/**
 * The pattern goes to askedBy as it stands, and tell is run only if the sayings meet it.
 */
type Row = readonly [needs: string, tell: Tell];

/** What nothing else in the app tells of one debt. */
const exactly: readonly Row[] = [
  ['aside aMonth sum', setAsideFor],
  ['weekday', weekdayOf],
  ['wholly sum !freed', fact('left')],
  ['lasts left/stepsLeft steps/howMany/count/stepsLeft', stepsAndEnd],
  ['lasts !paid !wasWhen', fact('ends', 'when')],
  ['confirm loans !amount', fact('stepsLeft')],
  ['returned !when !must', wasPaid],
  ['fate !cheques !sum !when', wasPaid],
  ['settled owed sum !left !cheques', paidAndLeft],
  ['loans when got/loanTaken/took !paid !must', fact('since')],
  ['settled cheques confirm !amount', wasPaid],
  ['left paid/gave/came sum !must !steps !stepsLeft !when', paidAndLeft],
  ['theirs left/sum !steps !gaveBack !paid !came', fact('left')],
  ['confirm onDay !amount', either(fact('when'), fact('next'))],
  ['confirm loans amount !left', fact('sum', 'aMonth')],
  ['confirm paid/gave/came/gaveBack !left', wasPaid],
  ['confirm steps left', fact('stepsLeft')],
  ['confirm', left],
  ['toGet sum !when', either(fact('next'), fact('left'))],
  ['accounts may/must/can/better !paid', ableOf],
  ['accounts better', ableOf],
  ['late since/steps/sum/count/howMany', latenessOf],
  ['late why', latenessOf],
  ['steps loans paid/gave/came !left !stepsLeft', fact('paid', 'howMany')],
  ['steps loans !paid !sum !left !stepsLeft', fact('stepsLeft')],
  ['fully paid/gave/came', fact('wholly')],
  ['fate cheques !sum !when', wasPaid],
  ['deducted or account', fact('account', 'which')],
  ['deducted !accounts !sum !which', wasPaid],
  ['freed', (basis, entry) => (entry.dues.length > 0 ? freedBy(basis, [entry]) : undefined)],
  ['begun', fact('since')],
  ['soFar', paidAndLeft],
  ['original sum !left !settled !when', either(fact('total'), fact('original'), fact('sum'))],
  ['theirs stepsLeft !paid', fact('stepsLeft')],
  ['toUs when/whenIs/planned', either(fact('next'), fact('when'))],
  ['either', either(fact('sum'), fact('left'))],
  ['monthDay loans', fact('monthDay')],
  ['inside', balanceOf],
  ['ofThat wasWhen !bank !lender', reasonOf],
  ['gotBack left', paidAndLeft],
  ['forWhat aMonth', fact('sum', 'aMonth')],
  ['forWhat !whose !lender !bank', reasonOf],
  ['late !loans !can', latenessOf],
  ['tardy', latenessOf],
  ['even', wasPaid],
  ['matched paid/gave/came/gaveBack !sum !when !accounts', wasPaid],
];

/**
 * All rows of the exact table come first, so a row added there also takes precedence here. Below
 * them the narrower questions stand before the broader: the row for a day together with a sum
 * comes before the one for a day alone, which would otherwise answer with the day and leave out
 * the sum.
 */
const asked: readonly Row[] = [
  ...exactly,
  ['lender/bank !paid', fact('lender')],
  ['why left/not', left],
  ['reason/whose/why !when !account', reasonOf],
  ['number', fact('number')],
  ['accounts', fact('account', 'which')],
  ['account/where which/where/list !balance !enough', fact('account', 'which')],
  ['steps/howMany/count paid/gave/came !left !stepsLeft', fact('paid', 'howMany')],
  ['howMany paid/gave/came left !when', fact('howMany', 'paid', 'left')],
  ['steps/howMany/count/stepsLeft', fact('stepsLeft')],
  ['ends future', fact('ends', 'when')],
  ['ends !paid', fact('ends', 'when')],
  ['cheques planned/dues came/collect/paid !sum !when !whenIs', wasPaid],
  ['when/planned/whenIs/dues sum !settled !ends', dayAndSum],
  ['when/planned/whenIs/dues !settled', either(fact('when'), fact('next'))],
  ['settled/collect/bounced/fate', wasPaid],
  ['sum paid/gave/came/gaveBack !must !left', fact('paid', 'sum')],
  ['late !can', latenessOf],
  ['left/owing/owed/wholly/sum/figure', left],
  ['paid/gave/came/gaveBack/notYet', wasPaid],
  // "رضا این هفته باید پول بده؟"
  ['must', either(fact('when'), fact('next'))],
];

export function toldOf(basis: Basis, entry: Entry, sayings: readonly Saying[], isExact: boolean): string | undefined {
  // With isExact only the exact table is searched, and a broad question such as a bare "must"
  // gives undefined.
  for (const [needs, tell] of isExact ? exactly : asked) {
    // A row that fits but tells nothing is not the end: the search goes on, and a later, broader
    // row may still answer.
    const text = askedBy(needs, sayings) ? tell(basis, entry) : undefined;
    if (text) return text;
  }
}

/** "یخچال و قرض‌الحسنه که تموم شن ماهی چقدر آزاد میشه؟" */
function freedBy(basis: Basis, entries: readonly Entry[]): string {
  const { t, money } = basis;
  // The first due of each entry stands for what it costs a month: with first dues of 3 and 5
  // million, 8 million are told as free. An entry without dues adds nothing.
  const sum = money.ofRials(
    sumOfDues(
      basis,
      entries.flatMap(({ dues }) => dues.slice(0, 1)),
    ),
  );
  const names = entries.map(({ name }) => `«${name}»`).join(t(' و ', ' and ', ' و'));
  return t(
    `با تمام شدن ${names} ماهی ${sum} آزاد می‌شود.`,
    `Once ${names} are paid off, ${sum} a month is free.`,
    `بعد سداد ${names} يتوفر ${sum} شهريًا.`,
  );
}

/**
 * The first pattern asks for days and the second for sums. toldOfPerson tries them in this order,
 * so where both fit, the days are told.
 */
const [ofDay, ofAll] = [
  'when/whenIs/planned/dues/or/sameDay !sum',
  'statement/account/owing/owed/left/list/how/sum/not',
];

/** "طلبمون از رضا بیشتره یا مینا" */
function whoMore({ t, money }: Basis, entries: readonly Entry[], sayings: readonly Saying[]): string | undefined {
  // "Owing" turns the question to those whom the speaker has to pay; otherwise those who have to
  // pay him are compared.
  const way = askedBy('owing', sayings) ? 'out' : 'in';
  // Entries of one person are added up before comparing: with 2 and 3 million of Reza's against 4
  // of Mina's, Reza comes first with 5. An entry without who is grouped by its name.
  const people = [
    ...Map.groupBy(
      entries.filter(({ flow, kind }) => flow === way && kind !== 'cheque'),
      ({ who, name }) => who ?? name,
    ),
  ]
    .map(([name, all]) => ({ name, rials: all.reduce((sum, { left: rials }) => sum + rials, 0) }))
    .toSorted((a, b) => b.rials - a.rials);
  const [most] = people;
  // One person alone cannot be compared, and undefined lets toldOfPerson go on to the plain list.
  if (!most || people.length < 2) return;
  const lines = listed(people.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`));
  return [t(`${most.name} بیشتر.`, `${most.name} more.`, `${most.name} أكثر.`), lines].join('\n\n');
}

/** "صورت حساب من با مینا", "مینا هفدهم بود یا بیستم؟": all that is open with one person. */
export function toldOfPerson(basis: Basis, entries: readonly Entry[], sayings: readonly Saying[]): string | undefined {
  // Settled entries are dropped here once, so the sums, names and lines below are of open ones
  // only.
  const open = entries.filter(({ isOpen }) => isOpen);
  if (askedBy('freed', sayings)) return freedBy(basis, open);
  const compared = askedBy('or more/less/most/least', sayings) ? whoMore(basis, open, sayings) : undefined;
  if (compared) return compared;
  const tell = askedBy(ofDay, sayings)
    ? either(fact('when'), fact('next'))
    : askedBy(ofAll, sayings)
      ? left
      : undefined;
  // An entry that has nothing to tell leaves no line. If neither pattern fits, or no entry has a
  // line, the function gives undefined and not an empty list.
  const lines = tell ? open.flatMap((entry) => tell(basis, entry) ?? []) : [];
  if (lines.length === 0) return;
  // "دو تا چک مدرسه و مبل روی هم چقدر میشه"
  const isOneWay = open.every(({ flow }) => flow === open[0]!.flow);
  const sum = basis.money.ofRials(open.reduce((all, entry) => all + entry.left, 0));
  // A sum is put on top only if it was asked for, there is more than one line and all entries go
  // the same way. With 3 million to come in and 2 to go out, 5 in all would be wrong, so only the
  // lines are told.
  const head = lines.length > 1 && isOneWay && askedBy('total', sayings);
  return head
    ? [basis.t(`روی هم ${sum}.`, `${sum} in all.`, `${sum} إجمالًا.`), listed(lines)].join('\n\n')
    : listed(lines);
}
