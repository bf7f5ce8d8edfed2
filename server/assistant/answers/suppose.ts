// "می‌توانیم بخریم؟", "اگر اجاره ۲۰ تومن بشه؟": what would be left, with the same figures as home.

import { worthOf } from '#core/model/account-balance.ts';
import { leftAtMonthEnd, leftOver, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { TextTriple } from '#core/model/language.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { findType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { leftAfterMonths, monthsUntil } from '../books/months.ts';
import { holdingsOf, homesOf } from '../books/owned.ts';
import { usualOf } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type SlotName, type Tell } from '../form.ts';
import { about, missing, unknown, yesOrNo } from '../say.ts';
import type { Per } from '../slots/calendar.ts';
import { nearestSum, sumFor } from '../slots/money.ts';
import { isAmong, tellingWords } from '../telling.ts';

const toCalendar = ({ t }: Basis) => [
  { title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' },
];

/** Who asks first speaks of millions. In rials. */
const usualPlan = 100_000_000;

const middleOf = (sorted: readonly number[]): number | undefined => sorted[sorted.length >> 1];

/** What it would cost: as it was said, at today's price, or what such a thing usually costs here. */
function priceIn(asked: Asked): number | undefined {
  const { basis, slots } = asked;
  const { db, owner, now } = basis;
  const count = slots.count() ?? 1;
  const [all, each] = [slots.money(), slots.money('each')];
  if (each?.rials) return each.rials * count;
  // "۲۰۰ تومن" for a car are millions.
  const worth = all?.rials && !all.isScaled ? worthNow(asked) : undefined;
  if (all?.rials && worth) return sumFor(all, worth);
  if (all?.rials) return nearestSum(all, usualPlan);
  for (const said of slots.all('what', 'what2')) {
    const [traded] = slots.named(said, 'asset');
    const price = traded && findType(db, owner, traded.id)?.pricing(now);
    if (price) return price * count;
  }
  const [thing] = slots.all('what');
  if (!thing) return;
  const open = openIn(asked, thing);
  if (open) return open;
  // What else is filed beside it tells nothing of its price, nor does its repair.
  const { before, prices } = usualOf(asked, 'hazine', thing);
  const isIt = before.some(({ title }) => !isAmong(services, tellingWords(title)[0] ?? ''));
  return isIt ? middleOf(prices) : undefined;
}
/** What the household's own one is worth. */
function worthNow({ basis, slots }: Asked): number | undefined {
  const ids = slots.all('what').flatMap((said) => slots.named(said, 'belonging').map(({ id }) => id));
  return [...holdingsOf(basis), ...homesOf(basis)].find(({ id }) => ids.includes(id))?.rials;
}
const services = tellingWords('تعمیر سرویس قسط بیمه اجاره شارژ');

/** What is left of a loan, a cheque or a goal that bears the name: "ماشینو بفروشن وامش صاف میشه؟" */
function openIn({ slots, answerAs }: Asked, said: string): number | undefined {
  const forms = { plan: 'loan.left', cheque: 'cheque.amount', goal: 'goal.left' } as const;
  const kind = (Object.keys(forms) as (keyof typeof forms)[]).find((one) => slots.named(said, one).length === 1);
  return kind && answerAs(forms[kind], [{ slot: 'what', said }]).facts?.rials;
}

const howMuch = ({ t, money, advice }: Basis): Answer => {
  const room = Math.max(leftOver(purseOf(advice, true)), 0);
  return missing(
    t(
      `قیمتش چقدر است؟ تا آخر ماه برای ${money.ofRials(room)} جا هست.`,
      `What does it cost? There is room for ${money.ofRials(room)} until month end.`,
      `كم سعره؟ هناك مجال لـ${money.ofRials(room)} حتى نهاية الشهر.`,
    ),
    'amount',
  );
};

const afford: Tell = (asked) => {
  // Whatever it is and whoever gets it, its price decides.
  asked.slots.in('what', 'who');
  const { basis, slots } = asked;
  const { t, money, advice, language } = basis;
  const rials = priceIn(asked);
  if (!rials) return howMuch(basis);
  const purse = purseOf(advice, true);
  const links = toCalendar(basis);
  // Where nothing was ever recorded, nobody knows.
  if (!purse.hasHistory) return { text: spendingAnswer(purse, { language, amount: money.ofRials }).month.text, links };
  const [account] = slots.all('account').flatMap((said) => slots.named(said, 'account'));
  const own = account && basis.recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === account.id);
  if (own) {
    const left = worthOf(own, basis.rates) - rials;
    const rest = money.ofRials(Math.abs(left));
    return {
      text:
        left >= 0
          ? t(
              `بله. بعد از آن ${rest} در «${own.name}» می‌ماند.`,
              `Yes. After that ${rest} is left on “${own.name}”.`,
              `نعم. بعدها يبقى ${rest} في «${own.name}».`,
            )
          : t(
              `نه. «${own.name}» ${rest} کم دارد.`,
              `No. “${own.name}” is ${rest} short of it.`,
              `لا. ينقص «${own.name}» ${rest}.`,
            ),
      facts: { yes: left >= 0, rials: left, rows: [{ kind: 'account', id: own.id, name: own.name }] },
      links,
    };
  }
  const when = slots.period('when', true) ?? slots.period('due');
  const months = when ? Math.max(monthsUntil(basis, startOfDay(when.day ?? when.from)), 0) : 0;
  const left = (leftAfterMonths(basis, months) ?? leftAtMonthEnd(purse)) - rials;
  // What is there now has to do until an income comes.
  const over = months === 0 ? leftOver(purse) - rials : left;
  const [needed, rest, lacking, coming] = [rials, Math.abs(left), -over, advice.comingThisMonth].map((sum) =>
    money.ofRials(sum),
  );
  const end = months === 0 ? t('آخر ماه', 'at month end', 'في نهاية الشهر') : t('آن موقع', 'by then', 'حينها');
  const { savings } = advice.atHand;
  const short = Math.max(-left, -over, 0);
  const [saved, isSaved] = [money.ofRials(savings), savings >= short];
  const text =
    short === 0
      ? t(
          `بله. بعد از ${needed} خرج، ${end} حدود ${rest} می‌ماند.`,
          `Yes. After spending ${needed}, about ${rest} is left ${end}.`,
          `نعم. بعد إنفاق ${needed}، يبقى نحو ${rest} ${end}.`,
        )
      : left >= 0
        ? t(
            `هنوز نه. با پولی که داری ${lacking} کم می‌آوری؛ با درآمدی که تا آخر ماه می‌رسد (${coming}) جور می‌شود.`,
            `Not yet. Of the money you have, ${lacking} is missing; with the income that comes by month end (${coming}) it is enough.`,
            `ليس بعد. ينقص مما لديك ${lacking}؛ ومع الدخل الذي يصل حتى نهاية الشهر (${coming}) يكفي.`,
          )
        : isSaved
          ? t(
              `فقط با پس‌اندازت (${saved}). بدون آن، با ${needed} خرج، ${end} حدود ${rest} کم می‌آوری.`,
              `Only with your savings of ${saved}. Without them, after spending ${needed}, about ${rest} would be missing ${end}.`,
              `فقط مع مدخراتك (${saved}). ودونها، بعد إنفاق ${needed}، ينقصك نحو ${rest} ${end}.`,
            )
          : t(
              `نه. با ${needed} خرج، ${end} حدود ${rest} کم می‌آوری.`,
              `No. After spending ${needed}, about ${rest} would be missing ${end}.`,
              `لا. بعد إنفاق ${needed}، ينقصك نحو ${rest} ${end}.`,
            );
  // What is at hand leaves the savings out.
  const withSavings =
    short === 0 || savings <= 0 || (isSaved && left < 0)
      ? ''
      : isSaved
        ? t(
            ` با پس‌اندازت (${saved}) همین الان هم می‌شود.`,
            ` With your savings of ${saved} you can now.`,
            ` ومع مدخراتك (${saved}) يمكنك الآن.`,
          )
        : t(
            ` پس‌اندازت (${saved}) هم کافی نیست.`,
            ` Your savings of ${saved} would not cover that either.`,
            ` ومدخراتك (${saved}) لا تكفي أيضًا.`,
          );
  return { text: text + withSavings, facts: { yes: short === 0, rials: left }, links };
};

