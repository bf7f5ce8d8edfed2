// "چند درصد حقوقمونه؟", "چند درصدش میره پای اجاره؟", "منهای اجاره و قسط": what was told beside what is earned.
import { formatPercent } from '#core/model/format.ts';
import type { Reading } from '../reading.ts';
import type { Outcome, Spoken, Talk } from '../talk.ts';
import { figureTold, tells } from './figures.ts';
import { firstOf } from './roads.ts';
import { firstSum, has } from './told.ts';

/**
 * An intent in this set means the last answer was itself an income. ofWages steps aside then,
 * while shareOf and wagesLess act on nothing else, so the first road cannot compete with the other
 * two for a turn.
 */
const ofIncome = new Set(['earned', 'wages']);

/** "چند درصد حقوقمونه؟" */
function ofWages(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, amounts, counts, times, words } = reading;
  const isOfWage = has(reading, 'income') || words.some(({ word }) => /^(?:حقوق|درامد|درآمد)/.test(word));
  // Any piece that does not begin with the word for wages or income makes this a question about
  // something else, and the road is left.
  const isOther = pieces.some(({ said }) => !/^(?:حقوق|درآمد)/u.test(said));
  if (!has(reading, 'share') || !isOfWage || isOther || amounts.length + counts.length + times.length > 0) return;
  // After an income answer nothing is taken as told, since wages would otherwise be measured
  // against themselves. The wages are then not asked for either.
  const told = ofIncome.has(last.turn.intent ?? '') ? undefined : figureTold(talk);
  // The monthly wage is fetched by putting a question to the assistant itself, with no earlier
  // turns, so the talk so far cannot colour it.
  const whole = told && firstSum(talk, talk.askedAt([], 'حقوقمون چقدره ماهی'));
  if (!told || !whole) return;
  const { t, money, language } = talk.listener.basis;
  // With 30 million told and wages of 120 million, the share is 30 / 120 * 100 = 25 percent. A
  // whole of zero has already left above, so the division holds.
  const [share, part, all] = [formatPercent((told / whole) * 100, language), money.ofRials(told), money.ofRials(whole)];
  return tells(
    t(
      `${share}: ${part} از ${all} حقوق ماهانه.`,
      `${share}: ${part} of ${all} in monthly wages.`,
      `${share}: ${part} من ${all} رواتب شهرية.`,
    ),
    last,
  );
}

interface Part {
  readonly name: string;
  readonly rials: number;
}

/** What each of them costs a month; "قبض و برق" holds the electricity once. Undefined where one is unknown. */
function partsIn(talk: Talk, said: string): readonly Part[] | undefined {
  // Each name is asked about on its own, again without earlier turns. A missing sum becomes 0,
  // which the check below reads as unknown.
  const monthly = (name: string) => firstSum(talk, talk.askedAt([], `ماهی چقدر ${name} میدیم`)) ?? 0;
  const parts = said.split(/\s+و\s+/u).map((name) => ({ name, rials: monthly(name) }));
  // One unknown part gives up the whole list, because a sum without it would look complete.
  if (parts.some(({ rials }) => rials === 0)) return;
  // One part holds another if asking for both together costs no more than the dearer alone. Bills
  // 900 and electricity 400: if both together give 900, electricity is dropped; if they give 1300,
  // both stay. The strict comparison keeps a part from holding itself and two equal ones from
  // dropping each other.
  const holds = (one: Part, other: Part) =>
    one.rials > other.rials && monthly(`${one.name} و ${other.name}`) <= one.rials;
  return parts.filter((part) => !parts.some((one) => holds(one, part)));
}

/**
 * Takes everything after the preposition up to the closing question mark, so several things joined
 * by "و" arrive together and are split in partsIn.
 */
const ofShare = /(?:پای|برای|واسه|سر|به|رو)\s+(.+?)[؟?\s]*$/u;

/** "چند درصدش میره پای اجاره و قسط؟" after what is earned. */
function shareOf(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const isOfThat = reading.words.some(({ word }) => word === 'درصدش');
  // Either test failing leaves said undefined, and then the told figure is not looked up at all.
  const [, said] = isOfThat && ofIncome.has(last.turn.intent ?? '') ? (ofShare.exec(reading.text) ?? []) : [];
  const whole = said && figureTold(talk);
  if (!whole) return;
  const parts = partsIn(talk, said);
  if (!parts) return;
  const part = parts.reduce((sum, { rials }) => sum + rials, 0);
  const { t, money, language } = talk.listener.basis;
  const [share, spent, all] = [
    formatPercent((part / whole) * 100, language),
    money.ofRials(part),
    money.ofRials(whole),
  ];
  return tells(
    t(
      `حدود ${share}: ماهی ${spent} از ${all}.`,
      `About ${share}: ${spent} a month of ${all}.`,
      `نحو ${share}: ${spent} شهريًا من ${all}.`,
    ),
    last,
  );
}

/**
 * The sentence must open with a word for "minus", "without" or "after", at most one short lead-in
 * before it. The lazy capture leaves trailing words such as "چی" or "چقدر" out of the names.
 */
const lessThat =
  /^(?:و\s|خب\s|حالا\s)?(?:منهای|بدون|بی|بعد(?:\sاز)?|غیر(?:\sاز)?)\s(.+?)(?:\s(?:چی|چقد\S*|چند\S*|می\s?\u200c?مو?ا?ن\S*|می\s?\u200c?ش\S*))*[؟?.\s]*$/u;

/** "منهای اجاره و قسط" after both wages */
function wagesLess(talk: Talk, { text, times: spoken }: Reading, last: Spoken): Outcome | undefined {
  // The intent alone also covers other income, so the word for wages must stand in the last
  // question or in one it builds on.
  const isOfWages =
    ofIncome.has(last.turn.intent ?? '') && /حقوق/u.test([...last.turn.before, last.turn.question].join());
  const [, said] = (isOfWages && spoken.length === 0 && lessThat.exec(text)) || [];
  const whole = said && figureTold(talk);
  if (!whole) return;
  const parts = partsIn(talk, said);
  if (!parts) return;
  const { t, money } = talk.listener.basis;
  // Wages of 100 with rent 30 and instalments 20 leave 100 - (30 + 20) = 50. The same parts are
  // listed in the brackets, so a part dropped as held by another is neither subtracted nor named.
  const rest = whole - parts.reduce((sum, { rials }) => sum + rials, 0);
  const [left, all] = [money.ofRials(rest), money.ofRials(whole)];
  const each = parts.map(({ name, rials }) => `${name} ${money.ofRials(rials)}`).join(t('، ', ', ', '، '));
  return tells(
    t(
      `ماهی ${left} از ${all} می‌ماند (${each}).`,
      `${left} of ${all} is left a month (${each}).`,
      `يبقى ${left} من ${all} شهريًا (${each}).`,
    ),
    last,
  );
}

export const ofEarned = firstOf([ofWages, shareOf, wagesLess]);
