// What is to be done from now on: reminders, alerts, budgets, goals, payments that repeat and categories.
import { awaitedText, watchedText } from '#core/model/alerts/wording.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { dayMs } from '#core/model/day-number.ts';
import { isMoneyUnit, moneyInRials } from '#core/model/goals/units.ts';
import { formatJalaliDateLong, formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { words } from '#core/model/words.ts';
import { watchedAt } from '#server/features/alerts/values.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { accountSaid, rulesCalled, usualOf } from '../books/usual.ts';
import { type Answer, type Asked, markOf, type SlotName, type Tell } from '../form.ts';
import { joined, missing, unknown } from '../say.ts';
import type { Named } from '../slots/names.ts';
import { isCalled } from '../telling.ts';
import {
  ask,
  cardForms,
  dueOf,
  field,
  filledIn,
  howMuch,
  isChosen,
  nameOf,
  oneOf,
  onItsPage,
  prepared,
  sumOf,
  sumSaid,
  whichSum,
} from './card.ts';
import { remind } from './reminder.ts';
import { goalsCalled } from './saved.ts';

const alertList = ({ t }: Basis) => ({ title: t('هشدارها', 'Alerts', 'التنبيهات'), route: '/app/hoshdar' });

/** Of several that bear the name. */
function whichOne({ t }: Basis, all: readonly { readonly name: string }[]): Answer {
  const names = all.map(({ name }) => name);
  return oneOf(t('کدام یکی؟', 'Which one?', 'أيّها؟'), names);
}

const percent = /درصد|[%٪]|percent|بالم/iu;

/** What an alert watches of each kind of thing. */
const watched = { asset: 'daraei_gheymat', account: 'hesab_mojodi', category: 'kharj_daste' } as const;
const watchedKinds = Object.keys(watched) as readonly (keyof typeof watched)[];
/** In rials: a category of which little was spent so far. */
const leastSpent = 10_000_000;

const alert: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, db, owner, now, language, currency, money } = basis;
  const said = slots.all('account', 'what', 'what2').join(' ');
  const kinds = slots.has('account') ? (['account'] as const) : watchedKinds;
  const named = kinds.map((kind) => slots.named(said, kind)).find(({ length }) => length > 0) ?? [];
  const [one, ...others] = named as readonly (Named & { readonly kind: keyof typeof watched })[];
  const title = t('هشدار جدید', 'New alert', 'تنبيه جديد');
  if (others.length > 0) return whichOne(basis, named);
  const manba = one && watched[one.kind];
  const present = one && watchedAt(db, owner, manba!, one.id, now);
  if (!one || !manba || !present)
    return {
      text: t('حواسم به کدام قیمت، حساب یا دسته باشد؟', 'What should I watch?', 'ماذا أراقب؟'),
      ...{ ask: { slot: 'what' }, links: [alertList(basis)] },
    };
  const { value } = present;
  const name = manba === 'daraei_gheymat' ? tradedName(present.name, language) : present.name;
  const subject = watchedText(t, manba, name);
  const held = `${subject}: ${money.ofRials(value)}.`;
  const rows = [{ kind: one.kind, id: one.id, name }];
  // "زیر ۵ میلیون" is the most that may be there.
  const slot = slots.has('amount') ? 'amount' : 'most';
  // The form alone watches for a change by so many percent.
  const amount = slots.all(slot).find((one) => !percent.test(one));
  const order = { new: manba, of: one.id };
  if (!amount) {
    const ask = t('روی چه عددی خبرت کنم؟', 'At which figure should I tell you?', 'عند أي رقم أخبرك؟');
    return { ...missing(`${held} ${ask}`, 'amount'), facts: { rows }, links: [alertList(basis)] };
  }
  const usual = manba === 'kharj_daste' ? Math.max(value, leastSpent) : value;
  // A price moves little, an account may be nearly empty.
  const least = manba === 'daraei_gheymat' ? usual : usual / 50;
  const rials = sumSaid(asked, [least, usual], slot) ?? ask(howMuch(basis));
  // Where it stands now tells whether it has to rise or to fall. What was spent can only rise.
  const shart = (slot === 'most' || rials < value) && manba !== 'kharj_daste' ? 'kamtar' : 'bishtar';
  const facts = { rials, yes: shart === 'bishtar', rows };
  const awaited = awaitedText({ manba, shart, astane: `${rials}` }, name, { t, language, currency });
  const told = t(`وقتی ${awaited}، خبرت می‌کنم.`, `You are told when ${awaited}.`, `أخبرك عندما ${awaited}.`);
  const link = { title, route: '/app/hoshdar', order: { ...order, when: shart, at: rials } };
  return filledIn(basis, `${told} ${held}`, link, facts);
};

