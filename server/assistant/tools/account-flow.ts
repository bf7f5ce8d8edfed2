// "گردش حساب ملت این ماه": what came into an account and what left it, moves between the own accounts included.
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../question.ts';
import { type Answer, listed } from '../tool.ts';
import { isAhead, thisMonth } from '../words/times.ts';
import { accountsOf, linkTo, namedAccounts } from './accounts.ts';
import { lineOf } from './movements/lists.ts';
import { ever } from './movements/query.ts';

/**
 * Caps each printed list as well as the transactions that a follow-up question can refer to.
 */
const mostShown = 6;

/** "گردش حساب ملت فقط برداشت": whether only what came in is asked for, or only what left it. */
function onlyOneSide(text: string): boolean | undefined {
  const [out, into] = [/(?<!\p{L})برداشت/u, /(?<!\p{L})واریز/u].map((side) => side.test(text));
  // Naming both sides, or neither, asks for the whole flow. Otherwise true stands for what came in
  // and false for what left.
  return out === into ? undefined : into;
}

/**
 * Gathers every transaction that touches the account in the period, parts them into two sides, and
 * tells one side or both. Undefined is returned when no account is found or the period lies ahead.
 */
export function accountFlow(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, db, owner, now, language } = basis;
  const [named] = namedAccounts(question);
  const isOfSavings = !named && question.has('savings');
  // For savings without a name the first deposit account is taken. Since accountsOf sorts by
  // worth, that is the largest one.
  const account = accountsOf(basis).find(({ id, noe }) => (isOfSavings ? noe === 'deposit' : id === named?.id));
  const period = question.period ?? thisMonth(now, language);
  if (!account || isAhead(period, now)) return;
  // A transfer comes in when this account is its target. The test for income does not look at the
  // account, so it holds only for transactions that movedIn has already narrowed down.
  const comesIn = ({ transactionType, hesabBankiMaghsadId }: Transaction) =>
    transactionType === 'daramad' || hesabBankiMaghsadId === account.id;
  // Both ends are compared, so that a transfer shows up whether the account sent or received it.
  const movedIn = ({ from, to }: typeof period) =>
    transactionsBetween(db, owner, from, to).filter(
      ({ hesabBankiId, hesabBankiMaghsadId }) => hesabBankiId === account.id || hesabBankiMaghsadId === account.id,
    );
  const moved = movedIn(period);
  // A transaction whose worth in rials cannot be found counts as zero: it stays in the list but
  // adds nothing to the sum.
  const worth = (one: Transaction) => rialsOf(one, basis.rates) ?? 0;
  const told = (transaction: Transaction) =>
    lineOf(basis, { transaction, rials: worth(transaction), isOutside: false });
  const { name, balance } = account;
  // This is the balance of today, even when the period asked about is long past.
  const held = t(`الان ${balance} دارد.`, `It holds ${balance} now.`, `رصيده الآن ${balance}.`);
  const about = { about: moved.slice(0, mostShown).map(({ id }) => id), links: [linkTo(account)] };
  if (moved.length === 0) {
    // The first one found is told as the latest movement, which rests on transactionsBetween
    // giving the newest first.
    const [last] = movedIn(ever(basis));
    const none = t(
      `${period.name} چیزی به «${name}» نیامده و از آن نرفته است.`,
      `${period.name}: nothing came into “${name}” or left it.`,
      `${period.name}: لم يدخل شيء إلى «${name}» ولم يخرج منه.`,
    );
    const before = last && t('آخرین بار', 'The last time', 'آخر مرة');
    return { text: [none, held, last && `${before}: ${told(last)}.`].filter(Boolean).join(' '), ...about };
  }
  // Each transaction lands on exactly one side. Income of 5 million, a transfer in of 2 and a
  // purchase of 1 give 7 million in and 1 out.
  const sides = [moved.filter(comesIn), moved.filter((one) => !comesIn(one))] as const;
  const [came, went] = sides.map((all) => money.ofRials(all.reduce((sum, one) => sum + worth(one), 0)));
  /** Of many the largest tell more than the last. */
  const linesOf = (all: readonly Transaction[]) =>
    listed((all.length > mostShown ? all.toSorted((a, b) => worth(b) - worth(a)) : all).slice(0, mostShown).map(told));
  // The heading speaks of the largest under the same condition by which linesOf sorts by worth.
  // Change both together.
  const headOf = (all: readonly Transaction[], isIn: boolean) => {
    const side = isIn ? t('آمده', 'Came in', 'دخل') : t('رفته', 'Went out', 'خرج');
    return all.length > mostShown ? t(`${side}، بزرگ‌ترین‌ها:`, `${side}, the largest:`, `${side}، الأكبر:`) : `${side}:`;
  };
  const onlyIn = onlyOneSide(question.reading.text);
  // Compared with undefined, because false is a real answer here: only what left.
  if (onlyIn !== undefined) {
    const all = sides[onlyIn ? 0 : 1];
    const one = onlyIn
      ? t(
          `${period.name} ${came} به «${name}» آمده است. ${held}`,
          `${period.name}: ${came} came into “${name}”. ${held}`,
          `${period.name}: دخل ${came} إلى «${name}». ${held}`,
        )
      : t(
          `${period.name} ${went} از «${name}» رفته است. ${held}`,
          `${period.name}: ${went} left “${name}”. ${held}`,
          `${period.name}: خرج ${went} من «${name}». ${held}`,
        );
    // Something moved in the period, or the answer would have been given above, yet the side asked
    // for can still be empty.
    const none = onlyIn
      ? t(
          `${period.name} چیزی به «${name}» نیامده است. ${held}`,
          `${period.name}: nothing came into “${name}”. ${held}`,
          `${period.name}: لم يدخل شيء إلى «${name}». ${held}`,
        )
      : t(
          `${period.name} برداشتی از «${name}» ثبت نشده است. ${held}`,
          `${period.name}: nothing left “${name}”. ${held}`,
          `${period.name}: لم يخرج شيء من «${name}». ${held}`,
        );
    return { text: all.length > 0 ? `${one}\n\n${linesOf(all)}` : none, ...about };
  }
  const head = t(
    `${period.name} ${came} به «${name}» آمده و ${went} از آن رفته است. ${held}`,
    `${period.name}: ${came} came into “${name}”, and ${went} left it. ${held}`,
    `${period.name}: دخل ${came} إلى «${name}» وخرج منه ${went}. ${held}`,
  );
  // A side without transactions gets no heading. Position 0 is what came in, as in the pair above.
  const parts = sides.flatMap((all, at) => (all.length > 0 ? [headOf(all, at === 0), linesOf(all)] : []));
  return { text: [head, ...parts].join('\n\n'), ...about };
}
