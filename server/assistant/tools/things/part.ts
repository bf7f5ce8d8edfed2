// What part of all that is owned something is, and whether something of that name is recorded at all.
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { Property } from '#core/model/records/property.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith } from './thing.ts';
import { partsOwned } from './without.ts';

/** "چند درصد پولمون دلاره", "چه سهمی از داراییمون طلاست" */
export function findPart({ basis, reading }: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, money, language } = basis;
  // Accounts count here beside assets and belongings, since a part of the whole may also lie at a
  // bank.
  const ids = new Set(
    reading.pieces.flatMap(({ named }) =>
      named.filter(({ kind }) => kind === 'asset' || kind === 'belonging' || kind === 'account').map(({ id }) => id),
    ),
  );
  // A time or an amount in the question makes it a different one, so only the plain question about
  // the share of something named goes on.
  if (saidWith(sayings, 'share').length === 0 || ids.size === 0 || reading.times.length + reading.amounts.length > 0)
    return;
  const parts = partsOwned(basis, [...ids]);
  // The parts that were asked about; the full list stays in `parts` as the whole they are measured
  // against.
  const own = parts.filter((part) => part.ids.some((id) => ids.has(id)));
  if (own.length === 0) return;
  const sumOf = (all: typeof parts) => all.reduce((sum, { rials }) => sum + rials, 0);
  // Both sums run over the same list, so the part can't fall outside the whole: 30 in a total of
  // 120 gives 25 percent.
  const [part, all] = [sumOf(own), sumOf(parts)];
  const [percent, sum] = [formatPercent((part / all) * 100, language), money.ofRials(part)];
  // Two parts of the same name are named once, while the sum above still counts both.
  const name = [...new Set(own.map((one) => `«${one.name}»`))].join(t('، ', ', ', '، '));
  const tell = () =>
    t(
      `${name} ${percent} همه‌ی دارایی‌ات است: ${sum}.`,
      `${name}: ${percent} of all you own, ${sum}.`,
      `${name}: ${percent} من كل ما تملك، ${sum}.`,
    );
  return {
    things: [
      {
        title: t('دارایی‌ها', 'Assets', 'الأصول'),
        route: '/app/daraei',
        facts: [['share ?share ?sum ?assets ?total ?own ?worth ?balance ?account ?all', tell]],
      },
    ],
    source: 'list_assets',
    said: reading.pieces,
  };
}

/**
 * A flat 365 days, with no regard for leap years.
 */
const yearMs = 365 * dayMs;

/** "از سرمایه‌گذاری‌هامون چقدر سود کردیم", "داراییمون تو یه سال چقدر رشد کرده" */
export function findGrowth({ basis, reading }: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, money, language, db, owner, now } = basis;
  const [time, ...times] = reading.times;
  const isAsset = ({ said }: Piece) => /^سرمایه/.test(said);
  // The whole is meant either by a saying about assets or by a piece that begins with the word for
  // investment, since that word can be read as a piece too.
  const isOfAll = saidWith(sayings, 'assets').length > 0 || reading.pieces.some(isAsset);
  // Gives up when a piece names something other than investments, when there is more than one
  // time, or when the time hasn't begun yet. With no pieces at all `every` is true, so a question
  // that only speaks of assets passes.
  if (!isOfAll || times.length > 0 || !reading.pieces.every(isAsset) || (time && +time.period.from >= now)) return;
  const isOfYear = saidWith(sayings, 'aYear').length > 0;
  const isAllTime = !time && !isOfYear;
  const held = belongings(db, owner, now);
  // By its own word the list of assets tells it.
  if (held.isEmpty || (isAllTime && reading.pieces.length === 0)) return;
  // A time that was named wins over the word for a year, and without either the count starts at
  // the first holding.
  const start = time ? +time.period.from : isOfYear ? now - yearMs : held.first;
  // The start is never earlier than the first holding: asked about a year when things have been
  // held for three months, the answer covers three months and names that day.
  const from = Math.max(start, held.first);
  const before = held.worthAt(from + 1).totalValue;
  const { value, profit, profitPercent } = held.portfolioAt(now);
  // What was put in meanwhile is no growth.
  const grown = value - before - held.addedBetween(from, now);
  // Since purchase, the portfolio's own profit is used. For a period it is the growth without new
  // money: worth 100 before and 180 now with 50 added gives 30, or 30 percent. Where nothing was
  // worth anything at the start, the percentage is 0 instead of a division by zero.
  const [gain, percent] = isAllTime
    ? [profit ?? 0, profitPercent ?? 0]
    : [grown, before > 0 ? (grown / before) * 100 : 0];
  const sum = money.ofRials(gain, { signed: true });
  // The sign is already on the sum, so the percentage goes without one.
  const share = formatPercent(Math.abs(percent), language);
  const day = formatJalaliDateShort(from, now, language);
  const tell = () =>
    isAllTime
      ? t(
          `دارایی‌هایت از خرید تا حالا ${sum} تغییر کرده (${share}).`,
          `Since you bought them your assets changed by ${sum} (${share}).`,
          `تغيّرت أصولك منذ الشراء بمقدار ${sum} (${share}).`,
        )
      : t(
          `دارایی‌هایت از ${day} تا حالا ${sum} تغییر کرده (${share}).`,
          `Since ${day} your assets changed by ${sum} (${share}).`,
          `تغيّرت أصولك منذ ${day} بمقدار ${sum} (${share}).`,
        );
  return {
    things: [
      {
        title: t('دارایی‌ها', 'Assets', 'الأصول'),
        route: '/app/daraei',
        facts: [['profit/compare ?profit ?compare ?sum ?aYear ?own ?more ?share ?assets', tell]],
      },
    ],
    source: 'list_assets',
    said: [...(time ? [time] : []), ...reading.pieces],
  };
}