/** A new payment each month, against what a month leaves over. */
const monthly: Tell = (asked) => {
  asked.slots.in('what', 'who');
  const { basis, slots } = asked;
  const { t, money, advice } = basis;
  const told = slots.money() ?? slots.money('each');
  const { capacity } = advice;
  if (!told?.rials) return howMuch(basis);
  const said = { rials: nearestSum(told, usualPlan) };
  if (capacity === null)
    return {
      text: t('بعد از یک ماه کامل می‌گویم.', 'After a whole month I can tell.', 'بعد شهر كامل أستطيع إخبارك.'),
      links: toCalendar(basis),
    };
  const [needed, left] = [said.rials, Math.max(capacity, 0)].map((sum) => money.ofRials(sum));
  const yes = capacity >= said.rials;
  return {
    text: yes
      ? t(
          `بله. هر ماه به‌طور میانگین ${left} از درآمدت می‌ماند و ${needed} لازم است.`,
          `Yes. On average ${left} of your income is left each month, and ${needed} is needed.`,
          `نعم. يبقى من دخلك شهريًا ${left} في المتوسط، والمطلوب ${needed}.`,
        )
      : t(
          `نه. هر ماه به‌طور میانگین فقط ${left} از درآمدت می‌ماند.`,
          `No. On average only ${left} of your income is left each month.`,
          `لا. يبقى من دخلك شهريًا ${left} فقط في المتوسط.`,
        ),
    facts: { yes, rials: capacity - said.rials },
    links: toCalendar(basis),
  };
};