interface Cap {
  readonly id: string;
  readonly name: string;
  /** Undefined where none stands. */
  readonly rials?: number | undefined;
}

/** The category that is meant, also by what is filed there, with the budget that it has. */
function capFor(asked: Asked): (Cap & { readonly thing?: string }) | undefined {
  const { basis, slots } = asked;
  const { db, owner, now, categories, rates } = basis;
  const said = joined(basis, slots.all('what', 'what2'));
  if (!said) return;
  const caps = budgetsInMonth(db, owner, yearMonthOf(now)).filter(({ isActive }) => isActive);
  const capOf = ({ id, name }: Pick<Named, 'id' | 'name'>): Cap => {
    const held = caps.find(({ categoryId }) => categoryId === id);
    return { id, name, rials: held && (rates.inRials(held.amount, held.currencyId) ?? undefined) };
  };
  const named = slots
    .named(said, 'category')
    .filter(({ id }) => categories.get(id)?.type === 'hazine')
    .map(capOf);
  const budgeted = named.filter(({ rials }) => rials);
  // "بودجه‌ی رستوران" is that of "بیرون‌بر و رستوران", where there is none of restaurants alone.
  const called = caps
    .flatMap(({ categoryId }) => categories.get(categoryId ?? '') ?? [])
    .filter((one) => isCalled(one.name, said) || slots.isCalled(one.name, said));
  const [one, ...others] = budgeted.length === 1 ? budgeted : called.length === 1 ? called.map(capOf) : named;
  if (others.length > 0) ask(whichOne(basis, named));
  if (one) return one;
  const filed = usualOf(asked, 'hazine', said);
  const category = filed.isKnown ? categories.get(filed.categoryId ?? '') : undefined;
  return category && { ...capOf(category), thing: said };
}

/** How many such times a month has. */
const timesAMonth = { day: 30, week: 30 / 7, month: 1, year: 1 / 12 };
const tenThousandTomans = 100_000;

const budget: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, language, now } = basis;
  const cap = capFor(asked);
  const links = [{ title: t(...words.categories), route: '/app/categories' }];
  if (!cap) {
    const [said] = slots.all('what');
    const which = t('برای کدام دسته؟', 'For which category?', 'لأي فئة؟');
    return { ...missing(said ? `${unknown(basis, said).text} ${which}` : which, 'what'), links };
  }
  const { id, name, rials: before, thing } = cap;
  // A budget for cigarettes would take the place of that for all that a supermarket sells.
  if (thing && before)
    return {
      text: t(
        `«${thing}» دسته‌ی جدا ندارد و در «${name}» حساب می‌شود که بودجه‌اش ${money.ofRials(before)} است. اول برایش دسته بساز.`,
        `“${thing}” has no category of its own: it counts in “${name}”, whose budget is ${money.ofRials(before)}. Make a category for it first.`,
        `«${thing}» ليس له فئة خاصة ويُحسب ضمن «${name}» وميزانيتها ${money.ofRials(before)}. أنشئ له فئة أولًا.`,
      ),
      links,
    };
  const { per, count } = slots.every() ?? { per: 'month', count: 1 };
  const times = timesAMonth[per] / count;
  const { prices } = usualOf(asked, 'hazine', name);
  const usual = before ?? prices.reduce((sum, price) => sum + price, 0) / timesAYear;
  const said = sumOf(asked, usual ? [usual / times / 20, usual / times] : []);
  const rials = times === 1 ? said : Math.round((said * times) / tenThousandTomans) * tenThousandTomans;
  // "۵۰۰ زیادش کن" tells how much more: so small a sum is hardly the whole budget.
  if (before && rials <= before / 2 && !isChosen(slots))
    return whichSum(basis, [rials, before + rials, before - rials]);
  const period = slots.period('when', true);
  const month = yearMonthOf(period?.from ?? now);
  const isNow = ymOf(month) === ymOf(yearMonthOf(now));
  const called = formatJalaliMonthYear(month, language);
  // A budget that goes on has one limit for all months from there.
  const isOnce = period?.kind === 'month' && !before && !slots.told('when')?.isOnwards;
  const from = isOnce
    ? t(`فقط ${called}`, `Only ${called}`, `${called} فقط`)
    : isNow
      ? t('هر ماه، از این ماه', 'Every month, from this one on', 'كل شهر، من هذا الشهر')
      : t(`هر ماه، از ${called}`, `Every month, from ${called} on`, `كل شهر، من ${called}`);
  return prepared(
    basis,
    {
      ...{ type: 'create_budget', summary: money.ofRials(rials) },
      payload: {
        ...{ categoryId: id, amount: rials, ...(per === 'week' && { weeklyAmount: said / count }) },
        ...((!isNow || isOnce) && { effectiveFromYm: ymOf(month) }),
        ...(isOnce && { effectiveToYm: ymOf(month) }),
      },
      fields: [
        ...field(t(...words.category), name),
        ...field(t('قبلاً', 'Before', 'سابقًا'), before && money.ofRials(before)),
        ...field(t('دوره', 'Period', 'الفترة'), from),
      ],
    },
    { rials, rows: [{ kind: 'category', id, name, rials }] },
  );
};
const timesAYear = 12;

