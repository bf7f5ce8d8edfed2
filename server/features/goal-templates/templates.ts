// Ready-made goals: what each asks, and what it costs by the answers. Prices that nobody gave are those of our table.
import type { AverageMonth } from '#core/model/advice/average-month.ts';
import { jalaliToDate, toJalali, type When } from '#core/model/jalali.ts';
import { memberOf, roundedOrZero, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';

/**
 * What the client needs to draw one question. The route passes required and default on to it but
 * does not apply them itself: costOf sees just the answers that were sent.
 */
export interface TemplateQuestion {
  /**
   * The name under which costOf finds the answer, so the two have to change together.
   */
  readonly key: string;
  readonly label: TextTriple;
  readonly kind: 'choice' | 'number' | 'money' | 'bool' | 'months' | 'date';
  /**
   * The value comes first and its label in three languages after it; describe in the routes splits
   * the tuple in that order.
   */
  readonly options?: readonly (readonly [value: string, ...label: TextTriple])[];
  readonly required?: boolean;
  readonly default?: unknown;
  readonly unit?: string;
  readonly hint?: TextTriple;
}

/**
 * What a costOf may need beyond the answers. The route fills it in for whichever template was
 * asked for, though most templates use only a part.
 */
export interface Household {
  readonly month: AverageMonth;
  /** What is left of its loans and debts, in rials. */
  readonly debts: number;
  /** Writes rials in the money in which the person counts. */
  readonly amount: (rials: number) => string;
}

/**
 * What costOf hands to planFor, which rounds the target up to a whole ten thousand rials and shows
 * the basis as a note. An approximate cost adds a line to the plan's honesty and keeps its
 * confidence below high.
 */
export interface Cost {
  /** In rials. */
  readonly target: number;
  /** How it was found. */
  readonly basis: TextTriple;
  /** An estimate of ours and not a figure of the person. */
  readonly isApprox: boolean;
}

/**
 * One entry of the catalogue. The questions and costOf belong together: each key that costOf reads
 * from the answers should be asked for in questions.
 */
export interface GoalTemplate {
  /**
   * Stands in the address of the plan route, which takes the first template that matches, so it
   * has to be unique.
   */
  readonly key: string;
  readonly title: TextTriple;
  readonly icon: string;
  readonly description: TextTriple;
  readonly questions: readonly TemplateQuestion[];
  /** The day by which it has to be paid, where nobody has to be asked. */
  readonly deadline?: (today: When) => Date;
  /**
   * Gets raw answers, hence the roundedOrZero around numbers. A result of zero is allowed here;
   * the route refuses it.
   */
  readonly costOf: (answers: Doc, household: Household) => Cost;
}

/**
 * A million tomans written in rials, at ten rials to the toman. The prices below are multiples of
 * it, so 1.5 * million is 15,000,000 rials.
 */
const million = 10_000_000;

/**
 * The key is fixed because asSaid reads the answer as amount; only the label differs between
 * templates.
 */
const amountQuestion = (label: TextTriple): TemplateQuestion => ({
  key: 'amount',
  label,
  kind: 'money',
  required: true,
});
/**
 * Not required: without a date the plan takes a comfortable share of the capacity and works out
 * the day itself. The route reads this answer by its key, not costOf.
 */
const dateQuestion: TemplateQuestion = {
  key: 'date',
  label: ['تا کِی لازمش داری؟', 'When do you need it?', 'متى تحتاجه؟'],
  kind: 'date',
};
/**
 * The number given is only the suggested default. A template may spread the result and put its own
 * label over it, as the wedding does for guests.
 */
const peopleQuestion = (people: number): TemplateQuestion => ({
  key: 'people',
  label: ['چند نفرید؟', 'How many people?', 'كم شخصًا؟'],
  kind: 'number',
  unit: 'person',
  required: true,
  default: people,
});

/**
 * Takes the person's own figure as it is, so the plan is not marked as an estimate.
 */
const asSaid = ({ amount }: Doc): Cost => ({
  target: roundedOrZero(amount),
  basis: ['مبلغی که خودت گفتی', 'The amount you gave', 'المبلغ الذي ذكرته'],
  isApprox: false,
});

/**
 * For costs built from the price table below; the mark of an estimate makes planFor say that the
 * amount can still be changed.
 */
const estimated = (target: number, basis: TextTriple): Cost => ({ target, basis, isApprox: true });

/** For one person, in rials. */
const nightOfTravel = 2.2 * million;
/**
 * Multiplied by the number of guests.
 */
const guest = 1.5 * million;
/**
 * Added once to a wedding, whatever the number of guests.
 */
const dress = 120 * million;
/**
 * Cost is for one person. The keys double as the option values of the place question and as the
 * lookup in its costOf, so an entry added here, and to the type, appears in both.
 */
const pilgrimages: Readonly<
  Record<'mashhad' | 'karbala' | 'umrah', { readonly cost: number; readonly name: TextTriple }>
> = {
  mashhad: { cost: 9 * million, name: ['مشهد', 'Mashhad', 'مشهد'] },
  karbala: { cost: 28 * million, name: ['کربلا', 'Karbala', 'كربلاء'] },
  umrah: { cost: 95 * million, name: ['عمره', 'Umrah', 'العمرة'] },
};

/**
 * Sent to the client in this order.
 */
export const goalTemplates: readonly GoalTemplate[] = [
  {
    key: 'house_deposit',
    title: ['پول پیش خانه', 'House deposit', 'مقدم البيت'],
    icon: 'home',
    description: ['برای رهن یا پیش‌پرداخت خرید', 'For a rent deposit or a down payment', 'لرهن الإيجار أو دفعة الشراء'],
    questions: [
      amountQuestion(['چقدر پول پیش لازم داری؟', 'How much do you need up front?', 'كم تحتاج مقدمًا؟']),
      dateQuestion,
    ],
    costOf: asSaid,
  },
  {
    key: 'car',
    title: ['ماشین', 'Car', 'سيارة'],
    icon: 'car',
    description: [
      'ماشینِ تازه، با پولی که از قبلی می‌ماند',
      'A new car, less what the old one brings',
      'سيارة جديدة، ناقص ثمن القديمة',
    ],
    questions: [
      amountQuestion(['ماشینی که می‌خواهی چند است؟', 'What does the car cost?', 'كم ثمن السيارة؟']),
      {
        key: 'old',
        label: [
          'ماشین فعلی‌ات را چند می‌فروشی؟',
          'How much will you get for your present car?',
          'بكم تبيع سيارتك الحالية؟',
        ],
        kind: 'money',
        hint: ['اگر ماشین نداری، رد شو', 'Skip it if you have none', 'تخطَّ إن لم تكن لديك سيارة'],
      },
      dateQuestion,
    ],
    // Keeps the basis of asSaid but lowers the target by the price of the old car: 9 billion less
    // 3 billion leaves 6 billion. An old car worth more than the new one gives 0 instead of a
    // negative target, and the route then refuses the plan.
    costOf: ({ amount, old }) => ({
      ...asSaid({ amount }),
      target: Math.max(roundedOrZero(amount) - roundedOrZero(old), 0),
    }),
  },
  {
    key: 'wedding',
    title: ['عروسی', 'Wedding', 'زفاف'],
    icon: 'wedding',
    description: ['تالار، شام و لباس', 'Hall, dinner and clothes', 'القاعة والعشاء والملابس'],
    questions: [{ ...peopleQuestion(100), label: ['چند مهمان داری؟', 'How many guests?', 'كم ضيفًا؟'] }, dateQuestion],
    // With the default of 100 guests: 100 * 15,000,000 + 1,200,000,000 = 2,700,000,000 rials. The
    // texts are built from the same constants, so a changed price shows up in them by itself.
    costOf: ({ people }, { amount }) =>
      estimated(roundedOrZero(people) * guest + dress, [
        `حدود ${amount(guest)} برای هر مهمان و ${amount(dress)} برای لباس و آتلیه`,
        `About ${amount(guest)} a guest, and ${amount(dress)} for clothes and photos`,
        `نحو ${amount(guest)} لكل ضيف و${amount(dress)} للملابس والتصوير`,
      ]),
  },
  {
    key: 'nowruz_trip',
    title: ['سفر نوروزی', 'Nowruz trip', 'رحلة نوروز'],
    icon: 'travel',
    description: ['پولش تا عید جمع باشد', 'Paid for before the new year', 'مدفوعة قبل العيد'],
    questions: [
      peopleQuestion(3),
      {
        key: 'nights',
        label: ['چند شب می‌مانی؟', 'How many nights?', 'كم ليلة؟'],
        kind: 'number',
        unit: 'night',
        required: true,
        default: 4,
      },
    ],
    // The start of the next Jalali year, so no date question is asked. It lies ahead on any day:
    // in 1404 it gives the first month of 1405, and on the first day of 1405 that of 1406.
    deadline: (today) => jalaliToDate(toJalali(today).year + 1, 1),
    // Three people for four nights come to 3 * 4 * 22,000,000 = 264,000,000 rials. Either number
    // being zero makes the whole cost zero.
    costOf: ({ people, nights }, { amount }) =>
      estimated(roundedOrZero(people) * roundedOrZero(nights) * nightOfTravel, [
        `حدود ${amount(nightOfTravel)} برای هر نفر در هر شب، با رفت‌وآمد`,
        `About ${amount(nightOfTravel)} a person a night, with transport`,
        `نحو ${amount(nightOfTravel)} للشخص في الليلة، مع التنقل`,
      ]),
  },
  {
    key: 'emergency',
    title: ['صندوق اضطراری', 'Emergency fund', 'صندوق الطوارئ'],
    icon: 'umbrella',
    description: [
      'خرجِ چند ماه، برای روز مبادا',
      'A few months of expenses, just in case',
      'مصاريف بضعة أشهر ليوم عسير',
    ],
    questions: [
      {
        key: 'months',
        label: ['خرجِ چند ماه را کنار بگذاریم؟', 'How many months of expenses?', 'مصاريف كم شهرًا؟'],
        kind: 'months',
        required: true,
        default: 3,
      },
    ],
    // Three months at an expense of 200 million rials make 600 million. The count is rounded in
    // the texts just as in the target, so both tell the same number. As it rests on the
    // household's own spending, it is not marked as an estimate.
    costOf: ({ months }, { month }) => ({
      target: roundedOrZero(months) * month.expense,
      basis: [
        `${roundedOrZero(months)} ماه از خرجِ معمولت، از روی سه ماه اخیر`,
        `${roundedOrZero(months)} months of your usual spending, going by the last three`,
        `مصاريفك المعتادة لـ${roundedOrZero(months)} أشهر، بحسب الأشهر الثلاثة الأخيرة`,
      ],
      isApprox: false,
    }),
  },
  {
    key: 'tuition',
    title: ['شهریه', 'Tuition', 'رسوم الدراسة'],
    icon: 'education',
    description: ['شهریه‌ی ترم یا سال بعد', 'Next term’s or next year’s fees', 'رسوم الفصل أو العام القادم'],
    questions: [amountQuestion(['شهریه چقدر است؟', 'How much is it?', 'كم الرسوم؟']), dateQuestion],
    costOf: asSaid,
  },
  {
    key: 'debt_free',
    title: ['رهایی از بدهی', 'Out of debt', 'التحرر من الدين'],
    icon: 'freedom',
    description: [
      'همه‌ی وام‌ها و بدهی‌ها را یک‌جا تمام کن',
      'Settle all loans and debts at once',
      'سدّد كل القروض والديون دفعة واحدة',
    ],
    questions: [],
    // Asks nothing: the sum comes ready from the route, already in rials and without settled
    // loans. A household that owes nothing gets 0 and so a refusal.
    costOf: (_answers, { debts }) => ({
      target: debts,
      basis: [
        'مانده‌ی وام‌ها و بدهی‌هایی که در وارنو ثبت کرده‌ای',
        'What is left of the loans and debts you recorded',
        'المتبقي من القروض والديون المسجَّلة لديك',
      ],
      isApprox: false,
    }),
  },
  {
    key: 'pilgrimage',
    title: ['سفر زیارتی', 'Pilgrimage', 'رحلة زيارة'],
    icon: 'pilgrimage',
    description: ['مشهد، کربلا یا عمره', 'Mashhad, Karbala or Umrah', 'مشهد أو كربلاء أو العمرة'],
    questions: [
      {
        key: 'place',
        label: ['کجا می‌روی؟', 'Where to?', 'إلى أين؟'],
        kind: 'choice',
        required: true,
        options: Object.entries(pilgrimages).map(([value, { name }]) => [value, ...name] as const),
      },
      peopleQuestion(2),
      dateQuestion,
    ],
    // Two people to Karbala come to 2 * 280,000,000 = 560,000,000 rials.
    costOf: ({ place, people }) => {
      // A place that is not in the table is reckoned as Mashhad, so there is always a price to
      // multiply.
      const { cost } = memberOf(pilgrimages, textOf(place)) ?? pilgrimages.mashhad;
      // Kept apart because the texts name the same rounded count that the target was multiplied
      // by.
      const count = roundedOrZero(people);
      return estimated(count * cost, [
        `برآورد ما برای ${count} نفر، با رفت‌وآمد و اقامت`,
        `Our estimate for ${count} people, with travel and stay`,
        `تقديرنا لـ${count} أشخاص مع السفر والإقامة`,
      ]);
    },
  },
];