const longest = 120;

const lengths: Readonly<Record<Per, { readonly days: number; readonly name: TextTriple }>> = {
  day: { days: 1, name: ['روزی', 'a day', 'في اليوم'] },
  week: { days: 7, name: ['هفته‌ای', 'a week', 'في الأسبوع'] },
  month: { days: 30.4, name: ['ماهی', 'a month', 'في الشهر'] },
  year: { days: 365, name: ['سالی', 'a year', 'في السنة'] },
};

/** "ماهی دو میلیون تا عید": what that comes to. */
function savedUntil({ basis, slots }: Asked, each: number): Answer {
  const { t, money, now } = basis;
  const per = slots.per() ?? 'month';
  const until = slots.period('due') ?? slots.period('when', true);
  if (!until) return missing(t('تا کی؟', 'Until when?', 'حتى متى؟'), 'due');
  const { days, name } = lengths[per];
  const length = dayNumber(until.isRest ? until.to : (until.day ?? until.from)) - dayNumber(now);
  const times = per === 'month' ? Math.round(length / days) : Math.floor(length / days);
  const [sum, part, unit] = [money.ofRials(times * each), money.ofRials(each), t(...name)];
  return {
    text: t(
      `${sum} جمع می‌شود: ${unit} ${part}، ${until.name}.`,
      `${until.name}: ${sum}, at ${part} ${unit}.`,
      `${until.name}: ${sum}، بمعدل ${part} ${unit}.`,
    ),
    facts: { rials: times * each, count: times },
  };
}

/** When a sum would be saved up, or what comes together until a day. */
const whenSaved: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, advice } = basis;
  const sums = slots.marks
    .filter(({ slot }) => slot === 'amount' || slot === 'each')
    .flatMap(({ said }) => priceIn({ ...asked, slots: slots.with([{ slot: 'amount', said }]) }) ?? [])
    .sort((a, b) => b - a);
  const [told, part] = slots.has('per') && sums.length === 1 ? [undefined, sums[0]] : sums;
  if (part && !told && !slots.has('what')) return savedUntil(asked, part);
  const rials = told ?? priceIn({ ...asked, slots: slots.with(slots.marks.filter(({ slot }) => slot === 'what')) });
  if (!rials) return missing(t('چقدر می‌خواهی جمع کنی؟', 'How much do you want to save?', 'كم تريد أن تدخر؟'), 'amount');
  const each = part ?? advice.capacity;
  const links = [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  if (!each || each <= 0)
    return {
      text: t(
        'فعلاً از درآمدت چیزی برای کنار گذاشتن نمی‌ماند.',
        'At the moment nothing of your income is left to put aside.',
        'لا يبقى حاليًا من دخلك ما تدخره.',
      ),
      facts: { yes: false },
      links,
    };
  const months = Math.ceil(rials / each);
  const [sum, monthly] = [money.ofRials(rials), about(basis, each)];
  return {
    text:
      months <= longest
        ? t(
            `با ماهی ${monthly}، ${sum} در ${months} ماه جمع می‌شود.`,
            `At ${monthly} a month, ${sum} takes ${months} months.`,
            `بمعدل ${monthly} شهريًا يُجمع ${sum} في ${months} أشهر.`,
          )
        : t(
            `با ماهی ${monthly} به ${sum} نمی‌رسی.`,
            `At ${monthly} a month you won’t reach ${sum}.`,
            `بمعدل ${monthly} شهريًا لن تصل إلى ${sum}.`,
          ),
    facts: { count: months, rials: each },
    links,
  };
};

