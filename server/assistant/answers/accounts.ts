// What lies on the accounts, what came and went there, and what is known of them.
import { worthOf } from '#core/model/account-balance.ts';
import { type AccountType, typeOfAccount } from '#core/model/account-type.ts';
import { bankNames } from '#core/model/bank-names.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { balanceEffectOf, rialsOf } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { balanceBefore } from '#server/features/accounts/earlier-balance.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { type Answer, type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { isAnswer, joined, listed, only, unknown } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { areCards, isBank } from '../slots/slots.ts';

const accountsOf = ({ recordsOf }: Basis): readonly HesabBanki[] => recordsOf('hesab-banki', HesabBanki);
const naming: readonly SlotName[] = ['account', 'who', 'what'];

const linksTo = ({ t }: Basis, found: readonly HesabBanki[]) =>
  found.length === 1
    ? [{ title: found[0]!.name, route: `/app/accounts/${encodeURIComponent(found[0]!.id)}` }]
    : [{ title: t('حساب‌ها', 'Accounts', 'الحسابات'), route: '/app/accounts' }];

const noAccount = ({ t }: Basis): Answer => ({
  text: t('هنوز حسابی ثبت نشده.', 'No account is recorded yet.', 'لا حساب مسجلًا بعد.'),
  facts: { rials: 0, rows: [] },
});

/** Now, or at the end of the time that was named; those of which nobody knows what lay there are left out. */
function heldOn({ basis, slots }: Asked, found: readonly HesabBanki[]): readonly Row[] {
  const { db, owner, rates, now } = basis;
  const period = slots.period();
  const then = period && +period.to <= now ? period.to : undefined;
  return found
    .flatMap((account): readonly Row[] => {
      const rials = then ? balanceBefore(db, owner, account, then) : worthOf(account, rates);
      return rials === undefined ? [] : [{ kind: 'account', id: account.id, name: account.name, rials }];
    })
    .toSorted((a, b) => b.rials! - a.rials!);
}

/** "کارتم", "my card": the one that bears the name of who asks. */
function ownAmong({ slots }: Asked, all: readonly HesabBanki[]): readonly HesabBanki[] {
  const ids = slots.in('account').flatMap(({ said }) => slots.named(said, 'account').map(({ id }) => id));
  return ids.length === 1 ? all.filter(({ id }) => id === ids[0]) : all;
}

/** Cash lies in no bank, and savings on no card. */
function inBank({ slots }: Asked, all: readonly HesabBanki[]): readonly HesabBanki[] {
  const said = slots.in(...naming).map((mark) => mark.said);
  const isMeant = (type: AccountType) => (said.some(areCards) ? type === 'card' : said.some(isBank) && type !== 'cash');
  const held = all.filter((account) => isMeant(typeOfAccount(account)));
  return held.length > 0 ? held : all;
}

/** What lay there at another time, held against what lies there now. */
function thenAndNow({ t, money, rates }: Basis, account: HesabBanki, time: string, before: number): string {
  const held = worthOf(account, rates);
  const [was, now, change] = [before, held, Math.abs(held - before)].map((rials) => money.ofRials(rials));
  const than = held < before ? t('کمتر', 'less', 'أقل') : t('بیشتر', 'more', 'أكثر');
  return t(
    `${time} در «${account.name}» ${was} بود؛ الان ${now}، یعنی ${change} ${than}.`,
    `${time}: “${account.name}” held ${was}. Now it is ${now}, ${change} ${than}.`,
    `${time}: كان في «${account.name}» ${was}، والآن ${now}، أي ${change} ${than}.`,
  );
}

const balance: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const called = only(asked, accountsOf(basis), ({ name }) => name, 'account', naming);
  if (isAnswer(called)) return called;
  const found = inBank(asked, form === 'balance.one' ? ownAmong(asked, called) : called);
  // "از پس‌انداز ده میلیون بردارم چقدر میمونه"
  if (found.length === 1 && slots.has('amount')) return asked.answerAs('plan.afford');
  const held = heldOn(asked, found);
  const [first, ...others] = held;
  if (!first) return noAccount(basis);
  const rials = held.reduce((all, one) => all + one.rials!, 0);
  const sum = money.ofRials(rials);
  const period = slots.period();
  const then = period && +period.to <= now ? `${period.name}: ` : '';
  const lines = held.map((one) => `${one.name}: ${money.ofRials(one.rials!)}`);
  const links = linksTo(basis, found);
  const facts = { rials, rows: held };
  if (others.length === 0)
    return {
      text: then
        ? thenAndNow(basis, found[0]!, period!.name, rials)
        : t(`در «${first.name}» ${sum} هست.`, `“${first.name}” holds ${sum}.`, `في «${first.name}» ${sum}.`),
      facts,
      links,
    };
  if (form === 'balance.most' || form === 'balance.least') {
    const { name, rials: own } = form === 'balance.most' ? first : held.at(-1)!;
    const most = money.ofRials(own!);
    const head =
      form === 'balance.most'
        ? t(
            `بیشترین پول در «${name}» است: ${most}.`,
            `“${name}” holds the most: ${most}.`,
            `أكثر المال في «${name}»: ${most}.`,
          )
        : t(
            `کمترین پول در «${name}» است: ${most}.`,
            `“${name}” holds the least: ${most}.`,
            `أقل المال في «${name}»: ${most}.`,
          );
    return {
      text: `${then}${head}\n\n${listed(lines)}`,
      facts: { ...facts, rials: own! },
      links,
      own: [{ slot: 'account', said: name }],
    };
  }
  return {
    text: `${then}${t(`روی هم ${sum}، در ${held.length} حساب:`, `${sum} in all, on ${held.length} accounts:`, `المجموع ${sum}، في ${held.length} حسابات:`)}\n\n${listed(lines)}`,
    facts,
    links,
  };
};

