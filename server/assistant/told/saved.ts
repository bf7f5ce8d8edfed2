// Money that was put towards a goal, and gold, coins, money or shares that were bought or sold.
import { countedIn } from '#core/model/account-balance.ts';
import { dust, quantityText } from '#core/model/assets/quantity.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit, moneyInRials } from '#core/model/goals/units.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { assets } from '#server/features/market/assets.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { holdingsOf, homesOf, typeName } from '../books/owned.ts';
import { accountSaid, accountsNamed, accountsOf, isUsual } from '../books/usual.ts';
import { type Answer, type Asked, inSlot, type Tell } from '../form.ts';
import { joined, missing, unknown } from '../say.ts';
import {
  around,
  ask,
  asking,
  asUnlisted,
  cardForms,
  dayField,
  field,
  howMuch,
  momentOf,
  oneOf,
  onItsPage,
  prepared,
  sumOf,
  sumSaid,
  theAccount,
  whichOf,
} from './card.ts';
import { isForFeast, isTakenOutOf } from './direction.ts';

export const openGoals = ({ recordsOf }: Basis): readonly Hadaf[] => recordsOf('hadaf', Hadaf).filter(isOpenGoal);

/** Those that were named, each word of the marks by itself or all together. */
export function goalsCalled(
  { basis, slots }: Pick<Asked, 'basis' | 'slots'>,
  said: readonly string[],
): readonly Hadaf[] {
  if (said.length === 0) return [];
  const together = slots.named(said.join(' '), 'goal');
  const named = together.length > 0 ? together : said.flatMap((one) => slots.named(one, 'goal'));
  return openGoals(basis).filter(({ id }) => named.some((one) => one.id === id));
}

function whichGoal({ t }: Basis, goals: readonly Hadaf[], text = ''): Answer {
  const names = goals.map(({ onvan }) => onvan);
  return oneOf(`${text} ${t('برای کدام هدف؟', 'For which goal?', 'لأي هدف؟')}`.trim(), names, 'to');
}

const putAside: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  // "پول عیدی ریختم برای دوچرخه" says first where it came from.
  const said = slots.has('to') ? slots.all('to') : slots.all('what', 'what2');
  const goals = openGoals(basis);
  const called = said.length > 0 ? goalsCalled(asked, said) : goals;
  // "۵ تومن ریختم به پس‌انداز" went to an account.
  const isAccount = called.length === 0 && said.some((one) => accountsNamed({ basis, slots }, one).length > 0);
  if (isAccount) return asked.answerAs('t.transfer', inSlot(slots.marks, 'what', 'to'));
  // "هر پنجشنبه ۳۰۰ میذارم برای دوچرخه" begins a new one.
  if (called.length === 0 && said.length > 0 && slots.every()) return asked.answerAs('d.goal');
  if (goals.length === 0)
    return {
      text: t('هیچ هدفی باز نیست.', 'You have no open goal.', 'لا هدف مفتوحًا لديك.'),
      links: [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }],
    };
  const [goal, ...others] = called;
  if (!goal) return whichGoal(basis, goals, unknown(basis, said.join(' ')).text);
  if (others.length > 0) return whichGoal(basis, called);
  // What is taken out of it, or is counted in gold, is written down there.
  if (!isMoneyUnit(goal) || said.some((one) => isTakenOutOf(asked.text, one)))
    return onItsPage(basis, goal.onvan, `/app/hadaf/${encodeURIComponent(goal.id)}`, [
      { kind: 'goal', id: goal.id, name: goal.onvan },
    ]);
  // Nobody puts aside a hundredth of it, or more than all.
  const whole = moneyInRials(goal.meghdar, goal);
  const rials = sumOf(asked, [whole / 50, whole]);
  const moment = momentOf(slots, now);
  const account = accountSaid(asked);
  return prepared(
    basis,
    {
      ...{ type: 'create_goal_contribution', summary: money.ofRials(rials) },
      payload: { hadafId: goal.id, amount: rials, dateIso: moment.at.toISOString(), accountId: account?.id },
      fields: [
        ...field(t('هدف', 'Goal', 'الهدف'), goal.onvan),
        ...field(t('از', 'From', 'من'), account?.name),
        ...dayField(basis, moment),
      ],
    },
    { rials, day: moment.at, rows: [{ kind: 'goal', id: goal.id, name: goal.onvan, rials }] },
  );
};