const rises =
  /(?<!\p{L})(?:زاد|يزيد|يزود|ارتفع|يرتفع|rises?|rose|raised?|increases?d?|goes up|went up|go up|more|بیشتر|زیاد|زیادتر|اضافه|گرون\p{L}*|گران\p{L}*|بالا)(?!\p{L})/iu;

/** Something is dropped, sold, or costs so much: what a month leaves over then. */
const change: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, advice } = basis;
  const { capacity } = advice;
  if (slots.has('account') && slots.has('amount')) return afford(asked);
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  const [thing] = slots.all('what', 'who');
  const told = slots.money();
  if (capacity === null || (!thing && !told?.rials)) return howMuch(basis);
  if (!thing) return eitherWay(basis, capacity, nearestSum(told!, usualPlan));
  // "دلارا رو بفروشیم قسط یخچال رو بدیم؟"
  const isOwned = !told && slots.named(thing, 'asset', 'belonging').length > 0;
  if (isOwned) return slots.all('what', 'what2').length > 1 ? enough(asked) : asked.answerAs('asset.worth');
  // What it costs or brings a month now.
  const [costs, brings] = (['spent.rate', 'earned.wage'] as const).map(
    (form) =>
      asked.answerAs(
        form,
        slots.marks.filter(({ slot }) => slot !== 'per'),
      ).facts?.rials,
  );
  const isIncome = slots
    .named(thing, 'rule', 'category')
    .some(({ id }) => basis.categories.get(id)?.type === 'daramad');
  // An installment is that of each month, whatever was paid before.
  const ids = new Set(slots.named(thing, 'plan').map(({ id }) => id));
  const installments = advice.regularDues.parts.reduce((sum, one) => (ids.has(one.id) ? sum + one.rials : sum), 0);
  const present = installments || ((isIncome ? brings : costs) ?? 0);
  const named = told?.rials ? nearestSum(told, present || usualPlan) : undefined;
  // What rises to less than it is now rises by so much: "إذا زاد الإيجار ٥ مليون".
  const said = named && named < present && rises.test(asked.text) ? present + named : named;
  // "اگه رضا پولشو نده"
  if (!said && present === 0)
    return slots.named(thing, 'person').length > 0 ? asked.answerAs('person.account') : unknown(basis, thing);
  const difference = said
    ? present > 0
      ? isIncome
        ? said - present
        : present - said
      : -said
    : isIncome
      ? -present
      : present;
  const then = capacity + difference;
  const [was, is] = [about(basis, capacity), about(basis, Math.abs(then))];
  return {
    text:
      then >= 0
        ? t(
            `آن‌وقت هر ماه حدود ${is} از درآمدت می‌ماند؛ الان ${was}.`,
            `Then about ${is} of your income would be left each month; now it is ${was}.`,
            `حينها يبقى من دخلك شهريًا نحو ${is}؛ والآن ${was}.`,
          )
        : t(
            `آن‌وقت هر ماه حدود ${is} کم می‌آید؛ الان ${was} می‌ماند.`,
            `Then about ${is} would be missing each month; now ${was} is left.`,
            `حينها ينقصك شهريًا نحو ${is}؛ والآن يبقى ${was}.`,
          ),
    facts: { rials: then, yes: then >= 0 },
    links,
  };
};

/** "اگه ماهی ۵ تومن کمتر خرج کنیم", or more: both are told. */
function eitherWay(basis: Basis, capacity: number, rials: number): Answer {
  const { t, money } = basis;
  const [sum, was, less, more] = [
    money.ofRials(rials),
    ...[capacity, capacity + rials, capacity - rials].map((one) => about(basis, one)),
  ];
  return {
    text: t(
      `الان هر ماه حدود ${was} از درآمدت می‌ماند. اگر ${sum} کمتر خرج کنی ${less} می‌شود، و اگر بیشتر، ${more}.`,
      `Now about ${was} of your income is left each month. Spending ${sum} less makes it ${less}, spending more ${more}.`,
      `يبقى الآن من دخلك شهريًا نحو ${was}. إن أنفقت ${sum} أقل صار ${less}، وإن أنفقت أكثر ${more}.`,
    ),
    facts: { rials: capacity + rials },
  };
}

