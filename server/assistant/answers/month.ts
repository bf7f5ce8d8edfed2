import { Facts } from '#core/model/advice/facts.ts';
import { flowOf } from '#core/model/advice/flow.ts';
import { leftAtMonthEnd, mayCostADay, type Purse, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatNumber } from '#core/model/format.ts';
import { toJalali } from '#core/model/jalali.ts';
import { roundDown } from '#core/model/plan/split.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { checkinAnswer } from '#server/features/plan/checkin.ts';
import { monthPlanOf } from '#server/features/plan/month-plan.ts';
import { kindsSaid } from '../books/held.ts';
import { leftAfterMonths, monthsUntil } from '../books/months.ts';
import { isAllIncome, tellingWords as thingsIn } from '../books/names.ts';
import { homesOf } from '../books/owned.ts';
import { type Recorded, recorded } from '../books/recorded.ts';
import { type Answer, type Asked, formRows, type Mark, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { about, joined, listed } from '../say.ts';
import { type Period, periodAround, periodFrom } from '../slots/calendar.ts';
import { isThing } from '../slots/same-things.ts';
import { namesNothing } from '../slots/slots.ts';
import { speaksOfBoth, tellingWords } from '../telling.ts';
import { anyBills } from './dues.ts';

const toPlan = ({ t }: Basis) => [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
const toCalendar = ({ t }: Basis) => [
  { title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' },
];

const noWholeMonth = (basis: Basis): Answer => ({
  text: basis.t(
    'هنوز یک ماه کامل با درآمد و خرج ثبت نشده؛ بعد از آن می‌گویم.',
    'No whole month with income and spending is recorded yet. After that I can tell.',
    'لم يُسجَّل شهر كامل بالدخل والإنفاق بعد. بعدها أستطيع إخبارك.',
  ),
  links: toPlan(basis),
});

const usually = /(?<!\p{L})(?:معمولا|usually|on average|عاد[ةه]|غالبا)/iu;
/** What is left then, and what a day may cost until the next income. */
const lasts: Tell = (asked) => {
  const { basis, form, slots, text } = asked;
  const { t, money, advice, language } = basis;
  // "معمولا ته ماه چقدر می‌مونه"
  if (usually.test(text)) return asked.answerAs('plan.save');
  // "امروز میتونم ۲ میلیون خرج کنم"
  if (form === 'plan.may' && slots.has('amount')) return asked.answerAs('plan.afford');
  const then = slots.period('when', true) ?? slots.period('due');
  const months = then ? monthsUntil(basis, startOfDay(then.to, -1)) : 0;
  const links = toCalendar(basis);
  if (then && months > 0) {
    const left = leftAfterMonths(basis, months);
    if (left === undefined) return noWholeMonth(basis);
    const rest = money.ofRials(Math.abs(left));
    const text =
      left >= 0
        ? t(
            `بله. با سررسیدها و خرج همیشگی، ${then.name} حدود ${rest} می‌ماند.`,
            `Yes. With dues and usual spending about ${rest} is left: ${then.name}.`,
            `نعم. مع الاستحقاقات والإنفاق المعتاد يبقى نحو ${rest}: ${then.name}.`,
          )
        : t(
            `نه. با سررسیدها و خرج همیشگی، ${then.name} حدود ${rest} کم می‌آید.`,
            `No. With dues and usual spending about ${rest} is missing: ${then.name}.`,
            `لا. مع الاستحقاقات والإنفاق المعتاد ينقص نحو ${rest}: ${then.name}.`,
          );
    return { text, facts: { rials: left, yes: left >= 0 }, links };
  }
  const purse = purseOf(advice, true);
  const { month, day } = spendingAnswer(purse, { language, amount: money.ofRials });
  const [first, second] = form === 'plan.may' && day ? [day, month] : [month, day];
  const aDay = mayCostADay(purse);
  const facts =
    form === 'plan.may'
      ? { ...(aDay !== null && { rials: aDay }), yes: (aDay ?? 0) > 0 }
      : { rials: leftAtMonthEnd(purse), yes: leftAtMonthEnd(purse) >= 0 };
  const budgets = day && form === 'plan.may' ? aboveBudgets(basis, purse) : '';
  return { text: [first.text, budgets, second?.text].filter(Boolean).join(' '), facts, links };
};

/** Else whoever sees how much is left wonders why a day may cost so little. */
function aboveBudgets({ t, money }: Basis, { perDay, free, nextIncome }: Purse): string {
  const aDay = free / Math.max(nextIncome.days, 1);
  if (perDay.limit !== 'budgets' || aDay < 1.5 * perDay.rials) return '';
  const sum = money.ofRials(roundDown(aDay));
  return t(
    `این سقف از بودجه‌هایت می‌آید؛ خود پول برای روزی ${sum} کافی است.`,
    `That is what your budgets leave: the money itself would do for ${sum} a day.`,
    `هذا ما تتيحه ميزانياتك؛ والمال نفسه يكفي لـ${sum} يوميًا.`,
  );
}

const monthLength = 30.4 * dayMs;

/** What a month leaves over; "until Nowruz" adds up. */
const save: Tell = ({ basis, slots }) => {
  const { t, advice, now } = basis;
  const { capacity } = advice;
  if (capacity === null) return noWholeMonth(basis);
  const sum = about(basis, Math.abs(capacity));
  const links = toPlan(basis);
  if (capacity <= 0)
    return {
      text: t(
        `در ماه‌های اخیر ${sum} بیشتر از درآمدت خرج شده؛ فعلاً جایی برای پس‌انداز نیست.`,
        `Lately you spent ${sum} a month more than you earned; there is no room to save yet.`,
        `أنفقت مؤخرًا ${sum} شهريًا أكثر من دخلك؛ لا مجال للادخار الآن.`,
      ),
      facts: { rials: capacity, yes: false },
      links,
    };
  const until = slots.period('due') ?? slots.period('when', true);
  const months = until ? Math.round((+until.to - Math.max(+until.from, now)) / monthLength) : 1;
  const each = t(
    `ماهی حدود ${sum} می‌توانی پس‌انداز کنی؛ این میانگین چیزی است که از درآمدت مانده.`,
    `You can save about ${sum} a month: that is what your income left over on average.`,
    `يمكنك ادخار حوالي ${sum} شهريًا: هذا متوسط ما بقي من دخلك.`,
  );
  if (!until || months < 2) return { text: each, facts: { rials: capacity, yes: true }, links };
  const all = about(basis, capacity * months);
  const text = t(
    `${until.name} حدود ${all} جمع می‌شود؛ ماهی ${sum}.`,
    `${until.name}: about ${all}, at ${sum} a month.`,
    `${until.name}: نحو ${all}، بمعدل ${sum} شهريًا.`,
  );
  return { text, facts: { rials: capacity * months, yes: true, count: months }, links };
};

/** "از حقوق امیر بعد از قسط ماشین و یخچال": only those wages, and only what is named of the dues. */
function afterNamed({ slots, answerAs, text }: Asked) {
  const sumOf = (form: string, marks: readonly Mark[]) => {
    const each = marks.map(({ said }) => answerAs(form, [{ slot: form === 'due.sum' ? 'what' : 'who', said }]).facts);
    return each.length > 0 && each.every((facts) => facts?.rials)
      ? each.reduce((sum, facts) => sum + facts!.rials!, 0)
      : undefined;
  };
  const isDue = (said: string) => (!namesNothing(said) && !anyBills.test(said)) || kindsSaid(said).includes('plan');
  // The wage is no due itself.
  const of = slots.in('what', 'what2', 'without').filter(({ said }) => isDue(said) && !slots.isCalled('حقوق', said));
  const dues = sumOf('due.sum', of);
  const wages = tellingWords(text).some((word) => slots.isCalled('حقوق', word))
    ? answerAs('earned.wage', [])
    : undefined;
  const income = sumOf('earned.wage', slots.naming('who', 'who2')) ?? wages?.facts?.rials;
  return { income, dues, of: dues ? of : [] };
}

/** Of a month's income, once all that is due each month is paid. */
const after: Tell = (asked) => {
  const { basis } = asked;
  const { t, money, advice } = basis;
  const { plan, regularDues } = advice;
  const named = afterNamed(asked);
  const accounts = asked.slots.naming('account');
  // "What is left on the house card after the rent?"
  if (accounts.length > 0 && named.dues)
    return asked.answerAs('plan.afford', [...accounts, { slot: 'amount', said: `${named.dues / 10} تومان` }]);
  if (!named.income && (!plan.isIncomeKnown || plan.monthlyIncome <= 0))
    return {
      text: t('درآمد ماهانه‌ات هنوز معلوم نیست.', 'No monthly income is known yet.', 'الدخل الشهري غير معروف بعد.'),
      links: toPlan(basis),
    };
  const [earned, due] = [named.income ?? plan.monthlyIncome, named.dues ?? regularDues.all];
  const left = earned - due;
  const [income, sum, rest] = [earned, due, Math.abs(left)].map((rials) => money.ofRials(rials));
  const of = joined(
    basis,
    named.of.map(({ said }) => t(`«${said}»`, `“${said}”`, `«${said}»`)),
  );
  const dues = of
    ? t(`${sum} ${of}`, `${sum} for ${of}`, `${sum} لـ${of}`)
    : t(`${sum} قسط و خرج ثابت`, `${sum} of installments and fixed costs`, `${sum} أقساط ومصاريف ثابتة`);
  return {
    text:
      left >= 0
        ? t(
            `از ${income} درآمد ماهانه، بعد از ${dues}، ${rest} می‌ماند.`,
            `Of ${income} a month, ${rest} is left after ${dues}.`,
            `من دخل شهري ${income} يبقى ${rest} بعد ${dues}.`,
          )
        : t(
            `از ${income} درآمد ماهانه، بعد از ${dues}، ${rest} کم می‌آید.`,
            `Of ${income} a month, ${rest} is missing after ${dues}.`,
            `من دخل شهري ${income} ينقص ${rest} بعد ${dues}.`,
          ),
    facts: { rials: left },
    links: toPlan(basis),
  };
};

/** In months of what the household needs. */
const enoughReserve = 3;

const reserve: Tell = ({ basis, slots }) => {
  // "Without income" says just what is asked.
  slots.in('without');
  const { t, language, advice } = basis;
  const links = [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  if (advice.reserve === null)
    return {
      text: t(
        'هنوز نمی‌دانم نیازهای یک ماهت چقدر است؛ بعد از یک ماه کامل می‌گویم.',
        'I don’t know yet what a month’s needs cost you. After a whole month I can tell.',
        'لا أعرف بعد كم تكلف حاجات شهر. بعد شهر كامل أستطيع إخبارك.',
      ),
      links,
    };
  const months = formatNumber(advice.reserve, { decimals: 1, language });
  const text = t(
    `اگر درآمدی نباشد، پولت حدود ${months} ماه برای نیازهایت کافی است.`,
    `Without any income, your money would cover your needs for about ${months} months.`,
    `من دون أي دخل، يكفي مالك حاجاتك نحو ${months} أشهر.`,
  );
  const advised =
    advice.reserve < enoughReserve
      ? t('سه ماه خیال آدم را راحت می‌کند.', 'Three months let you sleep well.', 'ثلاثة أشهر تمنحك راحة البال.')
      : '';
  return { text: `${text} ${advised}`.trim(), facts: { count: advice.reserve }, links };
};

const health: Tell = ({ basis, text }) => {
  const { t, money, advice } = basis;
  const { isAllWell, isInOrder, capacity, netWorth, shortOn } = advice;
  const late = advice.payables.filter(({ day, rials }) => day < dayNumber(basis.now) && rials > 0);
  const head =
    speaksOfBoth(text) && capacity !== null
      ? capacity >= 0
        ? t('درآمدت بیشتر از خرجت است.', 'You earn more than you spend.', 'دخلك أكثر من إنفاقك.')
        : t('خرجت بیشتر از درآمدت است.', 'You spend more than you earn.', 'إنفاقك أكثر من دخلك.')
      : isAllWell || isInOrder
        ? t('اوضاع مرتب است.', 'All is in order.', 'الأمور على ما يرام.')
        : shortOn
          ? t(
              'پولت تا سررسیدهای بعدی کم می‌آید.',
              'Your money will not do for the next dues.',
              'مالك لا يكفي للاستحقاقات القادمة.',
            )
          : late.length > 0
            ? t('چیزهایی عقب افتاده است.', 'Some payments are overdue.', 'هناك دفعات متأخرة.')
            : t('جای بهتر شدن هست.', 'There is room for better.', 'هناك مجال للتحسن.');
  const lines = [
    capacity !== null &&
      (capacity >= 0
        ? t(
            `هر ماه حدود ${about(basis, capacity)} از درآمدت می‌ماند`,
            `About ${about(basis, capacity)} of your income is left each month`,
            `يبقى من دخلك شهريًا نحو ${about(basis, capacity)}`,
          )
        : t(
            `هر ماه حدود ${about(basis, -capacity)} بیشتر از درآمدت خرج می‌شود`,
            `About ${about(basis, -capacity)} more than you earn is spent each month`,
            `تنفق شهريًا نحو ${about(basis, -capacity)} أكثر من دخلك`,
          )),
    late.length > 0 &&
      t(`${late.length} سررسید عقب افتاده`, `${late.length} payments are overdue`, `${late.length} استحقاقات متأخرة`),
    homesOf(basis).length > 0
      ? t(
          `خالص دارایی‌ات بدون املاک ${money.ofRials(netWorth)} است`,
          `Your net worth without property is ${money.ofRials(netWorth)}`,
          `صافي ثروتك دون العقارات ${money.ofRials(netWorth)}`,
        )
      : t(
          `خالص دارایی‌ات ${money.ofRials(netWorth)} است`,
          `Your net worth is ${money.ofRials(netWorth)}`,
          `صافي ثروتك ${money.ofRials(netWorth)}`,
        ),
  ].filter((line) => line !== false);
  return { text: `${head}\n\n${listed(lines)}`, facts: { yes: isInOrder, rials: netWorth }, links: toPlan(basis) };
};

/** What the household put aside then, where those are whole weeks or months: of others nobody can tell. */
function putAsideIn(basis: Basis, { kind, from, to }: Period, { all, movements }: Recorded): number | null {
  const { now, advice } = basis;
  const facts = new Facts({
    ...{ books: booksFor(basis, now), advice, today: now },
    ...{ movements: [...movements.values()].flat(), transactions: all },
  });
  const stretch = { isWeek: kind === 'week', first: from, last: startOfDay(to, -1) };
  const span = facts.spanOf(stretch);
  const isWhole = span.from === dayNumber(from) && span.from + span.length === dayNumber(to);
  return isWhole ? facts.putAside(stretch) : null;
}

/** What came in, what was spent, and what is left of it. */
const review: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, language } = basis;
  // "Did we save more than last year?"
  const against = slots.in('when2').map(({ said }) => ({ slot: 'when' as const, said }));
  if (against.length > 0) {
    const one = asked.answerAs(form, slots.has('when') ? slots.in('when') : [{ slot: 'when', said: 'امسال' }]);
    return { ...one, text: `${one.text}\n\n${asked.answerAs(form, against).text}` };
  }
  // "How much is left over in an average month?"
  if (!slots.has('when') && (slots.per() === 'month' || read(asked.text).has('mean', 'rate')))
    return asked.answerAs('plan.save');
  // "پول نون مهر، آبان و آذر رو جدا بگو" is about bread.
  const isBought = (word: string) => isThing(word) && !isAllIncome(word) && slots.named(word, 'category').length === 1;
  const thing = form === 'month.review' ? thingsIn(asked.text).find(({ word }) => isBought(word)) : undefined;
  if (thing) return asked.answerAs('spent.months', [...slots.marks, { slot: 'what', said: thing.word }]);
  const said = slots.period() ?? periodAround(now, 'month', language);
  // "نسبت به اول سال" is all that came since.
  const isSince = form === 'saved.sum' && said.kind === 'day' && +said.to < now && toJalali(said.from).day === 1;
  const period = isSince ? periodFrom(said.from, startOfDay(now, 1), now, language) : said;
  const { name } = period;
  const then = recorded(basis, period);
  const movements = then.all.flatMap(({ id }) => then.movements.get(id) ?? []);
  const { income: filed, spent } = flowOf(movements);
  const rialsOf = (meanings: readonly string[], of = movements) =>
    of.reduce((sum, { meaning, rials }) => (meanings.includes(meaning) ? sum + rials : sum), 0);
  // Who asks what came in hears of that without a category, too.
  const income = filed + rialsOf(['unfiled']);
  const aside = putAsideIn(basis, period, then);
  if (income + spent === 0)
    return {
      text: t(`${name} چیزی ثبت نشده.`, `${name}: nothing is recorded.`, `${name}: لا شيء مسجل.`),
      facts: { rials: 0 },
    };
  const left = income - spent;
  const [came, went, rest] = [income, spent, Math.abs(left)].map((rials) => money.ofRials(rials));
  const flow =
    left >= 0
      ? t(
          `${name} ${came} درآمد و ${went} خرج داشتی؛ ${rest} ماند.`,
          `${name}: ${came} came in and ${went} was spent, so ${rest} is left.`,
          `${name}: دخل ${came} وأُنفق ${went}؛ بقي ${rest}.`,
        )
      : t(
          `${name} ${came} درآمد و ${went} خرج داشتی؛ ${rest} بیشتر از درآمد.`,
          `${name}: ${came} came in and ${went} was spent, ${rest} more than came in.`,
          `${name}: دخل ${came} وأُنفق ${went}، أي ${rest} أكثر من الدخل.`,
        );
  // "چقدر در ماه برامون میمونه؟"
  const months = (Math.min(+period.to, now) - +period.from) / monthLength;
  const each = about(basis, Math.abs(left) / months);
  const monthly =
    months > 1.5
      ? t(`میانگین هر ماه ${each} است.`, `That is ${each} a month on average.`, `أي ${each} شهريًا في المتوسط.`)
      : '';
  const saved = aside
    ? t(
        `${money.ofRials(aside)} هم کنار گذاشتی.`,
        `You put ${money.ofRials(aside)} aside.`,
        `وادخرت ${money.ofRials(aside)}.`,
      )
    : '';
  const top = [...Map.groupBy(movements, ({ categoryId }) => categoryId ?? '')]
    .map(([id, own]) => ({ id, amount: -rialsOf(['consumption', 'spike', 'dueStream'], own) }))
    .filter(({ amount }) => amount > 0)
    .sort((a, b) => b.amount - a.amount)
    .slice(0, 3)
    .map(({ id, amount }) => {
      const called = basis.categories.get(id)?.name ?? t('بی‌دسته', 'Without category', 'بلا فئة');
      return `${called}: ${money.ofRials(amount)}`;
    });
  const most = form === 'month.review' && top.length > 0 ? `\n\n${listed(top)}` : '';
  return {
    text: `${[flow, monthly, saved].filter(Boolean).join(' ')}${most}`,
    facts: { rials: form === 'saved.sum' && aside ? Math.max(left, aside) : left, yes: left >= 0 },
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
};

const plan: Tell = ({ basis }) => {
  const { t, money } = basis;
  const { income, lines, shortfall } = monthPlanOf(basis);
  const links = toPlan(basis);
  if (income <= 0) return { ...noWholeMonth(basis), links };
  const parts = lines.filter(({ rials }) => rials > 0).map(({ title, rials }) => `${title}: ${money.ofRials(rials)}`);
  const short =
    shortfall > 0
      ? `\n\n${t(`${money.ofRials(shortfall)} کم می‌آید.`, `${money.ofRials(shortfall)} is missing.`, `ينقص ${money.ofRials(shortfall)}.`)}`
      : '';
  return {
    text: `${t(`${money.ofRials(income)} درآمد این دوره این‌طور تقسیم می‌شود:`, `This is how ${money.ofRials(income)} of this period’s income is divided:`, `هكذا يُقسم دخل هذه الفترة ${money.ofRials(income)}:`)}\n\n${listed(parts)}${short}`,
    facts: { rials: income, count: parts.length },
    links,
  };
};

const checkin: Tell = ({ basis }) => {
  const { t, money } = basis;
  const { label, valueRial, text } = checkinAnswer(basis).number;
  return {
    text: `${label}: ${money.ofRials(valueRial)}. ${text}`,
    facts: { rials: valueRial },
    links: [{ title: t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'), route: '/app/checkin' }],
  };
};

const uses: readonly SlotName[] = [];
const source = 'analyze_cashflow_forecast';

export const monthForms = {
  ...formRows('plan.month_end plan.may:a_day', {
    ...{ tell: lasts, key: 'runs_short', uses, source },
    label: ['پول تا آخر ماه', 'Money until month end', 'المال حتى نهاية الشهر'],
  }),
  ...formRows('plan.save', {
    ...{ tell: save, key: 'capacity', uses, source: 'analyze_savings_capacity' },
    label: ['چقدر می‌شود پس‌انداز کرد', 'How much can be saved', 'كم يمكن ادخاره'],
  }),
  ...formRows('plan.after', {
    ...{ tell: after, key: 'capacity', uses: ['what'], source },
    label: [
      'آنچه بعد از سررسیدها از درآمد می‌ماند',
      'What dues leave of the income',
      'ما يبقى من الدخل بعد الاستحقاقات',
    ],
  }),
  ...formRows('plan.reserve', {
    ...{ tell: reserve, key: 'reserve', uses, source: 'analyze_savings_capacity' },
    label: ['پس‌انداز برای روز مبادا', 'The emergency reserve', 'احتياطي الطوارئ'],
  }),
  ...formRows('plan.health', {
    ...{ tell: health, key: 'health', uses, source: 'get_financial_health' },
    label: ['وضعیت مالی', 'Financial health', 'الوضع المالي'],
  }),
  ...formRows('month.review saved.sum:saved', {
    ...{ tell: review, key: 'review', uses: ['when'], source: 'get_month_report' },
    label: ['مرور یک ماه', 'How a month went', 'مراجعة شهر'],
  }),
  ...formRows('month.plan', {
    ...{ tell: plan, key: 'plan', uses, source: 'get_month_report' },
    label: ['برنامه‌ی ماه', 'The plan of the month', 'خطة الشهر'],
  }),
  ...formRows('week.checkin', {
    ...{ tell: checkin, key: 'checkin', uses, source: 'get_day_report' },
    label: ['چکاپ هفتگی', 'The weekly check-in', 'الفحص الأسبوعي'],
  }),
};
