// Money that was put towards a goal, and gold, coins, money or shares that were bought or sold.
import { countedIn } from '#core/model/account-balance.ts';
import { dust, quantityText } from '#core/model/assets/quantity.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit, moneyInRials } from '#core/model/goals/units.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { assets } from '#server/features/market/assets.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { holdingsOf, homesOf, typeName } from '../books/owned.ts';
import { accountSaid, accountsNamed, isUsual } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, type SlotName, type Tell } from '../form.ts';
import { joined, missing, unknown } from '../say.ts';
import type { Slots } from '../slots/slots.ts';
import {
  around,
  asUnlisted,
  dayField,
  field,
  howMuch,
  inForeignMoney,
  isChosen,
  isPerson,
  momentOf,
  prepared,
  sumSaid,
  whichOf,
  whichSum,
} from './card.ts';
import { dealerIn, isTakenOutOf } from './direction.ts';

const goalList = ({ t }: Basis) => ({
  title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'),
  route: '/app/hadaf',
});

export const openGoals = ({ recordsOf }: Basis): readonly Hadaf[] => recordsOf('hadaf', Hadaf).filter(isOpenGoal);

/** Those that were named, each word of the marks by itself or all together. */
export function goalsCalled(
  { basis, slots }: Pick<Asked, 'basis' | 'slots'>,
  said: readonly string[],
): readonly Hadaf[] {
  if (said.length === 0) return [];
  // "the laptop fund"
  const fund = said.map((one) => one.replace(/\s(?:fund|pot)$/i, ''));
  if (fund.join() !== said.join()) return goalsCalled({ basis, slots }, fund);
  const together = slots.named(said.join(' '), 'goal');
  const named = together.length > 0 ? together : said.flatMap((one) => slots.named(one, 'goal'));
  return openGoals(basis).filter(({ id }) => named.some((one) => one.id === id));
}

const whichGoal = (basis: Basis, goals: readonly Hadaf[], text = ''): Answer => ({
  text: `${text} ${basis.t('برای کدام هدف؟', 'For which goal?', 'لأي هدف؟')}`.trim(),
  ask: { slot: 'to', options: goals.map(({ onvan }) => ({ said: onvan, label: onvan })) },
});

const putAside: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  // "پول عیدی ریختم برای دوچرخه" says first where it came from.
  const said = slots.has('to') ? slots.all('to') : slots.all('what', 'what2');
  const goals = openGoals(basis);
  const called = said.length > 0 ? goalsCalled(asked, said) : goals;
  // "۵ تومن ریختم به پس‌انداز" went to an account.
  const isAccount = called.length === 0 && said.some((one) => accountsNamed({ basis, slots }, one).length > 0);
  if (isAccount)
    return asked.answerAs(
      't.transfer',
      slots.marks.map((mark) => (mark.slot === 'what' ? { ...mark, slot: 'to' } : mark)),
    );
  // "هر پنجشنبه ۳۰۰ میذارم برای دوچرخه" begins a new one.
  if (called.length === 0 && said.length > 0 && slots.every()) return asked.answerAs('d.goal');
  if (goals.length === 0)
    return { text: t('هیچ هدفی باز نیست.', 'You have no open goal.', 'لا هدف مفتوحًا لديك.'), links: [goalList(basis)] };
  const [goal, ...others] = called;
  if (!goal) return whichGoal(basis, goals, unknown(basis, said.join(' ')).text);
  if (others.length > 0) return whichGoal(basis, called);
  if (said.some((one) => isTakenOutOf(asked.text, one)))
    return {
      text: t(
        `برداشت از «${goal.onvan}» را در صفحه‌ی خودش ثبت کن.`,
        `Record what you took out of “${goal.onvan}” on its own page.`,
        `سجّل السحب من «${goal.onvan}» في صفحته.`,
      ),
      facts: { rows: [{ kind: 'goal', id: goal.id, name: goal.onvan }] },
      links: [{ title: goal.onvan, route: `/app/hadaf/${encodeURIComponent(goal.id)}` }],
    };
  if (!isMoneyUnit(goal))
    return {
      text: t(
        `«${goal.onvan}» با پول شمرده نمی‌شود؛ مقدارش را همان‌جا بگو.`,
        `“${goal.onvan}” is not counted in money. Say there how much it was.`,
        `«${goal.onvan}» لا يُحسب بالمال. حدّد المقدار هناك.`,
      ),
      links: [{ title: goal.onvan, route: `/app/hadaf/${encodeURIComponent(goal.id)}?deposit=1` }],
    };
  // Nobody puts aside a hundredth of it, or more than all.
  const whole = moneyInRials(goal.meghdar, goal);
  const rials = sumSaid(asked, [whole / 50, whole], goalList(basis));
  if (rials === undefined) return howMuch(basis);
  if (typeof rials !== 'number') return rials;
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
const unclear = 0.2;
/** Who made it is paid, too; and what costs so much more or less is something else. */
const farthest = 3;