/** In rials: what people save up for. */
const usualGoals = [50_000_000, 5_000_000_000];
const leastGoal = 500_000;

/** A goal that stands gets another sum or day. */
function changedGoal(asked: Asked, goal: Hadaf): Answer {
  const { basis, slots } = asked;
  const { t, money, language } = basis;
  const whole = isMoneyUnit(goal) ? moneyInRials(goal.meghdar, goal) : 0;
  const rials = whole > 0 ? sumSaid(asked, [whole]) : undefined;
  const due = dueOf(slots, basis.now);
  // "۵۰۰ از پول کیش برداشتم" is no new target, and what comes each month has its own page.
  if ((!rials && !due) || (rials && rials < whole / 4) || slots.has('per') || (slots.has('amount') && !rials))
    return onItsPage(basis, goal.onvan, `/app/hadaf/${encodeURIComponent(goal.id)}`);
  return prepared(
    basis,
    {
      ...{ type: 'edit_savings_goal', summary: rials ? money.ofRials(rials) : goal.onvan },
      payload: { id: goal.id, ...(rials && { amount: rials }), ...(due && { dateIso: due.toISOString() }) },
      fields: [
        ...field(t('هدف', 'Goal', 'الهدف'), goal.onvan),
        ...field(t('قبلاً', 'Before', 'سابقًا'), rials && money.ofRials(whole)),
        ...field(t('تا', 'By', 'حتى'), due && formatJalaliDateLong(due, language)),
      ],
    },
    { ...(rials && { rials }), ...(due && { day: due }), rows: [{ kind: 'goal', id: goal.id, name: goal.onvan }] },
  );
}

const goal: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, language, now } = basis;
  const said = slots.all('what', 'to', 'what2');
  if (said.length === 0) return missing(t('هدف برای چیست؟', 'What is the goal for?', 'ما الغرض من الهدف؟'), 'what');
  const [held] = goalsCalled(asked, said);
  if (held) return changedGoal(asked, held);
  const names = said.map((one) => nameOf(basis, one));
  const title = joined(basis, names);
  const due = dueOf(slots, basis.now);
  const every = slots.every();
  const usual = every ? usualGoals.map((rials) => rials / 20) : usualGoals;
  const sums = slots.naming('amount').map((mark) => sumOf({ basis, slots: slots.with([mark]) }, usual));
  // "ماهی ۲ تومن تا ۱۰ تومن بشه": the smaller one is for a month.
  const [sum, whole] = sums.toSorted((a, b) => a - b);
  const monthly = sum && every && Math.round((sum * timesAMonth[every.per]) / every.count);
  // "۶۵۰" are hardly thousands.
  const sizes = slots.money()?.perhaps ?? [];
  if (!every && sizes.length > 1 && sizes[0]! >= leastGoal && !isChosen(slots)) return whichSum(basis, sizes);
  // "ماهی ۲ تومن تا خرداد" tells the whole, too.
  const months = due && Math.max(1, Math.round((+due - now) / dayMs / 30));
  const rials = monthly ? (whole ?? (months && monthly * months)) : sum;
  if (!rials) return missing(t('روی هم چقدر لازم است؟', 'How much does it need in all?', 'كم يلزم إجمالًا؟'), 'amount');
  return prepared(
    basis,
    {
      ...{ type: 'create_savings_goal', summary: money.ofRials(rials) },
      payload: { title, amount: rials, ...(monthly && { monthly }), ...(due && { dateIso: due.toISOString() }) },
      fields: [
        ...field(t('هدف', 'Goal', 'الهدف'), title),
        ...field(t('هر ماه', 'Each month', 'كل شهر'), monthly && money.ofRials(monthly)),
        ...field(t('تا', 'By', 'حتى'), due && formatJalaliDateLong(due, language)),
      ],
    },
    { rials, ...(due && { day: due }) },
  );
};