/** So many times its price of today one may have paid or got for it. */
const near = 1.6;
const distance = (rials: number, worth: number): number =>
  worth > 0 ? Math.max(rials / worth, worth / rials) : Number.POSITIVE_INFINITY;
const isNear = (rials: number, worth: number): boolean => distance(rials, worth) < near;
/** How much of it, and for how much in all. */
function dealOf(asked: Asked, { unit, currentPrice }: AssetType) {
  const { basis, slots } = asked;
  const { t } = basis;
  const price = currentPrice ?? 0;
  const isByWeight = unit === 'gram';
  const said = slots.count();
  const likely = price * (slots.grams() ?? said ?? 1);
  const one = sumSaid(asked, around(price), 'each');
  const all = sumSaid(asked, around(likely));
  // "سکه خریدم ۲۰۰ میلیون" is one of them; of gold the weight has to be said.
  const isOne = said === undefined && !isByWeight && (all ?? one) !== undefined && isNear((all ?? one)!, price);
  const isPlain = said !== undefined && (!isByWeight || isUsual(all ?? one ?? 0, [likely]));
  const count = (isByWeight ? slots.grams() : undefined) ?? (isPlain ? said : isOne ? 1 : undefined);
  if (!count) {
    const text = isByWeight
      ? t('چند گرم بود؟', 'How many grams was it?', 'كم غرامًا كان؟')
      : t('چند تا بود؟', 'How many were they?', 'كم كان العدد؟');
    return ask(missing(text, 'count'));
  }
  return { count, rials: one === undefined ? all : Math.round(one * count) };
}

const goldId = assets.find(({ code }) => code === 'gold_18k')!.id;

/** "از دلارهای سفر ۱۰۰ تا فروختم": its tomans went elsewhere. */
function homeAccount({ basis, slots, text }: Asked, isInto: boolean): HesabBanki | undefined {
  const isHome = (one: HesabBanki) => countedIn(one) === rialCurrencyId;
  const said = accountSaid({ basis, slots });
  const others = accountsOf(basis).filter(isHome);
  // "۲۰۰ دلار از پس‌اندازم فروختم" does not say either where they went.
  const isSource = isInto && slots.all('account').some((one) => isTakenOutOf(text, one));
  return !said || (isHome(said) && !isSource)
    ? said
    : theAccount({ basis, slots: slots.with([]) }, [], 'account', { isInto, others });
}