interface Deal {
  readonly count: number;
  readonly rials: number | undefined;
}

/** How much of it, and for how much in all; or what has to be asked. */
function dealOf(asked: Asked, { unit, currentPrice }: AssetType): Deal | Answer {
  const { basis, slots } = asked;
  const { t } = basis;
  const price = currentPrice ?? 0;
  const isByWeight = unit === 'gram';
  const list = { title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' };
  const said = slots.count();
  const likely = price * (slots.grams() ?? said ?? 1);
  const each = sumSaid(asked, around(price), list, 'each');
  const whole = sumSaid(asked, around(likely), list);
  for (const sum of [each, whole]) if (sum !== undefined && typeof sum !== 'number') return sum;
  const [one, all] = [each, whole] as (number | undefined)[];
  // "سکه خریدم ۲۰۰ میلیون" is one of them; of gold the weight has to be said.
  const isOne = said === undefined && !isByWeight && (all ?? one) !== undefined && isNear((all ?? one)!, price);
  const isPlain = said !== undefined && (!isByWeight || isUsual(all ?? one ?? 0, [likely]));
  const count = (isByWeight ? slots.grams() : undefined) ?? (isPlain ? said : isOne ? 1 : undefined);
  if (!count) {
    const text = isByWeight
      ? t('چند گرم بود؟', 'How many grams was it?', 'كم غرامًا كان؟')
      : t('چند تا بود؟', 'How many were they?', 'كم كان العدد؟');
    return missing(text, 'count');
  }
  // "۲ گرم طلا ۱۸" may tell the price of one: it is asked, since no sum is ever multiplied unsaid.
  if (one === undefined && all !== undefined && count > 1 && !isChosen(slots)) {
    const [ofOne, ofAll] = [distance(all, price), distance(all, price * count)];
    if (ofOne < near && ofOne < ofAll + unclear) return whichSum(basis, [all, all * count]);
  }
  // "3 grams for 34.9 million" may be heard as the price of each.
  const isWhole = one !== undefined && distance(one, price) > near && distance(one, price * count) < near;
  return { count, rials: one === undefined ? all : Math.round(isWhole ? one : one * count) };
}

const goldId = assets.find(({ code }) => code === 'gold_18k')!.id;

/** "18-carat" is no price. */
const isFineness = ({ slot, said }: Mark) =>
  (slot === 'amount' || slot === 'each') && /carat|karat|عیار|عيار|قيراط/iu.test(said);

/** Of "٢٠٠ دولار" that were sold the sum says how many. */
function asCount(slots: Slots, mark: Mark): Mark {
  const { foreign } = (mark.slot === 'amount' && !slots.has('count') && slots.with([mark]).money()) || {};
  return foreign && slots.all('what').some((said) => slots.isCalled(said, foreign.called))
    ? { slot: 'count', said: `${foreign.count}` }
    : mark;
}

const traded: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, language, db, owner, now } = basis;
  const isSale = form === 't.sold';
  const unlisted = asUnlisted(slots);
  if (unlisted) return asked.answerAs(isSale ? 't.income' : 't.expense', unlisted);
  // "Reza sold his car": none of our money moved.
  const dealer = dealerIn(asked.text);
  if (dealer && isPerson(dealer) && accountsNamed({ basis, slots }, dealer).length === 0)
    return asked.answerAs('t.nothing');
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
    const words = said.flatMap((one) => one.split(' ')).filter((word) => word.length > 2);
    const alike = words.flatMap((word) => slots.named(word, 'asset').map(({ id }) => id));
    // The likeliest is the one that costs as much.
    const sum = slots.money()?.rials ?? 0;
    const awayFrom = ({ id }: { readonly id: string }) =>
      distance(sum, AssetType.read(sentType(findType(db, owner, id)!)).currentPrice ?? 0);
    const near = home ? [] : held.filter(({ id }) => alike.includes(id)).toSorted((a, b) => awayFrom(a) - awayFrom(b));
    if (near.length > 0)
      return whichOf(
        basis,
        { text: t('کدام منظورت است؟', 'Which one do you mean?', 'أيّها تقصد؟'), said: joined(basis, said) },
        near.map(({ id }) => typeName(basis, id)),
      );
    // An old sofa has no price on the market: its money comes or goes as any other.
    return home
      ? {
          text: t('فروشش را در صفحه‌ی خودش ثبت کن.', 'Record its sale on its own page.', 'سجّل بيعه في صفحته.'),
          links: [{ title: home.name, route: home.route }],
        }
      : asked.answerAs(isSale ? 't.income' : 't.expense');
  }
  const read = AssetType.read(sentType(type));
  const deal = dealOf(asked, read);
  if ('text' in deal) return isGold ? asked.answerAs(isSale ? 't.income' : 't.expense') : deal;
  const { count, rials } = deal;
  const worth = (read.currentPrice ?? 0) * count;
  if (isGold && distance(rials ?? 0, worth) > farthest) return asked.answerAs(isSale ? 't.income' : 't.expense');
  const note = isGold ? joined(basis, said) : '';
  if (!rials) {
    const today = Math.round((read.currentPrice ?? 0) * count);
    const options = today ? [{ said: `${today} ریال`, label: money.ofRials(today) }] : [];
    return { ...howMuch(basis), ask: { slot: 'amount', options } };
  }
  const name = typeName(basis, type.id);
  const own = held.find(({ id }) => id === type.id);
  const amount = quantityText(count, { unit: read.unit ?? '', decimals: 4 }, language);
  // "سه سکه‌ی گرمی ۷۲ میلیون" are no Emami coins.
  if (!isGold && !slots.has('when') && worth > 0 && distance(rials, worth) > farthest && !isChosen(slots)) {
    const today = money.ofRials(worth);
    return {
      text: t(
        `${amount} «${name}» امروز ${today} است. همین بود، یا چیز دیگری؟`,
        `${name}, ${amount}, is worth ${today} today. Was it that, or something else?`,
        `${amount} من «${name}» تساوي اليوم ${today}. هل كان هذا أم شيئًا آخر؟`,
      ),
      ask: { slot: 'amount', options: [{ said: `${rials} ریال`, label: t('همین بود', 'It was that', 'كان هذا') }] },
    };
  }
  // Nobody has written down that it was bought: its money came all the same.
  if (isSale && !own) {
    const none = t(
      `«${name}» در دارایی‌ها ثبت نشده است.`,
      `${name} is not among your assets.`,
      `«${name}» غير مسجل ضمن الأصول.`,
    );
    const others = slots.marks.filter(({ slot }) => slot !== 'amount' && slot !== 'each');
    const income = asked.answerAs('t.income', [...others, { slot: 'amount', said: `${rials} ریال` }]);
    return { ...income, text: `${none} ${income.text}` };
  }
  if (isSale && own && count > own.count + dust) {
    return {
      text: t(
        `از «${name}» ${own.held} ثبت شده است، نه ${amount}. اول خریدش را ثبت کن.`,
        `Of ${name}, ${own.held} is recorded, not ${amount}. Record its purchase first.`,
        `المسجل من «${name}»: ${own.held}، وليس ${amount}. سجّل شراءه أولًا.`,
      ),
      links: [{ title: name, route: own.route }],
    };
  }
  const moment = momentOf(slots, now);
  const account = accountSaid(asked);
  // "از دلارهای سفر ۱۰۰ تا فروختم": its tomans went elsewhere.
  if (account && countedIn(account) !== rialCurrencyId) return inForeignMoney(asked, { rials: null, perhaps: [] });
  return prepared(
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
};

