// Of an account: its bank and its number. What lies on it is told together with the others.
import { bankNames } from '#core/model/bank-names.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import { readAmount } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { balanceBefore } from '#server/features/accounts/earlier-balance.ts';
import type { Question } from '../../question.ts';
import { accountsOf } from '../accounts.ts';
import { earlier } from '../earlier-money.ts';
import { payingAccounts } from '../ledger/paying-accounts.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

/** "پس‌اندازمون از عید چقدر بیشتر شده": what lay there then, and what lies there now. */
function findGrowth(question: Question, sayings: readonly Saying[]): Found | undefined {
  // Tells how one account changed between the start of a named time and now. It steps aside with
  // undefined at any doubt, so that the finders after it in findAccount get their turn.
  const { basis, reading } = question;
  const { t, money, db, owner, now, language, recordsOf } = basis;
  const [time, ...times] = reading.times;
  const savings = saidWith(sayings, 'savings');
  const { ids, pieces } = namedHere(question, 'account');
  // "خرج خونه نسبت به پارسال" is what was spent.
  const isSpent = reading.heard.some(({ marks }) => marks.includes('spending'));
  // It takes exactly one time, which must have begun before now, and a word of comparing. Without
  // a start in the past there is no earlier balance to set against today's.
  if (
    isSpent ||
    !time ||
    times.length > 0 ||
    +time.period.from >= now ||
    saidWith(sayings, 'compare', 'more', 'less').length === 0
  )
    return;
  // Accounts that are named win. With none named, a word for savings narrows it to those of the
  // kind "deposit"; with neither, the filter lets nothing through.
  const accounts = recordsOf('hesab-banki', HesabBanki).filter(({ id, noe }) =>
    ids.size > 0 ? ids.has(id) : savings.length > 0 && noe === 'deposit',
  );
  // Growth is told of a single account. Two deposits and no name give no answer here, as nothing
  // says which is meant.
  const [account, ...others] = accounts;
  const then = account && others.length === 0 ? balanceBefore(db, owner, account, time.period.from) : undefined;
  // An earlier balance of zero is a real figure and goes on; only undefined ends it, hence the
  // strict comparison.
  if (!account || then === undefined) return;
  const held = readAmount(account.mojodi);
  // The change is kept without its sign because the sentence says the direction. From 50,000,000
  // to 62,000,000 rials it is 12,000,000 and "grew"; the other way round it is the same 12,000,000
  // and "shrank". No change at all counts as growth of zero.
  const [before, after, change] = [then, held, Math.abs(held - then)].map((rials) => money.ofRials(rials));
  const day = formatJalaliDateShort(time.period.from, now, language);
  const tell = () =>
    held >= then
      ? t(
          `«${account.name}» از ${day} ${change} بیشتر شده: از ${before} به ${after}.`,
          `“${account.name}” grew by ${change} since ${day}, from ${before} to ${after}.`,
          `زاد «${account.name}» ${change} منذ ${day}: من ${before} إلى ${after}.`,
        )
      : t(
          `«${account.name}» از ${day} ${change} کمتر شده: از ${before} به ${after}.`,
          `“${account.name}” shrank by ${change} since ${day}, from ${before} to ${after}.`,
          `نقص «${account.name}» ${change} منذ ${day}: من ${before} إلى ${after}.`,
        );
  return {
    things: [
      {
        title: account.name,
        route: `/app/accounts/${encodeURIComponent(account.id)}`,
        facts: [['compare/more/less ?sum ?more ?less ?balance ?account ?own ?or', tell]],
      },
    ],
    source: 'list_accounts',
    said: [time, ...pieces, ...savings.flatMap(({ said }) => said)],
  };
}

/** "تو پس‌انداز بیشتر داریم یا کارت نرگس؟" */
function findSeveral(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const { ids, pieces } = namedHere(question, 'account');
  // Each piece said must stand for one account. Two pieces that fit three accounts leave open
  // which are meant, so nothing is compared.
  if (ids.size < 2 || pieces.length !== ids.size || saidWith(sayings, 'or', 'more', 'less').length === 0) return;
  // Each account becomes a thing of its own, in the order accountsOf gives. The bare rials go
  // along as a third element, next to the sentence with the written balance.
  const things = accountsOf(basis)
    .filter(({ id }) => ids.has(id))
    .map(({ id, name, balance, rials }) => ({
      title: name,
      route: `/app/accounts/${encodeURIComponent(id)}`,
      facts: [
        [
          'more/less/or ?more ?less ?or ?which ?balance ?own ?account ?savings ?sum ?left',
          () => `«${name}»: ${balance}.`,
          rials,
        ],
      ] as const,
    }));
  return { things, source: 'list_accounts', said: pieces };
}