const intervals = { day: 'roozane', week: 'haftegi', month: 'mahane', year: 'salane' };

const repeat: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money } = basis;
  const things = joined(basis, slots.all('what', 'what2'));
  const who = slots.all('who').join(' ');
  // "Hasti's swimming", "شنای هستی"
  const said = (/['’]s$/.test(who) ? [who, things] : [things, who]).filter(Boolean).join(' ');
  if (!said) return missing(t('کدام پرداخت؟', 'Which payment?', 'أي دفعة؟'), 'what');
  const [known] = [...rulesCalled(asked, 'hazine'), ...rulesCalled(asked, 'daramad')];
  if (known) {
    const name = known.title ?? said;
    return onItsPage(basis, name, '/app/recurring', [{ kind: 'rule', id: known.id, name }]);
  }
  const [paid, got] = [usualOf(asked, 'hazine', said), usualOf(asked, 'daramad', said)];
  const { categoryId, before, prices } = got.isKnown && !paid.isKnown ? got : paid;
  const rials = sumSaid(asked, prices) ?? before[0]?.amount ?? ask(howMuch(basis));
  // "كل خميس … كل أسبوع"
  const day = slots.has('due') ? undefined : slots.nextDayIn(asked.text);
  const named = slots.with([...slots.marks, ...markOf('due', day)]);
  const { per, count } = named.every() ?? { per: 'month', count: 1 };
  const next = (per === 'week' ? named : slots).day('due');
  const account = accountSaid(asked);
  const sum = money.ofRials(rials);
  const order = {
    ...{ suggestTitle: said, suggestAmount: rials, suggestCategory: categoryId, suggestNext: next?.toISOString() },
    ...{ suggestInterval: intervals[per], suggestCount: count, suggestAccount: account?.id },
  };
  const title = t('پرداخت تکراری تازه', 'New recurring payment', 'دفعة متكررة جديدة');
  const told = t(`«${said}»، هر بار ${sum}.`, `“${said}”, ${sum} each time.`, `«${said}»، ${sum} كل مرة.`);
  return filledIn(basis, told, { title, route: '/app/recurring', order }, { rials, ...(next && { day: next }) });
};

const category: Tell = ({ basis, slots }) => {
  const { t } = basis;
  const [said] = slots.all('what');
  const known = said ? slots.named(said, 'category') : [];
  const links = [{ title: t(...words.categories), route: '/app/categories' }];
  if (known.length === 1) return { ...onItsPage(basis, known[0]!.name, ''), links };
  const made = t('با «دسته‌ی جدید» بسازش.', 'Make it with “New category”.', 'أنشئها بـ«فئة جديدة».');
  return { text: made, facts: {}, links };
};

const uses: readonly SlotName[] = ['what', 'who', 'amount', 'due', 'per'];

export const orderForms = {
  ...cardForms(
    { uses, source: 'list_upcoming_dues' },
    { 'd.remind': [remind, 'reminder', 'یادآوری', 'A reminder', 'تذكير'] },
  ),
  ...cardForms(
    { uses: ['what', 'account', 'amount'], source: 'get_market_prices' },
    { 'd.alert': [alert, 'alert', 'هشدار', 'An alert', 'تنبيه'] },
  ),
  ...cardForms(
    { uses: ['what', 'amount', 'per', 'when'], source: 'list_budgets' },
    { 'd.budget': [budget, 'budget', 'بودجه‌ی یک دسته', 'The budget of a category', 'ميزانية فئة'] },
  ),
  ...cardForms(
    { uses, source: 'draft_savings_goal' },
    { 'd.goal': [goal, 'create_goal', 'هدف پس‌انداز', 'A savings goal', 'هدف توفير'] },
  ),
  ...cardForms(
    { uses: [...uses, 'account'], source: 'list_recurring' },
    { 'd.repeat': [repeat, 'repeat', 'پرداختی که تکرار می‌شود', 'A payment that repeats', 'دفعة متكررة'] },
  ),
  ...cardForms(
    { uses: ['what'], source: 'list_categories' },
    { 'd.category': [category, 'create_category', 'دسته‌ی تازه', 'A new category', 'فئة جديدة'] },
  ),
};
