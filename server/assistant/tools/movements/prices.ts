// Whether something costs more than it did: what is paid again and again for the same thing.
import { dayNumber } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { linkTo, titleOf } from './naming.ts';
import { type Entry, entriesOf, ever, type Query } from './query.ts';

const priceWords = /^(?:گرون|گران|ارزون|ارزان|اضافه|بالا|رشد|زیاد|تغییر|افزایش|بیشتر)/;

/** Undefined where amounts change with every purchase: there sums are compared. */
export function priceChange(question: Question, query: Query): Answer | undefined {
  const { basis, words, times } = { ...question.reading, basis: question.basis };
  const { t, money, now, language } = basis;
  if (!words.some(({ word }) => priceWords.test(word)) || query.picks.length !== 1) return;
  // "نسبت به پارسال": the last price of that time.
  const [time, ...others] = times;
  // "از سال گذشته تا امسال" begins with the first price of that time.
  const isSince = time?.period.kind === 'span' && +time.period.to > now && +time.period.from > 0;
  if (others.length > 0 || (time && +time.period.to > now && !isSince)) return;
  const entries = entriesOf(query, isSince ? time.period : ever(basis));
  const [last, before] = entries;
  if (!last || !before || last.rials !== before.rials) return;
  // The first payment of the present price, and the one before it.
  const isThen = ({ rials, transaction }: Entry) =>
    isSince
      ? transaction === entries.at(-1)!.transaction
      : time
        ? +new Date(transaction.tarikh!) < +time.period.to
        : rials !== last.rials;
  const at = entries.findIndex(isThen);
  const [since, old] = [entries[at - 1] ?? entries.at(-1)!, entries[at]];
  const [name, sum, day] = [
    titleOf(basis, last),
    money.ofRials(last.rials),
    formatJalaliDateShort(since.transaction.tarikh!, now, language),
  ];
  question.has('sum', 'does', 'list', 'when', 'previous', 'paid', 'gave');
  const links = [linkTo(query, ever(basis), entries)];
  if (time) question.take(time);
  const isRecent =
    old && old.rials !== last.rials && (isSince || dayNumber(now) - dayNumber(since.transaction.tarikh!) < 365);
  if (!isRecent)
    return {
      text: t(
        `نه، «${name}» از ${day} همان ${sum} است.`,
        `No, “${name}” has been ${sum} since ${day}.`,
        `لا، «${name}» ما زال ${sum} منذ ${day}.`,
      ),
      links,
    };
  const was = money.ofRials(old.rials);
  const change = Math.abs(last.rials - old.rials);
  const by = `${money.ofRials(change)}، ${formatPercent((change / old.rials) * 100, language)}`;
  const text =
    last.rials > old.rials
      ? t(
          `بله، «${name}» از ${day} ${sum} شده؛ پیش از آن ${was} بود (${by} بیشتر).`,
          `Yes, “${name}” has been ${sum} since ${day}; before that it was ${was} (${by.replace('،', ',')} more).`,
          `نعم، «${name}» صار ${sum} منذ ${day}؛ وكان قبلها ${was} (${by} أكثر).`,
        )
      : t(
          `نه، «${name}» از ${day} ارزان‌تر شده: ${sum}؛ پیش از آن ${was} بود.`,
          `No, “${name}” became cheaper on ${day}: ${sum}; before that it was ${was}.`,
          `لا، «${name}» صار أرخص منذ ${day}: ${sum}؛ وكان قبلها ${was}.`,
        );
  return { text, links };
}
