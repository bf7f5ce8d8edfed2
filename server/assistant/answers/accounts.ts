// What lies on the accounts, what came and went there, and what is known of them.
import { worthOf } from '#core/model/account-balance.ts';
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
import { isAnswer, joined, listed, only } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';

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

const balance: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const found = only(asked, accountsOf(basis), ({ name }) => name, 'account', naming);
  if (isAnswer(found)) return found;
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
      text: then + t(`در «${first.name}» ${sum} هست.`, `“${first.name}” holds ${sum}.`, `في «${first.name}» ${sum}.`),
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
    return { text: `${then}${head}\n\n${listed(lines)}`, facts: { ...facts, rials: own! }, links };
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
  const found = only(asked, accountsOf(basis), ({ name }) => name, 'account', naming);
  if (isAnswer(found)) return found;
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
    went > 0 && t(`${outflow} از ${name} رفت`, `${outflow} went out of ${name}`, `خرج من ${name} ${outflow}`),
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
  const idsOf = (...from: readonly SlotName[]) =>
    new Set(slots.all(...from).flatMap((said) => slots.named(said, 'account').map(({ id }) => id)));
  const [from, to] = [idsOf('account', 'what', 'who'), idsOf('to')];
  const all = transactionsBetween(db, owner, period.from, period.to).filter(
    ({ transactionType, hesabBankiId, hesabBankiMaghsadId }) =>
      transactionType === 'enteghal' &&
      (from.size === 0 || from.has(hesabBankiId ?? '') || (to.size === 0 && from.has(hesabBankiMaghsadId ?? ''))) &&
      (to.size === 0 || to.has(hesabBankiMaghsadId ?? '')),
  );
  const rials = all.reduce((sum, one) => sum + (rialsOf(one, rates) ?? 0), 0);
  return {
    text:
      all.length === 0
        ? t(
            `${period.name} انتقالی بین حساب‌هایت نبود.`,
            `${period.name}: no transfers between your accounts.`,
            `${period.name}: لا تحويلات بين حساباتك.`,
          )
        : t(
            `${period.name} ${money.ofRials(rials)} بین حساب‌هایت جابه‌جا شد، در ${all.length} انتقال.`,
            `${period.name}: ${money.ofRials(rials)} moved between your accounts, in ${all.length} transfers.`,
            `${period.name}: انتقل ${money.ofRials(rials)} بين حساباتك، في ${all.length} تحويلات.`,
          ),
    facts: {
      ...{ rials, count: all.length },
      rows: all.map((one) => ({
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
