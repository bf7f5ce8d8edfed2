// Of what is paid again and again: its day of the month and the next one.
import { readBooks } from '#core/model/advice/figures.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { duesOf } from '#core/model/dues.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere } from './thing.ts';

const farAhead = 370;

export function findRule(question: Question, _: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const { t, now, language, money } = basis;
  const { ids, pieces, isSure } = namedHere(question, 'rule');
  if (ids.size !== 1 || !isSure) return;
  const next = duesOf(readBooks(booksFor(basis, now)), now, startOfDay(now, farAhead)).find(
    ({ kind, id, flow }) => kind === 'recurring' && ids.has(id) && flow === 'out',
  );
  if (!next) return;
  const { title } = next;
  const [day, ofMonth] = [formatJalaliDateShort(next.date, now, language), toJalali(next.date).day];
  const sum = money.own(next.amount, next.currencyId);
  const facts: readonly Fact[] = [
    [
      'monthDay ?aMonth ?must ?may',
      () =>
        t(
          `«${title}» روز ${ofMonth} هر ماه است.`,
          `“${title}” is due on day ${ofMonth} of each month.`,
          `«${title}» في اليوم ${ofMonth} من كل شهر.`,
        ),
    ],
    [
      `ends${question.args.isSame ? '/when' : ''} ?when ?ends ?must ?next !paid !last !bought !came !got !does`,
      () =>
        t(
          `«${title}» بعدی ${day} است: ${sum}.`,
          `The next “${title}” is on ${day}: ${sum}.`,
          `«${title}» القادم في ${day}: ${sum}.`,
        ),
    ],
  ];
  return { things: [{ title: title ?? '', route: '/app/recurring', facts }], source: 'list_recurring', said: pieces };
}