/** Whether what is owned, sold today, would do for something. */
const enough: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money } = basis;
  // "با پس‌انداز میشه یخچال رو تسویه کرد؟" sells nothing.
  if (slots.naming('account').length > 0) return afford(asked);
  const payer = slots
    .in('what', 'what2')
    .find(({ said }) => slots.named(said, 'account').length === 1 && slots.named(said, 'asset', 'plan').length === 0);
  if (payer && slots.in('what', 'what2').length > 1) {
    const others = slots.marks.filter((mark) => mark !== payer);
    return afford({ ...asked, slots: slots.with([...others, { slot: 'account', said: payer.said }]) });
  }
  const all = [...holdingsOf(basis), ...homesOf(basis)];
  const [first = '', second] = slots.all('what');
  const [named] = slots.named(first, 'asset', 'belonging');
  const one = all.find(({ id }) => id === named?.id);
  if (!one) return asked.answerAs('asset.worth');
  const count = slots.count();
  const worth = count ? (one.rials / one.count) * Math.min(count, one.count) : one.rials;
  const goal = slots.all('what2')[0] ?? second;
  const cost =
    slots.money()?.rials ??
    (goal ? priceIn({ ...asked, slots: slots.with([{ slot: 'what', said: goal }]) }) : undefined);
  if (!cost)
    return missing(
      t('برای چه چیزی، و قیمتش چقدر است؟', 'For what, and what does it cost?', 'لماذا، وكم سعره؟'),
      'amount',
    );
  const left = worth - cost;
  const [sum, rest, needed] = [worth, Math.abs(left), cost].map((rials) => money.ofRials(rials));
  return {
    text: `${yesOrNo(basis, left >= 0)}${
      left >= 0
        ? t(
            `؛ «${one.name}» ${sum} می‌ارزد، ${needed} لازم است و ${rest} می‌ماند.`,
            `: “${one.name}” is worth ${sum}. It takes ${needed}, which leaves ${rest}.`,
            `؛ «${one.name}» بقيمة ${sum}، والمطلوب ${needed} ويبقى ${rest}.`,
          )
        : t(
            `؛ «${one.name}» ${sum} می‌ارزد، ${needed} لازم است و ${rest} کم می‌آید.`,
            `: “${one.name}” is worth ${sum}. It takes ${needed}, so ${rest} is missing.`,
            `؛ «${one.name}» بقيمة ${sum}، والمطلوب ${needed} وينقص ${rest}.`,
          )
    }`,
    facts: { yes: left >= 0, rials: left, rows: [{ kind: one.kind, id: one.id, name: one.name, rials: worth }] },
    links: [{ title: one.name, route: one.route }],
  };
};

const uses: readonly SlotName[] = ['what', 'amount', 'each', 'count', 'account'];
const source = 'analyze_cashflow_forecast';

export const supposeForms = {
  ...formRows('plan.afford', {
    ...{ tell: afford, key: 'afford', uses, source },
    label: ['آیا می‌شود خرید', 'Whether it can be afforded', 'هل يمكن شراؤه'],
  }),
  ...formRows('plan.monthly', {
    ...{ tell: monthly, key: 'afford', uses, source },
    label: ['یک پرداخت ماهانه‌ی تازه', 'A new monthly payment', 'دفعة شهرية جديدة'],
  }),
  ...formRows('plan.when_sum', {
    ...{ tell: whenSaved, key: 'capacity', uses, source: 'analyze_savings_capacity' },
    label: ['کی جمع می‌شود', 'When it would be saved up', 'متى يُجمع المبلغ'],
  }),
  ...formRows('plan.if', {
    ...{ tell: change, key: 'afford', uses: ['what', 'who'], source },
    label: ['اگر چیزی عوض شود', 'If something changed', 'لو تغير شيء'],
  }),
  ...formRows('asset.enough', {
    ...{ tell: enough, key: 'holding', uses: ['what'], source: 'list_assets' },
    label: ['آیا فروشش کافی است', 'Whether selling it would do', 'هل يكفي بيعه'],
  }),
};