/** Into and out of accounts, transfers included. */
const flow: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now, language, rates, db, owner } = basis;
  const called = only(asked, accountsOf(basis), ({ name }) => name, 'account', naming);
  if (isAnswer(called)) return called;
  const found = ownAmong(asked, called);
  const period = slots.period() ?? periodAround(now, 'month', language);
  const ids = new Set(found.map(({ id }) => id));
  const moved = transactionsBetween(db, owner, period.from, period.to).flatMap((one) => {
    const effects = found.map((account) => balanceEffectOf(one, account.id, rates));
    const rials = effects.reduce((sum, effect) => sum + effect, 0);
    const isOwn = ids.has(one.hesabBankiId ?? '') || ids.has(one.hesabBankiMaghsadId ?? '');
    return isOwn && rials !== 0 ? { one, rials } : [];
  });
  const [came, went] = [moved.filter(({ rials }) => rials > 0), moved.filter(({ rials }) => rials < 0)].map((all) =>
    all.reduce((sum, { rials }) => sum + Math.abs(rials), 0),
  ) as [number, number];
  const name = found.length === 1 ? `«${found[0]!.name}»` : t('حساب‌ها', 'your accounts', 'حساباتك');
  if (moved.length === 0)
    return {
      text: t(
        `${period.name} در ${name} چیزی جابه‌جا نشده.`,
        `${period.name}: nothing moved on ${name}.`,
        `${period.name}: لم يتحرك شيء في ${name}.`,
      ),
      facts: { rials: 0, count: 0, rows: [] },
      links: linksTo(basis, found),
    };
  const largest = moved.toSorted((a, b) => Math.abs(b.rials) - Math.abs(a.rials)).slice(0, 5);
  const lines = largest.map(
    ({ one, rials }) =>
      `${one.description || t('بی‌نام', 'Unnamed', 'بلا اسم')}: ${rials > 0 ? '+' : '−'}${money.ofRials(Math.abs(rials))}`,
  );
  const [inflow, outflow] = [came, went].map((rials) => money.ofRials(rials));
  const parts = [
    came > 0 && t(`${inflow} به ${name} آمد`, `${inflow} came into ${name}`, `دخل ${name} ${inflow}`),
    went > 0
      ? t(`${outflow} از ${name} رفت`, `${outflow} went out of ${name}`, `خرج من ${name} ${outflow}`)
      : t('چیزی از آن نرفت', 'nothing went out', 'لم يخرج منه شيء'),
  ].filter((part) => part !== false);
  const left = money.ofRials(worthOf(found[0]!, rates));
  const rest = found.length === 1 ? ` ${t(`الان ${left} مانده.`, `It holds ${left} now.`, `فيه الآن ${left}.`)}` : '';
  return {
    text: `${period.name}${t(' ', ': ', ': ')}${joined(basis, parts)}.${rest}\n\n${listed(lines)}`,
    facts: {
      ...{ rials: came - went, count: moved.length },
      rows: largest.map(({ one, rials }) => ({
        kind: 'transaction',
        id: one.id,
        name: one.description ?? '',
        rials,
        day: one.tarikh!,
      })),
    },
    links: linksTo(basis, found),
  };
};

