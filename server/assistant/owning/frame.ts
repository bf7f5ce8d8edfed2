// What a sentence about gold, a car or a home is after, as one frame: of what it speaks, what it wants to know, and when. A later
// sentence fills in what it names anew, and the rest stays.
import type { Basis } from '#server/features/plan/basis.ts';
import { isAccount, type Reading, type SpokenCount } from '../reading.ts';
import type { SpokenAmount } from '../words/amounts.ts';
import type { Period } from '../words/times.ts';
import { type Heard, type Sign, signsIn } from './signs.ts';
import { type Subject, subjectsIn } from './subjects.ts';

/** The first row wins whose signs are all there. "a/b" is one of them, "!a" none. */
const table = `
  upkeep    | car spending howMuch/list
  paidByTenant | tenant/rent/deposit came amount !howMuch !asked !own
  setWorth  | fixed price/worth put amount !howMuch
  fees      | fee price/worth/subject
  contract  | contract/tenant ends/when !rent
  contract  | contract !came !amount
  rent      | deposit howMuch/own !amount
  rent      | rent share subject
  rent      | rent came subject/tenant !howMuch !amount !opinion !or
  rent      | rent subject/tenant howMuch/came/list !amount !opinion !or
  opinion   | subject opinion sell/buy/or !covers
  opinion   | subject opinion !howMuch !sell !price
  opinion   | subject sell/buy or !howMuch !amount !gain
  opinion   | subject rises
  opinion   | subject buy asked !howMuch !amount !quantity !when !since !gain !sold !bought
  covers    | sell subject against/debts/loans/cheques
  covers    | sell subject covers/left/lacks amount
  brings    | sell subject howMuch/brings/worth !gain
  brings    | subject brings !traded howMuch !time
  buys      | amount subject quantity/buy/howMuch !gain !sell !fixed !sold
  premium   | premium subject
  soldGain  | fixed amount gain/cameAs
  gain      | subject gain !sell
  gain      | subject since rose
  gain      | subject since share
  gain      | subject ours/fixed rose !bought
  whenCost  | subject when bought
  cost      | subject bought howMuch/mean/unit/price !sell
  change    | subject rose traded
  change    | subject time share traded
  total     | wealth debts/loans/cheques/minus
  total     | all debts minus
  earlier   | wealth pastTime
  earlier   | own pastTime ahead !subject
  total     | wealth howMuch/all/worth !gain
  withCash  | subject cash howMuch/all
  listed    | own list price/worth
  listed    | wealth list
  worth     | subject many/ours/fixed howMuch/price/worth/all/put !cash
  worth     | subject own howMuch/quantity/worth
  worth     | subject quantity !amount
  price     | subject traded howMuch/price/unit/worth
  worth     | subject fixed price/worth/put !amount
`;

interface Need {
  readonly any: readonly string[];
  readonly isMissing: boolean;
}
const rows = table
  .trim()
  .split('\n')
  .map((line) => {
    const [want = '', needs = ''] = line.split('|').map((part) => part.trim());
    return {
      want,
      needs: needs
        .split(/\s+/)
        .map((need): Need => ({ any: need.replace('!', '').split('/'), isMissing: need.startsWith('!') })),
    };
  });

export interface Frame {
  readonly reading: Reading;
  readonly want: string | undefined;
  readonly subjects: readonly Subject[];
  /** "بدون طلا", "دلار رو حساب نکن" */
  readonly excluded: readonly Subject[];
  readonly heard: readonly Heard[];
  readonly signs: ReadonlySet<Sign>;
  /** Other than now. */
  readonly time: Period | undefined;
  readonly amounts: readonly SpokenAmount[];
  readonly counts: readonly SpokenCount[];
}

/** What was done is told, and what one might do asked about. */
const deeds: Readonly<Record<Sign, Sign>> = { sell: 'sold', buy: 'bought', got: 'took' };

const ofWorth = ['sell', 'sold', 'worth', 'price', 'gain', 'contract', 'tenant'];

const without = new Set(['بدون', 'جز', 'بجز', 'منهای', 'غیر', 'سوای', 'without', 'except']);
const notCounted = /^(?:نکن|نکنی|نکنیم|نیار|نذار|نشمار|بیخیال)$/;

