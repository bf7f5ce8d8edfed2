// "می‌توانیم بخریم؟", "اگر اجاره ۲۰ تومن بشه؟": what would be left, with the same figures as home.

import { worthOf } from '#core/model/account-balance.ts';
import { leftAtMonthEnd, leftOver, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { findType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { kindsSaid } from '../books/held.ts';
import { leftAfterMonths, monthsUntil } from '../books/months.ts';
import { holdingsOf, homesOf } from '../books/owned.ts';
import { usualOf } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, type Row, type SlotName, type Tell } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { read } from '../referring-words.ts';
import { about, missing, unknown, yesOrNo } from '../say.ts';
import { nearestSum, sumFor, sumsIn } from '../slots/money.ts';
import { namesNothing } from '../slots/slots.ts';
import { isAmong, tellingWords } from '../telling.ts';
import { lengths } from './sums.ts';

const toCalendar = ({ t }: Basis) => [
  { title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' },
];

/** Who asks first speaks of millions. In rials. */
const usualPlan = 100_000_000;

const middleOf = (sorted: readonly number[]): number | undefined => sorted[sorted.length >> 1];

const ofDebts: readonly Row['kind'][] = ['plan', 'cheque', 'goal', 'person'];

/** What it would cost: as it was said, at today's price, or what such a thing usually costs here. */
function priceIn(asked: Asked, usual?: number): number | undefined {
  const { basis, slots } = asked;
  const { db, owner, now } = basis;
  const count = slots.count() ?? 1;
  const [all, each] = [slots.money(), slots.money('each')];
  if (each?.rials) return each.rials * count;
  // "۲۰۰ تومن" for a car are millions.
  const worth = all?.rials && !all.isScaled ? (worthNow(asked) ?? usual) : undefined;
  if (all?.rials && worth) return sumFor(all, worth);
  if (all?.rials) return nearestSum(all, usualPlan);
  for (const said of slots.all('what', 'what2')) {
    const [traded] = slots.named(said, 'asset');
    const price = traded && findType(db, owner, traded.id)?.pricing(now);
    if (price) return price * count;
  }
  const [thing] = slots.all('what', 'what2');
  // "Can we pay it off with the savings?", of the loan just told
  const told = focusOf(asked.told);
  if (!thing) return told && ofDebts.includes(told.kind) && told.rials ? Math.abs(told.rials) : undefined;
  // "Both the Kish trip and the laptop"
  const open = slots.all('what', 'what2').map((said) => openIn(asked, said));
  if (open[0] && open.every((rials) => rials)) return open.reduce<number>((sum, rials) => sum + rials!, 0);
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
  // Savings are left alone anyway.
  if (slots.marks.some(({ slot, said }) => slot === 'without' && slots.named(said, 'account').length > 0))
    slots.in('without');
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

/** "ماهی چقد بذارم کنار تا خرداد پنجاه میلیون جمع شه": the sum is the whole. */
const asksForPart =
  /(?:ماهی|ماهانه|هر ماه|كل شهر|بالشهر)\s+(?:چقد|چند|كم|شكد)|(?:how much|كم|شكد|چقدر?)\s(?:\S+\s){0,4}(?:(?:a|per|each|every) month|هر ماه|بالشهر|كل شهر)/iu;

/** When a sum would be saved up, or what comes together until a day. */
const whenSaved: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, advice, now } = basis;
  const sumOf = (said: string, usual?: number) =>
    priceIn({ ...asked, slots: slots.with([{ slot: 'amount', said }]) }, usual) ?? [];
  const marked = slots.marks.filter(({ slot }) => slot === 'amount' || slot === 'each').map((mark) => mark.said);
  // "If we save 20 million a month when do we have a billion": both.
  const inText = sumsIn(asked.text).map(({ from, to }) => asked.text.slice(from, to));
  const said = inText.length > marked.length ? inText : marked;
  // What a month leaves over nobody has to save up.
  const whole = slots.has('per') || said.length > 1 ? undefined : 10 * (advice.capacity || usualPlan);
  const sums = said.flatMap((one) => sumOf(one, whole)).sort((a, b) => b - a);
  const isPart = slots.has('per') && sums.length === 1 && !asksForPart.test(asked.text);
  const [told, part] = isPart ? [undefined, sums[0]] : sums;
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
  // "تا بهار می‌تونم ۲۰۰ تومن جمع کنم؟"
  const by = slots.day('due') ?? slots.day('when');
  const time = by && Math.max((dayNumber(by) - dayNumber(now)) / lengths.month.days, 1);
  const needed = time && months > time ? about(basis, rials / time) : '';
  const yes = time ? `${yesOrNo(basis, !needed)}${t('، ', ', ', '، ')}` : '';
  const more = needed && t(` ماهی ${needed} لازم است.`, ` It takes ${needed} a month.`, ` يلزم ${needed} شهريًا.`);
  return {
    text:
      yes +
      (months <= longest
        ? t(
            `با ماهی ${monthly}، ${sum} در ${months} ماه جمع می‌شود.`,
            `At ${monthly} a month, ${sum} takes ${months} months.`,
            `بمعدل ${monthly} شهريًا يُجمع ${sum} في ${months} أشهر.`,
          )
        : t(
            `با ماهی ${monthly} به ${sum} نمی‌رسی.`,
            `At ${monthly} a month you won’t reach ${sum}.`,
            `بمعدل ${monthly} شهريًا لن تصل إلى ${sum}.`,
          )) +
      more,
    facts: { count: months, rials: each, ...(time && { yes: !needed }) },
    links,
  };
};

const rises =
  /(?<!\p{L})(?:زاد|يزيد|يزود|ارتفع|يرتفع|rises?|rose|raised?|increases?d?|goes up|went up|go up|more|بیشتر|زیاد|زیادتر|اضافه|گرون\p{L}*|گران\p{L}*|بالا)(?!\p{L})/iu;

/** "If we pay 10 million extra", "if we paid it off early" */
const sooner =
  /(?<!\p{L})(?:extra|more|early|earlier|off|بیشتر|اضافه|زودتر|یک\s?\u200c?جا|تسویه|أكثر|زيادة|أبكر|بدري)(?!\p{L})/iu;

const condition = /(?<!\p{L})(?:if|اگ[ره]|لو|إذا)\s+([^,،؟?]+)[,،]/iu;

/** Something is dropped, sold, or costs so much: what a month leaves over then. */
const change: Tell = (asked) => {
  const { basis, slots } = asked;
  // "If Narges stopped working, could we still pay the rent?" drops her wage.
  const words = condition.exec(asked.text)?.[1]?.split(/\s+/) ?? [];
  const who = words.find((word) => slots.members.some((name) => slots.isCalled(name, word)));
  if (who && !slots.has('who')) return asked.answerAs('plan.if', [{ slot: 'who', said: who }]);
  const { t, advice } = basis;
  const { capacity } = advice;
  if (slots.has('account') && slots.has('amount')) return afford(asked);
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  const [thing] = slots.all('what', 'who');
  const told = slots.money();
  if (capacity === null || (!thing && !told?.rials)) return howMuch(basis);
  if (!thing) return eitherWay(basis, capacity, nearestSum(told!, usualPlan));
  // "اگه دلار بشه ۱۶۰"
  const price = told || slots.has('count') ? undefined : read(asked.text).number;
  const marks: readonly Mark[] = price ? [...slots.marks, { slot: 'amount', said: `${price}` }] : slots.marks;
  if ((told || price) && slots.named(thing, 'asset').length > 0) return asked.answerAs('asset.worth', marks);
  // "دلارا رو بفروشیم قسط یخچال رو بدیم؟"
  const isLoan = kindsSaid(thing).includes('plan');
  if (isLoan && !slots.has('per') && sooner.test(asked.text)) return asked.answerAs('loan.left');
  const isOwned = !told && !isLoan && slots.named(thing, 'asset', 'belonging').length > 0;
  if (isOwned) return slots.all('what', 'what2').length > 1 ? enough(asked) : asked.answerAs('asset.worth');
  // What it costs or brings a month now.
  const monthly = slots.marks.filter(({ slot }) => slot !== 'per');
  const [costs, brings] = (['spent.rate', 'earned.wage'] as const).map((form) => {
    const { facts, isUnfounded } = asked.answerAs(form, monthly);
    // What Reza owes is no wage.
    return isUnfounded ? undefined : facts?.rials;
  });
  // "اگه نرگس سر کار نره"
  const isWage = !slots.has('what') && Boolean(brings);
  const isIncome =
    isWage || slots.named(thing, 'category').some(({ id }) => basis.categories.get(id)?.type === 'daramad');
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
  // "اگه کافه رو نصف کنیم"
  const change = (said ?? (read(asked.text).has('half') ? present / 2 : 0)) - present;
  const then = capacity + (isIncome ? change : -change);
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

const many = /(?:s|ای|ها\p{L}*|ام(?:ون|ان)|قروض|ديون|[أا]قساط|شيكات)$/u;
const late = /عقب\s?\u200c?افتاده|معوق|overdue|متأخر/iu;
/** "Would the car cover the loans?": all of them. */
function allCalled({ answerAs, text }: Asked): number | undefined {
  const [kind] = (text.match(/[\p{L}\u200c]+/gu) ?? []).flatMap((word) => (many.test(word) ? kindsSaid(word) : []));
  const lists = { plan: 'loans.all', debt: 'owing.all', cheque: 'cheques.given' };
  if (late.test(text)) return answerAs('due.late', kind === 'plan' ? [{ slot: 'what', said: 'قسط' }] : []).facts?.rials;
  return kind && kind in lists
    ? Math.abs(answerAs(lists[kind as keyof typeof lists], []).facts?.rials ?? 0)
    : undefined;
}

/** Whether what is owned, sold today, would do for something. */
const enough: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money } = basis;
  // "با پس‌انداز میشه یخچال رو تسویه کرد؟" sells nothing.
  if (slots.naming('account').length > 0) return afford(asked);
  const all = [...holdingsOf(basis), ...homesOf(basis)];
  const [first = '', second] = slots.all('what');
  const ids = slots.named(first, 'asset', 'belonging').map(({ id }) => id);
  const own = all.filter(({ id }) => ids.includes(id));
  if (!own[0]) return asked.answerAs('asset.worth');
  const count = slots.count();
  // "The coins" are all of them.
  const one = count
    ? own[0]
    : {
        ...own[0],
        rials: own.reduce((sum, { rials }) => sum + rials, 0),
        name: own.map(({ name }) => name).join(t('، ', ', ', '، ')),
      };
  const worth = count ? (one.rials / one.count) * Math.min(count, one.count) : one.rials;
  const open = slots.in('what2')[0]?.said;
  // "ماشینو بفروشیم وامش صاف میشه؟"
  const goal = open && namesNothing(open) ? `${open} ${first}` : (open ?? second);
  const cost =
    slots.money()?.rials ??
    (!open || namesNothing(open) || late.test(open) ? allCalled(asked) : undefined) ??
    (goal ? priceIn({ ...asked, slots: slots.with([{ slot: 'what', said: goal }]) }) : undefined);
  if (!cost)
    return missing(
      t('برای چه چیزی، و قیمتش چقدر است؟', 'For what, and what does it cost?', 'لماذا، وكم سعره؟'),
      'amount',
    );
  // Nobody has priced the garden.
  if (worth === 0) return asked.answerAs('asset.worth', [{ slot: 'what', said: first }]);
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
