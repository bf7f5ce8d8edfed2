// What lies on accounts, and which of them is used most.
import { countedIn } from '#core/model/account-balance.ts';
import type { AnswerLink } from '#core/model/assistant-cards.ts';
import { isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import { CurrencyRate } from '#core/model/records/currency-rate.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { assets as market } from '#server/features/market/assets.ts';
import { currencyRateKind } from '#server/features/market/rates.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { entityOf, everybody, listRecords } from '#server/store/records.ts';
import type { Named } from '../household.ts';
import { meaningsOf } from '../lexicon/same-words.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { type Word, wordsOf } from '../words/spelling.ts';
import { isAhead, thisMonth } from '../words/times.ts';
import { agreementOf, banksOf } from './account-facts.ts';
import { changedSince, earlier } from './earlier-money.ts';

/**
 * Gives each account its worth in rials and a balance ready to be read, the richest first. Others
 * rely on that order: balances takes the first as the most and the last as the least.
 */
export function accountsOf(basis: Basis) {
  const { t, money } = basis;
  const { accounts, balances: worth } = booksFor(basis, basis.now);
  return accounts
    .map((account) => {
      // An account for which the books have no balance counts as zero.
      const rials = worth.get(account.id) ?? 0;
      const foreign =
        countedIn(account) === rialCurrencyId ? null : money.own(account.mojodiArzi ?? 0, account.currencyId);
      const text = money.ofRials(rials);
      const balance = foreign
        ? t(`${foreign}، به ارزش ${text}`, `${foreign}, worth ${text}`, `${foreign} بقيمة ${text}`)
        : text;
      const { id, name, currencyId, noe } = account;
      // An ordinary account below zero hints at a first balance that was never recorded. A credit
      // account may rightly be there.
      return { id, name, noe, currencyId, rials, balance, isMissingStart: rials < 0 && noe !== 'credit' };
    })
    .sort((a, b) => b.rials - a.rials);
}

/** Accounts have a page each, and none for all of them. */
export const linkTo = ({ id, name }: { readonly id: string; readonly name: string }): AnswerLink => ({
  title: name,
  route: `/app/accounts/${encodeURIComponent(id)}`,
});
/**
 * Limits the links under the list of all accounts. Accounts that were asked for by name are all
 * linked.
 */
export const mostLinks = 3;

/** "پول نقد تو خونه" lies in the purse, and on no account of the home. */
export function namedAccounts(question: Question): readonly Named[] {
  // The piece that says cash, provided that it also touches the name of an account.
  const cash = question.pieces.find(
    ({ said, parts, named }) => isCash(said) && [...named, ...parts].some(isAccountName),
  );
  // Other pieces that name accounts. When there are some, the cash piece does not decide alone.
  const rest = question.pieces.filter((piece) => piece !== cash && piece.named.some(isAccountName));
  // "پول نقد و حساب‌ها روی هم"
  // "پول نقدمون تو بانک": what lies there is in no purse.
  const isOfBanks = rest.length === 0 && ofBanks.test(question.text);
  // Cash together with banks, or with all accounts in total, asks about everything and not about
  // the purse.
  const isAll = cash !== undefined && (isOfBanks || (question.has('account') && question.has('total', 'all')));
  if (isAll) for (const piece of question.pieces) question.take(piece);
  // An empty list means that no single account is meant, and balances then tells about all of
  // them. The pieces were taken first so that the word for cash is not left over.
  if (isAll) return [];
  // When cash is the only thing named, the general lookup is skipped, and the account is read from
  // the cash piece itself further down.
  const named = cash && rest.length === 0 ? [] : question.allNamed('account');
  if (named.length === 0 && !cash && purse.test(question.text)) return purseOf(question.basis);
  if (!cash || rest.length > 0) return named;
  for (const piece of question.pieces) question.take(piece);
  // One piece may carry several accounts, as names or as parts. Names come first, and only one
  // account is kept.
  return [...cash.named, ...cash.parts].filter(isAccountName).slice(0, 1);
}
const ofBanks = /بانک|\bbanks?\b|بنك|البنوك|بنوك/iu;
/** "کیف پولم چقد مونده", "تو کیفم چی هست" */
const purse = /کیف\s?پول(?:م|مون|مان)?(?!\p{L})|(?<!\p{L})توی? کیف(?:م|مون|مان)(?!\p{L})/u;
function purseOf({ recordsOf }: Basis): readonly Named[] {
  const held = recordsOf('hesab-banki', HesabBanki).filter(
    (account) => account.noe === 'cash' && countedIn(account) === rialCurrencyId,
  );
  // With two purses it would be a guess which one is meant, so neither is given. Cash in a foreign
  // currency has already been left out.
  return held.length === 1 ? held.map(({ id, name }) => ({ kind: 'account', id, name })) : [];
}
const isAccountName = ({ kind }: Named) => kind === 'account';
const isCash = (said: string) => wordsOf(said).some(({ word }) => meaningsOf(word).includes('نقدی'));

/**
 * The word for "and" standing alone. The same letter occurs inside many words, hence the check on
 * both sides.
 */
const joined = /(?<!\p{L})و(?!\p{L})/u;
/** "موجودی پس‌انداز و کیف پول نقدی", "حساب نرگس و امیر": names that may also be of other things. */
function saidTogether(question: Question): readonly Named[] {
  const { text, basis } = question;
  // "Without" turns the meaning round: the names after it are to be left out, not added up.
  if (!joined.test(text) || question.has('without', 'omit')) return [];
  const isSaid = ({ name, noe, currencyId }: ReturnType<typeof accountsOf>[number]): boolean => {
    // An account called "حقوق امیر" yields the member "امیر". So "حساب نرگس و امیر" finds it, as
    // the pattern below lets one other name stand in between. The member consists of letters only
    // and needs no escaping in the pattern.
    const [, member] = /^(?:حقوق|حساب|کارت) (\p{L}+)$/u.exec(name) ?? [];
    return (
      text.includes(name) ||
      (noe === 'deposit' && /پس[\s\u200c]?انداز|سپرده/u.test(text)) ||
      (noe === 'cash' && isHomeCurrency(currencyId ?? rialCurrencyId) && /نقد|کیف پول/u.test(text)) ||
      (member !== undefined &&
        new RegExp(`(?:حساب|حقوق|کارت)(?:[\\s\\u200c]?های?)? (?:\\p{L}+ و )?${member}`, 'u').test(text))
    );
  };
  const all = accountsOf(basis).filter(isSaid);
  // A single match is no sum. The question is then left untouched, and balances goes on with what
  // namedAccounts found.
  if (all.length > 1) question.takeAll();
  return all.map(({ id, name }) => ({ kind: 'account', id, name }));
}

/**
 * Captures the words between "account" or "card" and "how much", as few as possible.
 */
const ofAccount = /موجودی (?:حساب|کارت) (.+?) (?:چقدر|چند)/u;
const anyAccount = /^(?:بانک|حساب|کارت|همه|من$|ما$|خود)/u;
/** "موجودی حساب مامان چقدر است؟": what lies on the other accounts would pass for hers. */
function strangeIn(question: Question): string | undefined {
  const { reading } = question;
  const { text, words, pieces, heard, unknown } = reading;
  const said = ofAccount.exec(text)?.[1];
  // Words for a bank, for all accounts or for oneself are no name of an account, so nothing
  // strange was said.
  if (!said || wordsOf(said).some(({ word }) => anyAccount.test(word))) return;
  const at = text.indexOf(said);
  // Tells whether a word lies wholly within the captured name, by its position in the text.
  const isSaid = ({ from, to }: Word) => from >= at && to <= at + said.length;
  for (const word of unknown.filter(isSaid)) question.take(word);
  // Pieces count their start in words and not in characters, so the word itself is looked up
  // before its position is compared.
  for (const one of [...pieces, ...heard]) if (isSaid(words[one.from]!)) question.take(one);
  return said;
}

/**
 * Goes from the narrowest question to the widest: banks, another time, several accounts, one
 * account, the most or the least, and finally all of them. Each step returns, so a wider answer is
 * reached only when the narrower ones do not fit.
 */
function balances(question: Question): Answer | undefined {
  const banks = banksOf(question);
  if (banks) return banks;
  if (!question.isNow()) return question.has('compare') ? changedSince(question) : earlier(question);
  const { basis } = question;
  const { t, money } = basis;
  const found = namedAccounts(question);
  const several = found.length < 2 ? saidTogether(question) : [];
  // Names found by the looser reading replace the others only when there are at least two of them.
  // From here on, "others" being filled means that a sum is wanted.
  const [named, ...others] = several.length > 1 ? several : found;
  const isOfSavings = !named && question.has('savings');
  // "همه حساب‌های بانکی روی هم": what lies at home is in no bank.
  const isOfBanks = !named && ofBanks.test(question.text);
  // Savings keep the deposits only, and banks leave out cash. With a named account neither flag is
  // set, so that account cannot be filtered away.
  const accounts = accountsOf(basis).filter(({ noe }) =>
    isOfSavings ? noe === 'deposit' : !isOfBanks || noe !== 'cash',
  );
  if (accounts.length === 0) return;
  if (others.length > 0) {
    const all = accounts.filter(({ id }) => [named, ...others].some((one) => one?.id === id));
    const sum = money.ofRials(all.reduce((total, { rials }) => total + rials, 0));
    const lines = listed(all.map(({ name, balance }) => `${name}: ${balance}`));
    const head = t(`روی هم ${sum}.`, `${sum} altogether.`, `${sum} إجمالًا.`);
    return { text: [head, lines].join('\n\n'), links: all.map(linkTo) };
  }
  const own = accounts.find(({ id }) => id === named?.id);
  if (own) {
    const { name, balance } = own;
    // The question may be a claim such as "there are 17 million on it, right?", which deserves a
    // yes or no before the plain balance.
    const agreement = agreementOf(question, own);
    if (agreement) return { ...agreement, links: [linkTo(own)] };
    return {
      text: t(`موجودی «${name}» ${balance} است.`, `“${name}” holds ${balance}.`, `رصيد «${name}» ${balance}.`),
      links: [linkTo(own)],
    };
  }
  // The list is not empty, as that was settled above, and it is sorted by worth, so its ends are
  // the two extremes.
  const [most, least] = [accounts[0]!, accounts.at(-1)!];
  const picked = question.has('least')
    ? least
    : question.has('most') || (question.has('which') && question.has('more'))
      ? most
      : undefined;
  if (picked) {
    const { name, balance } = picked;
    return {
      text:
        picked === most
          ? t(
              `«${name}» از همه بیشتر دارد: ${balance}.`,
              `“${name}” holds the most: ${balance}.`,
              `الأكبر رصيدًا «${name}»: ${balance}.`,
            )
          : t(
              `«${name}» از همه کمتر دارد: ${balance}.`,
              `“${name}” holds the least: ${balance}.`,
              `الأقل رصيدًا «${name}»: ${balance}.`,
            ),
      links: [linkTo(picked)],
    };
  }
  const total = money.ofRials(accounts.reduce((sum, { rials }) => sum + rials, 0));
  // A name that fits no account is said openly above the list. Otherwise the total would pass for
  // the balance of that person.
  const strange = isOfSavings ? undefined : strangeIn(question);
  const head = strange
    ? t(
        `حسابی به نام «${strange}» ثبت نشده است. این‌ها هست:`,
        `No account called “${strange}” is recorded. There are these:`,
        `لا حساب مسجل باسم «${strange}». الموجود:`,
      )
    : isOfSavings
      ? t(`${total} پس‌انداز داری.`, `You have ${total} in savings.`, `لديك ${total} مدخرات.`)
      : t(
          `روی هم ${total} در حساب‌هایت داری.`,
          `You have ${total} in your accounts altogether.`,
          `لديك ${total} في حساباتك إجمالًا.`,
        );
  // Accounts that may lack their first balance are linked first, so that the limit on links does
  // not cut off the ones to be corrected. The sort works on a copy, and the printed list stays in
  // order of worth.
  return {
    text: [
      head,
      listed(accounts.map(({ name, balance }) => `${name}: ${balance}`)),
      accounts.some(({ isMissingStart }) => isMissingStart) &&
        t(
          'آنکه زیر صفر است، شاید موجودی اولش ثبت نشده؛ در صفحه‌ی همان حساب اصلاحش کن.',
          'What is below zero may lack its first balance. Correct it on the page of that account.',
          'ما هو دون الصفر ربما ينقصه رصيده الأول. صححه في صفحة ذلك الحساب.',
        ),
    ]
      .filter(Boolean)
      .join('\n\n'),
    links: accounts
      .toSorted((a, b) => Number(b.isMissingStart) - Number(a.isMissingStart))
      .slice(0, mostLinks)
      .map(linkTo),
    followups: [t('خالص دارایی من چقدره؟', 'What is my net worth?', 'كم صافي ثروتي؟')],
  };
}

/**
 * Words for using an account, such as transactions, spending or payments. Without one of them,
 * "which account has more" asks about money.
 */
const ofUse = /کار (?:می|کرد)|استفاده|تراکنش|گردش|خرج|پرکار|خرید|پرداخت|\buse|transaction|استخد|معامل/iu;

function mostUsed(question: Question): Answer | undefined {
  // "پول تو کدوم حساب بیشتره"
  if (!ofUse.test(question.text)) return balances(question);
  const banks = banksOf(question);
  if (banks) return banks;
  const { basis } = question;
  const { t } = basis;
  const period = question.period ?? thisMonth(basis.now, basis.language);
  if (isAhead(period, basis.now)) return;
  const used = transactionsBetween(basis.db, basis.owner, period.from, period.to);
  // Grouped by the account that a transaction is booked on. A transfer therefore counts for its
  // source and not for its target.
  const counts = Map.groupBy(used, ({ hesabBankiId }) => hesabBankiId);
  // Accounts without a transaction in the period drop out. Those with equal counts keep the order
  // of accountsOf, the richer one first, because the sort is stable.
  const ranked = accountsOf(basis)
    .map(({ id, name }) => ({ id, name, count: counts.get(id)?.length ?? 0 }))
    .filter(({ count }) => count > 0)
    .sort((a, b) => b.count - a.count);
  const [top] = ranked;
  if (!top)
    return {
      text: t(
        'این ماه هنوز حسابی کار نکرده است.',
        'No account has been used this month yet.',
        'لم يُستخدم أي حساب هذا الشهر بعد.',
      ),
    };
  const lines = ranked.map(({ name, count }) =>
    t(`${name}: ${count} تراکنش`, `${name}: ${count}`, `${name}: ${count}`),
  );
  const head = t(
    `${period.name} بیشتر از همه با «${top.name}» کار کردی.`,
    `${period.name}: you used “${top.name}” the most.`,
    `${period.name}: استخدمت «${top.name}» أكثر من غيره.`,
  );
  return {
    text: [head, listed(lines)].join('\n\n'),
    links: [linkTo(top)],
  };
}

/** Dollars lie on accounts, too. */
export function accountsIn(basis: Basis, assetId: string) {
  // Leads from the asset to its market code, from there to the currencies whose rate is fetched
  // under that code, and then to the accounts held in them. An unknown asset has no code and ends
  // in an empty list.
  const source = market.find(({ id }) => id === assetId)?.code;
  // The code is checked for undefined first. Without that, an unknown asset would match every rate
  // that has no provider.
  const currencies = new Set(
    listRecords(basis.db, everybody, currencyRateKind)
      .map((stored) => CurrencyRate.read(entityOf(stored)))
      .filter(({ fetcherProvider }) => source !== undefined && fetcherProvider === source)
      .map(({ fromCurrencyId }) => fromCurrencyId),
  );
  return accountsOf(basis).filter(({ currencyId }) => currencyId && currencies.has(currencyId));
}

const accounts = ['حساب‌ها', 'accounts', 'الحسابات'] as const;

/**
 * Ranking names transactions among its sources because it counts them, although it hands questions
 * about money over to balances.
 */
export const accountTools = {
  list_accounts: tool(accounts, ['list_accounts'], balances),
  rank_accounts: tool(accounts, ['list_accounts', 'find_transactions'], mostUsed),
};