/** Before it, or up to four words behind it and what is named beside it. */
const isExcluded = (words: Reading['words'], from: number, to: number): boolean =>
  [from - 1, from - 2].some((at) => without.has(words[at]?.word ?? '')) ||
  words.slice(to, to + 4).some(({ word }) => notCounted.test(word));

const isPresent = ({ kind, from, to }: Period, now: number) =>
  +from === 0 || (kind === 'day' && +from <= now && +to > now);

export function frameOf(basis: Basis, reading: Reading, categoryOf: (id: string) => string | undefined): Frame {
  const { words, times, amounts, counts, pieces, text } = reading;
  const heard = signsIn(words.map(({ word }) => word));
  const signs = new Set<Sign>();
  for (const { sign, isPast, isNot } of heard) {
    const deed = isPast ? deeds[sign] : undefined;
    if (!(deed && isNot)) signs.add(deed ?? sign);
  }
  // "خونه" is mostly where they live, and seldom the flat that they own.
  const isOfWorth = ofWorth.some((sign) => signs.has(sign));
  const all = subjectsIn(basis, reading).filter(({ isVague }) => !isVague || isOfWorth);
  // "دلار و طلا رو حساب نکن" leaves out both.
  const endOf = ({ to }: Subject) =>
    (words[to]?.word === 'و' ? all.find(({ from }) => from === to + 1)?.to : undefined) ?? to;
  const excluded = all.filter((one) => isExcluded(words, one.from, endOf(one)));
  const subjects = all.filter((one) => !excluded.includes(one));
  const add = (sign: Sign, is: boolean) => {
    if (is) signs.add(sign);
  };
  const ids = subjects.flatMap((one) => one.ids);
  const kinds = ids.map(categoryOf);
  const isInSubject = (from: number) => subjects.some((one) => from >= one.from && from < one.to);
  const { now } = basis;
  const [time] = times.map(({ period }) => period).filter((period) => !isPresent(period, now));
  add('subject', subjects.length > 0);
  add(
    'car',
    subjects.some(({ ids: own }) => own.some((id) => categoryOf(id) === 'car')),
  );
  add('many', ids.length > 1);
  add('ours', subjects.some(({ isOurs }) => isOurs) || signs.has('own'));
  add('traded', kinds.includes('traded'));
  add('fixed', kinds.includes('fixed') || kinds.includes('car'));
  add('time', times.length > 0);
  add('pastTime', time !== undefined && +time.from < now);
  add('asked', /[؟?]/.test(text));
  add(
    'or',
    words.some(({ word }) => word === 'یا' || word === 'ولا' || word === 'or'),
  );
  add(
    'amount',
    amounts.some(({ rials }) => rials !== null) || counts.some(({ unit, value }) => unit === '' && value > 9),
  );
  add(
    'against',
    pieces.some(
      (piece) =>
        !isInSubject(piece.from) &&
        !isAccount(reading, piece) &&
        [...piece.named, ...piece.parts].some(({ kind }) => ['cheque', 'plan', 'person', 'goal'].includes(kind)),
    ),
  );
  return {
    reading,
    want: excluded.length > 0 && !signs.has('wealth') ? undefined : wantOf(signs),
    subjects,
    excluded,
    heard,
    signs,
    time,
    amounts,
    counts,
  };
}

const wantOf = (signs: ReadonlySet<Sign>): string | undefined =>
  rows.find(({ needs }) => needs.every(({ any, isMissing }) => any.some((sign) => signs.has(sign)) !== isMissing))
    ?.want;

/** How the things of which one speaks are called among the signs. */
const ofSubjects = ['subject', 'traded', 'fixed', 'many'];

/** "الان چی، چند نوشتیم براش" asks anew of the same thing, "دلار چی" the same of another. */
export function goingOn(later: Frame, earlier: Frame): Frame {
  const isOther = later.subjects.length > 0;
  const signs = new Set([...later.signs, ...(isOther ? [] : ofSubjects.filter((sign) => earlier.signs.has(sign)))]);
  const want = isOther ? undefined : wantOf(signs);
  return {
    ...later,
    signs: want ? signs : new Set([...earlier.signs, ...signs]),
    want: later.want ?? want ?? earlier.want,
    subjects: isOther ? later.subjects : earlier.subjects,
    time: later.reading.times.length > 0 || want ? later.time : earlier.time,
  };
}