/** The next sentence goes on with what was made of the marks. */
const tradedAsSaid: Tell = (asked) => {
  const { slots } = asked;
  const own = slots.marks.filter((mark) => !isFineness(mark)).map((mark) => asCount(slots, mark));
  return { ...traded({ ...asked, slots: slots.with(own) }), own };
};

const usesOfDeal: readonly SlotName[] = ['what', 'count', 'amount', 'account', 'when'];

export const savedForms = {
  ...formRows('t.put_aside', {
    ...{ tell: putAside, key: 'goal_deposit', uses: ['to', 'what', 'amount', 'account', 'when'] },
    ...{ source: 'draft_goal_contribution', label: ['پولی برای یک هدف', 'Money for a goal', 'مال لهدف'] },
  }),
  ...formRows('t.bought', {
    ...{ tell: tradedAsSaid, key: 'buy_asset', uses: usesOfDeal, source: 'draft_asset' },
    label: ['خرید یک دارایی', 'The purchase of an asset', 'شراء أصل'],
  }),
  ...formRows('t.sold', {
    ...{ tell: tradedAsSaid, key: 'sell_asset', uses: usesOfDeal, source: 'list_assets' },
    label: ['فروش یک دارایی', 'The sale of an asset', 'بيع أصل'],
  }),
};