/** Between own accounts. */
const moves: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now, language, rates, db, owner } = basis;
  const period = slots.period() ?? periodAround(now, 'month', language);
  const all = accountsOf(basis);
  const stranger = slots.all('account', 'to').find((said) => slots.named(said, 'account').length === 0);
  if (stranger)
    return unknown(
      basis,
      stranger,
      all.map(({ name }) => name),
    );
  const idsOf = (...from: readonly SlotName[]) =>
    new Set(slots.all(...from).flatMap((said) => slots.named(said, 'account').map(({ id }) => id)));
  const [from, to] = [idsOf('account', 'what', 'who'), idsOf('to')];
  const moved = transactionsBetween(db, owner, period.from, period.to).filter(
    ({ transactionType, hesabBankiId, hesabBankiMaghsadId }) =>
      transactionType === 'enteghal' &&
      (from.size === 0 || from.has(hesabBankiId ?? '') || (to.size === 0 && from.has(hesabBankiMaghsadId ?? ''))) &&
      (to.size === 0 || to.has(hesabBankiMaghsadId ?? '')),
  );
  const rials = moved.reduce((sum, one) => sum + (rialsOf(one, rates) ?? 0), 0);
  const called = (ids: ReadonlySet<string>) =>
    joined(
      basis,
      all.flatMap(({ id, name }) => (ids.has(id) ? t(`«${name}»`, `“${name}”`, `«${name}»`) : [])),
    );
  const [source, target] = [called(from), called(to)];
  // With one account named, money may have gone either way.
  const into = to.size > 0 ? [] : moved.filter(({ hesabBankiMaghsadId }) => from.has(hesabBankiMaghsadId ?? ''));
  const either =
    into.length < moved.length
      ? t(` به ${source} و از آن`, ` to and from ${source}`, ` إلى ${source} ومنه`)
      : t(` به ${source}`, ` to ${source}`, ` إلى ${source}`);
  const between =
    [
      source && (into.length > 0 ? either : t(` از ${source}`, ` from ${source}`, ` من ${source}`)),
      target && t(` به ${target}`, ` to ${target}`, ` إلى ${target}`),
    ].join('') || t(' بین حساب‌هایت', ' between your accounts', ' بين حساباتك');
  return {
    text:
      moved.length === 0
        ? t(
            `${period.name} انتقالی${between} ثبت نشده.`,
            `${period.name}: no transfers${between}.`,
            `${period.name}: لا تحويلات${between}.`,
          )
        : t(
            `${period.name} ${money.ofRials(rials)}${between} جابه‌جا شد، در ${moved.length} انتقال.`,
            `${period.name}: ${money.ofRials(rials)} moved${between}, in ${moved.length} transfers.`,
            `${period.name}: انتقل ${money.ofRials(rials)}${between}، في ${moved.length} تحويلات.`,
          ),
    facts: {
      ...{ rials, count: moved.length },
      rows: moved.map((one) => ({
        kind: 'transaction',
        id: one.id,
        name: one.description ?? '',
        rials: rialsOf(one, rates) ?? 0,
        day: one.tarikh!,
      })),
    },
  };
};

const lately = 90;

/** Its bank and card, and how much it is used. */
const about: Tell = (asked) => {
  const { basis } = asked;
  const { t, now, db, owner } = basis;
  const found = only(asked, accountsOf(basis), ({ name }) => name, 'account', naming);
  if (isAnswer(found)) return found;
  if (found.length === 0) return noAccount(basis);
  const recent = transactionsBetween(db, owner, startOfDay(now, -lately), new Date(now));
  const used = found
    .map((account) => ({ account, count: recent.filter(({ hesabBankiId }) => hesabBankiId === account.id).length }))
    .toSorted((a, b) => b.count - a.count);
  const lines = used.map(({ account: { name, bank, noe, shomareCard }, count }) => {
    const called = memberOf<TextTriple>(bankNames, bank ?? '');
    const place = called
      ? t(`بانک ${called[0]}`, `${called[1]} Bank`, `بنك ${called[2]}`)
      : noe === 'cash'
        ? t('نقدی', 'cash', 'نقدًا')
        : t('بانکش ثبت نشده', 'no bank recorded', 'بنكه غير مسجّل');
    const card = shomareCard
      ? t(`کارت ${shomareCard}`, `card ${shomareCard}`, `بطاقة ${shomareCard}`)
      : t('شماره‌اش ثبت نشده', 'its number is not recorded', 'رقمه غير مسجل');
    const often = t(
      `${count} تراکنش در سه ماه`,
      `${count} transactions in three months`,
      `${count} معاملات في ثلاثة أشهر`,
    );
    return `${name}: ${[place, card, often].join(t('، ', ', ', '، '))}`;
  });
  return {
    text: listed(lines),
    facts: { count: used[0]!.count, rows: used.map(({ account: { id, name } }) => ({ kind: 'account', id, name })) },
    links: linksTo(basis, found),
  };
};

const uses: readonly SlotName[] = ['account', 'who'];
const source = 'list_accounts';

export const accountForms = {
  ...formRows('balance.all balance.one balance.most balance.least', {
    ...{ tell: balance, key: 'balances', uses, source },
    label: ['موجودی حساب‌ها', 'What is on the accounts', 'أرصدة الحسابات'],
  }),
  ...formRows('balance.flow', {
    ...{ tell: flow, key: 'money_in', uses: ['account', 'when'], source },
    label: ['ورودی و خروجی حساب', 'What came and went on an account', 'ما دخل الحساب وخرج منه'],
  }),
  ...formRows('moved.sum', {
    ...{ tell: moves, key: 'transfers', uses: ['account', 'to', 'when'], source },
    label: ['انتقال بین حساب‌ها', 'Transfers between accounts', 'التحويلات بين الحسابات'],
  }),
  ...formRows('account.about', {
    ...{ tell: about, key: 'most_used_account', uses, source },
    label: ['مشخصات حساب', 'About an account', 'عن الحساب'],
  }),
};