/** "از کدوم حساب میتونم ۳۰ میلیون بردارم" */
export function findAble({ basis, reading, args }: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, money } = basis;
  const [amount, ...others] = reading.amounts;
  const word = saidWith(sayings, 'account');
  const isAsked = word.length > 0 || args.of === 'source';
  // One amount above zero has to be there, and either the word for an account or the argument
  // "source". A name or a time makes it a different question, so both must be missing.
  if (!amount?.rials || others.length > 0 || !isAsked || reading.pieces.length + reading.times.length > 0) return;
  // When the amount could be read in several ways, the last of those readings is taken in place of
  // the plain one.
  const rials = amount.unclear.at(-1) ?? amount.rials;
  const all = accountsOf(basis);
  // What is there for spending comes first, savings and dollars last.
  const placeOf = new Map(payingAccounts(basis, rials).map(({ name }, at) => [name, at]));
  // An account holding exactly the sum counts as able: asked for 30 million, one with 30 stays and
  // one with 29 drops out. Those missing from the paying order get the number of all accounts as
  // their place, which puts them behind the others. Filtering makes a new array, so the sort
  // leaves the list in `all` as it was.
  const able = all
    .filter((account) => account.rials >= rials)
    .sort((a, b) => (placeOf.get(a.name) ?? all.length) - (placeOf.get(b.name) ?? all.length));
  // Taken from all accounts and not from the able ones, so the sentence that no account holds the
  // sum still has a title and a route. Only a person without accounts gets nothing.
  const [first] = all;
  if (!first) return;
  const sum = money.ofRials(rials);
  const tell = () =>
    able.length > 0
      ? [
          t(`${sum} در این‌ها هست:`, `These hold ${sum}:`, `${sum} موجود في:`),
          able.map(({ name, balance }) => `- ${name}: ${balance}`).join('\n'),
        ].join('\n\n')
      : t(`هیچ حسابی ${sum} ندارد.`, `No account holds ${sum}.`, `لا حساب فيه ${sum}.`);
  return {
    things: [
      {
        title: first.name,
        route: `/app/accounts/${encodeURIComponent(first.id)}`,
        facts: [['which ?which ?can ?may ?own ?account ?balance ?got ?took ?transfers ?withdrawn ?collect', tell]],
      },
    ],
    source: 'list_accounts',
    said: [
      amount,
      ...word.flatMap(({ said }) => said),
      ...reading.unknown.filter(({ word: one }) => /^بردار/.test(one)),
    ],
  };
}

/** "پارسال این موقع چقد پس‌انداز داشتیم": what lay there, and not what was put aside in that month. */
function findSavedThen(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { reading, basis } = question;
  // The words for "this time" must come before the verb for "had", and no name may be said.
  const isThen = /(?:این|همین)\s?(?:موقع|وقت).*داشت/.test(reading.text) && reading.pieces.length === 0;
  if (!isThen || saidWith(sayings, 'saved', 'savings').length === 0) return;
  const answer = earlier(question, true);
  // If no earlier figure is found, undefined passes through and findAccount goes on to its plain
  // facts. The route comes from the first link of that answer, or else is the list of accounts.
  return (
    answer && {
      things: [
        {
          title: basis.t('پس‌انداز', 'Savings', 'المدخرات'),
          route: answer.links?.[0]?.route ?? '/app/accounts',
          facts: [['saved/savings ?saved ?savings ?sum ?own ?account ?balance', () => answer.text]],
        },
      ],
      source: 'list_accounts',
      said: reading.times,
    }
  );
}

/**
 * The special finders run in this order and the first with a result wins; each returns undefined
 * for what is not its own. Only when all four pass is a single account described.
 */
export function findAccount(question: Question, sayings: readonly Saying[]): Found | undefined {
  const special =
    findGrowth(question, sayings) ??
    findSeveral(question, sayings) ??
    findAble(question, sayings) ??
    findSavedThen(question, sayings);
  if (special) return special;
  const { t, recordsOf } = question.basis;
  const word = saidWith(sayings, 'account', 'savings');
  const { ids, pieces } = namedHere(question, 'account');
  // With no account named, or more than one, there is nothing definite to describe.
  const account = ids.size === 1 ? recordsOf('hesab-banki', HesabBanki).find(({ id }) => ids.has(id)) : undefined;
  if (!account) return;
  const { id, name, shomareCard } = account;
  const known = memberOf(bankNames, account.bank);
  const bank = known ? t(...known) : '';
  // Each fact is a function, so its sentence is built when it is called. One without its data, a
  // bank not in the list or a missing card number, gives undefined and not a sentence with a gap.
  const facts: readonly Fact[] = [
    ['whose/who', () => t(`این حساب «${name}» است.`, `This account is “${name}”.`, `هذا الحساب هو «${name}».`)],
    [
      'lender',
      () =>
        bank
          ? t(`«${name}» در بانک ${bank} است.`, `“${name}” is at ${bank} Bank.`, `«${name}» في بنك ${bank}.`)
          : undefined,
    ],
    [
      'number ?sum ?list',
      () =>
        shomareCard
          ? t(
              `شماره‌ی کارت «${name}»: ${shomareCard}`,
              `Card number of “${name}”: ${shomareCard}`,
              `رقم بطاقة «${name}»: ${shomareCard}`,
            )
          : undefined,
    ],
  ];
  const route = `/app/accounts/${encodeURIComponent(id)}`;
  return {
    things: [{ title: name, route, facts }],
    source: 'list_accounts',
    said: [...word.flatMap(({ said }) => said), ...pieces],
  };
}