const traded = asking((asked) => {
  const { basis, form, slots } = asked;
  const { t, money, language, db, owner, now } = basis;
  const isSale = form === 't.sold';
  const unlisted = asUnlisted(slots);
  if (unlisted) return asked.answerAs(isSale ? 't.income' : 't.expense', unlisted);
  const said = slots.all('what');
  const held = holdingsOf(basis);
  // "بعنا دولار، ٢٠٠ دولار" names one thing twice.
  // The car has no price on the market, and leaves what is owned all the same.
  const belonging = (one: string) =>
    slots.named(one, 'belonging').filter(({ id }) => held.some((own) => own.id === id));
  const called = said.map((one) =>
    isSale && belonging(one).length === 1 ? belonging(one) : slots.named(one, 'asset'),
  );
  const each = [...new Map(called.map((some) => [some.map(({ id }) => id).join(), some])).values()];
  // Of several sorts of gold the one that is owned is meant.
  const named = each.flat();
  const owned = named.filter(({ id }) => held.some((one) => one.id === id));
  const [asset, ...others] = owned.length === 1 ? owned : named;
  // "حلقه‌ام رو فروختم، سه گرم": what is weighed in grams and costs as much is gold.
  const isGold = !asset && slots.grams() !== undefined;
  const id = isGold ? goldId : others.length === 0 ? asset?.id : undefined;
  const type = id ? findType(db, owner, id) : undefined;
  if (said.length === 0)
    return missing(
      isSale ? t('چه فروختی؟', 'What did you sell?', 'ماذا بعت؟') : t('چه خریدی؟', 'What did you buy?', 'ماذا اشتريت؟'),
      'what',
    );
  if (asset && others.length > 0) {
    const options = [asset, ...others].map(({ id, name }) => ({ said: name, label: typeName(basis, id) }));
    return { text: t('کدام یکی؟', 'Which one?', 'أيّها؟'), ask: { slot: 'what', options } };
  }
  if (!type) {
    const ids = said.flatMap((one) => slots.named(one, 'belonging').map(({ id }) => id));
    const home = isSale ? homesOf(basis).find(({ id }) => ids.includes(id)) : undefined;
    // "ربع ليرة دهب" is none of the names, and may well be the quarter coin that lies at home.
    const alike = said
      .flatMap((one) => one.split(' '))
      .flatMap((word) => (word.length > 2 ? slots.named(word, 'asset') : []));
    const near = held.filter(({ id }) => !home && alike.some((one) => one.id === id));
    const which = t('کدام منظورت است؟', 'Which one do you mean?', 'أيّها تقصد؟');
    const names = near.map(({ id }) => typeName(basis, id));
    if (near.length > 0) return whichOf(basis, which, joined(basis, said), names);
    // An old sofa has no price on the market: its money comes or goes as any other.
    return home
      ? {
          text: t('فروشش را در صفحه‌ی خودش ثبت کن.', 'Record its sale on its own page.', 'سجّل بيعه في صفحته.'),
          links: [{ title: home.name, route: home.route }],
        }
      : asked.answerAs(isSale ? 't.income' : 't.expense');
  }
  const read = AssetType.read(sentType(type));
  const { count, rials } = dealOf(asked, read);
  const note = isGold ? joined(basis, said) : '';
  if (!rials) {
    const today = Math.round((read.currentPrice ?? 0) * count);
    const options = today ? [{ said: `${today} ریال`, label: money.ofRials(today) }] : [];
    return { ...howMuch(basis), ask: { slot: 'amount', options } };
  }
  const name = typeName(basis, type.id);
  const own = held.find(({ id }) => id === type.id);
  const amount = quantityText(count, { unit: read.unit ?? '', decimals: 4 }, language);
  // Nobody has written down that it was bought: its money came all the same.
  if (isSale && !own) {
    const others = slots.marks.filter(({ slot }) => slot !== 'amount' && slot !== 'each');
    const income = asked.answerAs('t.income', [...others, { slot: 'amount', said: `${rials} ریال` }]);
    return { ...income, text: `${unknown(basis, name).text} ${income.text}` };
  }
  // More was sold than is recorded.
  if (isSale && own && count > own.count + dust) return onItsPage(basis, `${name}: ${own.held}`, own.route);
  const moment = momentOf(slots, now);
  const account = homeAccount(asked, isSale);
  const card = prepared(
    basis,
    {
      ...{ type: isSale ? 'create_asset_sale' : 'create_asset', summary: money.ofRials(rials) },
      payload: {
        ...{ assetTypeId: type.id, quantity: count, totalPrice: rials, headline: name },
        ...{ dateIso: moment.at.toISOString(), accountId: account?.id, ...(note && { description: note }) },
      },
      fields: [
        ...field(t('بابت', 'For', 'مقابل'), note),
        ...field(t('مقدار', 'Quantity', 'الكمية'), amount),
        ...field(
          isSale ? t('قیمت فروش', 'Sold for', 'سعر البيع') : t('قیمت خرید', 'Paid', 'سعر الشراء'),
          money.ofRials(rials),
        ),
        ...field(t('حساب', 'Account', 'الحساب'), account?.name),
        ...dayField(basis, moment),
      ],
    },
    { rials, count, day: moment.at, rows: [{ kind: 'asset', id: type.id, name }] },
  );
  // "واسه عروسی دخترعموم یه ربع سکه خریدم": it may be given away.
  return !isSale && isForFeast(asked.text) ? { ...card, rather: 't.expense', isEither: true } : card;
});

export const savedForms = {
  ...cardForms(
    { uses: ['to', 'what', 'amount', 'account', 'when'], source: 'draft_goal_contribution' },
    { 't.put_aside': [putAside, 'goal_deposit', 'پولی برای یک هدف', 'Money for a goal', 'مال لهدف'] },
  ),
  ...cardForms(
    { uses: ['what', 'count', 'amount', 'account', 'when'], source: 'draft_asset' },
    {
      't.bought': [traded, 'buy_asset', 'خرید یک دارایی', 'The purchase of an asset', 'شراء أصل'],
      't.sold': [traded, 'sell_asset', 'فروش یک دارایی', 'The sale of an asset', 'بيع أصل'],
    },
  ),
};