/** "وام ازدواج داریم؟", "ویلا داریم؟": what there is instead. */
export function findMissing({ basis, reading }: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, recordsOf } = basis;
  const own = saidWith(sayings, 'own');
  const { words, unknown, pieces } = reading;
  // Only a real question passes, with a question mark or the opening word for "whether", and with
  // exactly one saying of owning, because its place marks where the name ends further down.
  if (own.length !== 1 || !/[؟?]|^آیا/.test(reading.text) || reading.times.length + reading.amounts.length > 0) return;
  // The order matters, as the first kind that is meant wins: loans before goals before property.
  // The names are functions so that only the records of the chosen kind are read.
  const kinds = [
    {
      isMeant: saidWith(sayings, 'loans').length > 0,
      route: '/app/aghsat',
      title: t('اقساط', 'Installments', 'الأقساط'),
      names: () => recordsOf('aghsat', Aghsat).map(({ title }) => title),
    },
    {
      isMeant: saidWith(sayings, 'goal').length > 0,
      route: '/app/hadaf',
      title: t('هدف‌ها', 'Goals', 'الأهداف'),
      names: () => recordsOf('hadaf', Hadaf).map(({ onvan }) => onvan),
    },
    {
      isMeant: words.some(({ word }) => real.test(word)),
      route: '/app/property',
      title: t('املاک', 'Property', 'العقارات'),
      names: () => recordsOf('property', Property).map((one) => one.title ?? one.propertyType),
    },
  ];
  const kind = kinds.find(({ isMeant }) => isMeant);
  // Besides the kind, something must be left that names the thing, but no more than two words or
  // pieces; a longer rest is a question of another sort.
  const rest = unknown.length + pieces.length;
  if (!kind || rest === 0 || rest > 2) return;
  const said = saidWith(sayings, 'loans', 'goal').flatMap((one) => one.said);
  // own[0].from counts words, while the `from` of a word counts characters. In "ویلا داریم؟" the
  // verb is word 1 and starts at character 5, so the slice from 0 to 5 is trimmed to "ویلا". This
  // relies on the name standing before the verb.
  const asked = reading.text.slice(words[0]!.from, words[own[0]!.from]!.from).trim();
  const names = kind.names().map((name) => `«${name}»`);
  const tell = () =>
    names.length > 0
      ? t(
          `«${asked}» ثبت نشده است. این‌ها هست: ${names.join('، ')}.`,
          `“${asked}” is not recorded. There are: ${names.join(', ')}.`,
          `«${asked}» غير مسجل. المسجل: ${names.join('، ')}.`,
        )
      : t(`«${asked}» ثبت نشده است.`, `“${asked}” is not recorded.`, `«${asked}» غير مسجل.`);
  return {
    things: [{ title: kind.title, route: kind.route, facts: [['own', tell]] }],
    source: 'list_assets',
    said: [...said, ...pieces, ...unknown],
  };
}
/**
 * Anchored at both ends, so it takes whole words only: a longer word that merely contains one of
 * these doesn't match.
 */
const real = /^(?:ویلا|ویلای|آپارتمان|اپارتمان|زمین|باغ|مغازه|ملک)$/;
