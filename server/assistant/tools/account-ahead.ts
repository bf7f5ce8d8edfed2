// "خرج خونه تا آخر ماه کم میاره؟", "۱۵ دی چند تو ملی میمونه": what one account will hold, by what leaves it and comes into it until then.
import { readBooks } from '#core/model/advice/figures.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { duesOf } from '#core/model/dues.ts';
import { addMonths, formatJalaliDateShort, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { accountsOf, linkTo } from './accounts.ts';
import { sumOfDues } from './due-query.ts';
import { yesOrNo } from './lasting.ts';

/**
 * Takes today's balance, adds the recurring income and subtracts the dues tied to this account up
 * to the last day asked about. Undefined means that no account could be settled on, or that
 * nothing is due to move on it.
 */
export function accountAhead(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  // "حساب امیر"
  const theirs = question.pieces.flatMap(({ parts }) => parts.filter(({ kind }) => kind === 'account'));
  // An account named outright goes first. One found only as a part of another name counts if it is
  // the single one; with two, choosing would be a guess.
  const named = question.named('account') ?? (theirs.length === 1 ? theirs[0] : undefined);
  const account = accountsOf(basis).find(({ id }) => id === named?.id);
  if (!account) return;
  // Periods that have already ended are dropped, since nothing can be foreseen for them.
  const periods = reading.times.map(({ period }) => period.ahead ?? period).filter(({ to }) => +to > now);
  // The end is exclusive. With no time said it is the first day of the next Jalali month.
  const end = periods[0]?.to ?? jalaliMonthStart(addMonths(yearMonthOf(now), 1));
  // One day back gives the last day that counts: a month of Dey ending at 1 Bahman is reckoned
  // until 30 Dey.
  const until = startOfDay(end, -1);
  for (const time of reading.times) question.take(time);
  // Not every kind of record has an account field, hence the check with "in". Dues that name no
  // account are left out of the reckoning.
  const own = duesOf(readBooks(booksFor(basis, now)), now, until).filter(
    ({ record }) => 'hesabBankiId' in record && record.hesabBankiId === account.id,
  );
  // Of incoming dues only the recurring ones count. Money expected from any other kind is not
  // relied on.
  const [out, wages] = [
    sumOfDues(
      basis,
      own.filter(({ flow }) => flow === 'out'),
    ),
    sumOfDues(
      basis,
      own.filter(({ flow, kind }) => flow === 'in' && kind === 'recurring'),
    ),
  ];
  if (out === 0 && wages === 0) return;
  const left = account.rials + wages - out;
  // The sign is told by the sentence, so the rest is made positive here. Rounding goes to whole
  // tomans: 1,234,567 rials become 1,234,570.
  const [goes, comes, rest] = [out, wages, Math.abs(left)].map((rials) => money.ofRials(Math.round(rials / 10) * 10));
  const day = formatJalaliDateShort(until, now, language);
  const { name, balance } = account;
  const changes = [
    out > 0 && t(`${goes} سررسید از آن می‌رود`, `${goes} is due from it`, `يُستحق منه ${goes}`),
    wages > 0 && t(`${comes} به آن می‌آید`, `${comes} comes into it`, `ويصله ${comes}`),
  ].filter(Boolean);
  const by =
    changes.length > 0
      ? t(
          ` و تا ${day} ${changes.join(' و ')}`,
          `, and until ${day} ${changes.join(' and ')}`,
          `، وحتى ${day} ${changes.join(' و')}`,
        )
      : '';
  // Exactly zero still counts as enough, here and in the yes or no below, so the two cannot
  // contradict each other.
  const sentence =
    left >= 0
      ? t(
          `؛ بدون خرج روزمره ${rest} در آن می‌ماند.`,
          `; without everyday spending ${rest} is left in it.`,
          `؛ ودون المصروف اليومي يبقى فيه ${rest}.`,
        )
      : t(
          `؛ بدون خرج روزمره هم ${rest} کم می‌آید.`,
          `; even without everyday spending ${rest} will be missing.`,
          `؛ وحتى دون المصروف اليومي سينقص ${rest}.`,
        );
  const head = yesOrNo(question, left >= 0);
  const text = t(`«${name}» ${balance} دارد`, `“${name}” holds ${balance}`, `في «${name}» ${balance}`);
  return { text: [head, `${text}${by}${sentence}`].filter(Boolean).join(' '), links: [linkTo(account)] };
}
