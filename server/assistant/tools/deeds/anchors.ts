// "یه ماه قبل از تموم شدن قرارداد فردیس", "چک ۳۲ تومنی رو دو هفته زودتر": a day that is counted from that of something recorded.
import { startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import { Property } from '#core/model/records/property.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { wordsOf } from '../../words/spelling.ts';
import { timesIn } from '../../words/times.ts';
import { figuresIn } from './figures.ts';
import { formsSaid, type Held, heldBy, labelOf } from './held.ts';
import { isKindWord, kindsSaid } from './kinds.ts';
import type { Offset } from './offset.ts';

/** What the household noted of a home that is let: "قرارداد تا پایان خرداد است". */
const leasesOf = ({ recordsOf, now }: Basis): readonly Held[] =>
  recordsOf('property', Property).flatMap(({ id, title, description }) => {
    const [time] = timesIn(wordsOf(description ?? ''), now, 'fa');
    const end = time?.period.ahead?.to ?? time?.period.to;
    if (!end || +end <= now) return [];
    const [calls, route] = [wordsOf(title ?? '').map(({ word }) => word), '/app/daraei'];
    return [{ kind: 'lease', id, name: title ?? '', route, day: startOfDay(end, -1).toISOString(), calls }];
  });

/** As somebody would note it: "چک مبل فروشی". */
export const titleOfHeld = ({ kind, name }: Held, t: Texts): string =>
  /^(?:cheque|plan|lease)$/.test(kind) ? `${labelOf(kind, t)} ${name}` : name;

export interface Anchor {
  readonly held: Held;
  readonly day: Date;
  /** The words that name it. */
  readonly places: readonly number[];
}

const nothingElse = /^(?:از|به|تا|رو|را|سررسید|سررسیدش|موعد|موعدش|تاریخ|تموم|تمام|شدن|پایان|سر)$/;

/** The one record of which the sentence speaks; the next of several that come alike, such as two salaries. */
export function anchorIn({ basis, reading }: Question, offset?: Offset): Anchor | undefined {
  const { words, pieces } = reading;
  const all = [...heldBy(basis), ...leasesOf(basis)].filter(
    ({ day, isDone }) => day && !isDone && +new Date(day) > basis.now,
  );
  const isLeft = (at: number) => !offset?.said.has(at) && !nothingElse.test(words[at]!.word);
  const kinds = kindsSaid(words.flatMap(({ word }, at) => (isLeft(at) && !/^یادم/.test(word) ? [word] : [])));
  const sums = figuresIn(reading, { from: 0, to: words.length }).flatMap(({ meant }) => meant);
  const placesOf = ({ calls, id }: Held) =>
    words.flatMap(({ word }, at) => {
      const isNamed = pieces.some(
        ({ from, to, named, parts }) => at >= from && at < to && [...named, ...parts].some((one) => one.id === id),
      );
      return isLeft(at) && (isNamed || formsSaid(word).some((form) => calls.includes(form))) ? [at] : [];
    });
  const weighed = all
    .filter(({ kind }) => kinds.length === 0 || kinds.includes(kind))
    .map((held) => {
      const places = placesOf(held);
      const isSum = kinds.length > 0 && held.rials !== undefined && sums.includes(held.rials);
      return { held, places, weight: places.length + (isSum ? 0.5 : 0) };
    });
  const most = Math.max(0, ...weighed.map(({ weight }) => weight));
  const found = most > 0 ? weighed.filter(({ weight }) => weight === most) : [];
  const [first, ...others] = found.toSorted((a, b) => Date.parse(a.held.day!) - Date.parse(b.held.day!));
  if (!first || (others.length > 0 && found.some(({ held }) => held.kind !== 'rule'))) return;
  const beside = words.flatMap(({ word }, at) => (nothingElse.test(word) || isKindWord(word) ? [at] : []));
  return { held: first.held, day: new Date(first.held.day!), places: [...first.places, ...beside] };
}

export const shifted = (day: Date, { days, months }: Offset): Date =>
  startOfDay(months ? addJalaliMonths(day, months) : day, days);
