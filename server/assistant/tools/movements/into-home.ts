// "امیر این ماه چقد ریخته به خرج خونه": what was moved to the account of the home is no expense, and tells who keeps it filled.
import { rialsOf } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import { isGivenName } from '../../words/people.ts';
import { thisMonth } from '../../words/times.ts';
import { lastMonths } from './stretches.ts';

/**
 * Kept as a string because it is put into a larger pattern twice, hence the doubled backslashes.
 * The lookahead keeps a longer word that merely begins with "خونه" from matching.
 */
const home = '(?:به|تو|توی|در) (?:حساب |کارت )?(?:خرج )?(?:خونه|خانه)(?!\\p{L})';
const put = '(?:ریخت|می[\\s\\u200c]?ریز|واریز)';
/**
 * Either order will do: the home before the verb or behind it.
 */
const asksForIt = new RegExp(`${home}.*${put}|${put}.*${home}`, 'u');
/** "از حقوق من بیشتر خرج خونه میشه یا امیر؟", "کی بیشتر خرج خونه رو میده" */
const whoGivesMore =
  /(?<!\p{L})(?:از حقوق|کی|کدوم(?:مون)?|کدام|چه کسی)\s.*(?:بیشتر|کمتر).*خرج (?:خونه|خانه)\S* (?:(?:رو|را) )?می[\s\u200c]?(?:د|ش|کش)|(?:کد[وا]م(?:مون|مان)?|یا)\s.*(?:بیشتر|کمتر).*می[\s\u200c]?(?:ریز|ذار|گذار|د).*خرج (?:خونه|خانه)/u;
/** "امیر از جیب خودش چقدر خرج خونه کرده" */
const fromPocket = /از جیب.*خرج (?:خونه|خانه)|خرج (?:خونه|خانه).*از جیب/u;
export const isOfHome = (text: string): boolean =>
  asksForIt.test(text) || whoGivesMore.test(text) || fromPocket.test(text);
/**
 * Words for "a month" ask for a mean, which is taken over this many months.
 */
const [aMonth, months] = [/(?<!\p{L})(?:ماهی|هر ماه|ماهانه|ماهیانه)(?!\p{L})/u, 6];

/**
 * Sums the transfers that went into the one account named after the home, from one payer or from
 * everybody, and lists the sources when there are several.
 */
export function intoHome(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, db, owner, now, language } = basis;
  const isHeld = whoGivesMore.test(reading.text);
  if (!isOfHome(reading.text) || reading.amounts.length > 0) return;
  const accounts = basis.recordsOf('hesab-banki', HesabBanki);
  // The account of the home is known by its name alone. With none or with two of them it is not
  // clear which is meant, and there is no answer.
  const own = accounts.filter(({ name }) => /خانه|خونه/u.test(name));
  const [account] = own;
  if (!account || own.length > 1) return;
  // A named time wins over the mean: "ماهی" beside a time is summed over that time and not
  // divided.
  const isMean = aMonth.test(reading.text) && reading.times.length === 0;
  const period = isMean ? lastMonths(basis, months) : (question.period ?? thisMonth(now, language));
  const said = reading.words.map(({ word }) => word).filter(isGivenName);
  // One whole word of the account's name must be a given name that was said, so "امیر" finds an
  // account called "حساب امیر".
  const payers = accounts.filter(({ name }) => name.split(' ').some((one) => said.includes(one)));
  // The source is only looked at when exactly one payer account was found and nobody is compared.
  // With two payers, or none, transfers from every account count.
  const moved = transactionsBetween(db, owner, period.from, period.to).filter(
    ({ hesabBankiId, hesabBankiMaghsadId }) =>
      hesabBankiMaghsadId === account.id && (isHeld || payers.length !== 1 || hesabBankiId === payers[0]!.id),
  );
  question.takeAll();
  // A transfer that has no value in rials adds nothing, and does not spoil the sum.
  const sumOf = (all: typeof moved) => all.reduce((sum, one) => sum + (rialsOf(one, basis.rates) ?? 0), 0);
  // The division is by all six months, also those without a transfer: 60,000,000 rials become
  // 10,000,000 a month. Head and lines both go through here, so they stay comparable.
  const shown = (rials: number) => money.ofRials(isMean ? Math.round(rials / months) : rials);
  const each = isMean ? t(' ماهی به‌طور میانگین', ' on average a month', ' شهريًا في المتوسط') : '';
  // Empty unless a single payer was picked out; the answer below also reads that as leave to list
  // the sources.
  const from =
    payers.length === 1 && !isHeld
      ? t(` از «${payers[0]!.name}»`, ` from “${payers[0]!.name}”`, ` من «${payers[0]!.name}»`)
      : '';
  const sum = shown(sumOf(moved));
  const head = t(
    `${period.name}${each} ${sum}${from} به «${account.name}» رفته است.`,
    `${period.name}${each}: ${sum} went${from} to “${account.name}”.`,
    `${period.name}${each}: انتقل ${sum}${from} إلى «${account.name}».`,
  );
  // One part for each source account, largest first, which the comparison below relies on. A
  // source that is not among the accounts gets an empty name.
  const parts = [...Map.groupBy(moved, ({ hesabBankiId }) => hesabBankiId)]
    .map(([id, all]) => ({ name: accounts.find((one) => one.id === id)?.name ?? '', rials: sumOf(all) }))
    .sort((a, b) => b.rials - a.rials);
  const [top, next] = parts;
  // With a single source there is nothing to compare, and only the head is said.
  const more =
    isHeld && top && next
      ? t(`از «${top.name}» بیشتر.`, `More from “${top.name}”.`, `من «${top.name}» أكثر.`)
      : undefined;
  return {
    text:
      from === '' && parts.length > 1
        ? [
            [more, head].filter(Boolean).join(' '),
            listed(parts.map(({ name, rials }) => `${name}: ${shown(rials)}`)),
          ].join('\n\n')
        : head,
    links: [{ title: account.name, route: `/app/accounts/${encodeURIComponent(account.id)}` }],
  };
}
